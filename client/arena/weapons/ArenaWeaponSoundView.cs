/*
 * Carries the sound names of one weapon, set by ItemTemplates while it builds the weapon; a name
 * left out is SoundName.None.
 */
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>The sounds of an attack, by name.</summary>
public interface IWeaponSound
{
    string preAttack { get; }
    string attack { get; }
    string reload { get; }
}

public sealed class ArenaWeaponSoundView : Component, IWeaponSound
{
    public string preAttack { get; init; } = SoundName.None;
    public string attack { get; init; } = SoundName.None;
    public string reload { get; init; } = SoundName.None;
}
