namespace Vessel.Ui;

/// <summary>A component that changes how the graphic on its object looks, such as a gradient.</summary>
public interface IVertexEffect
{
    bool isActiveAndEnabled { get; }

    /// <summary>Gets all corners of the graphic, four for each quad. Their places are relative to the upper left corner, y grows downwards.</summary>
    void Change(Span<UiVertex> corners);
}
