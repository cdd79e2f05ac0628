/*
 * Finds names and descriptions for game entities, mostly by building a term of the form
 * subject.ident.part in Tr and translating it. Bank positions and items may carry a term of their
 * own, which goes first; tasks have no ident in their terms and use their id. An entity without an
 * ident mostly gets an empty text, not an error. The GetNameAndDesc methods only join the two
 * single lookups. Nicks and clan names chosen by players are returned as they are.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The names and descriptions of things, in the player's language.</summary>
public static partial class LangExtensions
{
    /// <summary>The key really ends in a space.</summary>
    private const string BookDesc = Terms.ItemBookDesc;

    /// <summary>
    /// The position's own term wins. Without one the term comes from the ident: an ident named wood
    /// gives bank.wood.name.
    /// </summary>
    public static string GetName(this ITarvexBankInfoEntity position) =>
        position.nameTerm is { } term ? Lang.Tr(term.term) : Tr("bank", position.ident, "name");

    /// <summary>
    /// Chosen apart from the name, so a position may have its own term for one and the usual term
    /// for the other.
    /// </summary>
    public static string GetDesc(this ITarvexBankInfoEntity position) =>
        position.descTerm is { } term ? Lang.Tr(term.term) : Tr("bank", position.ident, "desc");

    public static (string name, string desc) GetNameAndDesc(this ITarvexBankInfoEntity position) =>
        (position.GetName(), position.GetDesc());

    public static string GetBadgeName(this ITarvexBankInfoEntity position, ITarvexBankSpace bank)
    {
        // The bank is needed because the badge depends on its state. Only a limited offer goes on
        // to the counter; the other badges have a fixed text.
        var badge = position.GetBadgeType(bank);
        if (badge != BankBadge.Limited)
            return badge.GetName();

        // Shows what is left, not what was bought: with a maximum of 5 and 2 bought the text gets
        // 3/5. A position without a limit component counts as 0.
        var max = position.limited?.max ?? 0;
        return Lang.Tr(Terms.UiBankBadgeLimitedCounter, [$"{max - bank.GetBuyCounter(position.id)}/{max}"]);
    }

    /// <summary>
    /// Limited gives the bare word here; the form with the counter needs the position and comes
    /// from GetBadgeName. None gives an empty text without a lookup.
    /// </summary>
    public static string GetName(this BankBadge badge) => badge switch
    {
        BankBadge.Sale => Lang.Tr(Terms.UiBankBadgeSale),
        BankBadge.New => Lang.Tr(Terms.UiBankBadgeNew),
        BankBadge.Limited => Lang.Tr(Terms.UiBankBadgeLimited),
        BankBadge.Free => Lang.Tr(Terms.UiBankBadgeFree),
        BankBadge.Best => Lang.Tr(Terms.UiBankBadgeBest),
        BankBadge.None => "",
    };

    public static string GetName(this ITarvexBuildingInfoEntity building) => Tr("building", building.ident, "name");
    public static string GetDesc(this ITarvexBuildingInfoEntity building) => Tr("building", building.ident, "desc");
    public static (string name, string desc) GetNameAndDesc(this ITarvexBuildingInfoEntity building) =>
        (building.GetName(), building.GetDesc());

    /// <summary>Empty for the many that have none.</summary>
    public static string GetHint(this ITarvexBuildingInfoEntity building) =>
        building.ident is { } ident && Lang.TryTr($"building.{ident.name}.hint", out var hint) ? hint : "";

    /// <summary>
    /// Goes through Tr, so the term is expected to exist for each building asked about; GetHint, in
    /// contrast, tries the term first and accepts that it is missing.
    /// </summary>
    public static string GetBonusHintLang(this ITarvexBuildingInfoEntity building) => Tr("building", building.ident, "hint_bonus");

    /// <summary>What the clan gains by it.</summary>
    public static string GetBonusLang(this ITarvexBuildingInfoEntity building, ITarvexWorld world)
    {
        // A clan bed shows the clan's capacity, or 0 when there is no clan, so it still gets a
        // text. Other buildings show the xp of their cupboard; without a cupboard the bonus is
        // null and the result is empty.
        var bonus = building.clanBed is not null ? world.clan?.entity.infoComp?.capacity ?? 0 : building.clanCupboard?.xp;
        return building.ident is { } ident && bonus is { } value
            ? Lang.Tr($"building.{ident.name}.bonus", [value.ToPooledString().Paint(Colors.Default.GreenLight).Bold()])
            : "";
    }

    /// <summary>
    /// Recipes use the building terms, not a subject of their own, so a recipe and a building whose
    /// idents have the same name share their texts.
    /// </summary>
    public static string GetName(this ITarvexCraftInfoEntity recipe) => Tr("building", recipe.ident, "name");
    public static string GetDesc(this ITarvexCraftInfoEntity recipe) => Tr("building", recipe.ident, "desc");
    public static (string name, string desc) GetNameAndDesc(this ITarvexCraftInfoEntity recipe) => (recipe.GetName(), recipe.GetDesc());

    public static string GetName(this ITarvexItemInfoEntity item, ITarvexRefsWorld refs)
    {
        // Order matters: the item's own term, then the book form, then the usual item term. A book
        // is named after its perk and its points, but only if the perk is found; otherwise it is
        // named like any other item.
        if (item.nameTerm is { } term)
            return Lang.Tr(term.term);

        return item.perk is { } book && refs.perkInfo[book.perkId] is { } perk
            ? Lang.Tr(Terms.ItemBookName, [perk.GetName(), book.points])
            : Tr("item", item.ident, "name");
    }

    public static string GetDesc(this ITarvexItemInfoEntity item, ITarvexRefsWorld refs)
    {
        if (item.descTerm is { } term)
            return Lang.Tr(term.term);

        // Asks the same question as GetName, whether the perk exists, so that a book gets the book
        // texts for both or for neither. All such books share one description.
        return item.perk is { } book && refs.perkInfo[book.perkId] is not null ? Lang.Tr(BookDesc) : Tr("item", item.ident, "desc");
    }

    public static (string name, string desc) GetNameAndDesc(this ITarvexItemInfoEntity item, ITarvexRefsWorld refs) =>
        (item.GetName(refs), item.GetDesc(refs));

    /// <summary>In the colour of its rarity.</summary>
    public static string GetPaintedName(this ITarvexItemInfoEntity item, ITarvexRefsWorld refs) =>
        item.GetName(refs).Paint(Const.GetRareColorIdx(item.rare?.val ?? 1));

    /// <summary>
    /// The name does not depend on the level; only the description takes a bonus.
    /// </summary>
    public static string GetName(this ITarvexPerkInfoEntity perk) => Tr("perk", perk.ident, "name");

    /// <param name="colorName">One of <see cref="Colors"/>, for the coloured part of the text.</param>
    public static string GetDesc(this ITarvexPerkInfoEntity perk, string bonusLabel, string colorName) =>
        perk.ident is { } ident ? Lang.Tr($"perk.{ident.name}.desc", [bonusLabel, ColorProvider.GetHex(colorName)]) : "";

    public static (string name, string desc) GetPerkNameAndDescLabels(this ITarvexPerkInfoEntity perk, uint level)
    {
        // The bonus is made bold and green before it goes into the description, which takes it as
        // finished text. The same colour is passed again by name for the part that the term itself
        // colours.
        var bonus = perk.GetBonus(level).ToPooledString().Bold().Paint(Colors.Default.GreenLight);
        return (perk.GetName(), perk.GetDesc(bonus, Colors.Default.GreenLight));
    }

    /// <summary>
    /// Pins are filed under map, and their ident is in identInfo.
    /// </summary>
    public static string GetName(this ITarvexPinInfoEntity pin) => Tr("map", pin.identInfo, "name");
    public static string GetDesc(this ITarvexPinInfoEntity pin) => Tr("map", pin.identInfo, "desc");
    public static (string name, string desc) GetNameAndDesc(this ITarvexPinInfoEntity pin) => (pin.GetName(), pin.GetDesc());

    /// <summary>
    /// Built from the id, so it needs no ident and has no empty case: task 7 asks for task.7.name.
    /// </summary>
    public static string GetName(this ITarvexTaskInfoEntity task) => Lang.Tr($"task.{task.id}.name");
    public static string GetDesc(this ITarvexTaskInfoEntity task) => Lang.Tr($"task.{task.id}.desc");
    public static (string name, string desc) GetNameAndDesc(this ITarvexTaskInfoEntity task) => (task.GetName(), task.GetDesc());
    /// <summary>
    /// Goals are numbered within their task: goal 2 of task 7 asks for task.7.goal.2.
    /// </summary>
    public static string GetGoalName(this ITarvexTaskInfoEntity task, uint goalId) => Lang.Tr($"task.{task.id}.goal.{goalId}");

    public static string GetRegionName(string region) => Lang.Tr(GetRegionTerm(region));
    public static string GetRegionName(this ITarvexRunner runner) => GetRegionName(runner.region);
    public static string GetRegionName(this RegionInfo info) => GetRegionName(info.region);

    /// <summary>
    /// A region without an arm still gets a term made from its key, so xx gives server.xx, and a
    /// new region can do with a new translation alone.
    /// </summary>
    public static string GetRegionTerm(string region) => region switch
    {
        Regions.Europe => Terms.ServerEurope,
        Regions.Russia => Terms.ServerRussia,
        Regions.SouthAmerica => Terms.ServerSouthAmerica,
        Regions.USA => Terms.ServerUsa,
        Regions.Asia => Terms.ServerAsia,
        _ => $"server.{region}",
    };

    /// <summary>Of a player, or of the kind of mob.</summary>
    public static string GetNick(this ITarvexFieldEntity agent)
    {
        // A missing or empty nick falls back to the kind of mob. An agent without a mob component
        // looks up id 0, and if nothing is found the overload below names it an unknown enemy.
        if (agent.name is not { nick: { Length: > 0 } nick })
            return GetNick(agent.space.refs.mobInfo[agent.mob?.id ?? 0]);

        // Bots have terms for names. What a player has chosen is not translated, even if it looks like one.
        return agent.player is null ? Lang.Tr(nick) : nick;
    }

    /// <summary>
    /// Tries the mob's own term if it is not empty, then the ident. The ident's name is itself the
    /// term here, without the subject and part that Tr would add. A null mob ends in the last arm.
    /// </summary>
    public static string GetNick(this ITarvexMobInfoEntity? mob) => mob switch
    {
        { term.term: { Length: > 0 } term } => Lang.Tr(term),
        { ident: { } ident } => Lang.Tr(ident.name),
        _ => Lang.Tr(Terms.UiUnknownEnemy),
    };

    /// <summary>
    /// The clan's name is not translated. The text for no clan is, and it stands in angle brackets
    /// to set it apart from a real name.
    /// </summary>
    public static string GetClanName(this ITarvexFieldEntity agent) => agent.clan?.name ?? $"<{Lang.Tr(Terms.UiDeathNoClan)}>";

    /// <summary>
    /// All three pieces make up the key, so renaming an ident loses its translations: bank, wood
    /// and desc give bank.wood.desc.
    /// </summary>
    private static string Tr(string subject, ITarvexIdentInfo? ident, string part) =>
        ident is null ? "" : Lang.Tr($"{subject}.{ident.name}.{part}");
}
