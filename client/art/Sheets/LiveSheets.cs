/*
 * Fills gallery pages with things that move by themselves: armed fighters, looping effects, and a
 * box and bags with motions of their own. Fighters, box and bags are driven by animator values,
 * written under the ids that AnimatorValues.IdOf gives: ShowThings sets them once, while the
 * Attacker component rewrites them in its updates. Each page sets shotSeconds to fit the timing of
 * what it shows.
 */
using System.Numerics;
using Game.Art.Effects;
using Game.Art.Items;
using Game.Art.Motion;
using Game.Art.Props;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Gallery;
using Vessel.Scene;

namespace Game.Art.Sheets;

/// <summary>What must be seen moving: each weapon's blows and shots, and all effects.</summary>
internal static class LiveSheets
{
    [GalleryEntry("weapons")]
    private static void ShowWeapons(GalleryStage gallery)
    {
        const int columns = 5;
        string?[] weapons = [null, "bat_0", "golf_1", "knife_2", "sword_3", "pistol_1", "rifle_1", "shotgun_2", "crossbow_2", "axe_3"];
        var stage = new SheetStage(gallery, 6.4f);
        // The first blow falls due after Pause / 2 = 0.7 s, so after 1 s it is about 0.3 s old.
        gallery.shotSeconds = 1;
        foreach (var (i, weapon) in weapons.Index())
        {
            var look = VavLook.Of(i % 2 == 0 ? Sex.Male : Sex.Female, i % 3, i % 5, (i + 2) % 5, i % 4);
            var place = stage.At(-0.78f + i % columns * 0.39f, 0.35f - i / columns * 0.95f);
            var fighter = gallery.Add(weapon ?? "fists", place, GameView.Towards - 50);
            fighter.AddFigure(VavModel.Build(look, VavDress.Suit(i % 3 + 1), weapon));
            fighter.Add<Attacker>();
            gallery.Note(weapon is null ? "Fists" : $"{Weapons.StyleOf(weapon)}, {weapon}", place);
        }
    }

    [GalleryEntry("effects-1", 0), GalleryEntry("effects-2", 1)]
    private static void ShowEffects(GalleryStage gallery, int page)
    {
        const int columns = 5;
        const int perPage = 15;
        var stage = new SheetStage(gallery, 15, floor: 0x6E7A5A);
        // Bursts have just come back, and what streams has had time to grow.
        gallery.shotSeconds = 2.15f;
        foreach (var (i, name) in EffectBook.Names.Skip(page * perPage).Take(perPage).Index())
        {
            var place = stage.At(-0.78f + i % columns * 0.39f, 0.6f - i / columns * 0.62f);
            var emitter = gallery.Add(name, place + new Vector3(0, 1, 0), GameView.Towards).AddEffect(name);
            (emitter.isLooped, emitter.duration) = (true, MathF.Max(emitter.duration, 2));
            // An effect of 0.5 s now loops every 2 s, so at 2.15 s its second round is 0.15 s old.
            // One longer than 2 s keeps its own duration.
            emitter.Play();
            gallery.Note(name, place);
        }
    }

    [GalleryEntry("things")]
    private static void ShowThings(GalleryStage gallery)
    {
        const int antics = 3;
        var stage = new SheetStage(gallery, 4.6f);
        gallery.shotSeconds = 0.35f;
        var box = gallery.Add("Box", stage.At(-0.7f, 0), GameView.Towards).AddThing(PropModels.Get("Stealth_Box").body,
            ThingMotion.StealthBox);
        box.values[AnimatorValues.IdOf("MoveSpeed")] = 1.2f;
        // Starts at 1 because i is the index of the action as well as the column, and the box
        // stands in column 0.
        for (var i = 1; i <= antics; i++)
        {
            var bag = gallery.Add("Bag", stage.At(-0.7f + i * 0.42f, 0), GameView.Towards).AddThing(ItemModels.Build("bag_3_octopus"),
                ThingMotion.Bag);
            (bag.values[AnimatorValues.IdOf("ActionIndex")], bag.values[AnimatorValues.IdOf("ActionTrigger")]) = (i, 1);
        }
    }

    /// <summary>Attacks again and again.</summary>
    private sealed class Attacker : Component
    {
        private const float Pause = 1.4f;
        private const int Attack = 2;

        private static readonly int Activity = AnimatorValues.IdOf("AnimationType");
        private static readonly int Speed = AnimatorValues.IdOf("AnimationSpeed");
        private static readonly int Enter = AnimatorValues.IdOf("ActivityEnterTrigger");

        private float _wait = Pause / 2;

        /// <summary>
        /// A round lasts about 1.4 s. The blow starts when _wait runs out, its values stay for 0.7
        /// s, and during the second half Activity is held at 0 until the next blow. As _wait begins
        /// at half a pause, the first round opens in that second half.
        /// </summary>
        protected override void OnUpdate()
        {
            var values = sceneObject.Get<Animator>()!.values;
            _wait -= Time.deltaTime;
            if (_wait > 0)
            {
                if (_wait < Pause / 2)
                    values[Activity] = 0;
                return;
            }

            _wait = Pause;
            (values[Activity], values[Speed], values[Enter]) = (Attack, 1, 1);
        }
    }
}
