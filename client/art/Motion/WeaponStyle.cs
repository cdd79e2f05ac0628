/*
 * Numbers the weapon styles; from Pistol up they count as shooting.
 */
namespace Game.Art.Motion;

public enum WeaponStyle { Fists = 0, Bat = 1, GolfClub = 2, Knife = 3, Sword = 4, Pistol = 10, Rifle = 11, Shotgun = 12, Crossbow = 13 }
