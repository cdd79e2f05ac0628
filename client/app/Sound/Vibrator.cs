/*
 * Turns a game event into one pulse of a fixed length, which goes to the platform only while the
 * local setting is on and the length is above zero.
 */
namespace Game;

public interface IVibrator
{
    void TryVibrate(Vibrator.Type type);
}

/// <summary>Lets the player feel what happens, on a device that can and if they want it.</summary>
public sealed class Vibrator(PlatformController platform) : IVibrator
{
    public enum Type
    {
        None = 0,
        PlayerDamage = 1,
        PlayerAttack = 2,
        PlayerReloadWeapon = 3,
        PlayerUseQuickSlot = 4,
        PlayerUseInteract = 5,
        PlayerStealth = 6,
        PlayerDeath = 7,
        PlayerUseCharm = 8,
        PlayerEquipBroken = 9,
        HudButton = 10,
        GrenadeDpad = 11,
        GrenadeExplode = 12,
        SelectItem = 13,
        DndSucces = 14,
        DndFail = 15,
    }

    public void TryVibrate(Type type)
    {
        if (LocalSettings.IsVibrationOn && GetDuration(type) is var milliseconds and > 0)
            platform.Vibrate(milliseconds);
    }

    /// <summary>
    /// The range takes the values from 1 to 15 that the arms above leave over, so HudButton (10)
    /// gives 15. A value added after DndFail gets 0 and stays silent until the range is widened.
    /// </summary>
    private static long GetDuration(Type type) => type switch
    {
        Type.PlayerDeath or Type.GrenadeExplode => 50,
        Type.PlayerUseCharm or Type.PlayerEquipBroken or Type.DndFail => 25,
        > Type.None and <= Type.DndFail => 15,
        _ => 0,
    };
}
