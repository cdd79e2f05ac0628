using System.Numerics;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>Enlarges a picture made for 16 to 9, so that it covers screens of any shape.</summary>
public sealed class ScalerToShrink : Component
{
    private const float DefaultScreenAspect = 16f / 9;

    private Vector2 _currentScreenSize;

    protected override void OnUpdate()
    {
        if (_currentScreenSize == Screen.size)
            return;

        _currentScreenSize = Screen.size;
        var share = Screen.size.X / Screen.size.Y / DefaultScreenAspect;
        transform.localScale = new Vector3(MathF.Max(share, 1 / share));
    }
}
