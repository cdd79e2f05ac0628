/*
 * Describes the people of a town as plain data, in the form that CitizenTemplates.AddCitizens
 * takes. All lists who stands or sits where, Talks pairs some of them by name, and Sounds gives
 * places with the noises heard there. Positions are written as flat map coordinates; At turns them
 * into scene positions, and OnBench works out a seat first and then goes through At. All and Talks
 * are built once and shared, whereas Sounds makes new sound views each time it is read.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using Vessel.Maths;
using static Game.DTAnimationAction;
using static Game.DTAnimationIdle;

namespace Game;

/// <summary>Everybody who has a place in Pegtown, with their trades, habits and favourite topics.</summary>
internal static class Pegtowners
{
    /// <summary>
    /// These three arrays are shared by several citizens, so a change to one reaches everybody who
    /// uses it, and nobody should write to them while the game runs. They must also stay above All:
    /// static initializers run from top to bottom, and All would otherwise pick up nulls.
    /// </summary>
    private static readonly DTAnimationAction[] Waiting = [LookArm, WeightShift, LookBehind, Stamping];
    /// <summary>
    /// For people whose idle clip is a sitting one, here Sit1, Sit3 or FanSit. Actions for standing
    /// people would not fit somebody on a bench or at the fountain.
    /// </summary>
    private static readonly DTAnimationAction[] Sitting = [FanSitFacepalm, FanSitHandUp];
    /// <summary>
    /// For the two at the way into town, who look about and greet.
    /// </summary>
    private static readonly DTAnimationAction[] Curious = [LookAround, LookBehind, WeightShift, VavEmoteGreeting];

    /// <summary>
    /// Names must be unique, as AddCitizens uses them as keys, and those in Talks have to be spelt
    /// as they are here. A citizen without speeches is silent except in a talk; one with an empty
    /// action list, such as Jig, never leaves the idle clip. A null look, as for the Officer, means
    /// that the uniform is worn. BarSitting is written with its type because both enums imported
    /// above have a member of that name.
    /// </summary>
    public static IReadOnlyList<Citizen> All { get; } =
    [
        // Beside their counters, where one sees them under the awnings.
        At("Mrs Snap", 22.1f, 46.6f, 195, Vav, [HandsPower, LookArm], Look(Gender.Female, 2, 2, 2, 2, 0, 1, 0, 0), Terms.SpeechSellerWeaponPool),
        At("Hem", 32.1f, 46.6f, 195, Male, [StripFlirtAttract, WeightShift], Look(Gender.Male, 1, 3, 2, 1, 0, 3, 0, 1), Terms.SpeechSellerClothesPool),
        At("Son", 35.9f, 46.5f, 170, Stand, [Dissapoint, LookAround], Look(Gender.Male, 0, 1, 2, 1, 0, 3, 0, 1)),
        At("Old Lint", 54.1f, 46.6f, 195, Stand, [LookAround, Dissapoint], Look(Gender.Male, 2, 1, 1, 2, 1, 3, 3, 0), Terms.SpeechSellerResourcePool),
        At("Miss Primer", 64.1f, 46.6f, 195, Default, [Smartphone], Look(Gender.Female, 1, 2, 1, 1, 0, 2, 0, 3), Terms.SpeechSellerPerkPool),
        At("Dr Darn", 22.1f, 16.2f, 195, Stand, [Smartphone, VavEmoteGreeting], Look(Gender.Female, 0, 1, 1, 1, 1, 3, 3, 1), Terms.SpeechSellerHealPool),
        At("Aunt Crumb", 32.1f, 16.2f, 195, Bartender, [BartenderAction],
            Look(Gender.Female, 1, 1, 2, 1, 2, 0, 0, 0), Terms.SpeechSellerFoodPool) with { held = "coffee" },
        At("Antiquarian", 64.1f, 16.2f, 195, Default, [LookArm, EnemyDontSleep], Look(Gender.Male, 2, 3, 1, 1, 0, 3, 2, 3), Terms.SpeechSellerAntiquePool),
        At("Trader", 33.9f, 31, 160, Speak, [LookAround, LookArm], Look(Gender.Male, 1, 2, 3, 2, 2, 4, 0, 0), Terms.SpeechSellerTradePool),
        At("Barber", 52.3f, 29.5f, 100, Bartender, [WeightShift, BartenderAction], Look(Gender.Female, 2, 1, 3, 2, 0, 4, 0, 2), Terms.SpeechSellerBarberPool),
        At("Officer", 47.6f, 12.5f, 215, Guard, [GuardAction1, GuardAction2], null, Terms.SpeechOfficerPool),

        // The way into town.
        At("Dot", 42.3f, 13.4f, 150, Speak, Curious, Look(Gender.Female, 0, 2, 1, 1, 2, 4, 0, 1)),
        At("Ruff", 42.7f, 12.1f, 345, Male, Curious, Look(Gender.Male, 1, 1, 2, 3, 0, 0, 0, 0)) with { bag = "bag_1_box" },

        // The fountain.
        At("Bobbin", 43.5f, 33.3f, 235, Sit3, Sitting, Look(Gender.Male, 1, 3, 2, 1, 1, 2, 0, 1)),
        At("Selvedge", 44.6f, 32.7f, 210, Sit1, Sitting, Look(Gender.Female, 1, 1, 1, 2, 0, 3, 3, 3)),

        OnBench("Purl", 40, 41, 30, -1, Sit1, Sitting, Look(Gender.Female, 2, 2, 2, 2, 1, 1, 0, 0)),
        OnBench("Twill", 40, 41, 30, 1, FanSit, Sitting, Look(Gender.Male, 0, 1, 1, 1, 0, 4, 2, 0)),
        OnBench("Gusset", 62, 32, 0, -1, DTAnimationIdle.BarSitting, [DTAnimationAction.BarSitting],
            Look(Gender.Male, 2, 2, 1, 3, 2, 3, 0, 1)) with { held = "coffee" },
        OnBench("Placket", 62, 32, 0, 1, Sit1, Sitting, Look(Gender.Female, 0, 3, 3, 1, 0, 0, 0, 3)),
        OnBench("Old Darn", 30, 32, 0, 0, FanSit, [FanSitFacepalm, FanSitHandUp], Look(Gender.Male, 2, 1, 1, 1, 3, 3, 0, 3), Terms.SpeechCitizenRandomPool),

        // Around the screen. Everybody has asked what it is for.
        At("Raglan", 49.9f, 38.2f, 25, Default, Waiting, Look(Gender.Male, 1, 2, 2, 1, 0, 3, 0, 3)) with { bag = "bag_2" },
        At("Nap", 51.2f, 37.3f, 5, Stand, Waiting, Look(Gender.Female, 1, 1, 3, 2, 2, 2, 0, 0)),

        // Dancers. Somebody hums, and that is enough.
        At("Jig", 24.6f, 42.2f, 200, PlayerDance1, [], Look(Gender.Female, 2, 3, 1, 3, 0, 4, 0, 2)),
        At("Reel", 26.4f, 41.6f, 230, PlayerDance3, [], Look(Gender.Male, 0, 2, 3, 1, 1, 0, 0, 1)),
        At("Hopsack", 25.7f, 43.7f, 190, Music, [VavEmoteMonkey], Look(Gender.Male, 1, 1, 1, 2, 0, 2, 2, 0)),

        // At the cash machine, which is slow when it counts.
        At("Cuff", 57.4f, 14.6f, 340, Stand, Waiting, Look(Gender.Female, 0, 2, 2, 3, 1, 0, 3, 1), Terms.SpeechRandomPool) with { bag = "bag_1" },
        At("Tuck", 58.1f, 13.4f, 335, Male, Waiting, Look(Gender.Male, 2, 3, 1, 2, 0, 4, 0, 3), Terms.SpeechRandomPool),

        At("Pleat", 30.6f, 43.9f, 235, Vav, [Smoking, EnemySmokeOver], Look(Gender.Female, 1, 3, 1, 1, 0, 1, 0, 3), Terms.SpeechRandomPool),
        At("Gore", 63.4f, 37.2f, 240, Default, [Pushup, EnemyWarmUp, HandsPower], Look(Gender.Male, 0, 1, 1, 3, 1, 4, 0, 0), Terms.SpeechRandomPool),
    ];

    /// <summary>Two speakers who take turns, and what they have to say to each other.</summary>
    public static IReadOnlyList<(string first, string second, string[][] dialogs)> Talks { get; } =
    [
        ("Bobbin", "Selvedge", [Terms.SpeechCitizenDialog1Pool, Terms.SpeechCitizenDialog6Pool]),
        ("Purl", "Twill", [Terms.SpeechCitizenDialog2Pool, Terms.SpeechCitizenDialog5Pool]),
        ("Gusset", "Placket", [Terms.SpeechCitizenDialog3Pool, Terms.SpeechCitizenDialog4Pool]),
        ("Raglan", "Nap", [Terms.SpeechCitizenDialog7Pool, Terms.SpeechCitizenDialog9Pool]),
        ("Dot", "Ruff", [Terms.SpeechCitizenDialog8Pool, Terms.SpeechCitizenDialog10Pool]),
        ("Jig", "Reel", [Terms.SpeechCitizenDialog11Pool]),
    ];

    /// <summary>A stove, money, and Mrs Snap, who tests what she sells.</summary>
    public static IEnumerable<(Vector3 place, ArenaLocalSoundView sound)> Sounds =>
    [
        (new Vector3(34, 0, 17.6f), new ArenaLocalSoundView { soundName = SoundName.GrenadeMolotovZone, isLoop = true, volume = 0.3f }),
        (new Vector3(56, 0, 16.2f), new ArenaLocalSoundView { soundName = SoundName.BuyCoins, volume = 0.3f, minDelay = 15, maxDelay = 45 }),
        (new Vector3(24, 0, 48), new ArenaLocalSoundView { soundName = SoundName.PistolFire, volume = 0.4f, minDelay = 20, maxDelay = 60 }),
    ];

    /// <summary>
    /// The map's y becomes the scene's z, and the height is 0. Speeches left out turn into an empty
    /// array, so later code need not check for null.
    /// </summary>
    private static Citizen At(
        string name, float x, float y, float yaw, DTAnimationIdle idle, DTAnimationAction[] actions, MeshInfo? look, string[]? speeches = null) =>
        new(name, new Vector3(x, 0, y), yaw, idle, actions, look, speeches ?? []);

    /// <param name="r">The bench's rotation, as in the location's data.</param>
    /// <param name="side">-1 or 1 for one of two, 0 for the middle.</param>
    private static Citizen OnBench(
        string name, float x, float y, float r, int side, DTAnimationIdle idle, DTAnimationAction[] actions, MeshInfo? look, string[]? speeches = null)
    {
        // The shift from the bench's middle is given in the bench's own directions and then turned
        // with it, so neighbours stay side by side at any rotation. At 62, 32 with r = 0, side 1
        // gives x = 62.42 and z = 31.9, side -1 gives x = 61.58, and side 0 leaves x at 62.
        var seat = new Vector3(x, 0, y) + Vector3.Transform(new Vector3(side * 0.42f, 0, -0.1f), Projection.Euler(0, -r));
        // The bench is turned by -r, and whoever sits there by half a turn more: r = 30 gives a
        // yaw of 150, and r = 0 gives 180.
        return At(name, seat.X, seat.Z, 180 - r, idle, actions, look, speeches);
    }

    /// <summary>
    /// The eight numbers go on in this same order. They are all of one type, so two that change
    /// places still compile and merely dress somebody differently.
    /// </summary>
    private static MeshInfo Look(Gender gender, uint head, uint jacket, uint pants, uint boots, uint hat, uint wool, uint skin, uint hair) =>
        new(gender, head, jacket, pants, boots, hat, wool, skin, hair);
}
