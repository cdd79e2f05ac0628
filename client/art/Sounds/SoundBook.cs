/*
 * Maps the names of sounds to recipes and keeps the finished clips. The static table from Collect
 * holds closures, so building it renders no sound; Find runs a recipe on the first request for its
 * name and returns the stored clip afterwards, while FindMusic wraps Find for later. A typical
 * recipe opens a SoundPad of fixed length, layers tones, noise and strikes on it and ends with
 * Finish, which makes the clip. Voices come from Voices.Say and music from Music.Play. Click,
 * Knock and Loop are building blocks for other recipes.
 */
using System.Collections.Concurrent;
using Vessel.Audio;

namespace Game.Art.Sounds;

/// <summary>
/// Every recording of the catalogue as a recipe, one for each family. A sound is made when it is first asked for; that takes a few
/// milliseconds, music about a second.
/// </summary>
public static class SoundBook
{
    // Notes of the interface: C D E G A, in hertz.
    private const float C4 = 261.6f, G4 = 392, A4 = 440, C5 = 523.3f, D5 = 587.3f, E5 = 659.3f, G5 = 784, A5 = 880, C6 = 1046.5f,
        E6 = 1318.5f, G6 = 1568;

    /// <summary>
    /// When two threads ask for a new name at once, GetOrAdd may create two Lazy objects but hands
    /// both threads the one it stored, and a Lazy runs its recipe once while the other thread
    /// waits. Nothing is removed here, so a clip lives as long as the program. A recipe that throws
    /// is not tried again: the Lazy repeats the same exception.
    /// </summary>
    private static readonly ConcurrentDictionary<string, Lazy<SoundClip>> Clips = [];
    /// <summary>
    /// Filled once by Collect and only read afterwards, which is why Find can use a plain
    /// Dictionary from several threads.
    /// </summary>
    private static readonly Dictionary<string, Func<SoundClip>> Recipes = Collect();

    public static IReadOnlyCollection<string> Names => Recipes.Keys;

    /// <summary>Null if nobody has written it. Can be called from any thread.</summary>
    public static SoundClip? Find(string name) =>
        Recipes.TryGetValue(name, out var make) ? Clips.GetOrAdd(name, _ => new Lazy<SoundClip>(make)).Value : null;

    /// <summary>The same without waiting: a piece of music is a second's work.</summary>
    public static SoundClip? FindMusic(string name) => Recipes.ContainsKey(name) ? SoundClip.MakeLater(() => Find(name)!) : null;

