/*
 * Works out which items and buildings a player can ever have, and notes those that are out of
 * reach. Run first gathers what lies in places and what is paid as reward, then repeats AddMade,
 * which builds, buys, unpacks and makes with what is there, until a round brings nothing new. What
 * is missing from the sets after that is a mistake. The three sets only grow, and amounts play no
 * part: an item had once is had for good.
 */
using Tarvex.Core;

namespace Tarvex.Content;

/// <summary>
/// Everything that exists can be had: each thing and each building has a way to the player, no bench needs what only it can make, and
/// places hold what the map promises.
/// </summary>
public sealed class SourceCheck
{
    private readonly TarvexRefsWorld _refs;
    private readonly ScriptYields _scripts;
    private readonly Mistakes _mistakes;

    /// <summary>What benches make counts as had only once one of them can make it: nobody should wait for a lucky find.</summary>
    private readonly HashSet<uint> _made;

    private readonly HashSet<uint> _items = [];
    private readonly HashSet<uint> _buildings = [];
    /// <summary>
    /// Filled from spawns and from buildings. Id 0 gets in for those without a shop, and no row has
    /// that id.
    /// </summary>
    private readonly HashSet<uint> _shops = [];

    public SourceCheck(TarvexRefsWorld refs, ScriptYields scripts, Mistakes mistakes)
    {
        (_refs, _scripts, _mistakes) = (refs, scripts, mistakes);
        var results = refs.craftInfoSpace.entities.Select(craft => craft.resultItemComp?.id ?? 0);
        // Holds only those results whose item has a resource set; other results count as had when
        // they are found, too. Crafts without a result item give id 0 and drop out.
        _made = [.. results.Where(id => refs.itemInfo[id]?.resource is not null)];
    }

    public void Run()
    {
        foreach (var pin in _refs.pinInfoSpace)
        {
            // The set is filled at once for a reason: going through FindIn also notes the shops of
            // the place, which AddMade needs later.
            var found = FindIn(pin).ToHashSet();
            // Compared with what lies there before Add leaves out the things in _made, so a
            // promise can be kept by a find that does not count as had.
            foreach (var item in (pin.stacksComp?.items ?? []).Where(item => !found.Contains(item)))
                _mistakes.Add($"pin {pin.identInfoComp?.name}", $"promises {_refs.itemInfo[item]?.ident?.name}, and has none");
            Add(found);
        }

        AddRewards();
        // Ends because a further round needs a new item or building, and the tables hold a limited
        // number of them.
        while (AddMade())
        {
        }

        // Fists and the weapons of mobs never wear out, and belong to nobody.
        foreach (var item in _refs.itemInfoSpace.entities.Where(item => item is not { weaponComp: not null, durableComp: null }))
            CheckIsHad(_items, item.id, $"item {item.identComp?.name}");
        foreach (var building in _refs.buildingInfoSpace)
            CheckIsHad(_buildings, building.id, $"building {building.identComp?.name}");
    }

    private void CheckIsHad(HashSet<uint> had, uint id, string name)
    {
        if (!had.Contains(id))
            _mistakes.Add(name, "nobody can get it");
    }

    /// <summary>What one can pick up in a place, or wins there.</summary>
    private IEnumerable<uint> FindIn(PinInfoEntity pin)
    {
        var matches = _refs.matchInfoSpace.entities.Where(match => match.pinComp?.val == pin.id);
        return new StageInfoComponent<PinInfoEntity>?[] { pin.stage1Comp, pin.stage2Comp, pin.stage3Comp }
            .SelectMany(stage => stage is null ? [] : FindIn(stage))
            .Concat(matches.SelectMany(match => match.rewardComp?.scripts ?? []).SelectMany(_scripts.FindItems));
    }

    private IEnumerable<uint> FindIn(StageInfoComponent<PinInfoEntity> stage)
    {
        // The chests that scripts of this stage can bring. Spawns that name only a kind of chest
        // are matched against these below.
        var chests = stage.chunkScripts.SelectMany(_scripts.FindChests).Select(id => _refs.chestInfoSpace.GetEntity(id)!).ToList();
        var spawns = stage.fields.Select(_refs.locationInfoSpace.GetEntity)
            .SelectMany(place => place?.spawnInfoSubspaceComp?.space.entities ?? []).ToList();
        _shops.UnionWith(spawns.Select(spawn => spawn.shopComp?.id ?? 0));
        // The first case that fits decides, so a spawn with a resource is not searched for a
        // chest. A mini boss brings nothing in a stage without a script for it.
        return spawns.SelectMany(spawn => spawn switch
        {
            { resourceComp: not null } => [_refs.itemInfoSpace.entities.First(item => item.resourceComp is not null).id],
            { chestComp: { } chest } => FindInChest(chest.id),
            { chestKindComp: { } kind } => chests.FindAll(chest => chest.kindComp?.val == kind.val).SelectMany(chest => FindInChest(chest.id)),
            { enemyComp: { } enemy } => FindOn(enemy.mobId),
            { miniBossComp: not null } when stage.miniBossScript != "" => _scripts.FindMobs(stage.miniBossScript).SelectMany(FindOn),
            _ => [],
        });
    }

