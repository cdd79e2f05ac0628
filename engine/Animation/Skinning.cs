using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;
using Vessel.Models;

namespace Vessel.Animation;

/// <summary>
/// Bends a mesh on the CPU, once a frame for each visible character. Shadow, world and outline pass then treat it like any other
/// mesh, and a test can look at the result without a window.
/// </summary>
public static class Skinning
{
    /// <param name="skin">Carries each bone's vertices from the rest pose to where they are wanted.</param>
    /// <param name="hasSurface">Whether somebody looks at the normals; they take a quarter of the time.</param>
    /// <param name="hasHull">The same for the outline.</param>
    // The first, slow JIT level would cost several frames right after the start.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static void Bend(
        ReadOnlySpan<Vertex> rest, Span<Vertex> bent, ReadOnlySpan<Matrix4x4> skin, bool hasSurface = true, bool hasHull = true)
    {
        for (var i = 0; i < rest.Length; i++)
        {
            ref readonly var from = ref rest[i];
            ref readonly var bone = ref skin[from.bones.first];
            var (x, y, z, w) = (bone.X.AsVector128(), bone.Y.AsVector128(), bone.Z.AsVector128(), bone.W.AsVector128());
            if (from.bones.share > 0)
            {
                ref readonly var second = ref skin[from.bones.second];
                var share = Vector128.Create(from.bones.share / 255f);
                x += (second.X.AsVector128() - x) * share;
                y += (second.Y.AsVector128() - y) * share;
                z += (second.Z.AsVector128() - z) * share;
                w += (second.W.AsVector128() - w) * share;
            }

            ref var to = ref bent[i];
            to.position = (x * from.position.X + y * from.position.Y + z * from.position.Z + w).AsVector3();
            if (hasSurface)
                to.normal = Turn(from.normal, x, y, z);
            if (hasHull)
                to.hull = Turn(from.hull, x, y, z);
        }
    }

    // Unnormalized on purpose: bones hardly scale, and the shader normalizes anyway.
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static PackedNormal Turn(PackedNormal normal, Vector128<float> x, Vector128<float> y, Vector128<float> z)
    {
        var turned = Vector128.ConvertToInt32(x * (float)normal.x + y * (float)normal.y + z * (float)normal.z);
        var bytes = Vector128.NarrowWithSaturation(Vector128.NarrowWithSaturation(turned, turned), default);
        return Unsafe.BitCast<int, PackedNormal>(bytes.AsInt32().ToScalar());
    }
}
