namespace Game.Art.Motion;

public enum WeaponStyle { Fists = 0, Bat = 1, GolfClub = 2, Knife = 3, Sword = 4, Pistol = 10, Rifle = 11, Shotgun = 12, Crossbow = 13 }

/// <summary>What a clip tells the game; the catalogue calls them Animator_Fire and so on.</summary>
public enum ClipEvent { Fire, Throw, Step, Fall }

/// <param name="time">Share of the clip, 0 to 1.</param>
public readonly record struct ClipCue(float time, ClipEvent what);

/// <summary>A movement as a formula of time, which runs from 0 to 1.</summary>
/// <param name="seconds">Length at normal speed.</param>
/// <param name="isCarrying">Arms are free to hold the weapon in hand as its style wants.</param>
public sealed record Clip(string name, float seconds, bool isLooped, bool isCarrying, Action<Stance, float> apply, params ClipCue[] cues)
{
    /// <summary>The events between two moments, given in played seconds; also right across the end of a loop.</summary>
    public void CollectEvents(float from, float to, List<ClipEvent> events)
    {
        foreach (var cue in cues)
        {
            var first = cue.time * seconds;
            if (isLooped ? MathF.Floor((to - first) / seconds) > MathF.Floor((from - first) / seconds) : from < first && first <= to)
                events.Add(cue.what);
        }
    }
}
