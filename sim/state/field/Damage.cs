/*
 * Keeps the hits on an entity as four parallel lists, one for each field of Damage, and copies,
 * compares, writes and reads them for syncing. The same index in all four lists is the same hit,
 * so whatever changes one list must change the others alike. The enumerator relies on this when it
 * puts each Damage together again. The binary WriteTo and ReadFrom share a fixed order of lists
 * and must be changed together.
 */
using System.Collections;

namespace Tarvex.Core;

/// <summary>One hit.</summary>
/// <param name="source">The attacker's id in the field.</param>
/// <param name="weapon">An item.</param>
public readonly record struct Damage(uint source, uint amount, uint weapon, DamageKind kind);

public static class DamageExtensions
{
    private const DamageKind Double = DamageKind.DoubleStealth | DamageKind.DoublePerk | DamageKind.DoubleCrossbow;

    /// <summary>
    /// Any one of the three flags is enough, whatever other flags are set.
    /// </summary>
    public static bool IsDouble(this DamageKind kind) => (kind & Double) != 0;
}

/// <summary>The hits that an entity takes in the current tick: the component is new in each tick that has any.</summary>
public abstract class DamageComponent<TEntity> : TickingComponent<TEntity>, ITickSyncable, IEnumerable<Damage>
    where TEntity : class, ITickChangeableEntity
{
    private readonly List<uint> _sources = [];
    private readonly List<uint> _amounts = [];
    private readonly List<uint> _weapons = [];
    /// <summary>
    /// Held as uint so that the same list calls serve all four lists; the enumerator casts back to
    /// DamageKind.
    /// </summary>
    private readonly List<uint> _kinds = [];

    public void Add(Damage damage)
    {
        _sources.Add(damage.source);
        _amounts.Add(damage.amount);
        _weapons.Add(damage.weapon);
        _kinds.Add((uint)damage.kind);
    }

    /// <summary>
    /// A foreach over the component itself uses this struct and allocates nothing. Through the
    /// interfaces a pooled wrapper takes its place.
    /// </summary>
    public Enumerator GetEnumerator() => new(this);
    IEnumerator<Damage> IEnumerable<Damage>.GetEnumerator() => QzPooledEnumerator<Enumerator, Damage>.Instantiate().Set(GetEnumerator());
    IEnumerator IEnumerable.GetEnumerator() => ((IEnumerable<Damage>)this).GetEnumerator();

    /// <summary>
    /// Only the hits are compared; a different changedTick doesn't matter.
    /// </summary>
    public bool Validate(ITickSyncable comp)
    {
        var other = (DamageComponent<TEntity>)comp;
        return _sources.IsEqualTo(other._sources) && _amounts.IsEqualTo(other._amounts)
            && _weapons.IsEqualTo(other._weapons) && _kinds.IsEqualTo(other._kinds);
    }

    public void CopyFrom(ITickSyncable comp)
    {
        var other = (DamageComponent<TEntity>)comp;
        _sources.ReplaceBy(other._sources);
        _amounts.ReplaceBy(other._amounts);
        _weapons.ReplaceBy(other._weapons);
        _kinds.ReplaceBy(other._kinds);
        // Takes over the other's tick instead of calling MarkChanged, so the copy doesn't look
        // changed at the time of copying.
        changedTick = other.changedTick;
    }

    public void WriteTo(IVeskStructuredWriteStream stream)
    {
        stream.BeginDict();
        stream.WriteField("sources", _sources);
        stream.WriteField("amounts", _amounts);
        stream.WriteField("weapons", _weapons);
        stream.WriteField("kinds", _kinds);
        stream.End();
    }

    public void WriteTo(VeskWriteStream stream)
    {
        stream.WriteLEBList(_sources);
        stream.WriteLEBList(_amounts);
        stream.WriteLEBList(_weapons);
        stream.WriteLEBList(_kinds);
    }

    public void ReadFrom(VeskReadStream stream)
    {
        stream.ReadLEBList(_sources);
        stream.ReadLEBList(_amounts);
        stream.ReadLEBList(_weapons);
        stream.ReadLEBList(_kinds);
        // Each list brings its own length in the stream. Uneven ones are refused here, or the
        // enumerator would later index past the end of a shorter list.
        if (_amounts.Count != _sources.Count || _weapons.Count != _sources.Count || _kinds.Count != _sources.Count)
            throw new InvalidDataException("Hits are incomplete");

        MarkChanged();
    }

    protected override void Reset()
    {
        _sources.Clear();
        _amounts.Clear();
        _weapons.Clear();
        _kinds.Clear();
    }

    public struct Enumerator(DamageComponent<TEntity> owner) : IEnumerator<Damage>
    {
        private int _index = -1;

        /// <summary>
        /// Valid only after MoveNext has returned true: before that the index is -1 and the lists
        /// throw.
        /// </summary>
        public readonly Damage Current =>
            new(owner._sources[_index], owner._amounts[_index], owner._weapons[_index], (DamageKind)owner._kinds[_index]);
        readonly object IEnumerator.Current => Current;

        /// <summary>
        /// The length of _sources stands for all four lists.
        /// </summary>
        public bool MoveNext() => ++_index < owner._sources.Count;
        public void Reset() => _index = -1;
        public readonly void Dispose() { }
    }
}
