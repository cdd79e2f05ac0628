/*
 * Describes effects as data: a dictionary from template name to an Effect, which is a duration and
 * the kinds of particle it is made of. The private methods below are recipes for one kind each; an
 * entry picks some, gives count, colour and size, and changes single values by "with" where a
 * recipe nearly fits. Fade, Appear and Grow are the curves that the recipes share. All of it is
 * built once, when the class is first used, and only read afterwards through Get and Names;
 * nothing here plays an effect.
 */
using System.Numerics;
using Vessel.Effects;
using Vessel.Maths;

namespace Game.Art.Effects;

/// <summary>All effects by the name of their template. No blood and no smoke of powder here: wool, buttons, soap and steam.</summary>
public static class EffectBook
{
    /// <summary>
    /// A burst happens at its own second within the effect, while perSecond runs for as long as the
    /// effect lasts. So a longer duration gives more particles of the second sort and no more of
    /// the first. Changing a recipe below changes each entry that calls it.
    /// </summary>
    private static readonly Dictionary<string, Effect> Effects = new()
    {
        ["FX_Hit"] = new(0.1f, Fluff(7, 1.6f), Flash(0xFFE9B0, 0.3f, 0.1f)),
        ["FX_Hit_Krit"] = new(0.1f, Fluff(14, 2.6f), Flash(0xFFC94A, 0.6f, 0.16f), Sparks(8, 0xFFE48A, 4.5f)),
        ["FX_Hit_Dead"] = new(0.2f, Fluff(24, 2.4f) with { life = (0.7f, 1.3f) }, Dust(10, 0xE9E0CF)),

        ["Box_Appear"] = new(0.1f, Dust(14, 0xE4CFA6), Sparks(5, 0xFFE9B0, 2)),
        ["Box_Dissapear"] = new(0.1f, Dust(10, 0xE4CFA6), Straws(12)),

        ["FX_Lvl_Up"] = new(0.9f, Halo(0xFFC83A, 1.5f), Rising(EffectSprites.Spark, 0xFFD85A, 34, 0.16f),
            Rising(EffectSprites.Button, 0xFFC53A, 7, 0.1f)),
        ["FX_Immortal"] = new(2, Halo(0x8FE0FF, 1.2f), Orbit(EffectSprites.Bubble, 0xBFF0FF, 9)),
        ["FX_Resurrection_Start"] = new(1, Halo(0xFFFFFF, 1.8f), Rising(EffectSprites.Bubble, 0xCFF2FF, 30, 0.11f)),
        ["FX_Resurrection_Wings"] = new(0.8f, Rising(EffectSprites.Feather, 0xFFFFFF, 22, 0.13f) with { spin = (40, 160), drag = 1.6f },
            Flash(0xFFFFFF, 1.1f, 0.3f)),
        ["FX_Invinsible"] = new(3, Orbit(EffectSprites.Spark, 0xFFF2B8, 12)),

        ["FX_Explosion"] = new(0.2f, Flash(0xFFB23A, 2.2f, 0.22f), Flash(0xFFF4D0, 1.2f, 0.14f), Smoke(16, 0xD8CCBA, 0x8C8378),
            Shrapnel(20), Ring(0xFFE3B0, 2.4f)),
        ["FX_Molotov"] = new(6, Embers(), Soot(), Fire(110, 0.62f, 0xFF8A2A, 0xE2401A, 0.2f),
            Fire(80, 0.4f, 0xFFE27A, 0xFFA02A, 0.5f)),
        ["FX_Flashbank"] = new(0.2f, Flash(0xFFFFFF, 2.4f, 0.35f), Ring(0xFFF3B0, 2.6f), Sparks(18, 0xFFF3B0, 6)),
        ["FX_SlowGrenade"] = new(5, Syrup(), Flash(0xFFC04A, 1.6f, 0.2f)),
        ["FX_Hlopushka"] = new(0.1f, [Flash(0xFFF4C0, 0.7f, 0.12f), .. Palette.Dyes.ToArray().Select(Confetti)]),

        ["FX_Ray"] = new(1, Shine(0xFFE08A), Halo(0xFFE08A, 1.1f), Rising(EffectSprites.Spark, 0xFFF0B8, 7, 0.09f)) { isLooped = true },
        ["FX_Stun"] = new(1.2f, Dizzy(), Orbit(EffectSprites.Spark, 0xFFE15A, 5) with { birthplace = new Vector3(0.4f, 0.04f, 0.4f),
            size = (0.08f, 0.12f) }) { isLooped = true },
        ["FX_Muzzle"] = new(0.05f, Muzzle(0.24f), Sparks(3, 0xFFE48A, 5) with { spread = 20 }, Puff(3)),
        ["FX_Muzzle_Big"] = new(0.05f, Muzzle(0.42f), Sparks(8, 0xFFE48A, 6) with { spread = 32 }, Puff(7)),
        ["FX_Shell_Button"] = new(0.05f, Shell(1)),
        ["FX_Shell_Thimble"] = new(0.05f, Shell(2) with { size = 0.075f }),

        ["FX_Steam"] = new(2, Steam()) { isLooped = true },
    };

