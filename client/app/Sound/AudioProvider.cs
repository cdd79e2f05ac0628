using TarvexLib;
using Vessel.Assets;
using Vessel.Audio;

namespace Game;

public interface IAudioProvider
{
    SoundClip? Get(string name);
}

/// <summary>The recordings that come with the game. Groups have none: draw one of theirs first.</summary>
public sealed class AudioProvider : IAudioProvider
{
    public SoundClip? Get(string name) => SoundName.GetPath(name) is { } path ? AssetCatalogue.BuiltIn<SoundClip>(path) : null;
}
