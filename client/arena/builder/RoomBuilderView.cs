/*
 * Shows the buy and close buttons over a preview of the home with its next room. OnChanged
 * compares the presenter's visibility with _isShown and, when they differ, loads the preview
 * through PlannedThing or removes it; the real home is hidden while the preview stands in its
 * place. Init has to come before the first showing, as it supplies the world, the preview holder
 * and the camera by which OnLateUpdate keeps the buttons over the room.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class RoomBuilderView : TarvexView<RoomBuilderPresenter>, INotifyAreaView
{
    private static readonly Vector2 ButtonSize = new(300, 84);

    private ArenaWorld _arenaWorld = null!;
    private PlannedThing _planned = null!;
    private Camera _arenaCam = null!;
    private bool _isShown;

    public required Canvas canvas { get; init; }
    public required SceneObject buttonsRoot { get; init; }
    public required TarvexPriceButton buyBtn { get; init; }
    public required TarvexButton closeBtn { get; init; }

    public static RoomBuilderView Build(Canvas canvas)
    {
        var view = new RoomBuilderView
        {
            canvas = canvas, buttonsRoot = new SceneObject("Buttons"), buyBtn = ButtonParts.PriceButton(), closeBtn = ButtonParts.IconButton(Sign.Close),
        };
        view.buyBtn.OfferToTutor(TutorElementName.ArenaBuildRoomButton);
        var middle = new Vector2(0.5f);
        view.buttonsRoot.children.Add(view.buyBtn.sceneObject.Hanging(middle, ButtonSize, new Vector2(ButtonSize.Y / 2, 0)));
        // The buy button is 300 wide around x = 42, so it begins at -108; the close button is 84
        // wide around -150 - M and ends at -108 - M. That leaves a gap of M and centres the pair.
        view.buttonsRoot.children.Add(view.closeBtn.sceneObject.Hanging(middle, new Vector2(ButtonSize.Y), new Vector2(-ButtonSize.X / 2 - Spacing.M, 0)));
        canvas.sceneObject.children.Add(view.buttonsRoot.Hanging(middle, Vector2.Zero));
        // The view gets an object outside the canvas, so it is not switched off together with the
        // canvas.
        _ = new SceneObject("Room builder view") { parts = { view } };
        return view;
    }

    public void Init(ArenaWorld world, Camera camera) => (_arenaWorld, _planned, _arenaCam) = (world, new PlannedThing(world), camera);

    public Vector3 GetNotifyPos(Enum? notifyType = null) => buyBtn.transform.position;

    public override void OnChanged()
    {
        canvas.sceneObject.SetActive(_presenter.isVisible);
        if (_presenter.isVisible == _isShown)
            return;

        _isShown = _presenter.isVisible;
        if (_isShown)
            ShowPlan().Forget();
        else
            HidePlan();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        canvas.sceneObject.SetActive(false);
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(buyBtn, _presenter.buyButton);
        Bind(closeBtn.onClick, _presenter.OnCloseClicked);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        _planned.Hide();
    }

    protected override void OnLateUpdate()
    {
        if (_isShown && _planned.thing?.Get<HomeView>() is { } home)
            buttonsRoot.transform.position = canvas.PositionFromTransfToRectTransf(home.focusPoint.position, _arenaCam);
    }

    private async Task ShowPlan()
    {
        // False means the plan was hidden, or the world lost its parent, during loading; the real
        // home must then stay visible.
        if (!await _planned.Show(_presenter.nextPrefabName) || _planned.thing!.Get<HomeView>() is not { } home)
            return;

        home.transform.localPosition = _presenter.homeEntity.GetPosition().ToV2().XYToXZ();
        home.HighlightNewRoom(_presenter.canUpgrade);
        // The focus point moves with the home, so the camera can go there only after the home is
        // placed.
        _presenter.OnRoomCreated(home.focusPoint.position);
        SetRealHomeVisible(false);
    }

    private void HidePlan()
    {
        // This also calls off a preview that is still loading; PlannedThing destroys it on
        // arrival.
        _planned.Hide();
        SetRealHomeVisible(true);
    }

    private void SetRealHomeVisible(bool isVisible) =>
        _arenaWorld.GetArenaEntity(_presenter.homeEntity)?.instanceComp?.sceneObject?.SetActive(isVisible);
}