    /// <summary>
    /// Takes the loot, the bonus, what a surprise mob drops, and the chest that may come out of
    /// this one. Id 0 ends that chain, which must not lead back to a chest before.
    /// </summary>
    private IEnumerable<uint> FindInChest(uint chestId) => _refs.chestInfoSpace.GetEntity(chestId) is not { } chest ? []
        : _scripts.FindItems(chest.lootComp?.script)
            .Concat(_scripts.FindItems(chest.bonusLootComp?.script))
            .Concat(_scripts.FindMobs(chest.surpriseMobComp?.script).SelectMany(FindOn))
            .Concat(FindInChest(chest.surpriseChestComp?.chestId ?? 0));

    private IEnumerable<uint> FindOn(uint mobId) => _scripts.FindItems(_refs.mobInfoSpace.GetEntity(mobId)?.lootComp?.script);

    /// <summary>What is paid for tasks, seasons and weeks, and what the bank sells for what one can earn.</summary>
    private void AddRewards()
    {
        foreach (var task in _refs.taskInfoSpace)
            Add(task.recipeComp);
        foreach (var page in _refs.diaryRewardInfoSpace)
        {
            // What is paid for counts as much as what is free.
            Add(page.freeRewardComp);
            Add(page.paidRewardComp);
        }

        foreach (var week in _refs.leaderboardGroupInfoSpace)
        {
            var places = week.leaderboardInfoSubspaceComp?.space.entities.SelectMany(board => board.rewardComp?.recipes ?? []) ?? [];
            // Boards and weeks name recipes by id, often the same ones, and the stacks of a recipe
            // are what the player gets.
            foreach (var recipe in places.Concat(week.personalRewardComp?.recipes ?? []).Distinct())
                Add(_refs.recipeInfo[recipe]?.recipe);
        }

        // Positions with an in-app purchase or an ad are left out, so what is sold nowhere else
        // still counts as missing.
        foreach (var position in _refs.bankInfoSpace.entities.Where(position => position is { inAppComp: null, adInfoComp: null }))
        {
            Add(_scripts.FindItems(position.scriptComp?.value));
            _buildings.UnionWith(_scripts.FindBuildings(position.scriptComp?.value));
        }
    }

    /// <summary>Whatever can be built, bought, unpacked or made with what is there. False when that is nothing new.</summary>
    private bool AddMade()
    {
        // Shops need no count of their own, since in this method they come only with a building.
        var before = _items.Count + _buildings.Count;
        // CanBuild is asked one building at a time while the set grows, so a higher tier can
        // follow its lower one in the same round, or else in the next.
        foreach (var building in _refs.buildingInfoSpace.entities.Where(CanBuild))
        {
            _buildings.Add(building.id);
            _shops.Add(building.shopComp?.shopId ?? 0);
        }

        foreach (var shop in _shops)
            Add((_refs.shopInfoSpace.GetEntity(shop)?.slotsComp?.scripts ?? []).SelectMany(_scripts.FindGoods));
        // The list is a copy because the loop adds to the set it came from. What is added now is
        // unpacked in the next round.
        foreach (var item in _items.Select(id => _refs.itemInfoSpace.GetEntity(id)!).ToList())
        {
            Add(_scripts.FindItems(item.gachaScriptComp?.name));
            if (item.useResultComp is { } rest)
                _items.Add(rest.itemId);
        }

        // Goes past Add on purpose: this is how things in _made come to count. CanMake looks items
        // up but does not loop over them, so the set may grow meanwhile.
        _items.UnionWith(_refs.craftInfoSpace.entities.Where(CanMake).Select(craft => craft.resultItemComp!.id));
        return _items.Count + _buildings.Count > before;
    }

    /// <summary>By a recipe, out of its lower tier, or because it was there before the player.</summary>
    private bool CanBuild(BuildingInfoEntity building)
    {
        // A higher tier depends on its lower tier and its own recipe; crafts are not asked.
        if (building.prevTierComp is { } lower)
            return _buildings.Contains(lower.buildingId) && HasAll(building.recipeComp);

        var crafts = _refs.craftInfoSpace.entities.Where(craft => craft.resultBuildingComp?.id == building.id).ToList();
        // A building that no craft makes counts as there from the start.
        return crafts.Count == 0 || crafts.Exists(craft => HasAll(craft.recipeComp));
    }

    private bool CanMake(CraftInfoEntity craft)
    {
        // A craft without a result item fails here, which is why AddMade can rely on there being
        // one.
        if (_refs.itemInfo[craft.resultItemComp?.id ?? 0] is not { } result || !HasAll(craft.recipeComp)
            || craft.sourceItemComp is { } source && !_items.Contains(source.id))
            return false;

        // Without noHomeComp, a building one can have must offer the craft. Charms also go by
        // tier, which may be one below the rarity: rarity 3 needs tier 2. A charm without a rarity
        // fails that comparison.
        return craft.noHomeComp is not null || _buildings.Select(id => _refs.buildingInfo[id]!).Any(bench =>
            bench.workbench?.craftRecipeIds.Contains(craft.id) == true || bench.craftLink?.craftIds.Contains(craft.id) == true
            || result.charm is not null && bench.charm?.tier >= result.rare?.val - 1);
    }

    /// <summary>
    /// No recipe, or one without stacks, asks for nothing and so is met.
    /// </summary>
    private bool HasAll(ITarvexRecipe? recipe) => recipe?.stacks.All(stack => _items.Contains(stack.itemId)) != false;
    private void Add(ITarvexRecipe? reward) => Add(reward?.stacks.Select(stack => stack.itemId) ?? []);
    /// <summary>
    /// Finds, purchases and rewards come through here, and lose what is in _made.
    /// </summary>
    private void Add(IEnumerable<uint> found) => _items.UnionWith(found.Where(item => !_made.Contains(item)));
}
