using Ostrel;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Lifts the mask over a place for good as soon as the player or somebody of the same clan enters this box.</summary>
public sealed class DisableMask : Component
{
    private const int Lifted = 4;

    private static readonly int CompStencilMask = ShaderProperty.IdOf("_CompStencilMask");

    protected override void OnTriggerEnter(SceneObject other)
    {
        if (other.Get<ArenaAgentView>()?.arenaEntity?.IsMeOrTeamMate() != true)
            return;

        RenderWorld.globals.Set(CompStencilMask, Lifted);
        QzInject.Resolve<IQzLogger>()!.Log(nameof(DisableMask));
    }
}
