using TarvexLib;

namespace Game;

/// <summary>How somebody sounds on the field. Sounds of attacks count for those without a weapon in hand.</summary>
public sealed record AgentSoundGroup(string impact, string death) : IAgentSound, IWeaponSound
{
    private static readonly AgentSoundGroup Man = new(SoundName.PlayerMaleImpact_Rnd, SoundName.PlayerMaleDeath_Rnd) { cry = SoundName.PlayerDamage_Rnd };

    private static readonly AgentSoundGroup Woman = new(SoundName.GirlImpact_Rnd, SoundName.GirlDeath) { cry = SoundName.GirlDamage_Rnd };

    // People of the town and its officers.
    private static readonly AgentSoundGroup Citizen = new(SoundName.PlayerImpact_Rnd, SoundName.PlayerDeath);

    private static readonly Dictionary<string, AgentSoundGroup> Voices = new()
    {
        ["PlayerMale"] = Man,
        ["PlayerFemale"] = Woman,
        ["NPC_Astronaut"] = Woman,
        ["Small"] = new(SoundName.MobMiddle1Impact_Rnd, SoundName.MobMiddle2Death1) { agro = SoundName.MobSmall1Agro0 },
        ["Middle"] = new(SoundName.MobMiddle1Impact_Rnd, SoundName.MobMiddle2Death1) { agro = SoundName.MobMiddle1Agro_Rnd },
        ["Mob_D3_Middle"] = new(SoundName.MobMiddle2Impact_Rnd, SoundName.MobMiddle2Death1) { agro = SoundName.MobMiddle2Agro1 },
        ["Big"] = new(SoundName.MobBig2Impact_Rnd, SoundName.MobBig1Death_Rnd) { cry = SoundName.MobBig1Impact1, agro = SoundName.MobBig1Agro_Rnd },
        ["Mob_D3_Big"] = new(SoundName.MobBig2Impact_Rnd, SoundName.MobBig2Death1) { agro = SoundName.MobBig2Agro1 },
    };

    public string step { get; private init; } = SoundName.StepAsphalt_Rnd;
    /// <summary>When a hit counts double.</summary>
    public string? cry { get; private init; }
    public string agro { get; private init; } = SoundName.None;
    public string preAttack { get; private init; } = SoundName.FistWhoosh;
    public string attack { get; private init; } = SoundName.FistHit;
    public string reload { get; private init; } = SoundName.None;

    /// <summary>By the name of the prefab, else by its ending: Felted of one size sound alike.</summary>
    public static AgentSoundGroup Of(string name) =>
        Voices.GetValueOrDefault(name) ?? Voices.GetValueOrDefault(name[(name.LastIndexOf('_') + 1)..]) ?? Citizen;
}
