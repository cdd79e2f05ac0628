/*
 * Shows a seller, a single slot, a line of text, an amount of money and a button for an
 * ExchangePanelPresenter. Build lays these out without a presenter. OnAttached shows the seller
 * and binds slot and button, which then follow their own presenters, while OnChanged refreshes the
 * two texts.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed class ExchangePanelView : TarvexView<ExchangePanelPresenter>, INotifyAreaView
{
    private const float SlotSize = 128;

    public static readonly Template template = new("Exchange panel", Build);

    public required SellerHead head { get; init; }
    public required SlotView slot { get; init; }
    public required TextLabel accountLabel { get; init; }
    public required SceneObject moneyRoot { get; init; }
    public required TextLabel moneyLabel { get; init; }
    public required TarvexTextButton exchangeButton { get; init; }

    public static SceneObject Build()
    {
        var rest = new Rect(0, 0, PlayerPopupView.StationWidth, 760);
        var bollar = PanelParts.Sign(Sign.Bollar, KitColors.White);
        // The stack layout places the sign beside the amount, so the sign gets its size here and
        // not from a rect.
        bollar.rect.sizeDelta = new Vector2(44);
        var view = new ExchangePanelView
        {
            head = SellerHead.Build(rest.CutTop(SellerHead.Height, Spacing.M)), slot = SlotView.template.Create().Get<SlotView>()!,
            accountLabel = PanelParts.Text(Ink.Body, TextAlign.Center), moneyLabel = PanelParts.Text(Ink.Title, fit: TextFit.Free),
            moneyRoot = new SceneObject("Money") { parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S, align = new Vector2(0.5f) } } },
            exchangeButton = ButtonParts.TextButton(),
        };
        view.moneyRoot.children.Add(bollar);
        view.moneyRoot.children.Add(view.moneyLabel);
        var panel = new SceneObject { parts = { view }, children = { view.head } }.Everywhere();
        // Leaves Spacing.Xl above and below the slot, which sits in the centre.
        var well = rest.CutTop(SlotSize + 2 * Spacing.Xl, Spacing.L);
        panel.children.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(well));
        panel.children.Add(view.slot.sceneObject.At(Rect.Around(well.center, SlotSize, SlotSize)));
        panel.children.Add(view.accountLabel.sceneObject.At(rest.CutTop(40)));
        panel.children.Add(view.moneyRoot.At(rest.CutTop(56)));
        panel.children.Add(view.exchangeButton.sceneObject.Around(new Vector2(0.5f, 0), new Vector2(0, 42), new Vector2(PlayerPopupView.StationWidth, 84)));
        view.exchangeButton.OfferToTutor(TutorElementName.AtmButton);
        return panel;
    }

    /// <summary>
    /// Messages appear at the button whatever their type.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType = null) => exchangeButton.transform.position;

    public override void OnChanged()
    {
        (accountLabel.text, moneyLabel.text) = (_presenter.accountLabel, _presenter.moneyLabel);
        // Hides the currency sign together with the amount, so that it does not stand alone when
        // nothing is to be paid.
        moneyRoot.SetActive(_presenter.moneyLabel != "");
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        head.Show(_presenter.seller);
        // If the shop has no slot to offer, the slot view stays in place but unbound.
        if (_presenter.slotPresenter is { } place)
            Bind(slot, place);
        Bind(exchangeButton, _presenter.exchangeButton);
    }
}
