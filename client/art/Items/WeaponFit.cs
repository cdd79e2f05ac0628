using System.Numerics;
using Game.Art.Motion;
using TarvexLib;
using Vessel.Maths;

namespace Game.Art.Items;

/// <summary>What a weapon needs beside its shape. Places are seen from the grip when the weapon points along z.</summary>
public sealed record WeaponFit
{
    /// <summary>Weapons are made along x; this turns them ahead.</summary>
    public static readonly Quaternion Ahead = Projection.Euler(0, -90);

    // A gun prolongs the forearm, everything else stands across it.
    private static readonly Quaternion AlongArm = Projection.Euler(90, 0);

    /// <summary>How the weapon lies in a hand that does not aim.</summary>
    public Quaternion grip { get; private init; } = Quaternion.Identity;
    public Vector3 muzzle { get; private init; }

    /// <summary>Where empty buttons fall out.</summary>
    public Vector3 port { get; private init; }

    /// <summary>For the left hand, if the weapon wants one.</summary>
    public (Vector3 place, Quaternion turn)? hold { get; private init; }

    /// <summary>An effect, as <see cref="shell"/> is; nothing flashes on a bat.</summary>
    public string? flash { get; private init; }
    public string? shell { get; private init; }
    public string? bullet { get; private init; }
    public int bulletsPerShot { get; private init; } = 1;

    public string preAttackSound { get; private init; } = SoundName.None;
    public string attackSound { get; private init; } = SoundName.None;
    public string reloadSound { get; private init; } = SoundName.None;

    public static WeaponFit Of(string ident) => Weapons.StyleOf(ident) switch
    {
        WeaponStyle.Pistol => Gun(ident, height: 0.12f, "FX_Muzzle", "FX_Shell_Button", "Bullet_Button", SoundName.PistolFire,
            SoundName.PistolReload),
        WeaponStyle.Rifle => Gun(ident, height: 0.07f, "FX_Muzzle", "FX_Shell_Button", "Bullet_Button", SoundName.AutorifleFire,
            SoundName.AutorifleReload) with
        {
            hold = Below(0.42f), bulletsPerShot = 3,
        },
        WeaponStyle.Shotgun => Gun(ident, height: 0.075f, "FX_Muzzle_Big", "FX_Shell_Thimble", ident == "grenade_launcher" ? "Bullet_Bulb"
            : "Bullet_Thimble",
            SoundName.ShotgunFire, SoundName.ShotgunReload) with { hold = Below(0.4f) },
        WeaponStyle.Crossbow => Gun(ident, height: 0.085f, null, null, "Bullet_Pin", SoundName.CrossbowShoot,
            SoundName.CrossbowPulling) with { hold = Below(0.3f) },
        WeaponStyle.Knife => Blow(SoundName.KnifeHit),
        WeaponStyle.Sword => Blow(SoundName.BigSwordHit),
        WeaponStyle.Fists => Blow(SoundName.FistHit) with { preAttackSound = SoundName.FistWhoosh },
        _ => Blow(ident.StartsWith("toy_hammer") ? SoundName.ToyHammerHit_Rnd : SoundName.BatHit),
    };

    private static WeaponFit Blow(string sound) => new() { preAttackSound = SoundName.WeaponWhoosh, attackSound = sound };

    private static WeaponFit Gun(string ident, float height, string? flash, string? shell, string bullet, string fire,
        string reload) => new()
    {
        grip = AlongArm, muzzle = new Vector3(0, height, ItemModels.Build(ident).bounds.max.X), port = new Vector3(0.06f, height, 0.1f),
        flash = flash, shell = shell, bullet = bullet, attackSound = fire, reloadSound = reload,
    };

    private static (Vector3, Quaternion) Below(float ahead) => (new Vector3(0, -0.02f, ahead), Projection.Euler(-80, 20));
}
