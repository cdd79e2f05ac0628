using System.Numerics;
using Tarvex.Desktop;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Ui;

namespace Tarvex.Desktop;

/// <summary>Takes the pictures of models that the UI shows: from the front left, from 30 degrees above.</summary>
public sealed class IconStudio(GlRenderer renderer, QuadList ui)
{
    private const float Outline = 0.016f;
    private const float Margin = 0.075f;

    private static readonly Quaternion View = Projection.Euler(30, 25);

    private readonly Frame _frame = new(ui);

    public void Take(string name, int size, MeshData mesh)
    {
        // The outline is as thick on a rifle as on a button.
        var width = (mesh.bounds.max - mesh.bounds.min).Length();
        Take(name, size, mesh, View, IconView.Fit(mesh, View, Margin), Outline * width);
    }

    /// <summary>Head and collar of someone who looks along z.</summary>
    public void TakePortrait(string name, int size, MeshData mesh)
    {
        var rotation = Projection.Euler(16, 160);
        Take(name, size, mesh, rotation, IconView.Around(new Vector3(0, 1.57f, 0), rotation, 0.95f), 0.012f);
    }

    private void Take(string name, int size, MeshData mesh, Quaternion rotation, in Matrix4x4 view, float outline)
    {
        _frame.items.Clear();
        _frame.items.Add(new DrawItem(mesh, Matrix4x4.Identity, DrawParts.Outline));
        _frame.camera.position = Vector3.Transform(new Vector3(0, 0, -100), rotation);
        _frame.lighting.fogStart = float.MaxValue;
        // The light hangs on the camera: all icons are lit from the same side.
        _frame.lighting.sunDirection = Vector3.Transform(Vector3.Normalize(new Vector3(0.55f, -0.8f, 0.75f)), rotation);
        _frame.lighting.skyColor = new Vector3(0.52f, 0.58f, 0.72f);
        renderer.Bake(name, size, _frame, view, outline);
    }
}
