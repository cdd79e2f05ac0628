namespace TarvexLib.Kit;

/// <summary>Small one-coloured pictures that go with words, or replace them where everybody knows them.</summary>
public enum Sign
{
    Close, Back, Next, Up, Down, Plus, Minus, Check, Lock, Search, Menu, Pencil, Dice, Info, Alert,
    Bag, Hand, Hammer, Cart, Map, Home, Person, People, Chat, Book, Trophy, Gift, Star, Bolt, Clock, Gear, Sound, Music, Heart,
    Shield, Fist, Target, Shirt, Hat, Trousers, Boot, Recycle, Run, Flat, Eye, Box, Bell, Send, Crown, Drop, Bollar, Chaching,
    Weapon, Grenade, Cross, Food, Log, Scales, Snail, Thorns, Male, Female, Bin, Chest, Spray, Swirl, Tasks, Upgrade, Globe,
    Bench, Sofa, Coins, Note, Signal,
}
