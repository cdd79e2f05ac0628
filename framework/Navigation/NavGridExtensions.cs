namespace Ostrel;

public static class NavGridExtensions
{
    /// <summary>Answers where a step on foot ends. A wall takes what goes into it; the rest slides along, up to the next wall.</summary>
    public static FixedPoint MoveAlong(this INavGrid grid, FixedPoint src, FixedPoint dir)
    {
        var hit = grid.Raycast(src, src + dir, NavGridLayer.Walk);
        var rest = dir.magnitude - hit.len;
        if (rest <= Fixed.Zero)
            return hit.pos;

        var tangent = hit.nrm.cwRotated;
        var slide = tangent * (rest * FixedPoint.Dot(tangent, dir.normalized));
        return grid.Raycast(hit.pos, hit.pos + slide, NavGridLayer.Walk).pos;
    }
}
