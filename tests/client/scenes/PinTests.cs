/*
 * Checks at which pin clan members and the player are counted, and where the arrow to a pin
 * outside the picture is drawn. OpenMap builds a new TestMap for each test and ties the clan's
 * farm to the farm pin of the small world. The arrow tests go through FindArrow, which runs
 * PinFollowButtonsSystem once and turns the arrow into a short text.
 */
using System.Numerics;
using Game.Tests.ui;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib.Kit;
using Vessel.Scene;

namespace Game.Tests.scenes;

public sealed class PinTests : CanvasTests
{
    private const uint ClanFarm = 99;

    private TestMap _map = null!;

    [SetUp]
    public void OpenMap()
    {
        _map = new TestMap();
        // From here on, whoever is at ClanFarm is to be found at FarmPin.
        _map.Pin(SmallWorld.FarmPin).SetCoopPinRef(ClanFarm);
        _map.me.SetAuth(Guid.NewGuid(), default).SetPin(SmallWorld.HomePin, default);
    }

    [Test]
    public void WhoIsInAFarmOfTheClanShowsAtTheCommonPin()
    {
        AddMember(1, _map.me.authComp!.id, "Me", ClanFarm);
        AddMember(2, Guid.NewGuid(), "Lena", ClanFarm);
        AddMember(3, Guid.NewGuid(), "Bruno", SmallWorld.FarmPin);
        AddMember(4, Guid.NewGuid(), "Wool", SmallWorld.TownPin);
        // EqualTo compares the order too. Lena is at the clan's farm and Bruno at the pin itself,
        // so both count; Wool is in town, and Me carries the player's own id.
        Assert.That(_map.world.FindClanNicks(_map.Pin(SmallWorld.FarmPin)), Is.EqualTo(new[] { "Lena", "Bruno" }), "but not the player");

        _map.me.SetPin(ClanFarm, default);
        Assert.That(_map.core.refs.pinInfo.Where(_map.world.IsMeAt).Select(pin => pin.id), Is.EqualTo(new[] { SmallWorld.FarmPin }));
    }

    // The screen is 1920 x 1080, and its lowest 96 units belong to the HUD.
    [TestCase(960, 3000, "(960, 1080) at 180", Description = "above")]
    [TestCase(4000, 492, "(1920, 492) at 90", Description = "to the right")]
    [TestCase(960, 40, "(960, 96) at 360", Description = "behind the lower panel")]
    [TestCase(-700, 492, "(0, 492) at 270", Description = "to the left")]
    [TestCase(300, 300, "", Description = "in the picture")]
    public void ArrowPointsToThePlayerOutsideThePicture(float x, float y, string place)
    {
        Assert.That(FindArrow(x, y), Is.EqualTo(place));
    }

    /// <summary>
    /// The turn stays that of the line from (960, 492) to the pin, even after the slide: for (4000,
    /// 700) it is 90 + atan(208 / 3040), about 94. That line meets the edge near 558, from where
    /// the arrow goes up to 665.
    /// </summary>
    [TestCase(4000, 492, "(1920, 362) at 90", Description = "down, which is nearer")]
    [TestCase(4000, 700, "(1920, 665) at 94", Description = "up")]
    [TestCase(-700, 492, "(0, 492) at 270", Description = "no panel there")]
    public void ArrowSlidesAlongItsEdgeFromUnderAPanel(float x, float y, string place)
    {
        var panel = new SceneObject();
        canvas.children.Add(panel.Hanging(new Vector2(1, 0), new Vector2(400, 190), new Vector2(-32, 416)));
        _map.world.panels = [panel.rect];
        Assert.That(FindArrow(x, y), Is.EqualTo(place));
    }

    private string FindArrow(float x, float y)
    {
        // It starts hidden, so a text comes back only if the system has found the pin outside the
        // picture.
        var arrow = new PinFollowButtonPresenter(
            _map.world, _map.controller, _map.Pin(SmallWorld.HomePin), new ReactiveSystem(), new TestSounds(), _map.queue,
            isVisible: false);
        arrow.AttachView(new PinFollowButtonView
        {
            button = new(), rotationRoot = canvas.transform, upright = canvas.transform, mePointerRoot = canvas, clanPointerRoot = canvas,
        });
        arrow.SetRealPinPosition(new SceneObject { transform = { localPosition = new Vector3(x, y, 0) } }.transform);
        ((PinSpace)_map.core.world.userPins).EnsureEntity(SmallWorld.HomePin).SetVisible();
        _map.world.screenScaledSize = new Vector2(1920, 1080);
        new PinFollowButtonsSystem([arrow], _map.world).Execute();
        return arrow.isVisible ? $"({arrow.position.X:0}, {arrow.position.Y:0}) at {arrow.rotation:0}" : "";
    }

    private void AddMember(uint number, Guid user, string name, uint pin) =>
        _map.core.world.clan.memberSpace.EnsureEntity(number).SetUser(user, default, name, 1).SetOnline(pin);
}
