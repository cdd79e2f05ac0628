/*
 * Shows what a box from the diary may hold and lets the player open it. The presenter reads names,
 * icon and possible contents from the item once, in its constructor, and the view copies them when
 * it is attached. A click on the button goes to the ITakeDiaryRewardProvider, here the diary
 * popup, which does the taking and shows what came out; this popup then hides or reports an error.
 * DiaryParts holds the grid that this popup shares with DiaryMultiAwardResultPopupView.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>What could be in a box of the diary. It is opened here once its page is full.</summary>
public sealed class DiaryGatchaPopupPresenter : TarvexPopupPresenter
{
    private readonly ITarvexItemInfoEntity _item;
    private readonly ITakeDiaryRewardProvider _provider;
    private readonly INotificationManager _notify;
    private readonly uint _level;
    private readonly bool _isFree;

    /// <summary>
    /// The item must have a gachaView, which is read here without a check. The level and isFree are
    /// kept to name the reward again when the button is clicked.
    /// </summary>
    public DiaryGatchaPopupPresenter(
        ITarvexCore core, TarvexAppFlow flow, ITarvexItemInfoEntity item, DiaryExtensions.DiaryLevelRewardStatus status,
        ITakeDiaryRewardProvider provider, uint level, bool isFree) : base(flow.soundManager, flow.rps)
    {
        (_item, _provider, _notify, _level, _isFree) = (item, provider, flow.notificationManager, level, isFree);
        (nameLabel, descLabel) = item.GetNameAndDesc(core.refs);
        slots = [.. item.gachaView.GetStacks().Select(stack => new GoodsSlotPresenter(core.refs, flow, stack))];
        takeButton = new TarvexTextButtonPresenter(flow.rps);
        takeButton.SetText(Lang.Tr(Terms.UiOpenButton));
        // Settled once: a box that is not ready can be looked into but not opened, and a later
        // change of status does not bring the button up while the popup is open.
        takeButton.SetVisible(status == DiaryExtensions.DiaryLevelRewardStatus.ReadyToTake);
    }

    public string nameLabel { get; }
    public string descLabel { get; }
    /// <summary>
    /// Prefers the bank icon, then the plain one. An item with neither gives an empty name, not
    /// null.
    /// </summary>
    public string iconName => _item.bankIcon?.name ?? _item.icon?.name ?? "";
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }
    public TarvexTextButtonPresenter takeButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(takeButton, OnOpenClicked);
    }

    private async Task OnOpenClicked()
    {
        PlayClickSound();
        // DiaryPopupPresenter answers true when the world shows the reward as taken after the
        // call. On false the popup stays open, so the player can try again.
        if (await _provider.TryTakeReward(_item, _level, _isFree))
            Hide();
        else
            ShowNotify(_notify, Lang.Tr(Terms.UiServerUnknownError));
    }
}

public sealed class DiaryGatchaPopupView : TarvexPopupView<DiaryGatchaPopupPresenter>, INotifyAreaView
{
    public required TextLabel headerLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required TextLabel receiveLabel { get; init; }
    public required Image posIcon { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }
    public required TarvexTextButton takeButton { get; init; }

    public static SceneObject Build()
    {
        var contents = DiaryParts.Contents();
        var view = new DiaryGatchaPopupView
        {
            headerLabel = DialogParts.Title(), descLabel = DialogParts.Message(), receiveLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            posIcon = DialogParts.Picture(), takeButton = DialogParts.Button(),
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = contents.transform },
        };
        // The picture sits inside a parent object, and that parent has to be the row of the
        // dialog; passing the image's own rect would leave its parent out.
        return DialogParts.Build(
            view, Sign.Gift, Colors.Default.Yellow,
            [view.headerLabel, view.posIcon.transform.parent!.sceneObject.rect, view.descLabel, view.receiveLabel, contents.rect], [view.takeButton],
            isWide: true, hasCross: true);
    }

    /// <summary>
    /// The error notice of a failed opening appears at the button that was clicked.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => takeButton.transform.position;

    protected override void OnAttached()
    {
        base.OnAttached();
        (headerLabel.text, descLabel.text, receiveLabel.text) = (_presenter.nameLabel, _presenter.descLabel, Lang.Tr(Terms.UiBankPosGetOne));
        DialogParts.Show(posIcon, _presenter.iconName);
        BindList(slots, _presenter.slots, needDetach: false);
        Bind(takeButton, _presenter.takeButton);
    }
}

internal static class DiaryParts
{
    /// <summary>
    /// The grid wraps by itself: 23 things make rows of 10, 10 and 3.
    /// </summary>
    private const int Columns = 10;
    private const float CellSize = 84;

    /// <summary>Things in rows, as many as it takes.</summary>
    public static SceneObject Contents() => new("Contents")
    {
        parts = { new GridLayout { columns = Columns, spacing = Spacing.S, cellSize = new Vector2(CellSize), align = new Vector2(0.5f) } },
    };
}
