using Game.Art;
using TarvexLib;
using Vessel.Scene;

namespace Game;

/// <summary>Builds effects, which go back to their pool by themselves.</summary>
internal static class EffectTemplates
{
    public static SceneObject Build(string name)
    {
        var effect = new SceneObject();
        var emitter = effect.AddEffect(name);
        // Endless effects start by themselves, and show as long as they are there.
        emitter.playsAtOnce = emitter.isLooped;
        effect.Add(new FXPoolable { particle = emitter, permanentSystems = [emitter] });
        return effect;
    }

    /// <summary>A ray of light over a chest. It stays until somebody takes it away.</summary>
    public static SceneObject BuildGlow()
    {
        var glow = new SceneObject();
        glow.AddEffect(Const.FetchablesAssets.Templates.FXRay).playsAtOnce = true;
        glow.Add(new ArenaChestGlowView());
        return glow;
    }
}
