/*
 * Plays furnishing and enlarging the home through the running game, with clicks on the real views.
 * Each test goes home first, gives the player what is needed, opens a builder and then compares
 * the builder's state with the entities in the field. A click shows its result only as game time
 * passes, so clicks are followed by Run for a fixed time or by RunUntil for a condition. Buy and
 * Find are linked by the building's info id, which one returns and the other searches for.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.arena;

/// <summary>Furnishing the home, by mouse.</summary>
public sealed class BuilderTests : PlayerTests
{
    /// <summary>
    /// Looked up anew on each access, so it follows a change of scene. The cast fails outside an
    /// arena, which is why the tests call GoHome before using it or the two properties below.
    /// </summary>
    private ArenaScenePresenter scene => (ArenaScenePresenter)_game.flow.sceneManager.currentScene!;
    private BuildingBuilderPresenter builder => scene.buildingBuilder!;
    private BuildingBuilderView board => arena.parent!.sceneObject.Get<ArenaSceneView>()!.buildingBuilderView;

    [Test]
    public void ABenchIsPutUpTurnedAndMoved()
    {
        GoHome();
        var bench = Buy("home_wooden_1");
        Click(view.buildingBuildButton);
        _game.Run(ms: 800);
        // Only one building is owned, so just one card may be active; Single throws on none or on
        // two.
        Click(board.buildingCardViews.views.Single(card => card.sceneObject.isActive));
        _game.Run(ms: 1000);
        Assert.That((builder.state, builder.fakeMaterial),
            Is.EqualTo((BuildingBuilderState.PlaceBuilding, BuildingMaterialType.Valid)), "it has found a free place");

        // Kept before the confirm click, because the rest of the test measures from it: the
        // finished bench, the touch and the move.
        var place = builder.fakePlace;
        Click(board.placeRotateButton);
        _game.Run(ms: 200);
        Click(board.placeConfirmButton);
        // Waits for the bench in the field and for the builder to be choosing again, so that the
        // next steps do not meet a placing still under way.
        _game.RunUntil(() => Find(bench) is not null && builder.state == BuildingBuilderState.ChooseBuilding);
        // One press of the rotate button leaves the bench at 270 degrees.
        Assert.That((Find(bench)!.GetPosition().ToV2(), (float)Find(bench)!.placementComp!.r), Is.EqualTo((place, 270)));

        _game.Run(ms: 1000);
        TouchCell(place);
        Assert.That(builder.state, Is.EqualTo(BuildingBuilderState.SelectBuilding));
        Click(board.removeSelectedButton);
        _game.Run(ms: 500);
        Assert.That(Find(bench), Is.Not.Null, "the story does not let new players remove it");

        Click(board.moveSelectedButton);
        _game.Run(ms: 200);
        builder.OnScreenClicked(place + new Vector2(0, 3));
        _game.Run(ms: 1000);
        Click(board.placeConfirmButton);
        // This wait is the check of the move: the bench must stand exactly 3 further along Y than
        // before.
        _game.RunUntil(() => Find(bench)!.GetPosition().ToV2() == place + new Vector2(0, 3));
        _game.Run(ms: 500);
        Click(board.closeBtn);
        _game.Run(ms: 500);
        Assert.That(arena.arenaGameMode, Is.EqualTo(ArenaGameMode.Battle));
    }

    [Test]
    public void WhoHasMadeABenchLooksAtItsPlace()
    {
        GoHome();
        var recipe = _game.core.refs.craftInfo.FindByIdent("home_wooden_1")!;
        // Fills the slots from the first one on with just the stacks the recipe asks for,
        // replacing whatever lay there.
        foreach (var (i, stack) in recipe.recipe!.stacks.Index())
            Change(() => me.inventoryComp!.slots[i].Set(new InventoryStack(stack.itemId, stack.count)));
        // The popup's task is not awaited; it moves on while the game is run below.
        _game.flow.popupFactory.ShowCraftAt(recipe).Forget();
        _game.Run(ms: 600);
        Click(QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<CraftPopupView>()!.createButton);
        _game.RunUntil(() => builder.isVisible);
        _game.Run(ms: 600);
        Assert.That(builder.state, Is.EqualTo(BuildingBuilderState.PlaceBuilding));
        // The camera has to look at the spot proposed for the new bench, not at the player.
        Assert.That(arena.camFollowEntity.EnsureStaticPlacementComp().curr.position, Is.EqualTo(builder.fakePlace));
        Click(board.placeConfirmButton);
        _game.RunUntil(() => Find(recipe.resultBuilding!.id) is not null);

        Buy("home_metal_1");
        // The card is chosen through the presenter instead of a click, and the spot (1, 1) is then
        // forced to get a refusal.
        builder.SelectCard(_game.core.refs.buildingInfo.FindByIdent("home_metal_1")!);
        builder.OnScreenClicked(Vector2.One);
        _game.Run(ms: 600);
        Click(board.placeConfirmButton);
        _game.Run(ms: 300);
        // Distinct, since the same note may come more than once and only its kind matters.
        Assert.That(notes.Distinct(), Is.EqualTo(new[] { CanPlaceBuildingResult.MustBuildInHome.GetLang() }), "the lawn is no full room");
    }

    [Test]
    public void ARoomIsBuiltWhereNobodyStands()
    {
        GoHome();
        // The room costs 100, so 150 pays for one and the 50 left over cannot pay for a second.
        Change(() => me.SetMoney(150, 0));
        _game.flow.popupFactory.ShowCraftAt(_game.core.refs.craftInfo.FindByIdent("bathroom")!).Forget();
        _game.Run(ms: 600);
        Click(QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<CraftPopupView>()!.createButton);
        _game.Run(ms: 1500);

        var plan = arena.parent!.sceneObject.Get<ArenaSceneView>()!.roomBuilderView;
        Assert.That(scene.roomBuilder!.canUpgrade, Is.True);
        Click(plan.buyBtn);
        // Both the new tier and the return to Battle are awaited, because the mode is set by hand
        // again further down.
        _game.RunUntil(() => me.homeComp is { tier: 2 } && arena.arenaGameMode == ArenaGameMode.Battle);
        Assert.That(me.moneyComp!.bollars, Is.EqualTo(50));

        arena.SetGameMode(ArenaGameMode.RoomBuild);
        _game.Run(ms: 1500);
        Click(plan.buyBtn);
        _game.Run(ms: 500);
        // After a refused purchase the tier is unchanged and the builder stays open.
        Assert.That((me.homeComp!.tier, arena.arenaGameMode), Is.EqualTo((2, ArenaGameMode.RoomBuild)), "there is no money for another one");
    }

    [Test]
    public void AllWordsFollowTheLanguage()
    {
        GoHome();
        Buy("home_wooden_1");
        Click(view.buildingBuildButton);
        _game.Run(ms: 800);
        var card = board.buildingCardViews.views.Single(card => card.sceneObject.isActive);
        // Read builds a new array of strings, so the old words survive the switch of language.
        var before = Read();
        _game.flow.lang.SwitchLang("de").Forget();
        _game.Run(ms: 500);
        // Each word has to differ from all the old ones; a label spelled alike in both languages
        // would fail here.
        Assert.That(Read().Intersect(before), Is.Empty);

        string[] Read() =>
            [board.titleLabel.text, card.nameLabel.text, .. board.buttonLabels.Select(it => it.label.text), .. board.tabs.views.Select(tab => tab.label.text)];
    }

    /// <summary>
    /// Credits the building straight to the user on the server, without payment, and returns its
    /// info id for Find.
    /// </summary>
    private uint Buy(string ident)
    {
        var id = _game.server.server.realm.refs.buildingInfoSpace.FindByIdent(ident)!.id;
        Change(() => _game.user.buildingSpace.EnsureEntity(id).AddBought(1));
        return id;
    }

    /// <summary>
    /// Matches by kind, not by single building: with two of a kind it gives the first, and with
    /// none it gives null.
    /// </summary>
    private FieldEntity? Find(uint building) => field.FirstOrDefault<FieldEntity>(entity => entity.buildingComp?.infoId == building);

    private void TouchCell(Vector2 place)
    {
        builder.OnScreenClicked(place);
        _game.Run(ms: 500);
    }
}
