/*
 * Records for an entity which component ids changed or were removed in the current tick, with
 * changedTick as the stamp of both sets. The first mark in a tick empties the sets, stamps the
 * entity and passes its id to the space; later marks in that tick just add ids. If a new tick has
 * brought no mark yet, the getters empty the sets before they hand them out.
 */
namespace Ostrel;

public abstract partial class TickingSpace<TSpace, TEntity>
{
    /// <summary>An entity that remembers which of its components changed in the current tick.</summary>
    public new abstract class Entity(TSpace space) : Space<TSpace, TEntity>.Entity(space), ITickChangeableEntity, ITickingEntity, IPoolReleasable
    {
        private readonly QzBitSet _changedCompIds = new();
        private readonly QzBitSet _removedCompIds = new();

        public Tick currentTick => space.currentTick;
        public Tick changedTick { get; private set; }

        public ReadOnlyHashSet changedComponentIds
        {
            get
            {
                DropStaleChanges();
                return new ReadOnlyHashSet(_changedCompIds);
            }
        }

        public ReadOnlyHashSet removedComponentIds
        {
            get
            {
                DropStaleChanges();
                return new ReadOnlyHashSet(_removedCompIds);
            }
        }

        public void MarkChanged()
        {
            // Id 0 ends the lists in the streams and is no entity, so it is neither stamped nor
            // reported to the space.
            if (changedTick == currentTick || id == 0)
                return;

            _changedCompIds.Clear();
            _removedCompIds.Clear();
            changedTick = currentTick;
            space.MarkChanged(id);
        }

        public void MarkChanged(uint compId)
        {
            // Must come before the add: the first mark in a tick clears the set and would take
            // this id with it.
            MarkChanged();
            _changedCompIds.Add(compId);
        }

        /// <summary>Takes over the twin's components; those that cannot be synced count as absent and are removed here.</summary>
        public void CopyFrom(TEntity srcEntity)
        {
            for (uint compId = 1; compId <= srcEntity.space.maxComponentId; compId++)
                CopyComponentFrom(srcEntity, compId, markChanged: false);

            // Comes last, because components added or removed above stamp this entity with its own
            // current tick.
            changedTick = srcEntity.changedTick;
        }

        /// <param name="validate">Given this component and the twin's, answers true when nothing needs to be copied.</param>
        public void CopyComponentFrom(TEntity srcEntity, uint compId, bool markChanged, Func<ITickSyncable, ITickSyncable, bool>? validate = null)
        {
            if (srcEntity.GetComponent(compId) is not ITickSyncable src)
            {
                RemoveComponent(compId);
                return;
            }

            var dst = (ITickSyncable)EnsureComponent(compId);
            if (validate?.Invoke(dst, src) == true)
                return;

            dst.CopyFrom(src);
            if (markChanged)
                dst.MarkChanged();
        }

        public virtual void OnRelease() => changedTick = Tick.Zero;

        internal void MarkRemoved(uint compId)
        {
            // Puts the id in both sets, and goes first because it may clear the removed ones.
            MarkChanged(compId);
            _removedCompIds.Add(compId);
        }

        private void DropStaleChanges()
        {
            if (changedTick == currentTick)
                return;

            _changedCompIds.Clear();
            _removedCompIds.Clear();
        }
    }
}
