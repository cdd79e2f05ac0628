using System.Runtime.CompilerServices;

namespace Ostrel;

public abstract partial class Space<TSpace, TEntity>
{
    /// <summary>
    /// A numbered record of its space, with at most one component per component id. The object is reused after
    /// <see cref="Destroy"/>: keep a <see cref="Packed{T}"/> of it, not the entity itself.
    /// </summary>
    public abstract class Entity : RefPool<TEntity>.Item, IEntity, IPackable
    {
        private readonly IComponent?[] _components;

        protected Entity(TSpace space) : base(space._entitiesPool)
        {
            this.space = space;
            _components = new IComponent?[space._size];
        }

        /// <summary>0 once destroyed.</summary>
        public uint id { get; private set; }

        /// <summary>Together with the id names one life of one entity; 0 once destroyed.</summary>
        public uint gen { get; private set; }

        public TSpace space { get; }

        /// <summary>How many components it has. Whoever looks for all of them can stop after the last one.</summary>
        public int componentCount { get; private set; }

        IReadOnlySpace IReadOnlyEntity.space => space;
        ISpace IEntity.space => space;

        public IComponent? GetComponent(uint compId) => _components[compId];
        public T? GetComponent<T>(uint compId) where T : class => _components[compId] as T;
        public T? GetComponent<T>() where T : class => At<T>(space.GetComponentIndex<T>());
        public bool HasComponent(uint compId) => _components[compId] is not null;

        public IComponent EnsureComponent(uint compId)
        {
            var isLive = Verify();
            if (_components[compId] is { } present)
                return present;

            var component = space.GetComponentPool(compId).Take();

            // Nothing may stay on a destroyed entity, which waits in its pool: the caller gets a component that is stored nowhere.
            if (isLive)
            {
                _components[compId] = component;
                componentCount++;
            }

            if (component is IEntityComponent<TEntity> entityComponent)
                entityComponent.Attach((TEntity)this, compId);

            var listeners = space._compListeners;
            for (var i = 0; isLive && i < listeners.Count; i++)
                listeners[i].OnCompAdded((TEntity)this, compId);

            return component;
        }

        public T EnsureComponent<T>() where T : class => (T)EnsureComponent(space.GetComponentIndex<T>());

        public bool RemoveComponent(uint compId)
        {
            Verify();
            if (_components[compId] is not { } component)
                return false;

            space.GetComponentPool(compId).Release(component);
            if (component is IEntityComponent<TEntity> entityComponent)
                entityComponent.Detach();

            _components[compId] = null;
            componentCount--;

            var listeners = space._compListeners;
            for (var i = 0; i < listeners.Count; i++)
                listeners[i].OnCompRemoved((TEntity)this, compId);

            return true;
        }

        public void RemoveAllComponents()
        {
            for (uint compId = 0; compId < _components.Length && componentCount > 0; compId++)
            {
                if (_components[compId] is not null)
                    RemoveComponent(compId);
            }
        }

        public virtual void Destroy()
        {
            if (!Verify())
                return;

            RemoveAllComponents();
            space.Release((TEntity)this);
            (id, gen) = (0, 0);
        }

        /// <summary>For ids that <see cref="GetComponentIndex{T}"/> gave: no other type can stand there.</summary>
        internal T? At<T>(uint compId) where T : class => Unsafe.As<T>(_components[compId]);

        internal void Begin(uint newId, uint newGen) => (id, gen) = (newId, newGen);

        private bool Verify()
        {
            if (id != 0)
                return true;

            QzInject.StaticContainer.ResolveOrDefault<IQzLogger>()?.LogError($"Trying to access removed entity in {space}");
            return false;
        }
    }
}
