/*
 * Keeps one framebuffer and texture for each image that the current frame asks for. Update draws
 * the effects of the image's layers into it, creating the target at first use, and then frees the
 * targets that the frame no longer lists. Find hands the texture to other passes, so Update has to
 * run before them.
 */
using Raylib_cs;
using Vessel.Render;

namespace Tarvex.Desktop;

/// <summary>Draws the images that shaders look up.</summary>
internal sealed unsafe class TexturePass(EffectPass effects)
{
    private readonly Dictionary<RenderTexture, (uint framebuffer, uint texture)> _images = [];
    private readonly List<RenderTexture> _unused = [];

    public void Update(Frame frame, uint sprites)
    {
        foreach (var image in frame.textures)
        {
            if (!_images.TryGetValue(image, out var target))
                _images.Add(image, target = Create(image));
            Rlgl.EnableFramebuffer(target.framebuffer);
            Rlgl.Viewport(0, 0, image.width, image.height);
            // Transparent black, the same as the border, so that places without effects look like
            // the outside.
            Rlgl.ClearColor(0, 0, 0, 0);
            Rlgl.ClearScreenBuffers();
            effects.Draw(frame.lights, image.layers, sprites, image.viewProjection);
        }

        // The window is the target again, but the viewport is still that of the last image:
        // whoever draws next sets their own.
        Rlgl.DisableFramebuffer();
        Release(frame);
    }

    /// <summary>0 if nobody draws it.</summary>
    public uint Find(RenderTexture? image) => image is not null && _images.TryGetValue(image, out var target) ? target.texture : 0;

    private static (uint framebuffer, uint texture) Create(RenderTexture image)
    {
        var texture = Rlgl.LoadTexture(null, image.width, image.height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(texture);
        Gl11.SetTexture(Gl11.TextureMinFilter, Gl11.Linear);
        Gl11.SetTexture(Gl11.TextureMagFilter, Gl11.Linear);
        // Outside the image there is nothing.
        Gl11.SetTexture(Gl11.TextureWrapS, Gl11.ClampToBorder);
        Gl11.SetTexture(Gl11.TextureWrapT, Gl11.ClampToBorder);
        Gl11.SetTexture(Gl11.TextureBorderColor, 0, 0, 0, 0);
        Rlgl.DisableTexture();

        var framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(framebuffer, texture, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        return (framebuffer, texture);
    }

    /// <summary>
    /// An image that is missing from a single frame loses its target and gets a new one when it
    /// returns.
    /// </summary>
    private void Release(Frame frame)
    {
        foreach (var image in _images.Keys)
        {
            if (!frame.textures.Contains(image))
                _unused.Add(image);
        }

        // Removed in a second loop, so that the dictionary does not change while its keys are
        // walked. The list is kept as a field to spare an allocation each frame.
        foreach (var image in _unused)
        {
            _images.Remove(image, out var target);
            Rlgl.UnloadFramebuffer(target.framebuffer);
            Rlgl.UnloadTexture(target.texture);
        }

        _unused.Clear();
    }
}
