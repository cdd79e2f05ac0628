/*
 * Finds out which terms the game can ask for and tests the texts of each language against them.
 * The constructor does the work that is the same for all languages: it gathers the needed terms,
 * the number of values for each and the amounts that texts must name, and reports goals whose
 * English text names an item wrongly. Run then takes one language at a time and reports unknown,
 * faulty and missing terms. The collections are filled before the first Run and only read
 * afterwards.
 */
using System.Text;
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Tarvex.Core;

namespace Tarvex.Content;

/// <summary>Demands all texts that code and rows ask for in every language, and compares them with the values that they get.</summary>
public sealed class LanguageCheck
{
    /// <summary>
    /// Terms come from English and from the rows, so a term that a row asks for is reported as
    /// missing even if English lacks it too.
    /// </summary>
    private readonly HashSet<string> _needed;
    private readonly Dictionary<string, int> _valueCounts = [];
    /// <summary>
    /// For terms made from idents: what stands before and after the ident, and how many values the
    /// text gets.
    /// </summary>
    private readonly List<(string start, string end, int count)> _valueCountsByPattern = [];

    /// <summary>The numbers that a text has to name, for each term that has any.</summary>
    private readonly Dictionary<string, uint[]> _amounts = [];

    private readonly Mistakes _mistakes;

    /// <param name="english">Code has its terms from here, so what it asks for is there.</param>
    /// <param name="catalogue">The values that texts get.</param>
    public LanguageCheck(TarvexRefsWorld refs, JsonObject english, JsonObject catalogue, Mistakes mistakes)
    {
        _needed = [.. english.Select(text => text.Key)];
        _mistakes = mistakes;
        foreach (var (term, values) in catalogue)
        {
            // A term with the placeholder once splits into two parts: shop.{ident}.name gives
            // "shop." and ".name". Without it there is one part, and the term is taken literally.
            if (term.Split("{ident}") is [var start, var end])
                _valueCountsByPattern.Add((start, end, values!.AsArray().Count));
            else
                _valueCounts.Add(term, values!.AsArray().Count);
        }

        AddThings(refs);
        AddPlacesAndPeople(refs);
        CheckGoals(refs, english);
        AddRules(refs);

        // A tip is shown with the title of its number.
        foreach (var (term, _) in english.Where(text => text.Key.StartsWith("tip.", StringComparison.Ordinal)))
        {
            // One of the two calls changes nothing and the other gives the partner: tip.desc.0
            // also demands tip.title.0.
            Need(term.Replace(".title.", ".desc."));
            Need(term.Replace(".desc.", ".title."));
        }
    }

    public void Run(string file, JsonObject texts)
    {
        foreach (var (term, text) in texts)
        {
            // The tests go from the general to the particular, and a term is reported once, for
            // the first that fails.
            if (!_needed.Contains(term))
                _mistakes.Add(file, $"{term} is not in English");
            else if (text is not JsonValue value || !value.TryGetValue<string>(out var written))
                _mistakes.Add(file, $"{term} is no text");
            else if (FindFault(term, written) is { } fault)
                _mistakes.Add(file, $"{term} {fault}");
        }

        foreach (var term in _needed.Where(term => !texts.ContainsKey(term)))
            _mistakes.Add(file, $"{term} is missing");
    }

