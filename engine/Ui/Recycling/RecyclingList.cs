namespace Vessel.Ui;

/// <summary>One item in each line, as wide as the list.</summary>
public abstract class RecyclingList<THolder> : RecyclingView<THolder> where THolder : ItemHolder, new()
{
    internal sealed override int itemsPerLine => 1;

    private protected sealed override void PlaceAcross(THolder holder) =>
        holder.root.rect.SetSpan(LayoutPass.Across, padding.left, rect.size.X - padding.Both(LayoutPass.Across));
}
