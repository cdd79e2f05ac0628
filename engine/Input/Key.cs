namespace Vessel.Input;

/// <summary>The keys that we ask for; letters have the number of their character.</summary>
public enum Key
{
    Space = ' ',
    A = 'A', D = 'D', R = 'R', S = 'S', W = 'W',
    Escape = 256, Enter = 257, Backspace = 259, Delete = 261, Right = 262, Left = 263, Home = 268, End = 269,
}
