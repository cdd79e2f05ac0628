/*
 * Checks the short messages that appear over the scene: which event brings one up, what it says
 * and whether it can be read where it stands. Most tests create an event or call the notification
 * manager in a running game, then search the active children of the notification canvas by text.
 * Positions are compared with the camera's projection, with another control or with the edges of
 * the screen.
 */
using System.Numerics;
using Game.Art;
using Ostrel;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.arena;

public sealed class MessageTests : PlayerTests
{
    private ArenaSceneView scene => arena.parent!.sceneObject.Get<ArenaSceneView>()!;

    [Test]
    public void APaintedWallSaysWhatItTaught()
    {
        var wall = field.entities.First(entity => entity.chestComp is not null);
        // An unusual amount, so that the text "217" leads to this one message.
        Change(() => _game.user.eventSpace.CreateEntity().SetExpEarned(217).SetGraffitiPainted(wall.id, 0));

        // The wall's place in the scene is projected onto the canvas, where the message has to
        // appear within 5 units.
        var expected = scene.notificationCanvas.PositionFromTransfToRectTransf(
            arena.GetArenaEntity(wall.id)!.instanceComp!.positionRoot!.position, scene.cameraConfig.camera);
        Assert.That(Vector3.Distance(Find("217").transform.position, expected), Is.LessThan(5));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void OnlyWhoKeepsADiaryHearsOfItsPoints(bool isActive)
    {
        Change(() =>
        {
            // The last argument decides whether the diary is active. The event that follows is the
            // same in both cases, so any difference comes from this flag.
            me.SetDiary(default, 0, 0, false, true, isActive);
            _game.user.eventSpace.CreateEntity().SetDiaryExpEarned(31);
        });

        Assert.That(FindAll("Diary: +31").Count(), Is.EqualTo(isActive ? 1 : 0));
        // The upper edge of the message has to stay below the lower edge of the menu button, so
        // that neither hides the other.
        if (isActive)
            Assert.That(BoundsOf(Find("Diary: +31").animatedRoot.sceneObject).top, Is.LessThan(BoundsOf(scene.buttonsMenu.menuButton.sceneObject).bottom));
    }

    [Test]
    public void WhoLooksAtTheMonolithHearsThatItStaysBlank()
    {
        // Not awaited: the popup opens while the game runs on below.
        _game.flow.popupFactory.ShowMonolith().Forget();
        _game.Run(ms: 1000);
        var shared = QzInject.Resolve<TarvexAppView>()!.sharedSceneView;
        Click(shared.sceneObject.GetBelow<MonolithPopupView>()!.watchButton);
        _game.Run(ms: 300);

        // These messages are on the canvas shared between scenes. Hidden children are left out,
        // and the comparison with a list of one also rules out a second message.
        var messages = shared.uiNotifyCanvas.sceneObject.children.Where(child => child.isActive)
            .Select(child => child.Get<BaseNotificationView>()!.label!.text);
        Assert.That(messages, Is.EqualTo([Lang.Tr(Terms.NotifyNoAds)]));
    }

    [Test]
    public void AMissIsSeenThoughItSaysNothing()
    {
        // The text is empty, so the message is taken from the returned handle instead of being
        // searched for. A picture has to stand in for the words.
        var miss = _game.flow.notificationManager.Show(NotificationType.Miss, new NotifyInfo("", default)).instance!;
        Assert.That(miss.animatedRoot.sceneObject.Get<Image>()?.sprite, Is.Not.Null);
    }

    [Test]
    public void MessagesShowNoMarkup()
    {
        var bat = _game.core.refs.itemInfo.FindByIdent("bat_0")!;
        Change(() => _game.user.eventSpace.CreateEntity().SetItemBroken(bat.id));
        var label = Find(Lang.Tr(Terms.NotifyPlayerItemBroken, bat.GetName(_game.core.refs).Bold())).label!;
        // The text still contains the marks for bold. Measured as plain characters it is wider
        // than what is drawn, unless the marks are shown as well.
        Assert.That(label.textSize.X, Is.LessThan(label.WidthOf(label.text)));
    }

    [Test]
    public void WhatIsSaidAtAnEdgeOfThePictureCanBeRead()
    {
        // Left, right, far and near, each chosen to push the bubble towards another edge of the
        // picture.
        foreach (var (right, away) in (ReadOnlySpan<(float, float)>)[(-9, 0), (9, 0), (0, 8), (0, -6)])
        {
            var place = scene.cameraConfig.camera.focus!.position + GameView.Seen(right, away);
            var speech = new NotifyInfo("Something smells of lavender. That is never good.", place);
            var bubble = _game.flow.notificationManager.Show(NotificationType.Speech, speech).instance!.animatedRoot;
            _game.Run(ms: 100);

            // Room left between bubble and edge, counted from the centre. On a width of 1000, a
            // bubble 200 wide at 350 has 500 - 100 - 350 = 50 left, and a negative value means it
            // is cut off.
            var space = Screen.uiSize / 2 - bubble.size / 2 - Vector2.Abs(bubble.transform.position.AsVector2());
            Assert.That(MathF.Min(space.X, space.Y), Is.GreaterThan(0), $"{right} to the right, {away} away");
        }
    }

    /// <summary>
    /// Takes the lower and upper corner of the rectangle through the object's transform, so that
    /// heights of things with different parents can be compared.
    /// </summary>
    private static (float bottom, float top) BoundsOf(SceneObject thing)
    {
        var (min, size) = (thing.rect.localMin, thing.rect.size);
        return (Place(min), Place(min + size));

        float Place(Vector2 point) => Vector3.Transform(point.ToV3(), thing.transform.localToWorld).Y;
    }

    /// <summary>
    /// Fails when the text is missing and also when it is shown twice.
    /// </summary>
    private BaseNotificationView Find(string text) => FindAll(text).Single();

    /// <summary>
    /// Skips hidden children and those without a notification view. A view without a label matches
    /// no text.
    /// </summary>
    private IEnumerable<BaseNotificationView> FindAll(string text) => scene.notificationCanvas.sceneObject.children
        .Select(child => child.isActive ? child.Get<BaseNotificationView>() : null).OfType<BaseNotificationView>().Where(view => view.label?.text == text);
}
