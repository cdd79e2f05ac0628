/*
 * Drives the craft popups the way a player does and checks both what is shown and what the player
 * then owns. A typical test prepares state inside Change, opens the popup for one recipe, lets
 * game time pass with Run, clicks, and then waits with RunUntil for the effect. The showing calls
 * are not awaited but forgotten, so the Run after them is what gives the popup time to appear. The
 * window and popup properties pair the view in the scene with its presenter, and both need the
 * popup to be open.
 */
using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;

namespace Game.Tests.popups;

public sealed class CraftPopupTests : PlayerTests
{
    private const uint ClanHouse = 40;

    /// <summary>
    /// Looked up anew at each access, so it follows whichever view is in the scene now. The
    /// null-forgiving marks check nothing at run time: used before the popup is up, it ends in a
    /// null reference.
    /// </summary>
    private CraftPopupView window => QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<CraftPopupView>()!;
    private CraftPopupPresenter popup => _game.flow.popup.GetOpened<CraftPopupPresenter>()!;

    [Test]
    public void ABagIsMadeOutOfWhatIsInTheOldOne()
    {
        // The recipe comes from the server's tables and its id picks the client's entry for the
        // same recipe.
        var bag = _game.server.server.realm.refs.craftInfoSpace.FindByIdent("bag_1")!;
        _game.flow.popupFactory.ShowCraftAt(_game.core.refs.craftInfo[bag.id]!).Forget();
        _game.Run(ms: 600);
        Assert.That(popup.slots.Count(slot => slot.item is not null), Is.EqualTo(bag.recipeComp!.stacks.Count));

        // The first click is made before the recipe's items are handed out, so the count of the
        // result has to stay at zero.
        Click(window.createButton);
        _game.Run(ms: 500);
        var (things, made) = (me.inventoryComp!, bag.resultItemComp!.id);
        Assert.That(things.GetItemCount(made), Is.Zero, "nothing comes of nothing");

        // Stack number i goes into inventory slot i with just the count the recipe asks for, so
        // the next click has enough for one bag, and the wait expects exactly one.
        foreach (var (i, stack) in bag.recipeComp.stacks.Index())
            Change(() => things.slots[i].Set(new InventoryStack(stack.itemId, stack.count)));
        Click(window.createButton);
        _game.RunUntil(() => things.GetItemCount(made) == 1);
    }

