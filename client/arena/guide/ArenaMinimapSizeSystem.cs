using Ostrel;
using Tarvex.Core;

namespace Game;

/// <summary>How much of the place the minimap shows. Perks, bags and charms widen it.</summary>
public sealed class ArenaMinimapSizeSystem(ArenaWorld world, bool isHome) : IStartupSystem, IExecuteSystem
{
    private const int DefaultSize = 10;
    private const int HomeSize = 7;
    private const int LensMinimapScalePercent = 25;

    public void Startup() => Execute();

    public void Execute()
    {
        var size = Widen(isHome ? HomeSize : DefaultSize, world.myAgent.GetPerkValue(PerkBonusKind.Minimap));
        if (world.myAgent.equipment?.HasEffect(ItemEffectKind.MinimapScale) == true)
            size = Widen(size, LensMinimapScalePercent);
        if (world.myAgent.GetCharmBonus(CharmEffectType.ViewScale, out var percent))
            size = Widen(size, percent);
        world.currentMinimapCameraSize = (float)size;
    }

    private static Fixed Widen(Fixed size, long percent) => size * Fixed.FromPercent(100 + percent);
}
