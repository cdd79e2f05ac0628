using System.Collections;

namespace Vessel.Scene;

/// <summary>The objects right below one, in their order: later ones are drawn over earlier ones.</summary>
public sealed class ChildList(Transform owner) : IEnumerable<SceneObject>
{
    internal readonly List<SceneObject> items = [];

    public int count => items.Count;

    public SceneObject this[int index] => items[index];

    /// <summary>Puts the object last, at the place that it names relative to its new parent.</summary>
    public void Add(SceneObject child) => child.transform.SetParent(owner, keepsWorldPlace: false);

    public List<SceneObject>.Enumerator GetEnumerator() => items.GetEnumerator();

    IEnumerator<SceneObject> IEnumerable<SceneObject>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
