/*
 * Checks the real game data for dead ends in building and crafting. One reference world serves the
 * three tests: the first asks whether each building can be obtained and does something, the second
 * whether each modification recipe belongs to one fitting bench, the third whether weaker charms
 * have a recipe to a better one. Failures name the building, recipe or charm, so a data mistake
 * can be found from the message.
 */
namespace Tarvex.Server.Tests;

/// <summary>What the game's own benches are for.</summary>
public sealed class BenchTests
{
    private readonly TarvexRefsWorld _refs = RealWorld.Create();

    [Test]
    public void EveryBenchCanBeHadAndUsed()
    {
        using var game = new SteppedGame(() => _refs);
        var player = game.AddPlayer("Wool");
        player.SkipStory();
        var user = player.serverUser!;
        game.Change(() => user.entity.SetHome(9));
        player.GoHome(game);

        var standing = _refs.locationInfoSpace.entities.SelectMany(place => place.spawnInfoSubspaceComp!.space.entities)
            .Select(spawn => spawn.buildingComp?.id ?? 0);
        var made = _refs.craftInfoSpace.entities.Select(craft => craft.resultBuildingComp?.id ?? 0);
        HashSet<uint> known = [.. standing, .. made, .. user.buildingSpace.entities.Select(building => building.id)];
        foreach (var building in _refs.buildingInfoSpace.entities)
        {
            // Starts from buildings already known and follows their upgrades, so one pass is
            // enough: a tier reached here is followed further in the same chain. The last tier
            // adds 0, which stands for no building.
            for (var tier = building; tier is not null && known.Contains(tier.id); tier = _refs.buildingInfoSpace.GetEntity(tier.nextTierComp?.buildingId ?? 0))
                known.Add(tier.nextTierComp?.buildingId ?? 0);
        }

        var field = game.server.realm.GetCurrentFieldSpace(user.entity).space!;
        // A building is also useless if it is no decoration and, once placed in a field, gets
        // nothing to interact with.
        var useless = _refs.buildingInfoSpace.entities.Where(building => !known.Contains(building.id) || building.decorComp is null
            && field.CreateEntity().SetBuilding(building.id).EnsureBuildingComponents().interactableComp is null);
        Assert.That(useless.Select(building => building.identComp!.name), Is.Empty);
    }

    [Test]
    public void EveryModificationIsMadeAtABenchOfItsKind()
    {
        foreach (var craft in _refs.craftInfoSpace.entities.Where(craft => craft.sourceItemComp is not null))
        {
            var kind = _refs.itemInfoSpace.GetEntity(craft.sourceItemComp!.id)!.weaponComp is null ? ModifierType.Armor : ModifierType.Weapon;
            Assert.That(
                _refs.buildingInfoSpace.entities.Count(bench => bench.modifierComp?.type == kind && bench.workbenchComp!.craftRecipeIds.Contains(craft.id)),
                Is.EqualTo(1), craft.identComp!.name);
        }
    }

    [Test]
    public void EveryCharmButTheBestBecomesABetterOne()
    {
        foreach (var charm in _refs.itemInfoSpace.entities.Where(item => item.charmComp is not null && item.rareComp!.val < 5))
        {
            // The recipe bears the name of the charm it consumes, not of the one it makes. Without
            // a recipe the tuple holds nulls, so the check fails with the charm's name.
            var craft = _refs.craftInfoSpace.FindByIdent(charm.identComp!.name);
            var better = _refs.itemInfoSpace.GetEntity(craft?.resultItemComp?.id ?? 0);
            Assert.That((craft?.recipeComp?.stacks[0].itemId, better?.rareComp?.val), Is.EqualTo((charm.id, charm.rareComp!.val + 1)), charm.identComp.name);
        }
    }
}
