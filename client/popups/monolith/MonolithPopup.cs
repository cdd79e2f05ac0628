/*
 * Offers to look at the monolith, or shows how long the player must still wait. The presenter
 * checks this in Validate, which each rare tick asks for again through SetDirty, and switches
 * between the watch and the wait button. The view binds all three buttons once and leaves their
 * changes to the bindings. A click on watch brings up a notice, which is placed by the view's
 * GetNotifyPos.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A screen as tall as a house that nobody has shown anything on for a long time.</summary>
public sealed class MonolithPopupPresenter : TarvexPopupPresenter
{
    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;

    public MonolithPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (_core, _flow) = (core, flow);
        (cancelButton, watchButton, waitButton) =
            (new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps), new TarvexTextButtonPresenter(flow.rps));
        cancelButton.SetText(Lang.Tr(Terms.UiCancelButton));
        watchButton.SetText(Lang.Tr(Terms.UiMonolithWatchButton));
        // This button only carries the remaining time. It stays disabled, and its clicks are bound
        // to nothing.
        waitButton.SetEnabled(false);
    }

    public string title => Lang.Tr(Terms.UiMonolithTitle);
    public string desc => Lang.Tr(Terms.UiMonolithDesc);
    public TarvexTextButtonPresenter cancelButton { get; }
    public TarvexTextButtonPresenter watchButton { get; }
    public TarvexTextButtonPresenter waitButton { get; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(cancelButton.onClick, OnCloseClicked);
        Bind(watchButton.onClick, OnWatchClicked);
        // Time passes without any click, so the tick must trigger Validate to move the countdown
        // on and to swap the buttons when the wait is over.
        Bind(_flow.rareTick.tickSignal, SetDirty);
    }

    /// <summary>
    /// Exactly one of watch and wait is visible after this. Together with cancel that makes two
    /// buttons in the row; three of them, each 300 wide, would not fit the dialog's 680.
    /// </summary>
    protected override void Validate()
    {
        base.Validate();
        var me = _core.world.me;
        var canLook = me.CanViewAds(AdsKind.Monolith) == UserExtensions.CanViewAdsResult.Ok;
        watchButton.SetVisible(canLook);
        waitButton.SetVisible(!canLook);
        // The time left is the cooldown tick minus the current one: 5,000 and 2,000 leave 3,000 to
        // be formatted. If the player has no ads data, the button keeps its former text.
        if (!canLook && me.ads is { } ads)
            waitButton.SetText(Lang.Tr(Terms.UiMonolithWaitButton, TimeHelper.FormatTimeSpan(ads.monolithCooldownTick - me.currentTick)));
    }

    /// <summary>There are no adverts in this world, so it stays blank.</summary>
    private void OnWatchClicked() => ShowNotify(_flow.notificationManager, Lang.Tr(Terms.NotifyNoAds));
}

public sealed class MonolithPopupView : TarvexPopupView<MonolithPopupPresenter>, INotifyAreaView
{
    public required TextLabel title { get; init; }
    public required TextLabel message { get; init; }
    public required TarvexTextButton cancelButton { get; init; }
    public required TarvexTextButton watchButton { get; init; }
    public required TarvexTextButton waitButton { get; init; }

    public static SceneObject Build()
    {
        var view = new MonolithPopupView
        {
            title = DialogParts.Title(), message = DialogParts.Message(), cancelButton = DialogParts.Button(ButtonKind.Second),
            watchButton = DialogParts.Button(), waitButton = DialogParts.Button(),
        };
        return DialogParts.Build(
            view, Sign.Eye, Colors.Default.GreenLight, [view.title, view.message], [view.cancelButton, view.watchButton, view.waitButton]);
    }

    /// <summary>
    /// The type is ignored, because the popup's one notice comes from a click on this button.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => watchButton.transform.position;

    /// <summary>
    /// The title and text are copied once. Only the buttons change while the popup is open.
    /// </summary>
    protected override void OnAttached()
    {
        base.OnAttached();
        (title.text, message.text) = (_presenter.title, _presenter.desc);
        Bind(cancelButton, _presenter.cancelButton);
        Bind(watchButton, _presenter.watchButton);
        Bind(waitButton, _presenter.waitButton);
    }
}
