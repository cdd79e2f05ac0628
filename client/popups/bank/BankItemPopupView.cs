/*
 * Builds and fills the window of one bank position, with a picture card at the left and texts,
 * contents and buttons to its right. Build creates all the buttons once, and OnAttached then
 * switches on and binds those that the presenter offers. Later updates come in two ways: OnChanged
 * handles the badge and its colours, and OnTick, which the presenter calls through
 * IBankItemPopupView, handles the timer. GetNotifyPos ties notifications to the button that they
 * belong to.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class BankItemPopupView : TarvexPopupView<BankItemPopupPresenter>, IBankItemPopupView, INotifyAreaView
{
    private const int Columns = 7;
    private const float PictureWidth = 416;
    private const float DescHeight = 72;

    private static readonly Vector2 Size = new(1240, 840);

    /// <summary>
    /// The space right of the picture and above the buttons. Build stores it, and OnAttached uses
    /// it to size the description for the attached presenter.
    /// </summary>
    private Rect _textArea;

    public required TextLabel headerLabel { get; init; }
    public required TextLabel descLabel { get; init; }
    public required TextLabel receiveLabel { get; init; }
    public required SceneObject receivePanel { get; init; }
    public required ListViewPool<ItemSlotView> slots { get; init; }
    public required BankAccountView bankAccount { get; init; }
    public required Image posIcon { get; init; }
    public required Image gradientBg { get; init; }
    public required QzGradient gradient { get; init; }
    public required BankBadgeView badge { get; init; }
    public required SceneObject timerGO { get; init; }
    public required TextLabel timerLabel { get; init; }

    /// <summary>By number: one, five and ten.</summary>
    public required TarvexBankButton[] buyButtons { get; init; }

    /// <summary>The numbers on them, where there are several.</summary>
    public required SceneObject[] numbers { get; init; }

    public required TarvexAdsButton adsButton { get; init; }

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Cart);
        var area = window.content;
        var grid = new SceneObject("Contents") { parts = { new GridLayout { columns = Columns, spacing = Spacing.S, cellSize = new Vector2(Spacing.Slot) } } };
        var (shine, gradient) = (PanelParts.Fill(KitColors.White, Round.Card), new QzGradient { axis = QzGradient.AxisType.Vertical });
        shine.sceneObject.Add(gradient);
        var (timer, time) = PanelParts.SignBadge(Sign.Clock);
        var view = new BankItemPopupView
        {
            closeButton = window.closeButton, headerLabel = window.title, descLabel = PanelParts.Paragraph(Ink.Body),
            receiveLabel = PanelParts.Text(Ink.Heading), receivePanel = new SceneObject("What one gets"),
            slots = new ListViewPool<ItemSlotView> { template = ItemSlotView.template, parent = grid.transform }, bankAccount = BankAccountView.Build(),
            posIcon = PanelParts.Sign(Sign.Gift, KitColors.White), gradientBg = shine, gradient = gradient, badge = BankBadgeView.Build(),
            timerGO = timer, timerLabel = time,
            buyButtons = [.. Enumerable.Range(0, 3).Select(_ => TarvexBankButton.Build())],
            numbers = [.. new[] { "x1", "x5", "x10" }.Select(Number)], adsButton = BuildAdsButton(),
        };

        // The Cut methods take a strip off area and return it, so their order makes the layout.
        // The picture is cut first and gets the full height; the bottom strip comes from what
        // remains, so the buttons lie only to the right of the picture.
        var picture = area.CutLeft(PictureWidth, Spacing.Xl);
        var buttons = new SceneObject("Buttons") { parts = { new StackLayout { isHorizontal = true, stretches = true, spacing = Spacing.M } } };
        // Zip pairs by position, so numbers[i] sits on buyButtons[i], and OnAttached counts on
        // that.
        foreach (var (button, number) in view.buyButtons.Zip(view.numbers))
        {
            button.sceneObject.children.Add(number);
            Add(button.sceneObject);
        }

        // Added after the loop, so the advert button follows x1, x5 and x10 in the row.
        Add(view.adsButton.sceneObject);
        var parts = window.root.children;
        var bottom = area.CutBottom(88, Spacing.L);
        // Has to be stored before the description is cut off below, because a subscription's text
        // takes this whole area.
        view._textArea = area;
        parts.Add(view.descLabel.sceneObject.At(area.CutTop(DescHeight, Spacing.M)));
        // Shares its place with receivePanel: both start directly under the description.
        parts.Add(view.bankAccount.sceneObject.At(area with { height = 140 }));
        parts.Add(view.receivePanel.At(area));
        // Children of receivePanel are placed relative to it, so the rect keeps its size but moves
        // to the origin. With the old offsets they would be shifted twice.
        area = new Rect(0, 0, area.width, area.height);
        view.receivePanel.children.Add(view.receiveLabel.sceneObject.At(area.CutTop(40, Spacing.M)));
        view.receivePanel.children.Add(grid.At(area));

        var card = PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.At(picture);
        card.children.Add(shine.sceneObject.Everywhere());
        card.children.Add(view.posIcon.sceneObject.Hanging(new Vector2(0.5f), new Vector2(360)));
        card.children.Add(view.badge);
        // This wrapper centres the timer and stays active itself; OnTick switches only timerGO
        // inside it.
        card.children.Add(new SceneObject("Time")
        {
            parts = { new StackLayout { isHorizontal = true, align = new Vector2(0.5f) } }, children = { view.timerGO },
        }.Hanging(new Vector2(0.5f, 0), new Vector2(300, 36), new Vector2(0, Spacing.L)));
        parts.Add(card);
        parts.Add(buttons.At(bottom));
        window.root.Add(view);
        return window.root;

        void Add(SceneObject button)
        {
            // The same growth for each button lets them share the width of the row.
            button.Add(new LayoutElement { growth = 1 });
            buttons.children.Add(button);
        }
    }

    /// <summary>
    /// The Ads case has to stay first: its value is 3, and the next case would use that as an index
    /// into an array of three. Null or a value of another enum gives the first button.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => notifyType switch
    {
        BankPosNotifyType.Ads => adsButton.transform.position,
        BankPosNotifyType type => buyButtons[(int)type].transform.position,
        _ => buyButtons[0].transform.position,
    };

    public void OnTick()
    {
        // An empty label hides the clock sign along with the text, which is how positions that are
        // no offer go without a timer.
        timerGO.SetActive(_presenter.timerLabel.Length > 0);
        timerLabel.text = _presenter.timerLabel;
    }

    public override void OnChanged()
    {
        // A null colour falls back to Colors.Bank.New, here and for the gradient below, which is
        // hidden in that case anyway.
        badge.Show(_presenter.limitedLabel, _presenter.badgeColorIdx ?? Colors.Bank.New, _presenter.saleLabel);
        gradientBg.SetSafeActive(_presenter.badgeColorIdx is not null);
        var color = ColorProvider.Get(_presenter.badgeColorIdx ?? Colors.Bank.New);
        (gradient.firstColor, gradient.secondColor) = (color.Fade(0), color.Fade(0.55f));
        // Brings the timer up to date without waiting for the next tick.
        OnTick();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        (headerLabel.text, descLabel.text, receiveLabel.text) = (_presenter.nameLabel, _presenter.descLabel, _presenter.receiveLabel);
        posIcon.Show(_presenter.iconName);
        // Without slots the heading would stand above an empty grid, so the whole panel goes.
        receivePanel.SetActive(_presenter.slots.Count > 0);
        // A subscription has more to say, and nothing to show below.
        descLabel.sceneObject.At(_presenter.info.subscription is null ? _textArea with { height = DescHeight } : _textArea);
        BindList(slots, _presenter.slots, needDetach: false);
        Bind(bankAccount, _presenter.bankAccount);
        // i is both an array index and an enum value. With X1 and X10 offered, buttons 0 and 2
        // show, button 1 is hidden, and the numbers are on because Count is 2. A single offer has
        // no number on it.
        for (var i = 0; i < buyButtons.Length; i++)
        {
            var isOffered = _presenter.buttons.TryGetValue((BankPosNotifyType)i, out var offer);
            buyButtons[i].SetSafeActive(isOffered);
            numbers[i].SetActive(_presenter.buttons.Count > 1);
            // offer holds only defaults when nothing was found, so the lines below must not read
            // it.
            if (!isOffered)
                continue;

            buyButtons[i].enabledLook = ButtonParts.EnabledLook(offer.position.IsFree() ? ButtonKind.First : ButtonKind.Buy);
            Bind(buyButtons[i], offer.button);
        }

        // Set in both directions, so the button does not stay visible from a presenter attached
        // earlier.
        adsButton.SetSafeActive(_presenter.adsButtonPresenter is not null);
        if (_presenter.adsButtonPresenter is { } ads)
            Bind(adsButton, ads);
    }

    private static SceneObject Number(string text)
    {
        // Hangs at the top left corner of its button; the offset of 18 is half the badge's height
        // of 36.
        var badge = PanelParts.Badge(KitColors.White, PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, text: text, fit: TextFit.Free));
        return badge.Hanging(new Vector2(0, 1), new Vector2(0, 36), new Vector2(Spacing.M, 18));
    }

    /// <summary>
    /// Puts the advert button together by hand, with the touchable back as the content root that
    /// carries its labels.
    /// </summary>
    private static TarvexAdsButton BuildAdsButton()
    {
        var back = PanelParts.Fill(KitColors.White, Round.Card);
        back.isTouchable = true;
        var (icon, waitIcon) = (PanelParts.Sign(Sign.Eye, KitColors.White), PanelParts.Sign(Sign.Clock, KitColors.White));
        var (label, counter, wait) = (Text(), Text(), Text());
        var button = new TarvexAdsButton
        {
            back = back, contentRoot = back.sceneObject, hasScale = true, enabledLook = ButtonParts.EnabledLook(ButtonKind.First),
            pressedLook = ButtonParts.PressedLook(), disabledLook = ButtonParts.DisabledLook(), label = label, counter = counter, rechargeLabel = wait,
            counterRoot = Row(icon, label, counter), adsIcon = icon, adsRechargeIcon = waitIcon,
        };
        // The counter row and the recharge label both cover the whole back, so they would overlap
        // if shown together.
        back.sceneObject.children.Add(button.counterRoot.Everywhere());
        back.sceneObject.children.Add(wait.sceneObject.Everywhere());
        // Gives the button a scene object of its own, which Build needs when it adds
        // adsButton.sceneObject to the row.
        _ = new SceneObject("Watch") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;

        static TextLabel Text() => PanelParts.Text(Ink.Strong, TextAlign.Center, fit: TextFit.Free);

        static SceneObject Row(Image icon, TextLabel label, TextLabel counter)
        {
            icon.rect.sizeDelta = new Vector2(34);
            return new SceneObject("Row")
            {
                parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) } }, children = { icon, label, counter },
            };
        }
    }
}
