/*
 * Shows the tooltip of an item in a TestGame and checks the texts it gets and the place it takes.
 * Both tests go through Show; the first then reads the data of the tip, the second measures its
 * view.
 */
using System.Numerics;
using Game.Tests.app;
using Ostrel;
using TarvexLib;

namespace Game.Tests.scenes;

public sealed class TooltipTests : IDisposable
{
    private const float CellSize = 80;

    private readonly TestGame _game = new();

    private TooltipView view => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<TooltipView>()!;

    public void Dispose() => _game.Dispose();

    [TestCase("rifle_2_damage", "Rifle", "Tier <b>III</b> / Rare", "Damage, Seconds a hit", Terms.TooltipBonusModDamage)]
    [TestCase("crossbow_2_damage", "One of a kind", "Tier <b>III</b> / Odd", "Damage, Seconds a hit", Terms.TooltipBonusCrossbow)]
    [TestCase("knife_2", "Odds and ends", "Tier <b>II</b> / Good", "Damage, Seconds a hit", "")]
    [TestCase("stun_grenade", "For throwing", "Tier <b>II</b> / Rare", "Fuse, seconds, Duration, Range, Radius, Stuns, seconds", "")]
    [TestCase("medkit", "First aid", "Tier <b>III</b> / Rare", "Health in all, Duration", "")]
    public void ItemIsExplained(string item, string category, string tier, string stats, string bonus)
    {
        Show(item, default);
        var data = _game.flow.tip.data;
        Assert.That((data.category, data.rarityAndTier), Is.EqualTo((category, tier)));
        Assert.That((string.Join(", ", data.stats.Select(stat => stat.nameLabel)), data.bonus), Is.EqualTo((stats, Lang.Tr(bonus))));
    }

    /// <summary>
    /// The last two numbers fit a half width of 237: beside the item x is -300 + 40 (half of
    /// CellSize) + 237 = -23, and at the right edge of the screen it is 960 - 237 = 723.
    /// </summary>
    [TestCase(100, 0, 100, Description = "above")]
    [TestCase(-300, 520, -23, Description = "no room above: towards the middle")]
    [TestCase(940, -400, 723, Description = "in the corner")]
    public void TooltipLiesBesideItsItemAndOnTheScreen(float x, float y, float expectedX)
    {
        Show("stun_grenade", new Vector3(x, y, 0));

        // At once, or it would jump in its second frame.
        var (place, height) = (view.transform.position, view.sceneObject.rect.size.Y);
        Assert.That(place.X, Is.EqualTo(expectedX));
        Assert.That(height, Is.GreaterThan(300));
        // With the origin in the middle of a screen 1080 high, the top is at 540. The position is
        // the tooltip's lower edge, so its height is added.
        Assert.That(place.Y + height, Is.LessThan(540));
    }

    private void Show(string item, Vector3 place) => _game.flow.tip.ShowForStack(_game.core.refs.itemInfo.FindByIdent(item)!.id, place, CellSize);
}