    private static Dictionary<string, Func<SoundClip>> Collect()
    {
        // A name written twice in this initialiser silently keeps the later recipe. Many and the
        // music loop use Add instead, which throws on a repeated name and would make the whole
        // class fail to load.
        Dictionary<string, Func<SoundClip>> all = new()
        {
            // One or two notes; good news rises.
            ["ui_click"] = () => Notes(0.05f, E5), ["ui_open"] = () => Notes(0.06f, G4, C5), ["ui_drag"] = () => Notes(0.05f, D5),
            ["ui_drop"] = () => Notes(0.05f, A4),
            ["arena_start"] = () => Fanfare(0.13f, C5, C5, C5, G5, E5, G5, C6),
            ["craft_success"] = () => Fanfare(0.08f, C5, E5, G5, C6), ["perk_increase"] = () => Fanfare(0.08f, D5, G5, A5),
            ["player_level_up"] = () => Fanfare(0.11f, C5, E5, G5, C6, G5, C6, E6), ["player_heal"] = () => Fanfare(0.09f, E5, G5),
            ["quest_give"] = () => Fanfare(0.12f, G4, C5, D5), ["quest_update"] = () => Fanfare(0.1f, D5, E5),
            ["quest_reward"] = () => Fanfare(0.09f, C5, D5, G5, A5, C6),
            ["gacha_reward"] = () => Fanfare(0.06f, C5, E5, G5, A5, C6, E6, G6), ["buy_coins"] = () => Coins(6, 1),
            ["buy_bollars"] = BuyBollars,
            ["madness_end"] = () => Fanfare(0.09f, A5, E5, D5, A4), ["mob_distract"] = Whistle, ["resurrection"] = Resurrection,
            ["clan_hallway"] = Hallway,

            // Things of wood, cloth and iron.
            ["bench_build"] = () => Hammering(3, 1), ["room_build"] = () => Hammering(6, 2), ["bench_destroy"] = Collapse,
            ["broke_weapon"] = () => Snap(1300), ["broke_wear"] = Rip,
            ["chest_open"] = ChestOpen, ["chest_unlock"] = () => Banging(), ["unlock"] = () => LockPicking(),
            ["chest_corpse_loot"] = () => Rummage(1.2f, 5),
            ["sack_open"] = () => Rummage(0.45f, 8), ["door_open"] = () => Creak(0.55f, 170, 260), ["equip_armor"] = () => Rummage(0.3f, 3),
            ["equip_weapon"] = EquipWeapon,
            ["delete_item"] = () => Whoosh(0.35f, 900, 220, 0.7f), ["item_utilization"] = Press, ["gacha_open"] = GachaOpen,
            ["graffiti_paint"] = Spray,
            ["stealth_in"] = () => Hamper(isOver: true), ["stealth_out"] = () => Hamper(isOver: false), ["street_toilet_teleport"] = Flush,
            ["maddness_active"] = Crackle, ["confetti_explode"] = Confetti,

            // What a body does.
            ["player_eat"] = () => Bites(4), ["player_drink"] = () => Gulps(3), ["player_pill"] = Pill, ["player_bandage"] = Bandage,
            ["player_read"] = Pages,

            // Guns pop, they never bang.
            ["pistol_fire"] = () => Pop(400, 0.16f, 0.9f), ["autorifle_fire"] = () => Pop(330, 0.13f, 1),
            ["shotgun_fire"] = () => Pop(230, 0.3f, 1.4f), ["crossbow_shoot"] = Twang,
            ["pistol_reload"] = () => Reload(2, 1), ["autorifle_reload"] = () => Reload(3, 2), ["shotgun_reload"] = () => Reload(4, 3),
            ["crossbow_pulling"] = () => Creak(0.5f, 220, 420),
            ["fist_whoosh"] = () => Whoosh(0.2f, 500, 900, 0.6f), ["weapon_whoosh"] = () => Whoosh(0.28f, 380, 1100, 0.6f),
            ["greanade_whoosh"] = () => Whoosh(0.5f, 700, 350, 0.5f),
            ["fist_hit"] = () => Thump(105, 1, 900), ["bat_hit"] = () => Thump(110, 1.1f, 1500),
            ["knife_hit"] = () => Thump(130, 0.6f, 3600), ["big_sword_hit"] = () => Thump(85, 1, 2800),
            ["critical_hit"] = CriticalHit, ["grenade_prepare"] = GrenadePrepare,
            ["landmine_activate"] = () => Fanfare(0.07f, G5, G5, G5, C6),

            // Blasts are dull, over a low sine.
            ["grenade_impact_explode"] = () => Blast(90, 1, 700), ["greanade_molotov_explode"] = MolotovBlast,
            ["grenade_molotov_zone"] = Fire,
            ["grenade_camera_explode"] = Alarm, ["grenade_slowdown_explode"] = Splat, ["grenade_bananapeel"] = Slip,
            ["girl_death"] = () => GoFlat(330, 11), ["player_death"] = () => GoFlat(250, 12),
            ["mob_small1_agro_0"] = () => Voices.Say(300, 3, 0.9f, 1.35f, 21, 0.11f),
        };

        // Numbers start at 1, so this adds step_asphalt_1 to step_asphalt_3. The number raises
        // pitch and scuff and seeds the noise: 1 gives 103 and 820, 3 gives 119 and 1060.
        Many("step_asphalt_", 3, i => Step(95 + i * 8, 700 + i * 120, i));
        Many("step_wear_tile_", 3, i => Step(140 + i * 12, 1900 + i * 250, i + 9));
        Many("poop_mine_create_", 2, i => Squelch(i, 0.5f));
        Many("poop_mine_triggered_", 2, i => Squelch(i + 5, 0.3f));
        Many("toy_hammer_hit_", 3, Squeak);
        Many("weapon_impact_flesh_", 6, i => Fluff(i));
        Many("shell_pistol_", 3, i => Button(1, i));
        Many("shell_shotgun_", 2, i => Button(2, i + 7));

        // Voices rise in anger, fall when hit, and sink with a hiss when going flat.
        Many("mob_big1_agro_", 3, i => Voices.Say(100, 2 + i, 0.9f, 1.25f, 30 + i, 0.2f, speakers: 3));
        Many("mob_big1_death_", 2, i => Voices.Say(100, 4, 1.15f, 0.6f, 35 + i, 0.22f, speakers: 3, breath: 0.3f));
        Many("mob_big1_impact_", 1, i => Voices.Say(105, 1, 1.3f, 0.85f, 39, 0.2f, speakers: 3));
        Many("mob_big2_agro_", 1, i => Voices.Say(92, 4, 0.9f, 1.3f, 41, 0.19f, speakers: 3));
        Many("mob_big2_death_", 1, i => Voices.Say(92, 5, 1.1f, 0.55f, 43, 0.22f, speakers: 3, breath: 0.3f));
        // 1 + i % 2 gives 2, 1, 2 for i = 1, 2, 3. The fifth argument is the seed; these rows of
        // voices use no seed twice, so a new row should take a free one or two takes may share
        // their chance details.
        Many("mob_big2_impact_", 3, i => Voices.Say(96, 1 + i % 2, 1.3f, 0.8f, 44 + i, 0.18f, speakers: 3));
        Many("mob_middle1_agro_", 2, i => Voices.Say(200, 3 + i, 0.9f, 1.3f, 50 + i, 0.14f));
        Many("mob_middle1_impact_", 4, i => Voices.Say(205, 1 + i % 2, 1.35f, 0.85f, 53 + i, 0.13f));
        Many("mob_middle2_agro_", 1, i => Voices.Say(180, 4, 0.95f, 1.3f, 58, 0.14f));
        Many("mob_middle2_death_", 1, i => Voices.Say(180, 4, 1.2f, 0.55f, 60, 0.18f, breath: 0.3f));
        Many("mob_middle2_impact_", 3, i => Voices.Say(185, 1 + i % 2, 1.3f, 0.8f, 61 + i, 0.13f));
        Many("girl_damage_", 2, i => Voices.Say(330, 1, 1.3f, 0.95f, 70 + i, 0.13f));
        Many("girl_impact_", 3, i => Voices.Say(325, 1 + i % 2, 1.25f, 0.9f, 73 + i, 0.1f));
        Many("maddness_activate_female_", 2, i => Voices.Say(320, 4 + i, 0.85f, 1.6f, 77 + i, 0.1f));
        Many("maddness_activate_male_", 2, i => Voices.Say(230, 4 + i, 0.85f, 1.6f, 80 + i, 0.11f));
        Many("player_damage_", 5, i => Voices.Say(250, 1, 1.3f, 0.9f, 83 + i, 0.14f));
        Many("player_impact_", 2, i => Voices.Say(255, 2, 1.25f, 0.9f, 89 + i, 0.1f));
        Many("player_male_death_", 2, i => GoFlat(225, 92 + i));
        Many("player_male_impact_", 3, i => Voices.Say(225, 1 + i % 2, 1.25f, 0.85f, 95 + i, 0.12f));

        // Asking for the names builds the songs, which only parses text; the second of work waits
        // in the closure.
        foreach (var name in Music.Names)
            all.Add(name, () => Music.Play(name));
        return all;

        void Many(string name, int count, Func<int, SoundClip> make)
        {
            for (var i = 1; i <= count; i++)
            {
                // The closures run much later, and a for loop has one i for them all; without this
                // copy each take would be made with count + 1.
                var number = i;
                all.Add(name + i, () => make(number));
            }
        }
    }

