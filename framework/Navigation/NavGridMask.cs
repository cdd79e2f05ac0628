namespace Ostrel;

/// <summary>What an obstacle is. Each stands for all that it stops.</summary>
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
