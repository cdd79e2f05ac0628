/*
 * Shows four characters whose Changer component swaps their outfit about once a second. Each
 * change turns a running number into a MeshInfo, lets it fill the lists of parts and colours, and
 * builds new meshes from them for the character's two skinned renderers.
 */
using Game.Art.Vavs;
using Tarvex.Core;
using TarvexLib;
using Vessel.Gallery;
using Vessel.Render;
using Vessel.Scene;

namespace Game.Art.Sheets;

/// <summary>Characters that change their clothes, faces and colours all the time.</summary>
internal static class LookSheet
{
    [GalleryEntry("looks")]
    private static void ShowLooks(GalleryStage gallery)
    {
        var stage = new SheetStage(gallery, 4.6f);
        for (var i = 0; i < 4; i++)
        {
            var character = gallery.Add("Character", stage.At(-0.7f + i * 0.45f, -0.3f), GameView.Towards);
            character.AddFigure(VavModel.Build(VavLook.Of(Sex.Male, 0, 0, 0, 0), default));
            // Starting at 0, 7, 14 and 21 keeps the four from changing alike.
            character.Add(new Changer { number = (uint)i * 7 });
        }
    }

    private sealed class Changer : Component
    {
        private const float Pause = 1;

        private readonly List<string> _parts = [];
        private readonly List<string> _colors = [];
        private readonly MeshesContainer _meshes = new();
        private float _wait;

        public uint number;

        protected override void OnUpdate()
        {
            _wait -= Time.deltaTime;
            if (_wait > 0)
                return;

            _wait = Pause;
            number++;
            // Remainders and divisions let the choices change at different rates: number 7 gives
            // head 1, jacket 3, pants 3 and boots 2.
            var look = new MeshInfo(
                (Gender)(number % 2), head: number % 3, jacket: number % 4, pants: number / 2 % 4, boots: number / 3 % 4, hat: number % 4,
                bodyColor1: number % 5, bodyColor2: number / 2 % 5, hairColor: number % 4);
            look.Fill(_parts, _colors);
            // The first two skinned children are taken in their order, so the figure must have at
            // least two and their order matters.
            var skins = sceneObject.children.Select(child => child.Get<SkinnedMeshRenderer>()).OfType<SkinnedMeshRenderer>().ToArray();
            MeshExtensions.BuildAndSetMeshWithOutline(skins[0], skins[1], _meshes, _parts, _colors);
        }
    }
}
