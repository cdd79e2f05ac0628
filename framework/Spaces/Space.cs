/*
 * Keeps entities in a table and tells listeners when entities and components come or go.
 * EnsureEntity takes an entity from the pool, begins it and stores it; removal goes through
 * Entity.Destroy, which strips the components and then calls Release. Groups and, by default,
 * filters are built on first request and cached, and stay current as listeners. Component ids live
 * in static fields shared by the instances of a space class, so a type must be registered before
 * its id is asked for, and under the same index in each instance.
 */
using System.Collections;

namespace Ostrel;

/// <summary>
/// The container of one kind of entity. Entities sit in a table indexed by their id, components in their entity, indexed by
/// component id; both are pooled. A concrete space registers its component types in its constructor and makes its entities.
/// </summary>
public abstract partial class Space<TSpace, TEntity> : ISpace, IEnumerable<TEntity>
    where TSpace : Space<TSpace, TEntity>
    where TEntity : Space<TSpace, TEntity>.Entity
{
    /// <summary>
    /// An empty common type, so that AddListener can take either kind of listener.
    /// </summary>
    public interface IListener;

    public interface IEntityListener : IListener
    {
        void OnEntityAdded(TEntity entity);
        void OnEntityRemoved(TEntity entity);
    }

    public interface IComponentListener : IListener
    {
        void OnCompAdded(TEntity entity, uint compId);
        void OnCompRemoved(TEntity entity, uint compId);
    }

    private readonly uint _size;
    private readonly RefPool<TEntity> _entitiesPool;
    private readonly ComponentType?[] _componentTypes;
    private readonly List<ComponentType> _registered = [];
    private readonly List<IEntityListener> _entityListeners = [];
    private readonly List<IComponentListener> _compListeners = [];
    private readonly Dictionary<uint, IBaseFilter> _filters = [];
    private readonly Dictionary<uint, Group> _groups = [];

    private TEntity?[] _entities;
    /// <summary>
    /// One past the highest id ensured so far; it does not shrink when entities go. It starts at 1
    /// because slot 0 stays empty.
    /// </summary>
    private uint _length = 1;
    /// <summary>
    /// No id below this one is vacant, which lets CreateEntity start its search here.
    /// </summary>
    private uint _firstFreeId = 1;
    private uint _nextComponentId = 1;
    /// <summary>
    /// Starts at 1, since gen 0 marks a destroyed entity. An id that is used again gets another
    /// gen.
    /// </summary>
    private uint _gen = 1;

    /// <param name="size">The highest component id.</param>
    /// <param name="capacity">How many entities to make room for at first.</param>
    protected Space(uint size, uint capacity)
    {
        // Component ids index the arrays directly, so a highest id of 5 needs 6 slots.
        _size = size + 1;
        _componentTypes = new ComponentType?[_size];
        _entities = new TEntity?[capacity + 1];
        _entitiesPool = new RefPool<TEntity>(NewEntity);
    }

    public uint count { get; private set; }
    public uint maxComponentId => _size - 1;
    public uint maxEntityId => _length - 1;
    public IEnumerable<TEntity> entities => this;
    IEnumerable<IEntity> IReadOnlySpace.entities => this;

    public TEntity? this[uint entityId] => GetEntity(entityId);

    /// <summary>
    /// Gives null for 0 and for ids beyond the table as well as for vacant ones.
    /// </summary>
    public TEntity? GetEntity(uint entityId) => entityId < _length ? _entities[entityId] : null;

    public TEntity EnsureEntity(uint entityId)
    {
        // Id 0 marks a destroyed entity and ends the list in a delta, so no live entity may have
        // it.
        if (entityId == 0)
            throw new ArgumentException("Cannot ensure entity whith id = 0");

        if (entityId >= _length)
            Grow(entityId + 1);
        if (_entities[entityId] is { } present)
            return present;

        var entity = _entitiesPool.Take();
        entity.Begin(entityId, _gen++);
        // The entity has its id and stands in the table before listeners hear of it, so they can
        // look it up; count does not include it yet.
        _entities[entityId] = entity;
        // Walked by index, so a listener may register another one from its callback without
        // breaking the loop.
        for (var i = 0; i < _entityListeners.Count; i++)
            _entityListeners[i].OnEntityAdded(entity);

        count++;
        return entity;
    }

    IEntity ISpace.EnsureEntity(uint entityId) => EnsureEntity(entityId);

    /// <summary>Takes the lowest spare id.</summary>
    public TEntity CreateEntity()
    {
        while (_firstFreeId < _length && _entities[_firstFreeId] is not null)
            _firstFreeId++;

        // The search goes on in a local: ids refused by an IsSpare override must stay below no
        // advanced _firstFreeId, as they may become spare later. With 1, 2 and 4 in use, the
        // result is 3 unless IsSpare refuses it.
        var id = _firstFreeId;
        while (!IsSpare(id))
            id++;

        return EnsureEntity(id);
    }

    public bool RemoveEntity(uint entityId)
    {
        if (GetEntity(entityId) is not { } entity)
            return false;

        entity.Destroy();
        return true;
    }

    public void Clear()
    {
        // The length is read anew on each turn, so an entity that a listener adds at a higher id
        // meanwhile is destroyed too.
        for (uint id = 1; id < _length; id++)
            _entities[id]?.Destroy();
    }

    public void AddListener(IListener listener)
    {
        // Two separate tests, because one object may listen to both entities and components.
        if (listener is IEntityListener entityListener)
            _entityListeners.Add(entityListener);
        if (listener is IComponentListener compListener)
            _compListeners.Add(compListener);
    }

    public string GetComponentName(uint compId) => _componentTypes[compId]?.name ?? "";

    /// <summary>
    /// An id out of range gives false here, whereas GetComponentName would throw.
    /// </summary>
    public bool HasBinaryBody(uint compId) => compId < _size && _componentTypes[compId]?.hasBinaryBody == true;

    /// <summary>The id registered for exactly this type.</summary>
    public uint GetComponentIndex<T>() where T : class
    {
        var compId = ComponentId<T>.value;
        return compId != 0 ? compId : throw new KeyNotFoundException($"{typeof(T).Name} is not registered in {GetType().Name}");
    }

    public IFilter<T> GetFilter<T>(bool formPool = true) where T : class
    {
        if (!formPool)
            return new Filter<T>((TSpace)this);

        // A class and an interface may stand for the same component id and still need filters of their own.
        var code = FindComponentId<T>();
        // For component id 3 a class gets key 3 and an interface 98304. The two ranges stay apart
        // as long as component ids are below 32768.
        if (typeof(T).IsInterface)
            code <<= 15;

        if (!_filters.TryGetValue(code, out var filter))
            _filters.Add(code, filter = new Filter<T>((TSpace)this));

        return (IFilter<T>)filter;
    }

    public Group GetGroup<T>() where T : class
    {
        var id = GetComponentIndex<T>();
        // Repeating the id makes the group's three tests ask for the same component.
        return GetGroup(id, id, id, key: id);
    }

    public Group GetGroup<T1, T2>() where T1 : class where T2 : class
    {
        var (id1, id2) = (GetComponentIndex<T1>(), GetComponentIndex<T2>());
        // Ids 3 and 5 give key 3077, while 5 and 3 give 5123 and thus a second group of the same
        // entities. Ids must stay below 1024, or their bits would run into the neighbouring id and
        // keys could coincide.
        return GetGroup(id1, id2, id2, key: id1 << 10 | id2);
    }

    public Group GetGroup<T1, T2, T3>() where T1 : class where T2 : class where T3 : class
    {
        var (id1, id2, id3) = (GetComponentIndex<T1>(), GetComponentIndex<T2>(), GetComponentIndex<T3>());
        return GetGroup(id1, id2, id3, key: id1 << 20 | id2 << 10 | id3);
    }

    public Enumerator GetEnumerator() => new(this);
    IEnumerator<TEntity> IEnumerable<TEntity>.GetEnumerator() => QzPooledEnumerator<Enumerator, TEntity>.Instantiate().Set(GetEnumerator());
    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<TEntity>)this).GetEnumerator();

    /// <summary>Makes a new entity object, bound to this space.</summary>
    protected abstract TEntity NewEntity();

    /// <summary>
    /// An override can hold back ids from CreateEntity. It must not call an occupied id spare,
    /// since EnsureEntity would then return the entity already there.
    /// </summary>
    protected virtual bool IsSpare(uint id) => id >= _length || _entities[id] is null;

    protected uint RegisterComponent<T>(uint index, string name, Func<T> factory) where T : class, IComponent
    {
        // The id is static, so a second space of this class finds it set and passes when the index
        // is the same. Another index would misdirect lookups in the spaces made before.
        if (ComponentId<T>.value is var known and not 0 && known != index)
            throw new InvalidOperationException($"{typeof(T).Name} is already component {known} of {GetType().Name}");

        ComponentId<T>.value = index;
        _componentTypes[index] = new ComponentType(index, name, typeof(T), new Pool<IComponent>(factory));
        _registered.Add(_componentTypes[index]!);
        // Automatic numbering continues from the last registration, not from the highest index:
        // after 7 comes 8, but after 7 and then 2 comes 3.
        _nextComponentId = index + 1;
        return index;
    }

    protected uint RegisterComponent<T>(uint index, string name) where T : class, IComponent, new() =>
        RegisterComponent(index, name, () => new T());

    protected uint RegisterComponent<T>() where T : class, IComponent, new() => RegisterComponent<T>(_nextComponentId, typeof(T).Name);

    /// <summary>The id of the first registered type that is T or, for an interface, implements it.</summary>
    private uint FindComponentId<T>()
    {
        if (ComponentId<T>.found != 0)
            return ComponentId<T>.found;

        foreach (var known in _registered)
        {
            // A class must match exactly. For an interface, registration order decides, and the
            // result is remembered for all spaces of this class.
            if (known.type == typeof(T) || typeof(T).IsInterface && known.type.IsAssignableTo(typeof(T)))
                return ComponentId<T>.found = known.id;
        }

        throw new InvalidOperationException($"[Space Filter] componentType: {typeof(T).FullName} not found in space {GetType()}");
    }

    private Group GetGroup(uint comp1Id, uint comp2Id, uint comp3Id, uint key)
    {
        if (!_groups.TryGetValue(key, out var group))
            _groups.Add(key, group = new Group((TSpace)this, comp1Id, comp2Id, comp3Id));

        return group;
    }

    private void Grow(uint length)
    {
        // A table of 11 slots that needs 12 grows to 22, so steadily rising ids do not cause a
        // copy each time; a jump to id 50 makes 51 slots at once.
        if (length > _entities.Length)
            Array.Resize(ref _entities, (int)Math.Max(length, 2 * (uint)_entities.Length));
        _length = length;
    }

    private Pool<IComponent> GetComponentPool(uint compId) => _componentTypes[compId]?.pool
        ?? throw new KeyNotFoundException($"Component with index {compId} not found in {this}");

    private void Release(TEntity entity)
    {
        // Destroy clears id and gen after this method returns, so listeners can still read the id
        // and find the entity in the table, though its components are gone.
        for (var i = 0; i < _entityListeners.Count; i++)
            _entityListeners[i].OnEntityRemoved(entity);

        var id = entity.id;
        entity.DecRef();
        _entities[id] = null;
        // Keeps the search start at the lowest vacancy: from 8, releasing 3 moves it to 3, and
        // releasing 5 afterwards leaves it there.
        _firstFreeId = Math.Min(_firstFreeId, id);
        count--;
    }

    private sealed record ComponentType(uint id, string name, Type type, Pool<IComponent> pool)
    {
        /// <summary>
        /// Worked out from the registered type once, so the check needs no component instance.
        /// </summary>
        public readonly bool hasBinaryBody = type.IsAssignableTo(typeof(IVeskSerializable));
    }

    /// <summary>The id of a component type, the same in all spaces of this class: reading a component is one array access.</summary>
    private static class ComponentId<T>
    {
        /// <summary>
        /// 0 means not registered, which is why component ids have to start at 1.
        /// </summary>
        public static uint value;

        /// <summary>The id that <see cref="FindComponentId"/> has found for T, which can also be an interface.</summary>
        public static uint found;
    }

    public struct Enumerator(Space<TSpace, TEntity> space) : IEnumerator<TEntity>
    {
        private uint _id;

        public readonly TEntity Current => space._entities[_id]!;
        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            // The first step goes to id 1, past the empty slot 0. Table and length are read from
            // the space at each step, so the current entity may be destroyed during the walk, and
            // ones added at higher ids are still reached.
            while (++_id < space._length)
            {
                if (space._entities[_id] is not null)
                    return true;
            }

            return false;
        }

        public void Reset() => _id = 0;
        public readonly void Dispose() { }
    }
}
