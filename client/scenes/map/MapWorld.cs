using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Render;
using Vessel.Ui;

namespace Game;

/// <summary>The map's plane and who is where on it. A pin lies in units of this plane, whose middle is the origin.</summary>
public sealed class MapWorld(ITarvexCore core, ITarvexRefsWorld refs)
{
    public const float MapSize = 4096;

    /// <summary>How large a pin is drawn at scale 1.</summary>
    public const float PinSize = 1 / 3f;

    public const float MinMapScale = 5 / 3f;
    public const float MaxMapScale = 2.5f;

    private const float Half = MapSize / 2;

    private Vector2 _camPos;
    private float _scale = MinMapScale;

    public ITarvexRefsWorld refs { get; } = refs;

    /// <summary>Looks straight at the plane. It draws nothing: what the player sees is a model below it.</summary>
    public Camera camera { get; set; } = null!;

    /// <summary>Of the canvas with the pins, in units of the UI.</summary>
    public Vector2 screenScaledSize { get; set; }

    /// <summary>What may lie over the pins at the edges of that canvas.</summary>
    public IReadOnlyList<RectTransform> panels { get; set; } = [];

    public ITarvexUserEntity me => core.world.me;
    public ITarvexClanMemberSpace clanMembers => core.world.clan.memberSpace;
    public ITarvexPinSpace pinSpace => core.world.userPins;

    /// <summary>Half the height of what the camera sees when it sees the whole width.</summary>
    public float maxScaleSize => Half * Screen.size.Y / Screen.size.X;

    public float borderX => Half - Half / _scale;
    public float borderY => Half - maxScaleSize / _scale;

    /// <summary>Where the camera goes. It never looks beyond the map.</summary>
    public Vector2 camPos
    {
        get => _camPos;
        set => _camPos = ClampPos(value);
    }

    public float scale
    {
        get => _scale;
        set
        {
            _scale = Math.Clamp(value, MinMapScale, MaxMapScale);
            camPos = _camPos;
        }
    }

    public Vector2 ClampPos(Vector2 position)
    {
        var border = new Vector2(borderX, borderY);
        return Vector2.Max(Vector2.Min(position, border), -border);
    }

    /// <summary>Whether the player knows of the place.</summary>
    public bool IsVisible(ITarvexPinInfoEntity pin) => pinSpace[pin.id]?.visible is not null;

    public bool IsMeAt(ITarvexPinInfoEntity pin) => pin.IsPointerVisible(me.pin?.id ?? 0);

    /// <summary>The names of the others of the clan who are there.</summary>
    public IEnumerable<string> FindClanNicks(ITarvexPinInfoEntity pin) => clanMembers
        .Where(member => pin.IsPointerVisible(member.online?.pinId ?? 0) && member.user?.id != me.auth?.id)
        .Select(member => member.user?.name ?? "");
}

public static class PinInfoExtensions
{
    /// <summary>Whether somebody who is at a place shows at this pin. Farms for clans have none of their own.</summary>
    public static bool IsPointerVisible(this ITarvexPinInfoEntity pin, uint userPinId) =>
        userPinId == pin.id || pin.coopPinRef is { } coop && coop.id == userPinId;

    public static Vector2 GetMapPosition(this ITarvexPinInfoEntity? pin) =>
        pin?.placementInfo is { } place ? new FixedPoint(place.x, place.y).ToV2() : Vector2.Zero;

    /// <summary>The event that runs at a place, if the player has it.</summary>
    public static ITarvexTaskEntity? FindOf(this ITarvexTaskSpace tasks, ITarvexPinInfoEntity pin) =>
        tasks[tasks.refs.taskInfo.FindByIdent(pin.identInfo?.name ?? "")?.id ?? 0];
}
