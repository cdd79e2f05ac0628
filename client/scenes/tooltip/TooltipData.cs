using Ostrel;

namespace Game;

public readonly record struct TooltipItemStat(string nameLabel, string valueLabel);

/// <summary>Something that helps the player for a while.</summary>
public readonly record struct TooltipBuffStat(string iconName, string descLabel, Tick expireTick);

/// <summary>What a tooltip says. Empty parts do not show.</summary>
public sealed record TooltipData(string category)
{
    public string title { get; init; } = "";
    public string rarityAndTier { get; init; } = "";
    public string bonus { get; init; } = "";
    public string desc { get; init; } = "";
    public uint rarity { get; init; }
    public IReadOnlyList<TooltipItemStat> stats { get; init; } = [];
    public IReadOnlyList<TooltipBuffStat> buffs { get; init; } = [];
}
