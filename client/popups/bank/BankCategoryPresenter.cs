using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>A heading with its positions; also one of the tabs.</summary>
public sealed class BankCategoryPresenter(BankCategory category, string titleLabel, IReadOnlyList<BankProductCardPresenter> cards) : TarvexSinglePresenter
{
    public BankCategory category { get; } = category;
    public string titleLabel { get; } = titleLabel;
    public IReadOnlyList<BankProductCardPresenter> products { get; } = cards;
}
