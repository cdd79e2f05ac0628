using System.Collections;

namespace Ostrel;

public abstract partial class Space<TSpace, TEntity>
{
    /// <summary>
    /// The entities that hold one, two or three component types, in ascending id. No entity may leave the group while it is
    /// being walked.
    /// </summary>
    public sealed class Group : IEnumerable<TEntity>, IComponentListener
    {
        private readonly QzBitSet _ids = new();
        private readonly TSpace _space;

        internal readonly uint comp1Id;
        internal readonly uint comp2Id;
        internal readonly uint comp3Id;

        /// <summary>For fewer than three types, an id is repeated.</summary>
        internal Group(TSpace space, uint comp1Id, uint comp2Id, uint comp3Id)
        {
            (_space, this.comp1Id, this.comp2Id, this.comp3Id) = (space, comp1Id, comp2Id, comp3Id);
            space.AddListener(this);
            foreach (var entity in space)
                AddIfComplete(entity);
        }

        public int count => _ids.Count;

        public TEntity? FirstOrDefault()
        {
            foreach (var entity in this)
                return entity;

            return null;
        }

        /// <summary>A copy that may be walked while the group changes. Dispose it when done.</summary>
        public QzPooledList<TEntity> ToPooledList()
        {
            var list = QzPooledList<TEntity>.Instantiate();
            foreach (var entity in this)
                list.entries.Add(entity);

            return list;
        }

        public void OnCompAdded(TEntity entity, uint compId)
        {
            if (IsMine(compId))
                AddIfComplete(entity);
        }

        public void OnCompRemoved(TEntity entity, uint compId)
        {
            if (IsMine(compId))
                _ids.Remove(entity.id);
        }

        internal void DropComponents(TEntity entity)
        {
            entity.RemoveComponent(comp1Id);
            entity.RemoveComponent(comp2Id);
            entity.RemoveComponent(comp3Id);
        }

        public Enumerator GetEnumerator() => new(this);
        IEnumerator<TEntity> IEnumerable<TEntity>.GetEnumerator() => QzPooledEnumerator<Enumerator, TEntity>.Instantiate().Set(GetEnumerator());
        IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<TEntity>)this).GetEnumerator();

        private bool IsMine(uint compId) => compId == comp1Id || compId == comp2Id || compId == comp3Id;

        private void AddIfComplete(TEntity entity)
        {
            if (entity.HasComponent(comp1Id) && entity.HasComponent(comp2Id) && entity.HasComponent(comp3Id))
                _ids.Add(entity.id);
        }

        public struct Enumerator(Group group) : IEnumerator<TEntity>
        {
            // A longer table may replace this one during the walk, but whoever is in the group stands in both.
            private readonly TEntity?[] _entities = group._space._entities;
            private QzBitSet.Enumerator _ids = group._ids.GetEnumerator();

            public readonly TEntity Current => _entities[_ids.Current]!;
            readonly object IEnumerator.Current => Current;

            public bool MoveNext() => _ids.MoveNext();
            public void Reset() => _ids.Reset();
            public readonly void Dispose() { }
        }
    }
}
