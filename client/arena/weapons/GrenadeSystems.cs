/*
 * Joins grenade zones to the shells seen flying there, and shows the explosion once a zone's field
 * entity is destroyed. ArenaGrenadeLinkSystem compares two groups and stores the match on the
 * zone. ArenaGrenadeExplodeSystem looks up the item info and turns its style into an effect,
 * sounds and a vibration. Neither calls the other; both start from entities with an
 * ArenaGrenadeZoneComponent.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Finds the grenade that was seen flying for each place where one lies, so that they go together.</summary>
public sealed class ArenaGrenadeLinkSystem(ArenaWorld world) : IExecuteSystem
{
    /// <summary>
    /// Compared with a squared distance, so it allows 0.01 units, enough to absorb rounding between
    /// the two positions.
    /// </summary>
    private const float SamePlace = 0.0001f;

    private readonly Space<ArenaSpace, ArenaEntity>.Group _grenadeShellsGroup = world.arenaSpace.GetGroup<ArenaGrenadeShellComponent>();
    private readonly Space<ArenaSpace, ArenaEntity>.Group _grenadeZonesGroup = world.arenaSpace.GetGroup<ArenaGrenadeZoneComponent>();
    private readonly List<(ArenaEntity zone, ArenaEntity shell)> _found = [];

    public void Execute()
    {
        foreach (var zone in _grenadeZonesGroup)
        {
            if (zone.grenadeShellLinkComp is null && FindShell(zone) is { } shell)
                _found.Add((zone, shell));
        }

        // Links are set only after the walk, so that no entity gains a component while the groups
        // are being enumerated. The list is kept between runs and must be emptied each time.
        foreach (var (zone, shell) in _found)
            zone.SetGrenadeShellLink(shell.Pack());
        _found.Clear();
    }

    /// <summary>
    /// The first shell with the same source and landing point wins. It compares view.point, not the
    /// current position, so a shell still in the air matches too. Null means that the zone is tried
    /// again in the next run.
    /// </summary>
    private ArenaEntity? FindShell(ArenaEntity zone)
    {
        var place = zone.staticPlacementComp?.curr.position ?? Vector2.Zero;
        foreach (var entity in _grenadeShellsGroup)
        {
            if (entity.grenadeShellComp is { view: { } view } shell && shell.sourceId == zone.grenadeZoneComp!.sourceId
                && Vector3.DistanceSquared(view.point, place.XYToXZ()) < SamePlace)
                return entity;
        }

        return null;
    }
}

/// <summary>Shows grenades that go off.</summary>
public sealed class ArenaGrenadeExplodeSystem(ArenaWorld world, ISoundManager sound, IVibrator vibrator)
    : AbstractArenaSystem<ArenaGrenadeZoneComponent>(world.arenaSpace)
{
    protected override EntityAction Execute(ArenaEntity entity, ArenaGrenadeZoneComponent zone)
    {
        // It is gone in the next tick, so this happens once.
        if (world.GetFieldEntityFor(entity) is not { destroyed: not null, grenade: { infoId: var id } } grenade
            || world.refs.itemInfo[id]?.grenade is not { } info)
            return EntityAction.Keep;

        // The item gives its duration in ticks. With 0 the emitters keep the duration they have.
        var seconds = (float)info.duration / TimeExtensions.TicksPerSecond;
        var (effect, explosion) = Describe(info.style);
        // The sound comes from the effect if there is one: the ring on the ground is gone before a fire is.
        var place = entity.instanceComp?.positionRoot;
        if (effect is not null)
        {
            var burst = world.arenaPool.Take<FXPoolable>(effect);
            if (seconds > 0)
                burst.SetDuration(seconds);
            burst.transform.position = grenade.GetPosition().ToV3(0);
            // Duration and place are set first, so the effect starts with both. Play cannot wait
            // for a later frame, as FXPoolable releases itself in the first update that finds it
            // not playing.
            burst.Play();
            place = burst.transform;
        }

        sound.Play(explosion, place);
        if (info.style == GrenadeStyle.Molotov)
            sound.Play(SoundName.GrenadeMolotovZone, place, isLoop: true, duration: seconds);

        vibrator.TryVibrate(Vibrator.Type.GrenadeExplode);
        return EntityAction.Keep;
    }

    /// <summary>
    /// A null effect means sound only, played at the zone itself. There is no default arm, so a new
    /// style without its own line throws when it goes off.
    /// </summary>
    private static (string? effect, string sound) Describe(GrenadeStyle style) => style switch
    {
        GrenadeStyle.Impact or GrenadeStyle.Frag => (Const.FetchablesAssets.Templates.FXExplosion, SoundName.GrenadeImpactExplode),
        GrenadeStyle.BananaPeel => (null, SoundName.GrenadeBananapeel),
        GrenadeStyle.Molotov => (Const.FetchablesAssets.Templates.FXMolotov, SoundName.GreanadeMolotovExplode),
        GrenadeStyle.Stun => (Const.FetchablesAssets.Templates.FXFlashbank, SoundName.GrenadeCameraExplode),
        GrenadeStyle.SlowDown => (Const.FetchablesAssets.Templates.FXSlowGrenade, SoundName.GrenadeSlowdownExplode),
        GrenadeStyle.None => (null, SoundName.GrenadeImpactExplode),
    };
}
