/*
 * Gathers the components of one type into a dense list, so that a walk touches no entity without
 * one. The constructor subscribes to the space and then takes in what is already there; afterwards
 * the component events keep the list current. Three collections move together: _comps and
 * _posToEntity share positions, and _entityToPos leads from an entity id back to its position.
 */
using System.Collections;

namespace Ostrel;

public abstract partial class Space<TSpace, TEntity>
{
    /// <summary>The components of one type, packed: the last one takes the place of one that is removed.</summary>
    public sealed class Filter<T> : IFilter<T>, IComponentListener where T : class
    {
        private readonly Dictionary<uint, int> _entityToPos = [];
        private readonly List<uint> _posToEntity = [];
        private readonly List<T> _comps = [];
        private readonly uint _comp1Id;

        internal Filter(TSpace space)
        {
            // Throws when no registered type fits, before the filter has subscribed.
            _comp1Id = space.FindComponentId<T>();
            space.AddListener(this);
            foreach (var entity in space)
            {
                if (entity.HasComponent(_comp1Id))
                    OnCompAdded(entity, _comp1Id);
            }
        }

        public int count => _comps.Count;

        public void OnCompAdded(TEntity entity, uint compId)
        {
            if (compId != _comp1Id || !_entityToPos.TryAdd(entity.id, _comps.Count))
                return;

            _posToEntity.Add(entity.id);
            // The entity stores the component before it calls listeners, so the lookup finds it
            // here.
            _comps.Add((T)entity.GetComponent(compId)!);
        }

        public void OnCompRemoved(TEntity entity, uint compId)
        {
            if (compId != _comp1Id || !_entityToPos.Remove(entity.id, out var pos))
                return;

            var last = _comps.Count - 1;
            if (pos != last)
            {
                // With entities 4, 7 and 9 at positions 0, 1 and 2, removing 4 copies 9 to
                // position 0 and records that position for it; then the spare slot 2 is dropped.
                // Without the new record, a later removal of 9 would hit the wrong slot.
                _comps[pos] = _comps[last];
                _posToEntity[pos] = _posToEntity[last];
                _entityToPos[_posToEntity[pos]] = pos;
            }

            _comps.RemoveAt(last);
            _posToEntity.RemoveAt(last);
        }

        public FilterEnumerator GetEnumerator() => new(_comps);
        IEnumerator<T> IEnumerable<T>.GetEnumerator() => QzPooledEnumerator<FilterEnumerator, T>.Instantiate().Set(GetEnumerator());
        IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<T>)this).GetEnumerator();

        public struct FilterEnumerator(List<T> comps) : IEnumerator<T>
        {
            private int _pos = -1;

            public readonly T Current => comps[_pos];
            readonly object IEnumerator.Current => Current;

            /// <summary>
            /// The walk goes over the live list: what is added meanwhile is reached, but removing
            /// the current component moves the last one to a position already passed.
            /// </summary>
            public bool MoveNext() => ++_pos < comps.Count;
            public void Reset() => _pos = -1;
            public readonly void Dispose() { }
        }
    }
}
