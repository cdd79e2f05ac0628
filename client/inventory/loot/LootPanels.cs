using Tarvex.Core;

namespace Game;

/// <summary>All of a container.</summary>
public sealed class LootPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity target) : BaseLootPanelPresenter(owner, target, ..);

/// <summary>A shelf of a vault.</summary>
/// <param name="number">From 0 on.</param>
public sealed class VaultPanelPresenter(PlayerPopupPresenter owner, ITarvexFieldEntity target, int number)
    : BaseLootPanelPresenter(owner, target, (number * Size)..((number + 1) * Size))
{
    public const int Size = 25;
}
