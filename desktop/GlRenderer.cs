/*
 * Runs all passes of a frame in a fixed order, since later ones read what earlier ones drew. Draw
 * first brings the atlas and its pictures up to date, then draws the world or shows the backdrop
 * that stands in for it, and puts the UI on top. The world, shadow, outline and x-ray passes share
 * one ScenePass, and the picture pass reuses the world, outline and effect passes.
 */
using System.Numerics;
using Raylib_cs;
using Vessel.Maths;
using Vessel.Render;
using Vessel.Text;
using Vessel.Ui;

namespace Tarvex.Desktop;

/// <summary>Draws a frame: pictures for the UI, light map, shadow map, world, outlines, effects, UI. Needs an open window.</summary>
internal sealed class GlRenderer
{
    private const float OutlineWidth = 0.018f;

    private readonly bool _hasCard = Gl11.HasCard();
    private readonly ScenePass _scene = new();
    private readonly ShadowPass _shadows;
    private readonly WorldPass _world;
    private readonly OutlinePass _outline;
    private readonly XRayPass _xRay;
    private readonly EffectPass _effects = new();
    private readonly UiPass _ui;
    private readonly PicturePass _pictures;
    private readonly TexturePass _textures;
    private readonly Atlas _atlas;
    private readonly SmoothTarget _smooth = new();
    private readonly Backdrop _backdrop = new();

    public GlRenderer(UiPass ui, SpriteSheet sprites, FontSet fonts)
    {
        _shadows = new ShadowPass(_scene);
        _textures = new TexturePass(_effects);
        _world = new WorldPass(_scene, _textures);
        _outline = new OutlinePass(_scene);
        _xRay = new XRayPass(_scene);
        _ui = ui;
        _ui.SetGlyphs(fonts.atlas);
        _pictures = new PicturePass(_world, _outline, _effects);
        _atlas = new Atlas(sprites);
    }

    public void Draw(Frame frame, int width, int height)
    {
        // Pictures are drawn into the atlas, and the effects and UI below sample it, so this has
        // to come first.
        _atlas.Update();
        foreach (var picture in frame.pictures)
            _pictures.Draw(picture, _atlas);

        _textures.Update(frame, _atlas.texture);

        var size = new Vector2(width, height);
        // Without a world, the scene is drawn once and taken as backdrop; later frames skip
        // DrawWorld and only show it. The next frame with a world releases it.
        if (frame.hasWorld || !_backdrop.isTaken)
            DrawWorld(frame, width, height);
        if (frame.hasWorld)
            _backdrop.Release();
        else if (!_backdrop.isTaken)
            _backdrop.Take(width, height);
        if (_backdrop.isTaken)
            _backdrop.Show(width, height);

        // Set again because a picture leaves the viewport on its own area of the atlas, and
        // DrawWorld may have been skipped.
        Rlgl.Viewport(0, 0, width, height);
        _ui.Draw(frame.ui.vertices, _atlas.texture, size);
        _scene.Tidy();
    }

    /// <summary>Waits for the graphics card. Only for measuring.</summary>
    public static void Finish() => Gl11.Finish();

    private void DrawWorld(Frame frame, int width, int height)
    {
        var size = new Vector2(width, height);
        var viewProjection = frame.camera.ViewProjection(size.X / size.Y);
        _shadows.Update(frame);
        // Without a graphics card they would take nearly half of the frame.
        var isSmooth = !frame.isLow && !frame.isRough && _hasCard;
        if (isSmooth)
            _smooth.Begin(width, height);
        else
            _smooth.Release();

        Rlgl.Viewport(0, 0, width, height);
        // Clearing depth has no effect while the depth mask is off, so it is switched on first.
        Rlgl.EnableDepthMask();
        // The root brightens the fog colour for the screen: 0.25 becomes 0.5, while 0 and 1 stay.
        var sky = Rgba.From(Vector3.SquareRoot(frame.lighting.fogColor));
        Rlgl.ClearColor(sky.r, sky.g, sky.b, sky.a);
        Rlgl.ClearScreenBuffers();

        var eye = frame.camera.position;
        // A map id of 0 means there is no shadow map, and the world is then drawn without shadows.
        _world.Draw(frame.items, frame.layers, frame.lighting, viewProjection, eye, size, _shadows.map == 0 ? null : _shadows);
        _outline.Draw(frame.items, frame.layers, viewProjection, eye, OutlineWidth);
        if (frame.xRayLayers != 0)
            _xRay.Draw(frame.items, frame.xRayLayers, viewProjection, eye, frame.xRayColor);
        _effects.Draw(frame.effects, frame.layers, _atlas.texture, viewProjection);
        if (isSmooth)
            _smooth.End();
    }
}
