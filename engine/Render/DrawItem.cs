using System.Numerics;
using Vessel.Models;

namespace Vessel.Render;

/// <summary><see cref="NoSurface"/> is for a simpler twin of a mesh that gives only its shadow or outline.</summary>
[Flags]
public enum DrawParts { Surface = 0, Shadow = 1, Outline = 2, NoSurface = 4 }

/// <param name="parts">What the item has besides its surface. Ground and grass need no shadow, and half of the time goes into it.</param>
/// <param name="colors">Fills the mesh's dye slots and tints it.</param>
/// <param name="layers">One bit; a camera shows the layers of its mask.</param>
public readonly record struct DrawItem(MeshData mesh, Matrix4x4 world, DrawParts parts, SurfaceColors? colors = null, uint layers = 1);
