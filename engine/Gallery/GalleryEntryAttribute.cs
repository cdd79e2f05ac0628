namespace Vessel.Gallery;

/// <summary>
/// Marks a static method that builds something to look at, on made-up state: <c>static void ShowBonus(GalleryStage stage)</c>. It stands
/// beside the thing that it shows; the gallery finds it by itself.
/// </summary>
/// <param name="name">Also the name of its picture.</param>
/// <param name="arguments">What the method takes besides the stage: so one method can show several states.</param>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class GalleryEntryAttribute(string name, params object[] arguments) : Attribute
{
    public string name { get; } = name;
    public object[] arguments { get; } = arguments;
}