    /// <summary>
    /// A tone lasts 0.12 s. With a step of 0.05 the last one ends exactly with the pad, as (n - 1)
    /// * 0.05 + 0.12 = n * 0.05 + 0.07; a smaller step would leave it no room.
    /// </summary>
    private static SoundClip Notes(float step, params float[] notes)
    {
        var pad = new SoundPad(step * notes.Length + 0.07f);
        foreach (var (i, note) in notes.Index())
            pad.Tone(i * step, 0.12f, note, note, 0.5f, new Shape(0.003f, 42));
        return pad.Finish(0.45f);
    }

    /// <summary>
    /// A second, quieter tone an octave up brightens each note. The half second added to the pad
    /// lets the last note ring out: seven notes at 0.13 make 1.41 s.
    /// </summary>
    private static SoundClip Fanfare(float step, params float[] notes)
    {
        var pad = new SoundPad(step * notes.Length + 0.5f);
        foreach (var (i, note) in notes.Index())
            pad.Tone(i * step, 0.5f, note, note, 0.5f, new Shape(0.004f, 9), 0.25f).Tone(i * step, 0.3f, note * 2, note * 2, 0.12f,
                new Shape(0.002f, 18), 0);
        return pad.Finish(0.55f);
    }

    /// <summary>
    /// body scales the low tone and the dull noise but not the 30 ms crack in front, so a bigger
    /// gun gets more weight and keeps the same edge. The pitch is also the seed, hence a different
    /// grain of noise for each gun.
    /// </summary>
    private static SoundClip Pop(float pitch, float length, float body)
    {
        return new SoundPad(length + 0.12f, (int)pitch)
            .Noise(0, 0.03f, 2600, 1100, 1.1f, new Shape(0.001f, 130), 1.4f)
            .Noise(0.004f, length, 900, 300, 0.5f * body, new Shape(0.002f, 26), 1.2f)
            .Tone(0, length, pitch, 80, body, new Shape(0.001f, 16), 0.2f)
            .Finish(0.75f);
    }

    // Small loudspeakers give nothing of the thump: there the noise above it must tell the blow alone.
    private static SoundClip Thump(float pitch, float body, float bite) => new SoundPad(0.3f, (int)bite)
        .Tone(0, 0.25f, pitch, 60, body, new Shape(0.002f, 18))
        .Noise(0, 0.2f, bite * 1.2f, bite * 0.7f, 1.5f, new Shape(0.002f, 24))
        .Finish(0.95f);

    private static SoundClip CriticalHit() => new SoundPad(0.5f)
        .Tone(0, 0.3f, 120, 55, 1, new Shape(0.002f, 14)).Noise(0, 0.12f, 2400, 900, 0.8f, new Shape(0.001f, 40))
        .Strike(0.02f, 1240, 0.25f, 12, 1, 1.5f, 2.76f).Finish();

    // Wool takes the blow: no edge, much fluff.
    private static SoundClip Fluff(int seed) => new SoundPad(0.24f, seed)
        .Tone(0, 0.2f, 100 + seed * 9, 62, 0.9f, new Shape(0.003f, 24)).Noise(0, 0.18f, 900 + seed * 90, 480, 2,
            new Shape(0.004f, 26), 1.5f)
        .Finish(0.8f);

