using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>One of the few objects that show a long list's items in turn.</summary>
public class ItemHolder
{
    public const int Nothing = -1;

    public SceneObject root { get; internal set; } = null!;

    /// <summary>The item that it shows.</summary>
    public int itemIndex { get; internal set; } = Nothing;

    /// <summary>Finds the components that show an item; once, when the object has been made.</summary>
    protected internal virtual void CollectViews()
    {
    }
}
