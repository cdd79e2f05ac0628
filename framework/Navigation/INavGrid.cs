namespace Ostrel;

/// <summary>Finds obstacles in the way, and ways around them.</summary>
public interface INavGrid
{
    /// <summary>How far one gets from a point straight towards another.</summary>
    NavGrid.FixedRaycastResult Raycast(FixedPoint src, FixedPoint dst, NavGridLayer layer);

    /// <summary>
    /// Finds the turns of a way. If the goal is out of reach, or farther than the steps suffice for, it leads to the nearest place found,
    /// or nowhere if there is none nearer than the start.
    /// </summary>
    void Navigate(FixedPoint src, FixedPoint dst, NavGridLayer layer, List<FixedPoint> path, uint steps);

    FixedPoint FindClosestUnblocked(FixedPoint pt, NavGridLayer layer);
}
