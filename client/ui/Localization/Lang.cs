using System.Globalization;
using Ostrel;

namespace TarvexLib;

/// <summary>Translates a term, and puts values into the text's places: <c>{0}</c>, <c>{1}</c> …</summary>
public static class Lang
{
    public static IQzSignal langChangedSignal => manager.langChangedSignal;

    private static ILangManager manager => QzInject.Resolve<ILangManager>()!;

    public static string Tr(string term) => manager.Tr(term);

    public static bool TryTr(string term, out string text) => manager.TryTr(term, out text);

    public static string Tr(string term, params ReadOnlySpan<object?> values) =>
        string.Format(CultureInfo.InvariantCulture, Tr(term), values);

    // Counters are redrawn often, and numbers would be boxed.
    public static string Tr(string term, int value) => Tr(term, [value.ToPooledString()]);

    public static string Tr(string term, uint value) => Tr(term, [value.ToPooledString()]);
}
