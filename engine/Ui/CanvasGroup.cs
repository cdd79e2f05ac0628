using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Fades a part of the UI, and says whether it can be used.</summary>
public sealed class CanvasGroup : Component
{
    private float _alpha = 1;
    private bool _isInteractable = true;
    private bool _ignoresParents;

    public float alpha
    {
        get => _alpha;
        set
        {
            if (_alpha == value)
                return;

            _alpha = value;
            UiState.MarkChanged();
        }
    }

    public bool isInteractable
    {
        get => _isInteractable;
        set
        {
            if (_isInteractable == value)
                return;

            _isInteractable = value;
            Tell();
        }
    }

    /// <summary>Otherwise pointers pass through everything below.</summary>
    public bool catchesTouches { get; set; } = true;

    /// <summary>The groups above it do not count for what is below it.</summary>
    public bool ignoresParents
    {
        get => _ignoresParents;
        set
        {
            if (_ignoresParents == value)
                return;

            _ignoresParents = value;
            UiState.MarkChanged();
            Tell();
        }
    }

    /// <summary>Whether all groups that count for an object let it be used.</summary>
    public static bool AllowsInteraction(Transform place)
    {
        for (var above = place; above is not null; above = above.parent)
        {
            if (above.sceneObject.Get<CanvasGroup>() is not { } group)
                continue;
            if (!group.isInteractable)
                return false;
            if (group.ignoresParents)
                return true;
        }

        return true;
    }

    internal static bool IsAbove(Transform? place) => place?.sceneObject.GetAbove<CanvasGroup>() is not null;

    internal static void TellBelow(Transform place)
    {
        foreach (var component in place.sceneObject.parts)
            component.TellGroups();
        foreach (var child in place.children)
            TellBelow(child.transform);
    }

    protected override void OnEnabled() => Tell();

    private void Tell()
    {
        if (sceneObject is not null)
            TellBelow(transform);
    }
}
