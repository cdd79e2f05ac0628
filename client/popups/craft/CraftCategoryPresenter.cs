using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>A heading with its recipes; also one of the tabs.</summary>
public sealed class CraftCategoryPresenter(CraftCategory category, Sign sign, string titleLabel, IReadOnlyList<CraftCardPresenter> cards)
    : TarvexSinglePresenter
{
    public CraftCategory category { get; } = category;
    public Sign sign { get; } = sign;
    public string titleLabel { get; } = titleLabel;
    public IReadOnlyList<CraftCardPresenter> cardPresenters { get; } = cards;
}
