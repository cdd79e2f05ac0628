/*
 * Keeps shader values as a short list with at most one entry per id, searched from the front by
 * both reading and writing.
 */
using System.Numerics;

namespace Vessel.Render;

/// <summary>Shader values by name: those of one renderer, or those of all.</summary>
public class PropertyBlock
{
    private readonly List<(int id, Vector4 value)> _values = [];

    public void Clear() => _values.Clear();

    public void Set(int id, Vector4 value)
    {
        // Walks the entries by reference, so the assignment changes the list itself rather than a
        // copy.
        foreach (ref var entry in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(_values))
        {
            if (entry.id != id)
                continue;

            entry.value = value;
            return;
        }

        _values.Add((id, value));
    }

    /// <summary>
    /// Fills all four components; GetFloat reads back only X.
    /// </summary>
    public void Set(int id, float value) => Set(id, new Vector4(value));

    /// <summary>
    /// The fallback is for a missing id only; a stored zero is returned as zero.
    /// </summary>
    public Vector4 Get(int id, Vector4 otherwise = default)
    {
        foreach (var entry in _values)
        {
            if (entry.id == id)
                return entry.value;
        }

        return otherwise;
    }

    public float GetFloat(int id, float otherwise = 0) => Get(id, new Vector4(otherwise)).X;

    public void CopyFrom(PropertyBlock other)
    {
        _values.Clear();
        _values.AddRange(other._values);
    }
}
