using System.Numerics;
using TarvexLib;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Shows its entity on the minimap, whose camera sees nothing else.</summary>
public sealed class MinimapView : Component
{
    /// <summary>Lies on the ground and faces the viewer of the map.</summary>
    public static readonly Quaternion DefaultRotation = Projection.Euler(90, 45);

    private static readonly Vector3 Scale = new(8);

    public SpriteRenderer spriteRenderer = null!;

    /// <summary>Keeps the mark upright on the map while the entity turns.</summary>
    public bool needNormalizeRotation;

    public string spriteName { get; private set; } = "";
    public string colorId { get; private set; } = "";

    /// <param name="newSpriteName">Without one there is no mark.</param>
    public void Set(string newSpriteName, string newColorId)
    {
        (spriteName, colorId) = (newSpriteName, newColorId);
        spriteRenderer.SetSafeActive(newSpriteName.Length > 0);
        if (newSpriteName.Length == 0)
            return;

        // The player's own mark lies above all others.
        spriteRenderer.order = newColorId == Colors.Minimap.Me ? 1 : 0;
        spriteRenderer.sprite = newSpriteName;
        spriteRenderer.color = ColorProvider.Get(newColorId);
    }

    protected override void OnEnabled() => spriteRenderer.transform.localScale = Scale;

    protected override void OnLateUpdate()
    {
        if (needNormalizeRotation)
            spriteRenderer.transform.rotation = DefaultRotation;
    }
}
