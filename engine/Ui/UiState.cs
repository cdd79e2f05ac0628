namespace Vessel.Ui;

/// <summary>Counts changes of anything in the UI, so that an unchanged one is not laid out again.</summary>
internal static class UiState
{
    public static int version { get; private set; }

    public static void MarkChanged() => version++;
}
