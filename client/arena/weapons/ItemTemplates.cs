/*
 * Registers templates for weapons, bags, grenades, bullets and a few props, and hands items out of
 * the arena pool. Add gives ArenaTemplates two functions for each name: one makes the model, the
 * other builds the scene object around it. The Build methods mostly go through Hold and Show,
 * which put the view on the root and the mesh on a child. TakeItem serves requests during play and
 * makes a substitute for a name that the pool lacks.
 */
using System.Numerics;
using Game.Art;
using Game.Art.Items;
using Game.Art.Motion;
using Game.Art.Props;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;
using Vessel.Models;
using Vessel.Render;
using Vessel.Scene;

namespace Game;

/// <summary>Builds what agents carry, by the prefab of its item, and what flies from their weapons.</summary>
internal static class ItemTemplates
{
    private const string Arena = Const.FetchablesLabels.Arena;

    /// <summary>
    /// Must stay above Names: static initializers run in the order of the text, and Names spreads
    /// this array.
    /// </summary>
    private static readonly string[] Bullets = ["Bullet_Button", "Bullet_Thimble", "Bullet_Bulb", "Bullet_Pin"];

    // Something lives in there.
    private static readonly string[] LivelyBags = ["bag_3_octopus", "bag_3_portal_tentacles"];

    /// <summary>
    /// Lists just the names fixed in this class; those of weapons, bags and grenades come from
    /// their own tables.
    /// </summary>
    public static IReadOnlyList<string> Names { get; } =
        [.. Bullets, Const.FetchablesAssets.Templates.StealthBox, Const.FetchablesAssets.Templates.Confetti, Const.FetchablesAssets.Templates.Spray];

    public static void Add()
    {
        foreach (var original in Weapons.Builders.Keys)
        {
            // Each ident gets its own model but the fit of the original, so all of them share
            // grip, muzzle, sounds and effects. The lambdas capture a fresh name and original on
            // each pass.
            foreach (var name in Collars.IdentsOf(original))
                ArenaTemplates.Add(name, () => (ItemModels.Build(name), WeaponFit.Of(original)), model => BuildWeapon(model.Item1, model.Item2), Arena);
        }

        foreach (var name in Bags.Builders.Keys)
            ArenaTemplates.Add(name, () => ItemModels.Build(name), LivelyBags.Contains(name) ? BuildLivelyBag : BuildBag, Arena);
        foreach (var name in Throwables.Grenades.Keys)
            ArenaTemplates.Add(name, () => ItemModels.Build(name), BuildGrenade, Arena);
        foreach (var name in Bullets)
            ArenaTemplates.Add(name, () => PropModels.Get(name).body, BuildBullet, Arena);

        ArenaTemplates.Add(
            Const.FetchablesAssets.Templates.StealthBox, () => PropModels.Get(Const.FetchablesAssets.Templates.StealthBox).body, BuildStealthBox, Arena);
        ArenaTemplates.Add(Const.FetchablesAssets.Templates.Confetti, () => ItemModels.Build("confetti"), BuildConfetti, Arena);
        // The spray needs no behaviour of its own, so a bare TarvexPoolable is enough for the
        // pool.
        ArenaTemplates.Add(Const.FetchablesAssets.Templates.Spray, () => ItemModels.Build("spray"), mesh => Hold(mesh, new TarvexPoolable()), Arena);
    }

    /// <summary>
    /// Takes what an item looks like from the pool. An item without a model is a loud block, and told of once, instead of an end to the
    /// visit.
    /// </summary>
    public static T? TakeItem<T>(this ArenaWorld world, ITarvexItemInfoEntity item) where T : TarvexPoolable
    {
        // Null comes back only for an item without a prefab name; an unknown name gets a block
        // instead.
        if (item.prefab?.name is not { } name)
            return null;

        if (!world.arenaPool.Contains(name))
        {
            QzInject.Resolve<IQzLogger>()!.LogError($"There is no model {name}.");
            var template = new Template(name, () => BuildMissing(typeof(T)));
            // From here on the pool contains the name, so later calls skip this branch and the
            // error is logged once per name.
            world.arenaPool.Add(name, new TarvexPoolEntry(template.sample, world.parent, capacity: 0));
        }

        return world.arenaPool.Take<T>(name);
    }