    /// <summary>
    /// A view of the dictionary's own keys, not a copy.
    /// </summary>
    public static IReadOnlyCollection<string> Names => Effects.Keys;

    /// <summary>
    /// The name must match to the letter, capitals included; an unknown one throws
    /// KeyNotFoundException. Callers get the stored object itself, so its array of kinds is shared
    /// between them and must not be written to.
    /// </summary>
    public static Effect Get(string name) => Effects[name];

    /// <summary>
    /// Full alpha from birth until 0.55 of the life, then down to nothing. The last key keeps the
    /// colour and drops only the alpha, or the particle would darken as it goes. For bursts, which
    /// should be there at once.
    /// </summary>
    private static Gradient Fade(uint rgb, float alpha = 1) => new((0, Rgba.Hex(rgb, alpha)), (0.55f, Rgba.Hex(rgb, alpha)),
        (1, Rgba.Hex(rgb, 0)));

    /// <summary>
    /// Like Fade, but it also comes in from nothing during the first fifth of the life. For kinds
    /// born all the time, where each new particle would otherwise pop into view.
    /// </summary>
    private static Gradient Appear(uint rgb, float alpha = 1) =>
        new((0, Rgba.Hex(rgb, 0)), (0.2f, Rgba.Hex(rgb, alpha)), (0.65f, Rgba.Hex(rgb, alpha)), (1, Rgba.Hex(rgb, 0)));

    /// <summary>
    /// Quick at first, then slower: the curve leaves its first key 2.2 times as steep as a straight
    /// line would. Grow(0.5f, 1.5f) starts with a slope of 2.2 instead of 1.
    /// </summary>
    private static Curve Grow(float from, float to) => new(new CurveKey(0, from, 0, 2.2f * (to - from)), new CurveKey(1, to));

    // What a hit knocks out of a vav.
    private static ParticleKind Fluff(int count, float speed) => new()
    {
        sprite = EffectSprites.Fluff, bursts = [(0, count)], spread = 70, speed = (speed * 0.4f, speed), life = (0.45f, 0.9f),
        size = (0.08f, 0.17f),
        growth = Grow(0.6f, 1.15f), color = Fade(0xFBF4E6), pull = new Vector3(0, -2.2f, 0), drag = 2.6f, spin = (60, 200),
    };

    /// <summary>
    /// One particle that stands still and lives exactly the given seconds. It has no hold as Fade
    /// has: it dims from the first moment, from 0.9 to 0, while it grows from half its size to 1.2
    /// times.
    /// </summary>
    private static ParticleKind Flash(uint color, float size, float seconds) => new()
    {
        bursts = [(0, 1)], life = seconds, size = size, growth = Grow(0.5f, 1.2f),
        color = new((0, Rgba.Hex(color, 0.9f)), (1, Rgba.Hex(color, 0))), glow = 0.8f,
    };

