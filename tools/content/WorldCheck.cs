/*
 * Walks the tables of game data and notes where a row names something that does not exist or
 * breaks a rule. Run takes one table after another and hands prefab and script names to
 * CheckPrefab and CheckScript, while pins and locations have longer tests of their own. A location
 * is tested on a navigation grid filled from its own spawns. A bad row does not stop the walk: the
 * finding goes to the shared mistakes under the kind and id of the row, so one run can report
 * many.
 */
using Tarvex.Core;

namespace Tarvex.Content;

/// <summary>Tests what no single row can show: what rows ask of each other, and what the rules ask of them.</summary>
public sealed class WorldCheck(TarvexRefsWorld refs, Mistakes mistakes)
{
    public void Run()
    {
        foreach (var item in refs.itemInfoSpace)
        {
            // Only what is laid on the ground has a prefab of its own there.
            CheckPrefab("item", item.id, item.mineComp is null ? null : item.prefabComp?.name);
            if (item.recyclableComp is { stacks.Count: 0 })
                mistakes.Add($"item {item.id}", "is recycled into nothing");
        }

        foreach (var mob in refs.mobInfoSpace)
        {
            CheckPrefab("mob", mob.id, mob.prefabComp?.name);
            CheckScript("mob", mob.id, mob.lootComp?.script);
            // A mob without a weapon component is looked up under id 0. An unknown item and an
            // item without a weapon both give null here, so one test covers both.
            if (mob.id != TarvexRefsWorld.PlayerMobId && refs.itemInfo[mob.weaponComp?.id ?? 0]?.weapon is null)
                mistakes.Add($"mob {mob.id}", "has no weapon");
        }

        foreach (var chest in refs.chestInfoSpace)
        {
            CheckPrefab("chest", chest.id, chest.prefabComp?.name);
            CheckScript("chest", chest.id, chest.lootComp?.script);
            CheckScript("chest", chest.id, chest.bonusLootComp?.script);
            CheckScript("chest", chest.id, chest.surpriseMobComp?.script);
        }

        foreach (var position in refs.bankInfoSpace)
            CheckScript("bank position", position.id, position.scriptComp?.value);
        foreach (var building in refs.buildingInfoSpace)
            CheckPrefab("building", building.id, building.prefabComp?.name);
        foreach (var weapon in refs.itemInfoSpace)
        {
            if (weapon.weaponComp is { } comp && comp.delay > comp.duration)
                mistakes.Add($"item {weapon.id}", "strikes after it is over, which is never");
        }

        foreach (var pin in refs.pinInfoSpace)
            CheckPin(pin);
        foreach (var location in refs.locationInfoSpace)
            CheckLocation(location);
        foreach (var match in refs.matchInfoSpace)
        {
            // The bot's script joins the reward scripts so that one loop checks them all. Without
            // a bot a null is appended, which CheckScript passes over.
            foreach (var script in match.rewardComp?.scripts.Append(match.botComp?.script) ?? [])
                CheckScript("match", match.id, script);
        }
    }

    private void CheckPin(PinInfoEntity pin)
    {
        if (pin.kindComp is null)
            mistakes.Add($"pin {pin.id}", "has no kind");
        // Only pins with a bank position for the warning are tested. A missing position or recipe
        // makes the chain null, and comparing with true counts that like a recipe without weapon
        // or dress.
        if (pin.bankPosForPowerWarningComp is { } warning && refs.bankInfo[warning.bankId]?.recipe?.stacks.Any(IsForFights) != true)
            mistakes.Add($"pin {pin.id}", "offers nothing to fight with to those who are too weak for it");
        foreach (var stage in new ITarvexStageInfo?[] { pin.stage1Comp, pin.stage2Comp, pin.stage3Comp })
        {
            if (stage is null)
                continue;

            // With the sharedScript "cave", a match needs cave_dynamic_1, cave_dynamic_2 and
            // cave_dynamic_3; any other kind, or a pin without one, needs only cave_dynamic.
            foreach (var step in pin.kindComp?.val.IsMatch() == true ? (string[])["_1", "_2", "_3"] : [""])
                CheckScript("pin", pin.id, $"{stage.sharedScript}_dynamic{step}");
        }
    }

    private bool IsForFights(ITarvexInventoryStack stack) => refs.itemInfo[stack.itemId] is { weapon: not null } or { dress: not null };

    private void CheckLocation(LocationInfoEntity location)
    {
        if (location.sizeComp is not { } size)
        {
            mistakes.Add($"location {location.id}", "has no size");
            return;
        }

        var spawns = location.spawnInfoSubspaceComp?.space;
        // Comparing with true catches a missing spawn space as well as one without entrances. The
        // code below relies on spawns not being null.
        if (spawns?.GetEntrancePoints().Any() != true)
        {
            mistakes.Add($"location {location.id}", "has no entrance");
            return;
        }

        var grid = new NavGrid(size.w, size.h, rStep: 4, gap: Fixed.FromRaw(20));
        // Has to come before the loops below, since both ask the grid what is blocked.
        grid.FillObstaclesFrom(spawns, FixedPlacement.zero);
        foreach (var point in spawns.GetEntrancePoints())
        {
            var at = point.placementComp!.GetPlacement().pos;
            // An entrance is free only if the search gives back the very same point; there is no
            // tolerance as in CanBeginInside.
            if (grid.FindClosestUnblocked(at, NavGridLayer.Walk) != at)
                mistakes.Add($"location {location.id}", $"the entrance at {at} is blocked");
            // In a location 40 wide, x must be above 3 and below 37; 3 and 37 themselves are
            // reported.
            if (at.x <= 3 || at.y <= 3 || at.x >= (int)size.w - 3 || at.y >= (int)size.h - 3)
                mistakes.Add($"location {location.id}", $"who enters at {at} stands at the border already");
        }

        foreach (var spawn in spawns)
        {
            if (spawn.spreadComp is not null && CanBeginInside(grid, spawn))
                mistakes.Add($"location {location.id}", $"{spawn.identComp?.name} may begin inside something");
        }
    }

    /// <summary>Whatever spawns there begins somewhere on a circle around its place.</summary>
    private static bool CanBeginInside(NavGrid grid, SpawnInfoEntity spawn)
    {
        // Tries 24 directions, from 0 to 345, and stops at the first bad one. The caller has made
        // sure of spreadComp.
        for (var angle = 0; angle < 360; angle += 15)
        {
            var at = spawn.placementComp!.GetPlacement().pos + FixedPoint.Rotation(angle) * spawn.spreadComp!.radius;
            // A closest walkable place 0.3 away is still accepted, one 0.5 away is not.
            if (grid.FindClosestUnblocked(at, NavGridLayer.Walk).DistanceTo(at) > (Fixed)0.45f)
                return true;
        }

        return false;
    }

    private void CheckPrefab(string kind, uint id, string? name)
    {
        // A null name means that the row asks for no prefab, so callers can pass the result of ?.
        // as it is.
        if (name is not null && refs.prefabInfo.FindByIdent(name) is null)
            mistakes.Add($"{kind} {id}", $"there is no prefab {name}");
    }

    private void CheckScript(string kind, uint id, string? name)
    {
        if (name is not null && !refs.scriptRegistry.Contains(name))
            mistakes.Add($"{kind} {id}", $"there is no script {name}");
    }
}