    /// <summary>
    /// The block must carry the view that Take asks for, so the requested type picks the builder.
    /// Whatever is neither weapon nor grenade gets a BagView; another kind of item needs its own
    /// branch.
    /// </summary>
    private static SceneObject BuildMissing(Type kind)
    {
        var block = new MeshBuilder().Paint(0xFF00FF).Box(default, new Vector3(0.3f)).Build();
        return kind == typeof(ArenaWeaponView) ? BuildWeapon(block, new WeaponFit())
            : kind == typeof(ArenaGrenadeView) ? BuildGrenade(block)
            : BuildBag(block);
    }

    private static SceneObject BuildWeapon(MeshData mesh, WeaponFit fit)
    {
        var body = Show(mesh);
        // Only the mesh is turned. Muzzle, port and hold are its siblings, so their positions are
        // measured in the frame of Grip.
        body.transform.localRotation = WeaponFit.Ahead;
        var muzzle = new SceneObject("Muzzle") { transform = { localPosition = fit.muzzle } };
        // Up and to the right.
        var port = new SceneObject("Port") { transform = { localPosition = fit.port, localRotation = Projection.Euler(-50, 90) } };
        var hold = new SceneObject("Hold");
        if (fit.hold is { } left)
            (hold.transform.localPosition, hold.transform.localRotation) = left;

        var sounds = new ArenaWeaponSoundView { preAttack = fit.preAttackSound, attack = fit.attackSound, reload = fit.reloadSound };
        // Grip turns the mesh and its marks together and leaves the root's rotation free. Whatever
        // the fit lacks becomes null, and ArenaWeaponView.Shoot then skips it. With a
        // bulletsPerShot of 3, bullets leave at about 0, 0.1 and 0.2 seconds.
        return new SceneObject
        {
            parts =
            {
                sounds,
                new ArenaWeaponView
                {
                    meshRenderer = body.Get<MeshRenderer>()!, soundView = sounds, shootRoot = muzzle.transform,
                    hold = fit.hold is null ? null : hold.transform,
                    muzzle = fit.flash is null ? null : new WeaponEffect(muzzle.transform, fit.flash),
                    shell = fit.shell is null ? null : new WeaponEffect(port.transform, fit.shell),
                    bullet = fit.bullet is null ? null : new BulletEffect(muzzle.transform, fit.bullet, fit.bulletsPerShot),
                },
            },
            children = { new SceneObject("Grip") { children = { body, muzzle, port, hold }, transform = { localRotation = fit.grip } } },
        };
    }

    private static SceneObject BuildBag(MeshData mesh) => Hold(mesh, new BagView());

    private static SceneObject BuildLivelyBag(MeshData mesh)
    {
        var bag = new SceneObject();
        // AddThing both hangs the mesh below the bag and returns the animator that the controller
        // needs, so it comes first.
        var animator = bag.AddThing(mesh, ThingMotion.Bag);
        bag.Add(new BagView());
        bag.Add(new BagTeleportAnimatorController { animator = animator });
        return bag;
    }

    private static SceneObject BuildGrenade(MeshData mesh) => Hold(mesh, new ArenaGrenadeView());

    private static SceneObject BuildBullet(MeshData mesh)
    {
        var bullet = Hold(mesh, new ProjectileView());
        // Replaces the shadow and outline that Show has set, so a bullet is drawn with its surface
        // alone.
        bullet.GetBelow<MeshRenderer>()!.parts = DrawParts.Surface;
        return bullet;
    }

    private static SceneObject BuildStealthBox(MeshData mesh)
    {
        var box = new SceneObject();
        box.Add(new StealthBoxView { animator = box.AddThing(mesh, ThingMotion.StealthBox) });
        return box;
    }

    private static SceneObject BuildConfetti(MeshData mesh)
    {
        var mouth = new SceneObject("Mouth") { transform = { localPosition = new Vector3(0.1f, 0.2f, 0), localRotation = Projection.Euler(-75, 0) } };
        var popper = Hold(mesh, new ArenaConfettiView { fxRoot = mouth.transform });
        // The mouth is a child of the popper, so effects hung on fxRoot move and turn with it.
        popper.children.Add(mouth);
        return popper;
    }

    private static SceneObject Hold(MeshData mesh, TarvexPoolable view) => new() { parts = { view }, children = { Show(mesh) } };

    /// <summary>
    /// Shared by held and pooled items alike; a builder that wants other draw parts overrides them
    /// afterwards, as BuildBullet does.
    /// </summary>
    private static SceneObject Show(MeshData mesh)
    {
        var shown = ThingTemplates.Show(mesh);
        shown.Get<MeshRenderer>()!.parts = DrawParts.Shadow | DrawParts.Outline;
        return shown;
    }
}
