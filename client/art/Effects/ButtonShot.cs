using System.Numerics;
using Vessel.Models;

namespace Game.Art.Effects;

/// <summary>What guns shoot here. It flies along z and pulls a streak behind it.</summary>
public static class ButtonShot
{
    public static MeshData Build(uint color)
    {
        var mesh = new MeshBuilder();
        mesh.Part(default, 60).Paint(color, glow: 0.3f).Lathe(8, (0, -0.02f), (0.1f, -0.02f), (0.1f, 0.02f), (0.06f, 0.01f), (0, 0.01f));
        mesh.Part(default).Paint(0xFFF0C0, glow: 0.8f).Tube(new Vector3(0, 0, -0.9f), default, 0.004f, 0.035f);
        return mesh.Build();
    }
}
