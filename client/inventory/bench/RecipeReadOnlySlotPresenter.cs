using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A material: how many the player has, and how many it takes.</summary>
public sealed class RecipeReadOnlySlotPresenter(ITarvexWorld world, ITarvexRefsWorld refs, TarvexAppFlow flow) : ReadOnlySlotPresenter(refs, flow)
{
    protected override string ReadCount(ITarvexItemInfoEntity item, uint count)
    {
        var owned = world.me.GetItemTotalCount(world.GetCurrentFieldSpace(), item.id);
        return $"{$"{owned}".Paint(owned >= count ? Colors.Default.GreenLight : Colors.Text.Red)}/{count}";
    }
}
