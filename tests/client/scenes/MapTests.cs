using System.Numerics;
using Game.Tests.app;
using Tarvex.Testing;
using TarvexLib;
using Vessel.Input;
using Vessel.Ui;

namespace Game.Tests.scenes;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class MapTests : IDisposable
{
    private readonly TestGame _game = new();

    private MapScenePresenter map => (MapScenePresenter)_game.flow.sceneManager.currentScene!;

    public void Dispose() => _game.Dispose();

    [Test]
    public void WhoLeavesAPlaceTapsOnTheNext()
    {
        LeaveFirstPlace();
        var shown = map.pinPresenters.Where(pin => pin.isVisible).Select(pin => pin.info.id);
        Assert.That(shown, Is.EqualTo(_game.core.world.userPins.Where(pin => pin.visible is not null).Select(pin => pin.id)));

        Tap(SmallWorld.HomePin);
        _game.RunUntil(() => _game.flow.popup.IsOpened<PinPopupPresenter>());
        _game.Press(_game.flow.popup.GetOpened<PinPopupPresenter>()!.enterButton);
        _game.RunUntil(() => _game.isInArena);
        Assert.That(_game.core.world.me.pin!.id, Is.EqualTo(SmallWorld.HomePin));
        Assert.That(_game.log.errors, Is.Empty);
    }

    [TestCase(false, Terms.NotifyLocUnavailable)]
    [TestCase(true, Terms.UiMapLockLevel)]
    public void PopupSaysWhyOneCannotGoThere(bool isKnown, string reason)
    {
        const uint orchard = 5;

        LeaveFirstPlace();
        if (isKnown)
            _game.Change(_ => _game.user.pinSpace.EnsureEntity(orchard).SetVisible());
        var popup = _game.flow.popupFactory.Pin(_game.core.refs.pinInfo[orchard]!);
        _game.flow.popup.ShowPopup(popup);
        _game.RunUntil(() => popup.notifyLabel != "");

        Assert.That(popup.notifyLabel, Is.EqualTo(Lang.Tr(reason, 2)));
        Assert.That(popup.enterButton.isVisible, Is.False);
    }

    private void LeaveFirstPlace()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.WalkOut();
        _game.RunUntil(() => _game.flow.sceneManager.currentScene is MapScenePresenter);
        _game.Run(ms: 500);
    }

    private void Tap(uint pin)
    {
        var place = Screen.FromUi(map.pinFollowPresenters.Find(arrow =>
            arrow.info.id == pin)!.realPinTransform.position) - new Vector2(0, 50);
        foreach (var isDown in (ReadOnlySpan<bool>)[true, false])
        {
            Controls.input.pointer = place;
            Controls.input.pointerEvents.Add(new PointerEvent(0, isDown, place));
            _game.Run(ms: 20);
            Controls.input.Clear();
        }
    }
}
