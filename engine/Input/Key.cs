namespace Vessel.Input;

/// <summary>The keys that we ask for; letters have the number of their character.</summary>
public enum Key
{
    Space = ' ',
    Equal = '=',
    A = 'A', C = 'C', D = 'D', K = 'K', Q = 'Q', R = 'R', S = 'S', W = 'W',
    Escape = 256, Enter = 257, Tab = 258, Backspace = 259, Delete = 261, Right = 262, Left = 263, Home = 268, End = 269, F5 = 294, KeypadMinus = 333,
    KeypadPlus = 334,
}
