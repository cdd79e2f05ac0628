using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the screen go dark, and the water rush, when a toilet carries the player away.</summary>
public sealed class ArenaTeleportEffectsSystem(ArenaWorld world, ArenaBlockoutPresenter blockout, ISoundManager sound) : IExecuteSystem
{
    public void Execute()
    {
        if (world.myAgent is not { activity: { type: ActivityType.Teleport } activity } me
            || me.currentTick - activity.startedTick != activity.type.GetDuration())
            return;

        sound.Play(SoundName.StreetToiletTeleport);
        blockout.Play();
    }
}
