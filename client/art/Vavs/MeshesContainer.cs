using TarvexLib;
using Vessel.Models;

namespace Game.Art.Vavs;

/// <summary>Gives the toolkit the parts of vavs by name.</summary>
public sealed class MeshesContainer : IMeshProvider
{
    public MeshData? Get(string partName) => VavParts.Find(partName);
}
