using Vessel.Models;

namespace TarvexLib;

/// <summary>Has the meshes that characters are made of.</summary>
public interface IMeshProvider
{
    MeshData? Get(string partName);
}
