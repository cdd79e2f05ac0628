/*
 * Builds and holds the field of one location: its grid, its named areas and groups of entities by
 * component. The constructor sets everything up from the location's info, and the other members
 * then look things up in those groups. Changes in the space are passed on to the location's
 * fieldComp. When an entity is removed, grenades and damage areas that refer to it are cut loose.
 */
namespace Tarvex.Core;

public partial interface ITarvexFieldSpace
{
    INavGrid navGrid { get; }
    ITarvexLocationInfoEntity info { get; }
    ITarvexLocationEntity location { get; }
    ITarvexFieldEntity? FindByIdent(string name);
}

/// <summary>The play area of one location: everything that stands in it.</summary>
public sealed class FieldSpace : FieldSpaceBase, ITarvexFieldSpace
{
    private readonly Dictionary<string, FixedAreaAid> _namedAreas = [];
    /// <summary>
    /// The entities with a reference, grouped so that a removal needn't walk through the whole
    /// field.
    /// </summary>
    private readonly Group _pointing;

    public FieldSpace(LocationEntity location, LocationInfoEntity info) : base(location, location.space.realm)
    {
        (this.location, this.info) = (location, info);
        // A location without a size can't have a field, and this stops the constructor before the
        // grid is made.
        var size = info.sizeComp ?? throw new InvalidOperationException("No field size provided");
        signalSpace = new FieldSignalSpace(this);
        grid = new NavGrid(size.w, size.h, rStep: 4, gap: Fixed.FromRaw(20));
        // Gets a space that is only half built: info, signalSpace and grid are set by now, the
        // groups below are not.
        this.BuildStaticObstacles();
        players = GetGroup<FieldPlayerComponent>();
        bots = GetGroup<FieldBotComponent>();
        mobs = GetGroup<FieldMobComponent>();
        enemies = GetGroup<FieldEnemyComponent>();
        living = GetGroup<FieldHealthComponent>();
        named = GetGroup<FieldIdentComponent>();
        _pointing = GetGroup<FieldReferenceComponent>();

        foreach (var spawn in info.spawnInfoSubspaceComp?.space.entities ?? [])
        {
            // Spawns that lack a placement, an ident or an area are passed over and can't be found
            // in namedAreas.
            if (spawn is { placementComp: { } placement, identComp: { } ident, areaComp: { } area })
            {
                var at = new FixedPlacement(placement.x, placement.y, placement.r);
                // Add throws on a name it already has, so the idents of spawns with an area must
                // be unique within a location.
                _namedAreas.Add(ident.name, new FixedAreaAid(new FixedArea(at, new FixedPoint(area.rx, area.ry), area.shape)));
            }
        }
    }

    public LocationEntity location { get; }
    public LocationInfoEntity info { get; }
    public FieldSignalSpace signalSpace { get; }
    public NavGrid grid { get; }
    public Group players { get; }
    public Group bots { get; }
    public Group mobs { get; }

    /// <summary>Everybody who belongs to a team.</summary>
    public Group enemies { get; }

    /// <summary>Whatever can be hurt.</summary>
    public Group living { get; }

    /// <summary>The entities that have an ident.</summary>
    public Group named { get; }

    /// <summary>The location's areas by the ident of their spawn point.</summary>
    public IReadOnlyDictionary<string, FixedAreaAid> namedAreas => _namedAreas;

    /// <summary>
    /// These give the interface's callers the same objects under the narrower interface types.
    /// </summary>
    INavGrid ITarvexFieldSpace.navGrid => grid;
    ITarvexLocationInfoEntity ITarvexFieldSpace.info => info;
    ITarvexLocationEntity ITarvexFieldSpace.location => location;
    ITarvexFieldEntity? ITarvexFieldSpace.FindByIdent(string name) => FindByIdent(name);

    /// <summary>
    /// Walks the named entities one by one and returns the first match, so of two with the same
    /// name only one is found. Null means there is none.
    /// </summary>
    public FieldEntity? FindByIdent(string name)
    {
        foreach (var entity in named)
        {
            if (entity.identComp?.name == name)
                return entity;
        }

        return null;
    }

    public PlayerStats GetPlayerStats(Guid user) => location.EnsureLocationStatsComp().GetPlayerStats(user);

    /// <summary>Ids are used again: the fire of somebody who has gone must not become that of whoever comes next.</summary>
    public override void OnEntityRemoved(FieldEntity entity)
    {
        base.OnEntityRemoved(entity);
        foreach (var thing in _pointing)
        {
            // If entity 7 goes while its grenade lies there, the grenade's reference becomes 0 and
            // the next entity 7 has no part in it. References on other kinds of things stay as
            // they are.
            if (thing.referenceComp!.target == entity.id && (thing.grenadeComp is not null || thing.damageAreaComp is not null))
                thing.SetReference(0);
        }
    }

    /// <summary>
    /// Without a fieldComp on the location the change is not passed on.
    /// </summary>
    protected override void OnSpaceMarkChanged() => location.fieldComp?.MarkChanged();
}