    private static SoundClip Step(float pitch, float scuff, int seed) => new SoundPad(0.16f, seed)
        .Tone(0, 0.09f, pitch, 58, 0.7f, new Shape(0.002f, 42)).Noise(0.006f, 0.12f, scuff, scuff * 0.6f, 1.3f, new Shape(0.006f, 32),
            1.3f, 0.5f, 300)
        .Finish(0.5f);

    /// <summary>
    /// Both figures of the shape follow the length, so a short and a long whoosh swell and fade in
    /// the same proportion. With from above to the sound sinks, as for delete_item; from is also
    /// the seed.
    /// </summary>
    private static SoundClip Whoosh(float length, float from, float to, float volume) => new SoundPad(length + 0.02f, (int)from)
        .Noise(0, length, from, to, volume, new Shape(length * 0.45f, 9 / length), 0.45f).Finish(0.4f);

    private static SoundClip Blast(float pitch, float length, float color) => new SoundPad(length + 0.1f, (int)color)
        .Tone(0, length, pitch, 34, 1.1f, new Shape(0.003f, 5), 0.3f)
        .Noise(0, length, color, 130, 1.3f, new Shape(0.004f, 5.5f), 1.6f)
        .Noise(0.02f, 0.5f, 2600, 700, 0.25f, new Shape(0.01f, 9), 1, 0.8f, 90)
        .Finish(0.95f);

    private static SoundClip MolotovBlast()
    {
        var pad = new SoundPad(1.1f, 4).Noise(0, 1, 500, 260, 1, new Shape(0.05f, 4), 1.2f)
            .Tone(0, 0.4f, 110, 45, 0.7f, new Shape(0.004f, 9));
        // Seven strikes 16 ms apart, so close that they melt into one clatter; the last begins at
        // 0.096 s.
        for (var i = 0; i < 7; i++)
            pad.Strike(i * 0.016f, pad.Pick(1900, 4200), 0.16f, 30, 1, 1.73f);
        return pad.Finish(0.8f);
    }

    // Crackles for ever.
    private static SoundClip Fire()
    {
        const float length = 3;
        var pad = new SoundPad(length, 8);
        // Crackles start no later than 2.94 s and last 0.05 s, so none is cut where the loop
        // closes. Loop then lays the noise bed under them on the same pad.
        for (var i = 0; i < 46; i++)
            pad.Noise(pad.Pick(0, length - 0.06f), 0.05f, pad.Pick(900, 3600), 700, pad.Pick(0.1f, 0.8f), new Shape(0.001f, 130));
        return Loop(pad, length, 340, 0.5f);
    }

    // The alarm clock goes off, all of it.
    private static SoundClip Alarm()
    {
        var pad = new SoundPad(1, 6).Noise(0, 0.3f, 1800, 500, 0.9f, new Shape(0.002f, 16))
            .Tone(0, 0.35f, 130, 50, 0.9f, new Shape(0.002f, 12));
        // Two pitches take turns, 55 ms apart. The volume shrinks by a sixteenth of 0.26 each
        // time, so the fourteenth strike still sounds, at about 0.05.
        for (var i = 0; i < 14; i++)
            pad.Strike(0.03f + i * 0.055f, i % 2 == 0 ? 1480 : 1870, 0.26f * (1 - i / 16f), 16, 1, 2.4f);
        return pad.Finish(0.75f);
    }

    private static SoundClip Splat()
    {
        var pad = new SoundPad(0.9f, 7).Tone(0, 0.3f, 150, 52, 0.8f, new Shape(0.003f, 12))
            .Noise(0, 0.35f, 700, 240, 1, new Shape(0.01f, 12), 0.8f);
        for (var i = 0; i < 6; i++)
            pad.Tone(0.16f + i * 0.1f, 0.12f, pad.Pick(160, 260), pad.Pick(330, 520), 0.22f, new Shape(0.02f, 20));
        return pad.Finish(0.75f);
    }

    private static SoundClip Slip() => new SoundPad(0.6f, 3)
        .Tone(0, 0.32f, 420, 1250, 0.5f, new Shape(0.05f, 5), 0.1f).Tone(0.32f, 0.22f, 260, 90, 0.8f, new Shape(0.003f, 16)).Finish(0.6f);

    /// <summary>
    /// Three rising gulps, each starting 0.27 of the length after the one before and lasting 0.4 of
    /// it. They overlap, and the last tone ends at 0.94 of the length, however long that is.
    /// </summary>
    private static SoundClip Squelch(int seed, float length)
    {
        var pad = new SoundPad(length + 0.1f, seed);
        for (var i = 0; i < 3; i++)
            pad.Tone(i * length * 0.27f, length * 0.4f, pad.Pick(110, 170), pad.Pick(260, 420), 0.6f, new Shape(0.03f, 14), 0.4f)
                .Noise(i * length * 0.27f, length * 0.35f, pad.Pick(500, 900), 300, 0.5f, new Shape(0.02f, 18), 0.4f);
        return pad.Finish(0.6f);
    }

