using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Tells the player which place they have reached, and shows what it is worth.</summary>
public abstract class PlaceRewardPopupPresenter : TarvexPopupPresenter
{
    private readonly ITarvexCore _core;

    /// <param name="place">From 1.</param>
    protected PlaceRewardPopupPresenter(ITarvexCore core, TarvexAppFlow flow, uint place, IEnumerable<InventoryStack> rewards)
        : base(flow.soundManager, flow.rps)
    {
        (_core, this.place) = (core, place);
        slots = [.. rewards.Select(stack => new GoodsSlotPresenter(core.refs, flow, stack))];
        okButton = new TarvexTextButtonPresenter(flow.rps);
    }

    public uint place { get; }
    public virtual string titleLabel => Lang.Tr(Terms.UiMatchReward);
    public string nickLabel => _core.world.me.name?.nick ?? "";
    public abstract string pointsLabel { get; }
    public string rewardLabel => Lang.Tr(Terms.UiMatchRewardRewards);

    /// <summary>Says where the rewards are, or why there are none; empty if they are still to come.</summary>
    public virtual string inboxLabel => "";

    /// <summary>What else there is to say, with its numbers.</summary>
    public abstract IEnumerable<(string label, string value)> facts { get; }

    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }
    public TarvexTextButtonPresenter okButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        okButton.SetText(Lang.Tr(Terms.UiContinueButton));
        Bind(okButton.onClick, OnOkClicked);
    }

    private void OnOkClicked()
    {
        PlayClickSound();
        Hide();
    }
}