    private string? FindFault(string term, string text)
    {
        // Both sides are sorted, so a language may name the numbers in its own order. They must
        // match in full: for 5 and 30, a text with 30 and 5 passes, while one that leaves out a
        // number, repeats one or adds another does not.
        if (_amounts.TryGetValue(term, out var amounts) && !amounts.Order().SequenceEqual(FindNumbers(text).Order()))
            return $"does not say {string.Join(" and ", amounts)}";

        if (text.AsSpan().ContainsAny('\'', '"'))
            return "has straight quotes";

        // A term listed by itself goes before the patterns. If no pattern fits either, the default
        // tuple has a count of 0.
        var count = _valueCounts.TryGetValue(term, out var listed)
            ? listed
            : _valueCountsByPattern.FirstOrDefault(pattern => term.StartsWith(pattern.start) && term.EndsWith(pattern.end)).count;

        // Without values a text is shown as it stands, braces and all.
        if (count == 0)
            return text.AsSpan().ContainsAny('{', '}') ? "has braces, but gets no values" : null;

        try
        {
            // This is the highest index plus one: {0} and {2} give 3, which is too many for 2
            // values. A text may use fewer values than it gets.
            var used = CompositeFormat.Parse(text).MinimumArgumentCount;
            return used > count ? $"asks for {{{used - 1}}}, but the last value is {{{count - 1}}}" : null;
        }
        catch (FormatException)
        {
            return "has a brace too many or too few";
        }
    }

    private void AddThings(TarvexRefsWorld refs)
    {
        foreach (var item in refs.itemInfoSpace)
        {
            // Books are named after what they teach.
            var isBook = item.perkComp is not null;
            // A term set on the item goes before the one made from its ident. A book without a
            // term gives null, which Need passes over.
            Need(item.nameTermComp?.term ?? (isBook ? null : $"item.{item.identComp?.name}.name"));
            Need(item.descTermComp?.term ?? (isBook ? null : $"item.{item.identComp?.name}.desc"));
        }

        foreach (var building in refs.buildingInfoSpace)
        {
            var start = $"building.{building.identComp?.name}";
            NeedNameAndDesc(start);
            // Beds and cupboards of clans give a bonus, which has two texts more.
            if (building.clanBedComp is not null || building.clanCupboardComp is not null)
            {
                Need($"{start}.bonus");
                Need($"{start}.hint_bonus");
            }
        }

        foreach (var recipe in refs.craftInfoSpace)
        {
            // A recipe that yields neither an item nor a bank position takes its name from a
            // building.
            if (recipe.resultItemComp is null && recipe.bankPosComp is null)
                NeedNameAndDesc($"building.{recipe.identComp?.name}");
        }

        foreach (var position in refs.bankInfoSpace)
        {
            // The term is kept even for a folder, which needs no description, because the amount
            // below is filed under it.
            var desc = position.descTermComp?.term ?? $"bank.{position.identComp?.name}.desc";
            Need(position.nameTermComp?.term ?? $"bank.{position.identComp?.name}.name");
            if (position.folderComp is null)
                Need(desc);

            // These texts say how much money is in it.
            if (position is { moneyComp: not null, scriptComp: { } script })
            {
                // The amount stands in the script, not in a column. So the script is run on an
                // empty pool, and what it has put in is the number to be named.
                var pack = new BankPool();
                new TarvexScript(refs, new StrictLogger()).Invoke(script.value, pack);
                _amounts.Add(desc, [pack.bollars.value]);
            }
        }
    }

    /// <summary>Numbers of the rules that texts mention.</summary>
    private void AddRules(TarvexRefsWorld refs)
    {
        // The rules count in ticks and the texts in seconds. The division drops a remainder, so
        // the text has to name whole seconds.
        _amounts.Add("perk.damage_sprint.desc",
            [TarvexRefsWorld.DamageSprintDuration / TimeExtensions.TicksPerSecond, TarvexRefsWorld.DamageSprintCooldown / TimeExtensions.TicksPerSecond]);
        _amounts.Add("tooltip.bonus.food_effect", [TarvexRefsWorld.ItemEffectFoodEffectBonus]);
        // Matches can share a score, and the text names each different one once.
        _amounts.Add("ui.match_register.rules.desc2", [.. refs.matchInfoSpace.entities.SelectMany(match => match.rewardComp?.scores ?? []).Distinct()]);
        foreach (var term in (string[])["ui.death.desc", "ui.death_mercy.desc", "tip.desc.0"])
            _amounts.Add(term, [TarvexRefsWorld.DeathXpLossPercent]);
    }

