namespace TarvexLib;

/// <summary>How a message stands out in the chat.</summary>
public enum ChatDecor
{
    Simple = 0,
    Chat2 = 1,
    Chat3 = 2,
    Chat4 = 3,
    Chat5 = 4,
}