    /// <summary>
    /// The number from Many serves as the seed and also lifts the squeaks by 60 to 80 Hz a take.
    /// One squeak rises, a second falls, and a low thump lies under the first.
    /// </summary>
    private static SoundClip Squeak(int seed) => new SoundPad(0.42f, seed)
        .Tone(0, 0.16f, 900 + seed * 60, 1500 + seed * 80, 0.5f, new Shape(0.01f, 8), 0.5f).Tone(0.17f, 0.2f, 1400 + seed * 60, 800, 0.35f,
            new Shape(0.015f, 12), 0.5f)
        .Tone(0, 0.1f, 130, 70, 0.7f, new Shape(0.002f, 34)).Finish(0.6f);

    private static SoundClip Button(int count, int seed)
    {
        var pad = new SoundPad(0.4f, seed);
        // A count of 1 gives 3 bounces, 2 gives 5, each quieter: 0.5, 0.25, 0.17. Dividing by
        // count lowers the pitch of the larger shell. The random delay stays below the 0.075 s
        // between bounces, so their order holds.
        for (var i = 0; i < count * 2 + 1; i++)
            pad.Strike(i * 0.075f + pad.Pick(0, 0.02f), pad.Pick(1700, 2300) / count, 0.5f / (i + 1), 55, 1, 2.32f);
        return pad.Finish(0.35f);
    }

    private static SoundClip Twang() => new SoundPad(0.5f)
        .Tone(0, 0.45f, 196, 186, 0.8f, new Shape(0.002f, 11), 0.6f, 0.02f, 30).Noise(0, 0.05f, 2200, 800, 0.7f, new Shape(0.001f, 80))
        .Finish(0.7f);

    private static SoundClip Reload(int parts, int seed)
    {
        var pad = new SoundPad(parts * 0.2f + 0.25f, seed);
        for (var i = 0; i < parts; i++)
            Click(pad, i * 0.2f + 0.02f, pad.Pick(700, 1500), i == parts - 1 ? 1 : 0.6f);
        return pad.Finish(0.5f);
    }

    /// <summary>
    /// Adds a click to a pad that belongs to the caller and does not finish it. Strike and Noise
    /// change the pad itself, which is why the returned value can be dropped.
    /// </summary>
    private static void Click(SoundPad pad, float at, float pitch, float volume) =>
        pad.Strike(at, pitch, 0.4f * volume, 60, 1, 2.7f).Noise(at, 0.05f, pitch * 2, pitch, 0.6f * volume, new Shape(0.001f, 90));

    private static SoundClip EquipWeapon()
    {
        var pad = new SoundPad(0.32f, 5).Noise(0, 0.16f, 700, 1300, 0.3f, new Shape(0.06f, 20), 0.8f);
        Click(pad, 0.13f, 900, 1);
        return pad.Finish(0.5f);
    }

    private static SoundClip GrenadePrepare()
    {
        var pad = new SoundPad(0.3f, 2);
        Click(pad, 0.01f, 1800, 0.8f);
        Click(pad, 0.11f, 1200, 0.6f);
        return pad.Finish(0.5f);
    }

    /// <summary>
    /// Works on the caller's pad as Click does, but callers give it lower pitches, 150 to 420, for
    /// wood and lids in place of small metal parts.
    /// </summary>
    private static void Knock(SoundPad pad, float at, float pitch, float volume) => pad
        .Strike(at, pitch, 0.8f * volume, 34, 1, 1.58f, 2.6f).Noise(at, 0.04f, 1600, 700, 0.5f * volume, new Shape(0.001f, 90));

    private static SoundClip Hammering(int blows, int seed)
    {
        var pad = new SoundPad(blows * 0.17f + 0.5f, seed);
        // Blows alternate between volume 0.8 and 1. The two notes that follow start where the next
        // blow would fall, at 0.51 s after three blows.
        for (var i = 0; i < blows; i++)
            Knock(pad, i * 0.17f, pad.Pick(250, 330), 0.8f + i % 2 * 0.2f);
        return pad.Tone(blows * 0.17f, 0.4f, C5, C5, 0.3f, new Shape(0.004f, 10)).Tone(blows * 0.17f + 0.08f, 0.35f, G5, G5, 0.3f,
            new Shape(0.004f, 10)).Finish(0.7f);
    }

    private static SoundClip Collapse()
    {
        var pad = new SoundPad(0.9f, 9).Noise(0, 0.7f, 900, 250, 0.6f, new Shape(0.02f, 6), 1, 0.7f, 80);
        // Knocks fall in pitch from 340 to 158 and in volume from 0.9 to 0.34. The random delay of
        // at most 0.03 s is less than the spacing of 0.07, so the descent keeps its order.
        for (var i = 0; i < 8; i++)
            Knock(pad, i * 0.07f + pad.Pick(0, 0.03f), 340 - i * 26, 0.9f - i * 0.08f);
        return pad.Finish(0.75f);
    }

