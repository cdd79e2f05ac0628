/*
 * Checks when perks can be put on, taken off and raised, and what they add to a weapon style. The
 * game and its three perks are built along with the fixture. Tests then write levels to two
 * separate places: Learn into the player's perk space, Equip into the perk slots. Learning decides
 * whether a perk may be equipped, while the bonus follows the level kept in the slot.
 */
namespace Tarvex.Core.Tests;

/// <summary>
/// The game is built in a field initializer, so a shared instance would carry learned and equipped
/// perks from one case into the next.
/// </summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public class PerkTests
{
    private const uint Boxer = 1;
    private const uint Brawler = 2;
    private const uint Gunman = 3;
    private const uint Away = 2;

    private readonly TestGame _game = new(PinKind.Home, refs =>
    {
        AddPerk(Boxer, PerkBonusKind.Melee, 0, 5, 10);
        AddPerk(Brawler, PerkBonusKind.Melee, 0, 7, 14);
        AddPerk(Gunman, PerkBonusKind.Pistol, 0, 20, 30);
        refs.itemInfoSpace.GetEntity(TestItems.IdOf("charm"))!.SetEffect(ItemEffectKind.PerkLevelBonus);

        void AddPerk(uint id, PerkBonusKind kind, params uint[] values)
        {
            var perk = refs.perkInfoSpace.EnsureEntity(id).SetKind(kind);
            perk.EnsureBonusComp().values.AddRange(values);
            // The entry after the current level is the number of points that leads on: 10 from
            // level 0, 30 from level 1, and nothing from level 2. The bonus values above are read
            // by level in the same way.
            perk.EnsureLevelComp().limits.AddRange([0, 10, 30]);
        }
    });

    private readonly TestPlayer _player;

    /// <summary>
    /// A field initializer cannot read another instance field, so the player is added here, once
    /// the game exists.
    /// </summary>
    public PerkTests() => _player = _game.AddPlayer();

    // Boxer is learned and equipped in slot 0, Gunman is learned, Brawler is not.
    [TestCase(1u, Gunman, 1u, CanEquipResult.Ok)]
    [TestCase(Away, Boxer, 1u, CanEquipResult.NeedGoToHome, Description = "whatever else is wrong")]
    [TestCase(1u, Boxer, 1u, CanEquipResult.NotOk, Description = "one of a kind")]
    [TestCase(1u, Brawler, 0u, CanEquipResult.LowPerkLevel, Description = "also where there is no room")]
    [TestCase(1u, 99u, 1u, CanEquipResult.LowPerkLevel)]
    [TestCase(1u, Gunman, 0u, CanEquipResult.NotOk, Description = "taken")]
    [TestCase(1u, Gunman, 2u, CanEquipResult.NotOk, Description = "no such slot")]
    public void LearnedPerksGoIntoFreeSlotsAtHome(uint pin, uint perk, uint slot, CanEquipResult result)
    {
        Learn(Boxer, 1);
        Learn(Gunman, 1);
        Equip(0, Boxer, 1);
        _player.entity.SetPin(pin, PinOwner.Local);
        // The cases fix the order of the checks: the place, then a perk that is already equipped,
        // then its level, and the slot last. Unlearned Brawler for the taken slot 0 therefore
        // gives LowPerkLevel, not NotOk.
        Assert.That(_player.entity.CanEquipPerk(_player.perkSpace, perk, slot), Is.EqualTo(result));
    }

    [Test]
    public void AnEquippedPerkIsNotEquippedAgainEvenIfItWasForgotten()
    {
        Equip(0, Brawler, 1);
        Assert.That(_player.entity.CanEquipPerk(_player.perkSpace, Brawler, 1), Is.EqualTo(CanEquipResult.NotOk));
    }

    [TestCase(1u, 0u, CanUnequipResult.Ok)]
    [TestCase(1u, 1u, CanUnequipResult.NotOk)]
    [TestCase(1u, 2u, CanUnequipResult.NotOk)]
    [TestCase(Away, 1u, CanUnequipResult.NeedGoToHome)]
    public void PerksComeOffAtHome(uint pin, uint slot, CanUnequipResult result)
    {
        Equip(0, Boxer, 1);
        _player.entity.SetPin(pin, PinOwner.Local);
        // The place comes before the slot here too: the empty slot 1 gives NeedGoToHome when away
        // and NotOk at home.
        Assert.That(_player.entity.CanUnequipPerk(slot), Is.EqualTo(result));
    }

    [TestCase(Boxer, 0u, 9u, false, 10u)]
    [TestCase(Boxer, 0u, 10u, true, 10u)]
    [TestCase(Boxer, 1u, 10u, false, 30u)]
    [TestCase(Boxer, 1u, 30u, true, 30u)]
    [TestCase(Boxer, 2u, 1000u, false, uint.MaxValue)]
    [TestCase(Boxer, 2u, uint.MaxValue, false, uint.MaxValue, Description = "as many points as there can be")]
    [TestCase(99u, 0u, uint.MaxValue, false, uint.MaxValue, Description = "no such perk")]
    public void PointsLeadToTheNextLevelAsLongAsThereIsOne(uint perk, uint level, uint points, bool canLevelUp, uint next)
    {
        Learn(perk, level);
        _player.perkSpace.EnsureEntity(perk).SetPoints(points);
        // Reaching the limit is enough, but uint.MaxValue means that there is no next level.
        // Points of that same value must not pass as having reached it.
        Assert.That((_player.perkSpace.CanLevelUp(perk), _player.perkSpace.GetPointsForNextLevel(perk)), Is.EqualTo((canLevelUp, next)));
        // An unknown perk also has uint.MaxValue as its next limit, yet it is not at its maximum.
        Assert.That(_player.perkSpace.IsAtMaxLevel(perk), Is.EqualTo(perk == Boxer && next == uint.MaxValue));
    }

    [TestCase(Boxer, 1u, "", WeaponStyle.Sword, 5)]
    [TestCase(Brawler, 2u, "", WeaponStyle.Fists, 14)]
    [TestCase(Boxer, 1u, "charm", WeaponStyle.Sword, 10, Description = "an item lifts it by a level")]
    [TestCase(Boxer, 2u, "charm", WeaponStyle.Sword, 10, Description = "but not above the last")]
    [TestCase(Gunman, 1u, "", WeaponStyle.Pistol, 20)]
    [TestCase(Gunman, 1u, "", WeaponStyle.Crossbow, 0)]
    [TestCase(Gunman, 1u, "", WeaponStyle.Sword, 7, Description = "the perk in the next slot")]
    public void TheFirstPerkOfAKindCounts(uint perk, uint level, string worn, WeaponStyle style, int value)
    {
        Equip(0, perk, level);
        // This one is the fallback in slot 1. Boxer at level 1 gives 5 before it, neither the sum
        // 12 nor the larger 7; with Gunman in front a sword finds no melee perk until here and
        // gets 7.
        Equip(1, Brawler, 1);
        _player.entity.equipmentComp!.slots.Fill(worn);
        Assert.That(_player.agent.GetPerkBonusForWeaponStyle(style), Is.EqualTo(value));
    }

    private void Learn(uint perk, uint level) => _player.perkSpace.EnsureEntity(perk).SetLevel(level);
    /// <summary>
    /// Writes the slot without asking CanEquipPerk, so a test can equip what was never learned.
    /// </summary>
    private void Equip(int slot, uint perk, uint level) => _player.entity.perksComp!.slots[slot].Set(perk, level);
}
