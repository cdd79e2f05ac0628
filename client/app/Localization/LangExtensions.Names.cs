using Tarvex.Core;
using TarvexLib;

namespace Game;

public static partial class LangExtensions
{
    public static string GetName(this ITarvexPinInfoEntity pin) => pin.identInfo is { } ident ? Lang.Tr($"map.{ident.name}.name") : "";
}
