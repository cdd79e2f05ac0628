/*
 * Keeps an object's components in a list and filters them by type. Adding goes through the owner,
 * which attaches the component, appends it here and then refreshes it, so its callbacks already
 * find it in the list.
 */
using System.Collections;

namespace Vessel.Scene;

/// <summary>The components of one object, in the order in which they came.</summary>
public sealed class ComponentList(SceneObject owner) : IEnumerable<Component>
{
    private readonly List<Component> _components = [];

    public int count => _components.Count;

    public Component this[int index] => _components[index];

    public void Add(Component component) => owner.Add(component);

    public List<Component>.Enumerator GetEnumerator() => _components.GetEnumerator();

    IEnumerator<Component> IEnumerable<Component>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>
    /// Only stores; SceneObject.Add calls it between Attach and Refresh.
    /// </summary>
    internal void Append(Component component) => _components.Add(component);
}

/// <summary>Those components that are of a class or have an interface. Walking them allocates nothing.</summary>
public readonly struct ComponentsOf<T>(ComponentList all) : IEnumerable<T> where T : class
{
    /// <summary>
    /// A foreach binds to this struct directly; through the interfaces below it is boxed.
    /// </summary>
    public Enumerator GetEnumerator() => new(all);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public struct Enumerator(ComponentList all) : IEnumerator<T>
    {
        private int _next;

        public T Current { get; private set; } = null!;

        readonly object IEnumerator.Current => Current;

        public bool MoveNext()
        {
            // The count is read anew at each step, so components appended during the walk are
            // visited too.
            while (_next < all.count)
            {
                // The index advances before the test: if only places 0 and 2 match, the calls
                // leave it at 1, then 3.
                if (all[_next++] is not T wanted)
                    continue;

                Current = wanted;
                return true;
            }

            return false;
        }

        public void Reset() => _next = 0;

        public readonly void Dispose()
        {
        }
    }
}
