/*
 * Lists the things that several diary rewards have just put into the inbox, with a button that
 * leads there. DiaryPopupPresenter asks for it when a call has brought more than one inbox id. The
 * presenter looks the ids up once in its constructor and turns them into slots; the view binds
 * these to the grid from DiaryParts and writes the fixed texts.
 */
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>All that the player has just got out of the diary.</summary>
public sealed class DiaryMultiAwardResultPopupPresenter : TarvexPopupPresenter
{
    private readonly TarvexAppFlow _flow;

    /// <param name="inbox">Where the things have arrived.</param>
    public DiaryMultiAwardResultPopupPresenter(ITarvexCore core, TarvexAppFlow flow, IEnumerable<uint> inbox) : base(flow.soundManager, flow.rps)
    {
        _flow = flow;
        // Ids that are no longer in the inbox give null, and OfType drops them along with entries
        // of another kind. So of three ids with one gone, two slots remain, in the order given.
        // The list is filled here and does not follow the inbox afterwards.
        slots = [.. inbox.Select(id => core.world.inbox[id]?.item).OfType<ITarvexInboxItem>()
            .Select(item => new GoodsSlotPresenter(core.refs, flow, new InventoryStack(item.id, item.count)))];
        showBankInboxButton = new TarvexTextButtonPresenter(flow.rps);
        showBankInboxButton.SetText(Lang.Tr(Terms.UiPopupDiaryMultiRewardGoToInbox));
    }

    public override bool waitsForItsTurn => true;
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }
    public TarvexTextButtonPresenter showBankInboxButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        // The handler hangs on the click signal itself, as it has nothing to await.
        Bind(showBankInboxButton.onClick, OnShowBankInboxClicked);
    }

    private void OnShowBankInboxClicked()
    {
        PlayClickSound();
        // The inbox opens on top of the diary, and this popup is closed right after, so it does
        // not wait behind it.
        _flow.popupFactory.ShowBankInbox();
        Hide();
    }
}

public sealed class DiaryMultiAwardResultPopupView : TarvexPopupView<DiaryMultiAwardResultPopupPresenter>
{
    public required TextLabel headerLabel { get; init; }
    public required TextLabel receiveLabel { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }
    public required TarvexTextButton showBankInboxButton { get; init; }

    public static SceneObject Build()
    {
        // The grid is made before the view, whose pool needs it as the parent of the slots.
        var contents = DiaryParts.Contents();
        var view = new DiaryMultiAwardResultPopupView
        {
            headerLabel = DialogParts.Title(), receiveLabel = DialogParts.Message(), showBankInboxButton = DialogParts.Button(),
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = contents.transform },
        };
        return DialogParts.Build(
            view, Sign.Gift, Colors.Default.GreenLight, [view.headerLabel, view.receiveLabel, contents.rect], [view.showBankInboxButton], isWide: true,
            hasCross: true);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (headerLabel.text, receiveLabel.text) = (Lang.Tr(Terms.UiPopupDiaryMultiReward), Lang.Tr(Terms.UiPopupDiaryMultiRewardDesc));
        BindList(slots, _presenter.slots, needDetach: false);
        Bind(showBankInboxButton, _presenter.showBankInboxButton);
    }
}
