using Vessel.Scene;

namespace TarvexLib;

/// <summary>A row of equal views, made when they are first needed and then kept.</summary>
public class ListViewPool<T> where T : Component
{
    /// <summary>How many <see cref="Pregenerate"/> makes.</summary>
    public int pregeneratedCount;

    /// <summary>May start with some that the panel has already.</summary>
    public List<T> views = [];

    public required Template template;
    public required Transform parent;

    public void EnsureSize(int size)
    {
        while (views.Count < size)
            Grow();
    }

    public void Pregenerate()
    {
        for (var i = 0; i < pregeneratedCount; i++)
            Grow();
    }

    private void Grow() => views.Add(template.Create(parent).Get<T>()!);
}

/// <summary>For views that show presenters of several classes.</summary>
public sealed class ListViewPool<TView, TBasePresenter> : ListViewPool<TView>
    where TView : TarvexView<TBasePresenter>
    where TBasePresenter : TarvexPresenter;