    /// <summary>
    /// The given speed is the highest; the slowest spark has half of it. The wide spread suits a
    /// hit, so the muzzle entries narrow it to 20 and 32.
    /// </summary>
    private static ParticleKind Sparks(int count, uint color, float speed) => new()
    {
        bursts = [(0, count)], spread = 100, speed = (speed * 0.5f, speed), life = (0.18f, 0.4f), size = (0.018f, 0.03f),
        color = Fade(color), glow = 0.7f,
        pull = new Vector3(0, -6, 0), drag = 1.5f, streak = 0.045f,
    };

    /// <summary>
    /// Born in a low, wide box and pulled gently upwards, while the strong drag soon ends the first
    /// push. The colour is at 0.55 alpha at most, so what lies behind shows through.
    /// </summary>
    private static ParticleKind Dust(int count, uint color) => new()
    {
        bursts = [(0, count)], birthplace = new Vector3(0.35f, 0.08f, 0.35f), speed = (0.5f, 1.6f), life = (0.35f, 0.75f),
        size = (0.16f, 0.34f),
        growth = Grow(0.5f, 1.4f), color = Fade(color, 0.55f), pull = new Vector3(0, 0.7f, 0), drag = 3,
    };

    /// <summary>
    /// Falls, where Dust rises: the pull is -7 and the drag small. The scraps are born within the
    /// whole body of the box, not just at its foot.
    /// </summary>
    private static ParticleKind Straws(int count) => new()
    {
        sprite = EffectSprites.Paper, bursts = [(0, count)], birthplace = new Vector3(0.3f, 0.3f, 0.3f), speed = (1.2f, 3),
        life = (0.4f, 0.8f), size = (0.05f, 0.1f),
        color = Fade(0xD2A866), pull = new Vector3(0, -7, 0), drag = 0.8f, spin = (200, 600),
    };

    // Rises from something that wants to be found; its streaks run ahead.
    private static ParticleKind Shine(uint color) => new()
    {
        perSecond = 16, birthplace = new Vector3(0.22f, 0.22f, 0.22f), life = (0.7f, 1.2f), size = (0.1f, 0.2f), growth = Grow(1, 1.6f),
        color = Appear(color, 0.34f), glow = 0.85f,
        pull = new Vector3(0, 22, 0), drag = 12, streak = -2.6f,
    };

    /// <summary>
    /// Two rings on the ground, the second 0.18 seconds after the first, so an effect that uses it
    /// has to last longer than that. The second is gone at 0.18 + 0.6 = 0.78 seconds. In a looped
    /// effect the pair comes again with each round.
    /// </summary>
    private static ParticleKind Halo(uint color, float size) => new()
    {
        isFlat = true, sprite = EffectSprites.Ring, bursts = [(0, 1), (0.18f, 1)], life = 0.6f, size = size, growth = Grow(0.2f, 1),
        color = Fade(color, 0.8f), glow = 0.5f,
    };

    /// <summary>
    /// A single ring, less than half as long-lived as one of Halo: a blow, not a glow. With a size
    /// of 2.4 it opens from 0.36 to the full 2.4 in 0.28 seconds.
    /// </summary>
    private static ParticleKind Ring(uint color, float size) => new()
    {
        isFlat = true, sprite = EffectSprites.Ring, bursts = [(0, 1)], life = 0.28f, size = size, growth = Grow(0.15f, 1),
        color = Fade(color, 0.7f), glow = 0.4f,
    };

    /// <summary>
    /// The third number is a rate, not a count: 34 a second over the 0.9 seconds of FX_Lvl_Up makes
    /// about 30 sparks. The size is the largest one; the smallest is 0.6 of it.
    /// </summary>
    private static ParticleKind Rising(string sprite, uint color, float perSecond, float size) => new()
    {
        sprite = sprite, perSecond = perSecond, birthplace = new Vector3(0.5f, 0.5f, 0.5f), speed = (0, 0.3f), life = (0.5f, 1.1f),
        size = (size * 0.6f, size),
        growth = Grow(0.5f, 1), color = Appear(color), glow = 0.15f, pull = new Vector3(0, 2.6f, 0), drag = 0.9f,
    };

