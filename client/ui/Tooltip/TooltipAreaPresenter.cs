using System.Numerics;
using Ostrel;

namespace TarvexLib;

/// <summary>Something that explains an item while it is held.</summary>
public sealed class TooltipAreaPresenter(ITooltip tip, IReactiveNodeSystem queue) : TarvexSingleReactivePresenter<ITooltipAreaView>(queue)
{
    private const float CellSize = 80;

    private readonly QzSignalEmitter _showTooltipSignal = new(emitOnBind: false);

    /// <summary>It was held long enough: its owner now says what to explain, by <see cref="ShowForStack"/>.</summary>
    public IQzSignal showTooltipSignal => _showTooltipSignal;

    public void ShowForStack(uint itemId) => tip.ShowForStack(itemId, _view?.GetPosition() ?? Vector3.Zero, CellSize);

    public void OnLongTap() => _showTooltipSignal.Emit();

    public void OnPointerUp() => HideTooltip();

    public void HideTooltip() => tip.Hide();

    protected override void OnDetached()
    {
        base.OnDetached();
        HideTooltip();
    }
}
