namespace Tarvex.Core;

public interface ITarvexConstants
{
    uint lastRequiredTutorialTask { get; }
    uint lastRequiredTutorialStep { get; }

    /// <summary>Null when there is no such slot to buy.</summary>
    uint? GetPerkSlotPrice(uint? slot);

    /// <summary>The ident of the bank position that has to be sold out first.</summary>
    string? GetParentBank(string ident);

    uint GetMatchWinnerPoints(uint place);
}

/// <summary>Settings that stand in code.</summary>
public abstract class ConstantsComponent<TEntity> : TarvexInfoComponent<TEntity>, ITarvexConstants where TEntity : class, IEntity
{
    public uint lastRequiredTutorialTask => 3;
    public uint lastRequiredTutorialStep => 3;

    public uint? GetPerkSlotPrice(uint? slot) => slot switch
    {
        3 => 500,
        4 => 3_000,
        5 => 10_000,
        6 => 25_000,
        7 => 100_000,
        8 => 200_000,
        9 => 500_000,
        10 => 1_000_000,
        _ => null,
    };

    public string? GetParentBank(string ident) => ident == "comp_1" ? "oxv.comp_1" : null;

    public uint GetMatchWinnerPoints(uint place) => place switch
    {
        1 => 100,
        2 => 50,
        3 => 30,
        _ => 0,
    };
}