    /// <summary>Nothing is logged as an error.</summary>
    [Test]
    public void ABenchWaitsAmongTheFurnitureIfTheLineBreaksWhileItIsMade()
    {
        GoHome();
        var bench = _game.server.server.realm.refs.craftInfoSpace.FindByIdent("home_wooden_1")!;
        foreach (var (i, stack) in bench.recipeComp!.stacks.Index())
            Change(() => me.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, stack.count)));
        _game.flow.popupFactory.ShowCraftAt(_game.core.refs.craftInfo[bench.id]!).Forget();
        _game.Run(ms: 600);

        // The request still arrives, the answer doesn't.
        _game.server.net.minDelayMs = 200;
        _game.Run(ms: 2000);
        Click(window.createButton);
        // The line is cut 150 ms after the click, less than the minimum delay of 200 ms set above.
        // A longer run here could let the answer through, and the test would no longer cover a
        // lost one.
        _game.Run(ms: 150);
        _game.BreakLine();
        // Asks the client's world, not the server's: the player has to learn of the finished bench
        // although the answer to the click was lost.
        _game.RunUntil(() => _game.core.world.buildings[bench.resultBuildingComp!.id] is not null);
        _game.Run(ms: 1000);
    }

    [Test]
    public void WhatTheBankSellsIsBoughtHereAsOftenAsItMay()
    {
        Change(() => me.SetMoney(0, 5));
        _game.flow.popupFactory.ShowCraftAt(_game.core.refs.craftInfo.FindByIdent("bag_offer")!).Forget();
        _game.Run(ms: 600);
        // A recipe on sale hides the create button, is not blocked and may be bought once.
        Assert.That((popup.createButton.isVisible, popup.selected!.isBlocked, popup.selected.maxLimitCount), Is.EqualTo((false, false, 1u)));

        Click(window.buyButton);
        _game.Run(ms: 600);
        Click(QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<BankItemPopupView>()!.buyButtons[0]);
        _game.RunUntil(() => me.moneyComp!.chaching == 0);
        // Money and popup are waited for separately, as the 5 being spent doesn't yet prove that
        // the open popup shows the recipe as completed.
        _game.RunUntil(() => popup.selected!.isCompleted);
    }

    [TestCase("bag_1", true)]
    [TestCase("home_wooden_1", false, Description = "not an item")]
    public void CardAndPictureExplainTheItemWhileTheyAreHeld(string recipe, bool isItem)
    {
        _game.flow.popupFactory.ShowCraftAt(_game.core.refs.craftInfo.FindByIdent(recipe)!).Forget();
        _game.Run(ms: 600);
        Click(window.craftTabButtons.views[popup.selectedTabIdx]);
        _game.Run(ms: 600);
        // Single also checks that exactly one card over all categories is marked as selected; none
        // or two would throw.
        var card = window.categories.SelectMany(category => category.cards.views).Single(card => card.selectedGo.isActive);
        foreach (var place in new[] { PlaceOf(window.craftIcon.transform), PlaceOf(card.transform) })
        {
            Act(place, true);
            _game.Run(ms: 400);
            Assert.That(_game.flow.tip.isVisible, Is.EqualTo(isItem));

            // Nothing runs between letting go and the check below, so the tip isn't given extra
            // time to vanish.
            Act(place, false);
            Assert.That(_game.flow.tip.isVisible, Is.False);
        }
    }

    [Test]
    public void TabsAndListMoveTogether()
    {
        _game.flow.popupFactory.ShowCraft().Forget();
        _game.Run(ms: 600);
        Click(window.craftTabButtons.views[4]);
        _game.Run(ms: 600);
        var list = window.scroll.scroll;
        Assert.That(popup.selectedTabIdx, Is.EqualTo(4));
        Assert.That(list.content.anchoredPosition.Y, Is.GreaterThan(1000));

        // Puts the list back to its top without touching a tab. The popup has to notice this by
        // itself and go from tab 4 to tab 0.
        list.content.anchoredPosition = default;
        _game.Run(ms: 100);
        Assert.That(popup.selectedTabIdx, Is.Zero, "the list has taken the tabs along");
    }

    [Test]
    public void CardsSayWhatIsMissing()
    {
        var sawBench = _game.core.refs.craftInfo.FindByIdent("home_wooden_1")!;
        _game.flow.popupFactory.ShowCraftAt(sawBench).Forget();
        _game.Run(ms: 600);
        Assert.That((popup.selected!.isBlocked, popup.selected.isCompleted), Is.EqualTo((true, false)), "only at home");

        // The popup stays open during this change, so the flip from blocked to completed also
        // shows that it follows the building space.
        Change(() => _game.user.buildingSpace.EnsureEntity(sawBench.resultBuilding!.id).AddBought(1));
        Assert.That((popup.selected!.isBlocked, popup.selected.isCompleted), Is.EqualTo((false, true)), "one is enough");
    }

    [Test]
    public void AClansPlansHangInItsHouse()
    {
        Change(() =>
        {
            _game.user.SkipStory();
            me.SetGrowth(20000, 12).SetMoney(500, 0);
        });
        _game.WalkOut();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Map });
        _game.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Public).Forget();
        // The clan's house is entered only once the client knows of a building in the clan's
        // space.
        _game.RunUntil(() => _game.core.world.clan.buildingSpace.count > 0);
        _game.core.ops.Enter(ClanHouse, 1, Guid.Empty).Forget();
        _game.RunUntil(() => _game.isInArena);
        _game.Run(ms: 1000);
        // The daily popup may or may not have come up on arrival; if it has, it is closed before
        // the bench is clicked.
        _game.flow.popup.GetOpened<DailyPopupPresenter>()?.Hide();
        _game.Run(ms: 600);
        PutNear(field.entities.Single(thing => thing.interactableComp?.interaction == Interaction.ClanCraft), -2);
        Click(view.interactButton);
        _game.RunUntil(() => _game.flow.popup.GetOpened<ClanCraftPopupPresenter>() is not null);
        _game.Run(ms: 600);

        var plans = _game.flow.popup.GetOpened<ClanCraftPopupPresenter>()!;
        var missing = new List<string>();
        foreach (var card in plans.categoryPresenters.SelectMany(category => category.cards))
        {
            plans.OnCardClicked(card);
            _game.Run(ms: 100);
            if (card.isCompleted)
                continue;

            // Pressing create doesn't decide the result: a card that isn't completed lands in the
            // list whatever happens. The press only collects the notes, so that a failure names
            // the card and the reason given to the player.
            _game.Press(plans.createButton);
            _game.Run(ms: 300);
            missing.Add($"{card.nameLabel}: {string.Join("", notes.Distinct())}");
        }

        Assert.That(missing, Is.Empty);
    }
}