    /// <summary>
    /// No circling is set here: the particles are born in a box as big as a body, drift slowly and
    /// turn. They swell from nothing until 0.4 of their life and shrink to nothing again, so none
    /// is seen to come or go.
    /// </summary>
    private static ParticleKind Orbit(string sprite, uint color, float perSecond) => new()
    {
        sprite = sprite, perSecond = perSecond, birthplace = new Vector3(0.6f, 0.9f, 0.6f), speed = (0.05f, 0.25f), life = (0.5f, 0.9f),
        size = (0.08f, 0.15f),
        growth = new Curve(new CurveKey(0, 0), new CurveKey(0.4f, 1), new CurveKey(1, 0)), color = Appear(color), glow = 0.3f,
        spin = (20, 90), isAttached = true,
    };

    /// <summary>
    /// Turns from the light colour to the dark one by half its life, thinning on the way, and then
    /// vanishes in the dark one. A count of 0 gives no burst at all, and as no rate is set, no
    /// smoke either.
    /// </summary>
    private static ParticleKind Smoke(int count, uint light, uint dark) => new()
    {
        bursts = count == 0 ? [] : [(0, count)], birthplace = new Vector3(0.5f, 0.4f, 0.5f), speed = (0.6f, 2.4f), life = (0.6f, 1.3f),
        size = (0.4f, 0.8f),
        growth = Grow(0.5f, 1.5f), color = new((0, Rgba.Hex(light, 0.75f)), (0.5f, Rgba.Hex(dark, 0.5f)), (1, Rgba.Hex(dark, 0))),
        pull = new Vector3(0, 1.1f, 0), drag = 2.8f,
    };

    // Mostly buttons.
    private static ParticleKind Shrapnel(int count) => new()
    {
        sprite = EffectSprites.Button, bursts = [(0, count)], speed = (3, 7), life = (0.45f, 0.9f), size = (0.05f, 0.09f),
        color = new((0, Rgba.Hex(0xFFD98A)), (0.7f, Rgba.Hex(0xC9573F)), (1, Rgba.Hex(0xC9573F, 0))), pull = new Vector3(0, -9, 0),
        drag = 0.9f, spin = (100, 500),
    };

    // Tongues in two colours: the hot ones are short.
    private static ParticleKind Fire(float perSecond, float size, uint young, uint old, float glow) => new()
    {
        sprite = EffectSprites.Flame, perSecond = perSecond, birthplace = new Vector3(2, 0.05f, 2), speed = (0, 0.2f),
        life = (0.35f, 0.75f),
        size = (size * 0.6f, size), growth = new Curve(new CurveKey(0, 0.5f, 0, 3), new CurveKey(0.3f, 1), new CurveKey(1, 0.15f)),
        color = new((0, Rgba.Hex(young, 0)), (0.15f, Rgba.Hex(young, 0.95f)), (0.5f, Rgba.Hex(old, 0.85f)), (1, Rgba.Hex(old, 0))),
        glow = glow, pull = new Vector3(0, 2.6f, 0),
    };

    /// <summary>
    /// Few and faint, so that it does not hide the flames: 7 a second, at 0.45 alpha. It is born a
    /// little inside the square that Fire covers, 1.6 against 2.
    /// </summary>
    private static ParticleKind Soot() => new()
    {
        perSecond = 7, birthplace = new Vector3(1.6f, 0.1f, 1.6f), speed = (0.2f, 0.5f), life = (0.6f, 1.2f), size = (0.3f, 0.6f),
        growth = Grow(0.5f, 1.5f), color = Appear(0x4A4340, 0.45f), pull = new Vector3(0, 1.6f, 0), drag = 1.5f,
    };

    /// <summary>
    /// The glow on the ground under the flames. Eight are there at once, so that the floor does not
    /// start dark; after that the rate of 22 at lives of about 0.7 seconds keeps some 15 alight.
    /// </summary>
    private static ParticleKind Embers() => new()
    {
        isFlat = true, bursts = [(0, 8)], perSecond = 22, birthplace = new Vector3(1.6f, 0.01f, 1.6f), life = (0.5f, 0.9f),
        size = (1, 1.7f), color = Appear(0xFF6A1E, 0.32f), glow = 0.8f,
    };

