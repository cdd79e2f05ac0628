using Vessel.Scene;

namespace Vessel.Audio;

/// <summary>The player's ears. Of several enabled ones the last hears.</summary>
public sealed class AudioListener : Component
{
    protected override void OnEnabled() => AudioWorld.listeners.Add(this);

    protected override void OnDisabled() => AudioWorld.listeners.Remove(this);
}
