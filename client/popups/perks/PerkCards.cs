/*
 * Presents the perks of the perks window, both as cards for all perks and as slots for those in
 * use. Clicks go to the owning PerksPopupPresenter, whose selectedCard both kinds compare with
 * themselves. Its cardChangedSignal and changes in the world's or player's perks mark a presenter
 * dirty. Cards copy their state in Validate, while slots read it from the world at each access.
 */
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Something in the window that stands for a perk.</summary>
public interface ISelectable
{
    /// <summary>The perk; 0 for none.</summary>
    uint id { get; }
}

/// <summary>One of all the perks that there are.</summary>
public sealed class PerkCardPresenter(PerksPopupPresenter owner, ITarvexPerkInfoEntity perkInfo, ITarvexCore core, TarvexAppFlow flow)
    : TarvexSingleReactivePresenter(flow.rps), ISelectable
{
    public uint id => perkInfo.id;
    public string nameLabel { get; } = perkInfo.GetName();
    public string iconName => perkInfo.icon?.name ?? "";
    public string levelLabel { get; private set; } = "";
    public bool isEquipped { get; private set; }

    /// <summary>Not learned yet.</summary>
    public bool isInactive { get; private set; }

    public bool canUpgrade { get; private set; }
    /// <summary>
    /// Compares the object, not the perk id, so a card and a slot with the same perk are not
    /// selected together.
    /// </summary>
    public bool isSelected => owner.selectedCard == this;

    public void OnClicked() => owner.OnPerkCardClicked(this);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(owner.cardChangedSignal, SetDirty);
        // The world's perks hold the levels and the player's perks tell what is equipped; a card
        // shows both, so it listens to both.
        With(flow.clientObserver).Bind(core.world.perks, SetDirty);
        With(flow.clientObserver).Bind(core.world.me.perks, SetDirty);
    }

    protected override void Validate()
    {
        base.Validate();
        // While the player has no perks data, this is false and not null.
        isEquipped = core.world.me.perks?.IsEquipped(id) == true;
        // The level includes the item bonus, so the label can show one more than was learned.
        var level = core.world.GetEffectivePerkLevel(id);
        isInactive = level == 0;
        levelLabel = Lang.Tr(Terms.UiLevelWithParam, level);
        canUpgrade = core.world.perks.CanLevelUp(id);
    }
}

/// <summary>A place for a perk in use. New players have few.</summary>
public sealed class PerkSlotPresenter(PerksPopupPresenter owner, uint slotIndex, ITarvexCore core, TarvexAppFlow flow)
    : TarvexSingleReactivePresenter(flow.rps), ISelectable
{
    /// <summary>
    /// A missing slot also gives 0, so this alone does not tell locked from empty; isLocked does.
    /// </summary>
    public uint id => slot?.id ?? 0;
    public bool isLocked => slot is null;
    public string iconName => core.refs.perkInfo[id]?.icon?.name ?? "";
    /// <summary>
    /// A slot without a perk never counts as selected, even if the owner holds it as selectedCard.
    /// </summary>
    public bool isSelected => id != 0 && owner.selectedCard == this;

    private IPerkSlot? slot => core.world.me.perks?.GetSlotOrDefault(slotIndex);

    public void OnClicked() => owner.OnPerkSlotClicked(this);

    /// <summary>
    /// No Validate is needed here: the properties are computed on access, so marking the slot dirty
    /// is enough.
    /// </summary>
    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(owner.cardChangedSignal, SetDirty);
        With(flow.clientObserver).Bind(core.world.me.perks, SetDirty);
    }
}

/// <summary>
/// Adds one level to a perk that is equipped while the player has the item effect; both are needed.
/// A perk of level 3 then counts as 4, and as 3 when it is not equipped. The brackets matter,
/// because + binds tighter than the conditional.
/// </summary>
internal static class PerkWorldExtensions
{
    /// <summary>Some things make the perks in use better.</summary>
    public static uint GetEffectivePerkLevel(this ITarvexWorld world, uint perkId) => world.perks.GetLevel(perkId)
        + (world.me.perks?.IsEquipped(perkId) == true && world.me.HasItemEffect(ItemEffectKind.PerkLevelBonus) ? 1u : 0);
}
