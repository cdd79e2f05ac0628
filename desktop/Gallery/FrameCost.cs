/*
 * Estimates a frame's triangles by adding an item's mesh once for each pass that would draw it:
 * surface, outline and shadow.
 */
using Vessel.Render;

namespace Tarvex.Desktop.Gallery;

/// <summary>Counts what the renderer has to draw. A fight should stay below 100,000 triangles.</summary>
internal static class FrameCost
{
    public static int Triangles(Frame frame, float aspect)
    {
        var view = frame.camera.ViewProjection(aspect);
        var shadow = frame.lighting.ShadowViewProjection(frame.focus, 1024);
        var count = 0;
        foreach (var (mesh, world, parts, _, _) in frame.items)
        {
            // Three indices make a triangle: 300 indices are 100 triangles, or 300 when surface,
            // outline and shadow all count.
            var triangles = mesh.indices.Length / 3;
            var isSeen = mesh.bounds.IsSeenBy(world * view);
            if (isSeen && !parts.HasFlag(DrawParts.NoSurface))
                count += triangles;
            if (isSeen && parts.HasFlag(DrawParts.Outline))
                count += triangles;
            // Tested against the light's view, not the camera's, since something outside the
            // picture can still throw a shadow into it.
            if (parts.HasFlag(DrawParts.Shadow) && mesh.bounds.IsSeenBy(world * shadow))
                count += triangles;
        }

        return count;
    }
}