    /// <summary>
    /// The slide from A4 down to C4 closes Rip as well, so a broken weapon and broken clothes share
    /// one signal.
    /// </summary>
    private static SoundClip Snap(float pitch) => new SoundPad(0.4f, 4)
        .Noise(0, 0.04f, pitch * 2, pitch, 1.2f, new Shape(0.001f, 110)).Strike(0, pitch * 0.5f, 0.5f, 32, 1, 1.8f)
        .Tone(0.1f, 0.28f, A4, C4, 0.35f, new Shape(0.01f, 9)).Finish(0.65f);

    private static SoundClip Rip() => new SoundPad(0.5f, 6)
        .Noise(0, 0.32f, 1500, 3200, 0.8f, new Shape(0.05f, 5), 1, 0.85f, 220).Tone(0.24f, 0.24f, A4, C4, 0.3f, new Shape(0.01f, 9))
        .Finish(0.55f);

    private static SoundClip Rummage(float length, int seed)
    {
        var pad = new SoundPad(length, seed);
        // One burst each 0.17 s as long as more than 0.16 s is left: a length of 0.3 gives one,
        // 0.45 two, 1.2 seven. A length of 0.16 or less would give none.
        for (var at = 0f; at < length - 0.16f; at += 0.17f)
            pad.Noise(at, 0.22f, pad.Pick(900, 1600), pad.Pick(500, 1100), pad.Pick(0.4f, 0.9f), new Shape(0.05f, 16), 0.9f, 0.7f, 120);
        return pad.Finish(0.4f);
    }

    // Two kicks against the lid, then a breath.
    private static SoundClip Banging()
    {
        var pad = new SoundPad(1, 3);
        foreach (var (at, volume) in (ReadOnlySpan<(float, float)>)[(0, 1), (0.34f, 0.8f)])
        {
            Knock(pad, at, 150, volume);
            pad.Tone(at, 0.2f, 110, 60, volume, new Shape(0.002f, 20)).Strike(at + 0.02f, 900, 0.12f, 18, 1, 1.4f, 2.1f);
        }

        return pad.Finish(0.7f);
    }

    private static SoundClip LockPicking()
    {
        var pad = new SoundPad(1.4f, 12);
        // Up to 0.06 s of delay on a grid of 0.15 makes the clicks uneven without one overtaking
        // another.
        for (var i = 0; i < 9; i++)
            Click(pad, i * 0.15f + pad.Pick(0, 0.06f), pad.Pick(1500, 2600), pad.Pick(0.3f, 0.9f));
        return pad.Finish(0.35f);
    }

    private static SoundClip Creak(float length, float from, float to) => new SoundPad(length + 0.1f, (int)from)
        .Write(0, length, t =>
        {
            // Short ticks that come faster and slower are what a hinge does.
            var turn = t * (from + (to - from) * t / length) * 0.22f;
            // The fraction of turn starts again at each whole number, and the exponential makes a
            // tick of each restart. For the door the ticks speed up from 37 to 77 a second. The
            // last factors fade the end over 1/12 s and the start over 1/20, or the creak would
            // begin and stop abruptly.
            return MathF.Exp(-9 * (turn - MathF.Floor(turn))) * MathF.Sin(t * (from * 4 + to * t) * MathF.Tau) * MathF.Min(1,
                (length - t) * 12) * MathF.Min(1, t * 20);
        })
        .Noise(0, length, 700, 900, 0.06f, new Shape(0.05f, 3)).Finish(0.4f);

    private static SoundClip ChestOpen() => new SoundPad(0.9f, 2)
        .Write(0, 0.35f, t =>
        {
            // Ticks made as in Creak, with fixed numbers: 40 a second at the start, 82 at 0.35 s.
            // The first note sets in at 0.3 s, while the hinge is still fading.
            var turn = t * (40 + 60 * t);
            return 0.5f * MathF.Exp(-8 * (turn - MathF.Floor(turn))) * MathF.Sin(t * 760 * MathF.Tau) * MathF.Min(1, (0.35f - t) * 12);
        })
        .Tone(0.3f, 0.4f, E5, E5, 0.4f, new Shape(0.004f, 9)).Tone(0.38f, 0.4f, G5, G5, 0.4f, new Shape(0.004f, 9))
        .Tone(0.46f, 0.44f, C6, C6, 0.4f, new Shape(0.004f, 8)).Finish(0.55f);

    private static SoundClip Press() => new SoundPad(0.8f, 5)
        .Tone(0, 0.4f, 70, 110, 0.6f, new Shape(0.1f, 3), 0.6f).Noise(0.1f, 0.5f, 400, 1100, 0.7f, new Shape(0.15f, 7), 1, 0.8f, 70)
        .Tone(0.5f, 0.25f, 120, 60, 1, new Shape(0.002f, 20)).Finish(0.6f);

    // One step of the reel, which takes up to forty a second.
    private static SoundClip GachaOpen()
    {
        var pad = new SoundPad(0.12f, 14);
        Knock(pad, 0, 420, 1);
        return pad.Finish(0.25f);
    }

