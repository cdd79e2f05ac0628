namespace Vessel.Ui;

/// <summary>Cells as large as the template, several in each line.</summary>
public abstract class RecyclingGrid<THolder> : RecyclingView<THolder> where THolder : ItemHolder, new()
{
    /// <summary>0 for as many as fit into the width.</summary>
    public int columns { get; set; }

    private float cellWidth => itemTemplate.rect.size.X;

    internal sealed override int itemsPerLine => columns > 0
        ? columns
        : Math.Max(1, (int)((rect.size.X - padding.Both(LayoutPass.Across) + spacing + 0.01f) / (cellWidth + spacing)));

    private protected sealed override float HeightOf(THolder holder) => itemTemplate.rect.size.Y;

    private protected sealed override void PlaceAcross(THolder holder)
    {
        var free = rect.size.X - padding.Both(LayoutPass.Across) - itemsPerLine * (cellWidth + spacing) + spacing;
        var start = padding.left + free * align.X + holder.itemIndex % itemsPerLine * (cellWidth + spacing);
        holder.root.rect.SetSpan(LayoutPass.Across, start, cellWidth);
    }
}