    /// <summary>Thousands may stand apart. What is in braces is filled in later.</summary>
    private static IEnumerable<uint> FindNumbers(string text) =>
        from Match number in Regex.Matches(Regex.Replace(text, @"\{.*?\}", ""), @"\d+([\s.,]\d{3})*")
        select uint.Parse(string.Concat(number.Value.Where(char.IsAsciiDigit)));

    private void AddPlacesAndPeople(TarvexRefsWorld refs)
    {
        foreach (var perk in refs.perkInfoSpace)
            NeedNameAndDesc($"perk.{perk.identComp?.name}");
        foreach (var pin in refs.pinInfoSpace)
        {
            Need($"map.{pin.identInfoComp?.name}.name");
            // A clan enters its version of a place by the same pin, which tells about it.
            if (pin.identInfoComp?.name.EndsWith("_coop") != true)
                Need($"map.{pin.identInfoComp?.name}.desc");
        }

        // Without a term of its own, the bare ident of the mob serves as the term.
        foreach (var mob in refs.mobInfoSpace)
            Need(mob.termComp?.term ?? mob.identComp?.name);
        foreach (var task in refs.taskInfoSpace)
        {
            // Tasks and goals are named by id, so a changed id asks for new texts in each
            // language.
            NeedNameAndDesc($"task.{task.id}");
            foreach (var goal in task.goalInfoSubspaceComp?.space.entities ?? [])
                Need($"task.{task.id}.goal.{goal.id}");
        }

        // These terms come from the enum and not from a table, so a new member needs a text in
        // each language.
        foreach (var speaker in Enum.GetNames<Npc>())
            Need($"npc.{speaker.ToLowerInvariant()}");
        foreach (var dialog in refs.dialogInfoSpace)
        {
            foreach (var speech in dialog.speechInfoSubspaceComp?.space.entities ?? [])
                Need($"speech_{dialog.identComp?.name}.{speech.id}");
        }
    }

    /// <summary>A goal whose text names an item must count it, and its copies and modifications of the same name.</summary>
    private void CheckGoals(TarvexRefsWorld refs, JsonObject english)
    {
        // Weapons that never wear out belong to mobs.
        var names = refs.itemInfoSpace.entities.Where(item => item is not { weaponComp: not null, durableComp: null })
            .ToDictionary(item => item.id, item => (string?)english[item.nameTermComp?.term ?? $"item.{item.identComp?.name}.name"]);
        // The English text alone is searched. Items without an English name have null in the list
        // and are left out of the search.
        foreach (var task in refs.taskInfoSpace)
        {
            foreach (var goal in task.goalInfoSubspaceComp?.space.entities ?? [])
            {
                // A goal without parameters counts nothing, so naming an item in its text is a
                // mistake.
                var counted = goal.parametersComp?.val ?? [];
                if (goal.kindComp?.val is not (GoalKind.Consume or GoalKind.WeaponDamage or GoalKind.GrenadeDamage or GoalKind.GrenadeMultiDamage)
                    || (string?)english[$"task.{task.id}.goal.{goal.id}"] is not { } text)
                    continue;

                // A Hot-Water Bottle is no Bottle.
                var named = names.Values.Where(name => name is not null && text.Contains(name)).MaxBy(name => name!.Length);
                // The longest name found is the one meant. Several items can bear it: if 7 and 9
                // share a name and the goal counts only 7, it is reported.
                if (named is not null && names.Any(item => item.Value == named && !counted.Contains(item.Key)))
                    _mistakes.Add($"task {task.id}", $"names {named} and does not count each");
            }
        }
    }

    private void NeedNameAndDesc(string start)
    {
        Need($"{start}.name");
        Need($"{start}.desc");
    }

    private void Need(string? term)
    {
        // Callers may pass null where a row needs no text, and may ask for a term twice, since the
        // set keeps it once.
        if (term is not null)
            _needed.Add(term);
    }
}