    private static SoundClip Spray()
    {
        var pad = new SoundPad(4.2f, 3);
        for (var i = 0; i < 5; i++)
            Click(pad, i * 0.09f, 1500 + i % 2 * 300, 0.7f);
        // Each burst fills 0.75 of the 0.9 s between two starts, which leaves a pause; the last
        // ends at 4 s. The rattle of the can is over before the first begins.
        for (var i = 0; i < 4; i++)
            pad.Noise(0.55f + i * 0.9f, 0.75f, 5200, 4600, 0.7f, new Shape(0.04f, 0.6f), 0.9f);
        return pad.Finish(0.35f);
    }

    /// <summary>
    /// One recipe run both ways. Going in, the rustle sinks and the knock comes near its end;
    /// coming out, the knock comes first and the rustle rises.
    /// </summary>
    private static SoundClip Hamper(bool isOver)
    {
        var pad = new SoundPad(0.4f, isOver ? 3 : 4).Noise(0, 0.22f, isOver ? 1400 : 700, isOver ? 700 : 1500, 0.6f, new Shape(0.06f, 16),
            0.9f, 0.8f, 260);
        Knock(pad, isOver ? 0.17f : 0.02f, isOver ? 190 : 240, 0.7f);
        return pad.Finish(0.45f);
    }

    private static SoundClip Flush()
    {
        var pad = new SoundPad(2, 8).Noise(0, 1.7f, 1500, 350, 0.9f, new Shape(0.15f, 1.6f), 1.2f, 0.3f, 40);
        // The bubbles follow one another without a gap from 0.5 to 1.7 s, where the closing plop
        // begins.
        for (var i = 0; i < 12; i++)
            pad.Tone(0.5f + i * 0.1f, 0.1f, pad.Pick(180, 300), pad.Pick(350, 700), 0.3f, new Shape(0.015f, 22));
        return pad.Tone(1.7f, 0.16f, 300, 900, 0.8f, new Shape(0.004f, 18)).Finish(0.6f);
    }

    // Wool, charged.
    private static SoundClip Crackle()
    {
        var pad = new SoundPad(1.6f, 17);
        for (var i = 0; i < 60; i++)
            pad.Noise(pad.Pick(0, 1.5f), 0.02f, pad.Pick(2600, 7000), 2600, pad.Pick(0.1f, 1), new Shape(0.0005f, 260));
        return pad.Tone(0, 1.5f, 330, 520, 0.08f, new Shape(0.5f, 2), 0.8f, 0.03f, 11).Finish(0.4f);
    }

    private static SoundClip Confetti()
    {
        var pad = new SoundPad(1, 19).Tone(0, 0.14f, 420, 110, 1, new Shape(0.001f, 22))
            .Noise(0, 0.08f, 2400, 900, 1, new Shape(0.001f, 60));
        for (var i = 0; i < 18; i++)
            pad.Noise(0.1f + pad.Pick(0, 0.7f), 0.05f, pad.Pick(3000, 6000), 2500, pad.Pick(0.05f, 0.2f), new Shape(0.01f, 70));
        return pad.Finish(0.65f);
    }

    private static SoundClip Bites(int count)
    {
        var pad = new SoundPad(count * 0.17f + 0.1f, 6);
        // Each bite is duller and quieter: four start at 1900, 1670, 1440 and 1210, with volumes
        // from 0.8 down to 0.5. The volume would reach zero at the ninth, so count must stay below
        // that.
        for (var i = 0; i < count; i++)
            pad.Noise(i * 0.17f, 0.12f, 1900 - i * 230, 900, 0.8f - i * 0.1f, new Shape(0.004f, 26), 1, 0.9f, 190);
        return pad.Finish(0.45f);
    }

    private static SoundClip Gulps(int count)
    {
        var pad = new SoundPad(count * 0.19f + 0.15f, 7);
        for (var i = 0; i < count; i++)
            pad.Tone(i * 0.19f, 0.13f, 150, 330 + i * 20, 0.7f, new Shape(0.03f, 18), 0.3f).Noise(i * 0.19f, 0.08f, 600, 400, 0.25f,
                new Shape(0.02f, 30));
        return pad.Finish(0.5f);
    }

    private static SoundClip Pill()
    {
        var pad = new SoundPad(0.6f, 8);
        for (var i = 0; i < 5; i++)
            Click(pad, i * 0.05f, pad.Pick(2000, 3000), 0.5f);
        return pad.Tone(0.36f, 0.14f, 150, 340, 1, new Shape(0.03f, 18), 0.3f).Finish(0.45f);
    }

    private static SoundClip Bandage() => new SoundPad(0.75f, 9)
        .Noise(0, 0.5f, 1100, 2300, 0.8f, new Shape(0.15f, 3), 1, 0.8f, 160).Noise(0.52f, 0.1f, 3000, 1800, 0.8f, new Shape(0.002f, 50))
        .Finish(0.4f);

