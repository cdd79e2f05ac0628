/*
 * Drives the perks window by real clicks, from a perk with points but no level to one that sits in
 * a slot and is taken out again. The view supplies the buttons, while the presenter is read for
 * the results.
 */
using Game.Tests.arena;
using Ostrel;

namespace Game.Tests.popups;

public sealed class PerksPopupTests : PlayerTests
{
    private const uint Melee = 1;

    [Test]
    public void APerkIsLearnedAndPutToUse()
    {
        GoHome();
        Change(() => _game.user.perkSpace.EnsureEntity(Melee).SetLevel(0).SetPoints(25));
        // The presenter is kept because its slots and labels are asserted on after each click.
        var popup = _game.flow.popupFactory.Perks();
        _game.flow.popup.ShowPopup(popup);
        _game.Run(ms: 600);

        var window = QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<PerksPopupView>()!;
        Click(window.categories[0].cards.views[0]);
        _game.Run(ms: 200);
        Assert.That((popup.selectedCard!.id, popup.perkPointsLabel), Is.EqualTo((Melee, "25/5")));
        Click(window.equipButton);
        _game.Run(ms: 500);
        Assert.That(popup.perkSlots[0].id, Is.Not.EqualTo(Melee), "it is not learned yet");

        Click(window.levelUpButton);
        _game.RunUntil(() => _game.user.perkSpace[Melee]!.levelComp!.val == 1);
        _game.Run(ms: 300);
        // The slot is picked before the click, so the waits below follow that same slot from empty
        // to filled and back.
        var free = popup.perkSlots.First(slot => slot is { isLocked: false, id: 0 });
        Click(window.equipButton);
        _game.RunUntil(() => free.id == Melee);
        _game.Run(ms: 600);
        Click(window.unequipButton);
        _game.RunUntil(() => free.id == 0);
    }
}
