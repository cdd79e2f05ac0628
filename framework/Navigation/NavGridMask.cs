namespace Ostrel;

/// <summary>A kind of obstacle. Its bits say what it stops.</summary>
[Flags]
public enum NavGridMask
{
    Base = 1,
    Tall = 3,
    Wall = 7,
    Dialog = 8,
}

/// <summary>Which obstacles block a question to the grid.</summary>
[Flags]
public enum NavGridLayer
{
    WalkIgnoreDialog = 1,
    Walk = 9,
    Shot = 10,
    Look = 12,
}
