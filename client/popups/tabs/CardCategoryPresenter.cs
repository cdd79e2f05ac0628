using TarvexLib;

namespace Game;

/// <summary>A heading with its cards. In a <see cref="SmartScrollView"/> each belongs to a tab.</summary>
public sealed class CardCategoryPresenter<TCard>(string titleLabel, IReadOnlyList<TCard> cards) : TarvexSinglePresenter
{
    public string titleLabel { get; } = titleLabel;
    public IReadOnlyList<TCard> cards { get; } = cards;
}