    private static SoundClip Pages()
    {
        var pad = new SoundPad(0.8f, 10);
        for (var i = 0; i < 3; i++)
            pad.Noise(i * 0.24f, 0.2f, 1500, 3800, 0.6f, new Shape(0.07f, 16), 0.9f, 0.4f, 90);
        return pad.Finish(0.35f);
    }

    private static SoundClip Coins(int count, int seed)
    {
        var pad = new SoundPad(count * 0.06f + 0.5f, seed);
        for (var i = 0; i < count; i++)
            pad.Strike(i * 0.06f, pad.Pick(2300, 3300), 0.4f, 14, 1, 1.51f, 2.43f);
        return pad.Finish(0.45f);
    }

    private static SoundClip BuyBollars() => new SoundPad(0.6f, 11)
        .Noise(0, 0.12f, 2000, 3600, 0.4f, new Shape(0.03f, 24), 1, 0.5f, 90)
        .Noise(0.12f, 0.12f, 2000, 3600, 0.4f, new Shape(0.03f, 24), 1, 0.5f, 90)
        .Tone(0.2f, 0.35f, D5, D5, 0.4f, new Shape(0.004f, 11)).Tone(0.28f, 0.3f, A5, A5, 0.4f, new Shape(0.004f, 11)).Finish(0.5f);

    /// <summary>
    /// Up, a gap of 0.04 s, and down. It is not the method of the same name in Instruments, which
    /// plays notes for Music.
    /// </summary>
    private static SoundClip Whistle() => new SoundPad(0.5f)
        .Tone(0, 0.16f, 900, 1250, 0.5f, new Shape(0.02f, 4), 0.05f).Tone(0.2f, 0.26f, 1250, 880, 0.5f, new Shape(0.02f, 6), 0.05f)
        .Finish(0.45f);

    private static SoundClip Resurrection()
    {
        var pad = new SoundPad(2, 20);
        // The later a note starts the shorter it is, so the whole chord ends together at 1.8 s.
        // Hallway does the same at 1.22 s.
        foreach (var (i, note) in ((float[])[C4, G4, C5, E5, G5, C6]).Index())
            pad.Tone(i * 0.13f, 1.8f - i * 0.13f, note, note, 0.3f, new Shape(0.3f, 2), 0.3f, 0.004f, 5);
        return pad.Noise(0, 1.2f, 900, 4200, 0.25f, new Shape(0.6f, 4), 0.5f).Finish(0.6f);
    }

    private static SoundClip Hallway()
    {
        var pad = new SoundPad(1.4f, 21);
        Knock(pad, 0, 190, 0.5f);
        foreach (var (i, note) in ((float[])[G4, C5, E5, G5]).Index())
            pad.Tone(0.12f + i * 0.1f, 1.1f - i * 0.1f, note, note, 0.35f, new Shape(0.02f, 4), 0.3f);
        return pad.Finish(0.5f);
    }

    // The air goes out of a vav, with a last word.
    private static SoundClip GoFlat(float pitch, int seed)
    {
        var voice = Voices.Say(pitch, 3, 1.2f, 0.55f, seed, 0.17f, breath: 0.2f);
        // Copies the finished voice into a longer pad, so that the hiss and the last thud can be
        // laid over and after it. The index is held to the last sample, since rounding could point
        // one past it.
        var pad = new SoundPad(1.5f, seed)
            .Write(0, voice.seconds, t => voice[Math.Min(voice.length - 1, (int)(t * SoundClip.SampleRate))]);
        return pad.Noise(0.45f, 0.9f, 2600, 900, 0.35f, new Shape(0.12f, 3.5f), 0.9f)
            .Tone(1.25f, 0.2f, 100, 60, 0.5f, new Shape(0.003f, 22)).Finish(0.7f);
    }

    // An even bed of noise whose end runs into its beginning.
    private static SoundClip Loop(SoundPad pad, float length, float color, float volume)
    {
        const float overlap = 0.5f;
        // The bed is half a second longer than the loop; that surplus is what gets folded back
        // over the start.
        var bed = new SoundPad(length + overlap, 31).Noise(0, length + overlap, color, color, 1, new Shape(0.001f, 0), 1.2f, 0.5f, 12)
            .Scale(volume);
        var fade = (int)(overlap * SoundClip.SampleRate);
        var count = (int)(length * SoundClip.SampleRate);
        return pad.Write(0, length, t =>
        {
            // Half a sample is added because t * SampleRate may come out just under a whole
            // number, and the cast would then pick the sample before.
            var i = (int)(t * SoundClip.SampleRate + 0.5f);
            var share = MathF.Min(1, (float)i / fade);
            // At i = 0 only bed[count - 1] is heard, the sample that also ends the loop, so the
            // noise runs on across the seam. Over the next half second the surplus fades out and
            // the start fades in; with square roots the two powers add up to 1 and the level does
            // not dip. Once the fade is over the second index is not read, as it would run off the
            // end of the bed.
            return i >= count ? 0 : bed[i] * MathF.Sqrt(share) + (share < 1 ? bed[i + count - 1] * MathF.Sqrt(1 - share) : 0);
        }).Finish(0.5f);
    }
}
