/*
 * Collects the crafts a bench offers, those of its lower tiers included, as slots fixed at
 * construction. GetCrafts walks down the tiers for the ids, and the constructor resolves them and
 * drops those without a known craft or result item. A click passes from the slot's presenter to
 * OnCraftBenchSlotClicked, which hides the popup and opens the craft.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A bench at which players make things themselves. It shows which, and leads to their recipes.</summary>
public sealed class CraftBenchPanelPresenter : BenchPanelPresenter
{
    private const int MostSlots = 16;

    public CraftBenchPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity bench) : base(owner, bench, IsCraftBench)
    {
        var (refs, flow) = (owner.core.refs, owner.flow);
        // For a tier 3 bench the ids run through tier 1, then 2, then 3. The limit comes after the
        // filters, so dropped crafts use up no slot, and beyond it the highest tiers' crafts are
        // cut.
        slots =
        [
            .. GetCrafts(refs.buildingInfo, _info).Select(id => refs.craftInfo[id]).OfType<ITarvexCraftInfoEntity>()
                .Where(craft => refs.itemInfo[craft.resultItem?.id ?? 0] is not null)
                .Take(MostSlots).Select(craft => new CraftBenchSlotPresenter(this, craft, refs, flow)),
        ];
    }

    /// <summary>What can be made, from the lowest tier on.</summary>
    public IReadOnlyList<CraftBenchSlotPresenter> slots { get; }

    public static bool IsCraftBench(ITarvexBuildingInfoEntity info) => info.craftLink is not null;

    public void OnCraftBenchSlotClicked(ITarvexCraftInfoEntity craft)
    {
        _sound.Play(SoundName.UiClick);
        _owner.Hide();
        _owner.flow.popupFactory.ShowCraftAt(craft).Forget();
    }

    /// <summary>A better bench still makes what it made before.</summary>
    private static IEnumerable<uint> GetCrafts(ITarvexInfoSpace<ITarvexBuildingInfoEntity> buildings, ITarvexBuildingInfoEntity? bench) =>
        bench?.craftLink is { } link ? GetCrafts(buildings, buildings[bench.prevTier?.buildingId ?? 0]).Concat(link.craftIds) : [];
}

public sealed class CraftBenchSlotPresenter : ChoiceSlotPresenter
{
    private readonly CraftBenchPanelPresenter _owner;
    private readonly ITarvexCraftInfoEntity _craft;

    public CraftBenchSlotPresenter(CraftBenchPanelPresenter owner, ITarvexCraftInfoEntity craft, ITarvexRefsWorld refs, TarvexAppFlow flow) : base(refs, flow)
    {
        (_owner, _craft) = (owner, craft);
        // The panel has already dropped crafts without a known result item, so its id can be read.
        SetStack(new InventoryStack(craft.resultItem!.id, 1));
    }

    protected override void OnClicked() => _owner.OnCraftBenchSlotClicked(_craft);
}
