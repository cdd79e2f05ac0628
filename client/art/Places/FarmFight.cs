using System.Numerics;
using Game.Art.Motion;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Gallery;
using Vessel.Render;
using static Game.Art.GameView;

namespace Game.Art.Places;

/// <summary>A fight on Clothesline Farm, to see everything at once as the game shows it.</summary>
internal static class FarmFight
{
    private static readonly int Activity = AnimatorValues.IdOf("AnimationType");
    private static readonly int Speed = AnimatorValues.IdOf("AnimationSpeed");
    private static readonly int MoveSpeed = AnimatorValues.IdOf("MoveSpeed");

    [GalleryEntry("fight")]
    private static void Show(GalleryStage stage)
    {
        stage.root.AddPlace(ClotheslineFarm.Build());
        stage.Look(new Vector3(0, 0.6f, 0), Pitch, Yaw, Distance);

        var nell = Seen(-1.9f, -0.3f);
        Add("Nell", VavModel.Build(VavLook.Of(Sex.Female, 0, 3, 0, 3), new VavDress(1, 1, 1, 0), "pistol_1", "bag_1"), nell,
            Seen(1.5f, -1.5f));
        Add("Otto", VavModel.Build(VavLook.Of(Sex.Male, 0, 0, 3, 1), new VavDress(2, 1, 2, 1), "rifle_1"), Seen(-3.1f, -2.9f),
            Seen(1.5f, -1.5f));
        Add("Tuft", FeltedModel.Build(FeltedKind.Small, Palette.D1.accent, null), Seen(1.5f, -1.5f), nell);
        Add("Burr", FeltedModel.Build(FeltedKind.Small, Palette.D1.accent, "bat_0"), Seen(0.9f, 2.4f), nell, walks: 3.4f);
        Add("Mat", FeltedModel.Build(FeltedKind.Middle, Palette.D1.accent, "golf_1"), Seen(3.7f, 0.1f), nell, walks: 3);
        Add("We Three", FeltedModel.Build(FeltedKind.Big, Palette.D1.accent, null), Seen(5.6f, 2), nell, walks: 2);

        Animator Add(string name, BodyModel model, Vector3 place, Vector3 target, float walks = 0)
        {
            var animator = stage.Add(name, place, YawTo(place, target)).AddFigure(model);
            animator.values[MoveSpeed] = walks;
            return animator;
        }
    }
}
