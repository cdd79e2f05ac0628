using Vessel.Scene;

namespace TarvexLib;

/// <summary>Copies of one template. The last one released is the first taken.</summary>
public sealed class TarvexPoolEntry
{
    private readonly SceneObject _go;
    private readonly Transform? _parent;
    private readonly Stack<TarvexPoolable> _stack = [];

    /// <param name="parent">Where the spare ones are; none for the top of the scene.</param>
    /// <param name="capacity">How many to make now.</param>
    public TarvexPoolEntry(SceneObject template, Transform? parent, int capacity)
    {
        (_go, _parent) = (template, parent);
        for (var i = 0; i < capacity; i++)
        {
            var spare = Create();
            spare.sceneObject.SetActive(false);
            _stack.Push(spare);
        }
    }

    public TarvexPoolable Take()
    {
        // A spare one ends with the object that it hangs below.
        TarvexPoolable? instance;
        do
        {
            if (!_stack.TryPop(out instance))
                instance = Create();
        }
        while (!instance.isAlive);

        instance.Take();
        instance.sceneObject.SetActive(true);
        return instance;
    }

    internal void Release(TarvexPoolable instance)
    {
        _stack.Push(instance);
        instance.transform.SetParent(_parent, keepsWorldPlace: false);
        instance.sceneObject.SetActive(false);
    }

    private TarvexPoolable Create()
    {
        var instance = _go.Copy(_parent).Get<TarvexPoolable>()!;
        instance.Init(this);
        return instance;
    }
}