    // Lies thick on the ground and lets go slowly.
    private static ParticleKind Syrup() => new()
    {
        isFlat = true, bursts = [(0, 40)], perSecond = 34, birthplace = new Vector3(1.9f, 0.04f, 1.9f), speed = (0, 0.15f),
        life = (1, 1.8f),
        size = (0.5f, 1), growth = Grow(0.4f, 1.1f),
        color = Appear(0xF0A530, 0.6f),
    };

    /// <summary>
    /// Seven scraps of one colour. FX_Hlopushka calls it once for each dye of the palette, so a
    /// longer palette means more paper as well as more colours.
    /// </summary>
    private static ParticleKind Confetti(uint color) => new()
    {
        sprite = EffectSprites.Paper, bursts = [(0, 7)], spread = 38, speed = (3, 7), life = (0.9f, 1.8f), size = (0.05f, 0.09f),
        color = Fade(color),
        pull = new Vector3(0, -3.4f, 0), drag = 1.9f, spin = (200, 700),
    };

    /// <summary>
    /// At 3 a second and a life of 0.8 seconds, two or three bubbles are in the air at a time.
    /// Attached, as Orbit is, which it goes with in FX_Stun.
    /// </summary>
    private static ParticleKind Dizzy() => new()
    {
        sprite = EffectSprites.Bubble, perSecond = 3, birthplace = new Vector3(0.3f, 0.05f, 0.3f), speed = 0.1f, life = 0.8f,
        size = (0.05f, 0.08f), color = Appear(0xCFF2FF),
        pull = new Vector3(0, 0.5f, 0), isAttached = true,
    };

    /// <summary>
    /// Two sparks over each other, gone after 0.07 seconds. Their spins differ by chance between 50
    /// and 400, which keeps one shot from looking just like the next.
    /// </summary>
    private static ParticleKind Muzzle(float size) => new()
    {
        sprite = EffectSprites.Spark, bursts = [(0, 2)], spread = 1, speed = 1.5f, life = 0.07f, size = size, growth = Grow(0.6f, 1.2f),
        color = new((0, Rgba.Hex(0xFFF2B8)), (1, Rgba.Hex(0xFF9A3A, 0))), glow = 0.8f, spin = (50, 400),
    };

    /// <summary>
    /// The count sets how big the gun seems, 3 for the small muzzle and 7 for the big one. High
    /// drag stops the puff close to the barrel.
    /// </summary>
    private static ParticleKind Puff(int count) => new()
    {
        bursts = [(0, count)], spread = 24, speed = (0.4f, 1.5f), life = (0.25f, 0.5f), size = (0.06f, 0.14f), growth = Grow(0.5f, 1.5f),
        color = Fade(0xF2ECE0, 0.45f), drag = 3.5f,
    };

    /// <summary>
    /// Has no drag, so within its half second the pull of -8 takes it down by about 8 * 0.5 * 0.5 /
    /// 2 = 1 metre, less what it was thrown up. The thimble is this same kind, two at a time and
    /// larger.
    /// </summary>
    private static ParticleKind Shell(int count) => new()
    {
        sprite = EffectSprites.Button, bursts = [(0, count)], spread = 22, speed = (1.4f, 2.2f), life = 0.5f, size = 0.05f,
        color = Fade(0xF2C24A),
        pull = new Vector3(0, -8, 0), spin = (300, 900),
    };

    /// <summary>
    /// The pull has a little x in it, so the plume leans to one side. At 6 a second and a life of
    /// about 1.9 seconds some 11 puffs hang in the air, each growing to twice its size.
    /// </summary>
    private static ParticleKind Steam() => new()
    {
        perSecond = 6, birthplace = new Vector3(0.15f, 0.02f, 0.15f), speed = (0.05f, 0.25f), life = (1.4f, 2.4f), size = (0.3f, 0.55f),
        growth = Grow(0.5f, 2),
        color = Appear(0xF0F4F6, 0.42f), pull = new Vector3(0.15f, 0.9f, 0), drag = 0.5f,
    };
}
