using System.Text;
using System.Text.Json.Nodes;
using Tarvex.Core;

namespace Tarvex.Content;

/// <summary>Compares a language with the terms that code and rows ask for, and its texts with the values that they get.</summary>
public sealed class LanguageCheck
{
    private readonly HashSet<string> _needed = [];
    private readonly HashSet<string> _allowed = [];
    private readonly Dictionary<string, int> _valueCounts = [];
    private readonly List<(string start, string end, int count)> _valueCountsByPattern = [];
    private readonly Mistakes _mistakes;

    /// <param name="catalogue">The agreed terms, with the values that each gets.</param>
    public LanguageCheck(TarvexRefsWorld refs, JsonObject catalogue, Mistakes mistakes)
    {
        _mistakes = mistakes;
        foreach (var (term, values) in catalogue["arguments"]!.AsObject())
            _valueCounts.Add(term, values!.AsArray().Count);
        foreach (var pattern in catalogue["patterns"]!.AsArray())
        {
            if (pattern!["args"] is JsonArray values && pattern["term"]!.GetValue<string>().Split("{ident}") is [var start, var end])
                _valueCountsByPattern.Add((start, end, values.Count));
        }

        foreach (var term in catalogue["keys"]!.AsArray().Concat(catalogue["speakers"]!.AsArray()))
            _needed.Add(term!.GetValue<string>());
        foreach (var (_, pool) in catalogue["pools"]!.AsObject())
        {
            for (var i = pool!["from"]!.GetValue<int>(); i <= pool["to"]!.GetValue<int>(); i++)
                _needed.Add(pool["term"]!.GetValue<string>().Replace("{n}", i.ToString()));
        }

        AddThings(refs);
        AddPlacesAndPeople(refs);
    }

    /// <param name="isWhole">Whether nothing may be missing.</param>
    public void Run(string file, JsonObject texts, bool isWhole)
    {
        foreach (var (term, text) in texts)
        {
            if (!_needed.Contains(term) && !_allowed.Contains(term))
                _mistakes.Add(file, $"nothing asks for {term}");
            else if (text is not JsonValue value || !value.TryGetValue<string>(out var written))
                _mistakes.Add(file, $"{term} is no text");
            else if (FindFault(term, written) is { } fault)
                _mistakes.Add(file, $"{term} {fault}");
        }

        foreach (var term in isWhole ? _needed.Where(term => !texts.ContainsKey(term)) : [])
            _mistakes.Add(file, $"{term} is missing");
    }

    private string? FindFault(string term, string text)
    {
        var count = _valueCounts.TryGetValue(term, out var listed)
            ? listed
            : _valueCountsByPattern.FirstOrDefault(pattern => term.StartsWith(pattern.start) && term.EndsWith(pattern.end)).count;

        // Without values a text is shown as it stands, braces and all.
        if (count == 0)
            return text.AsSpan().ContainsAny('{', '}') ? "has braces, but gets no values" : null;

        try
        {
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
            Need(item.nameTermComp?.term ?? (isBook ? null : $"item.{item.identComp?.name}.name"));
            Need(item.descTermComp?.term ?? (isBook ? null : $"item.{item.identComp?.name}.desc"));
        }

        foreach (var building in refs.buildingInfoSpace)
        {
            var start = $"building.{building.identComp?.name}";
            NeedNameAndDesc(start);
            _allowed.Add($"{start}.hint");
            if (building.clanBedComp is not null || building.clanCupboardComp is not null)
            {
                Need($"{start}.bonus");
                Need($"{start}.hint_bonus");
            }
        }

        foreach (var recipe in refs.craftInfoSpace)
        {
            if (recipe.resultItemComp is null && recipe.bankPosComp is null)
                NeedNameAndDesc($"building.{recipe.identComp?.name}");
        }

        foreach (var position in refs.bankInfoSpace)
        {
            Need(position.nameTermComp?.term ?? $"bank.{position.identComp?.name}.name");
            if (position.folderComp is null)
                Need(position.descTermComp?.term ?? $"bank.{position.identComp?.name}.desc");
        }
    }

    private void AddPlacesAndPeople(TarvexRefsWorld refs)
    {
        foreach (var perk in refs.perkInfoSpace)
            NeedNameAndDesc($"perk.{perk.identComp?.name}");
        foreach (var pin in refs.pinInfoSpace)
        {
            // Some places are entered without a word about them.
            Need($"map.{pin.identInfoComp?.name}.name");
            _allowed.Add($"map.{pin.identInfoComp?.name}.desc");
        }

        foreach (var mob in refs.mobInfoSpace)
            Need(mob.termComp?.term ?? mob.identComp?.name);
        foreach (var task in refs.taskInfoSpace)
        {
            NeedNameAndDesc($"task.{task.id}");
            foreach (var goal in task.goalInfoSubspaceComp?.space.entities ?? [])
                Need($"task.{task.id}.goal.{goal.id}");
        }

        foreach (var dialog in refs.dialogInfoSpace)
        {
            foreach (var speech in dialog.speechInfoSubspaceComp?.space.entities ?? [])
                Need($"speech_{dialog.identComp?.name}.{speech.id}");
        }
    }

    private void NeedNameAndDesc(string start)
    {
        Need($"{start}.name");
        Need($"{start}.desc");
    }

    private void Need(string? term)
    {
        if (term is not null)
            _needed.Add(term);
    }
}
