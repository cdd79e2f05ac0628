using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Fades a part of the UI, and says whether it can be used.</summary>
public sealed class CanvasGroup : Component
{
    private bool _isInteractable = true;
    private bool _ignoresParents;

    public float alpha { get; set; } = 1;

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
            Tell();
        }
    }

    /// <summary>Whether all groups that count for an object let it be used.</summary>
    public static bool AllowsInteraction(Transform place)
    {
        for (var above = place; above is not null; above = above.parent)
        {
            if (above.rect?.group is not { } group)
                continue;
            if (!group.isInteractable)
                return false;
            if (group.ignoresParents)
                return true;
        }

        return true;
    }

    internal static bool IsAbove(Transform? place)
    {
        while (place is not null && place.rect?.group is null)
            place = place.parent;
        return place is not null;
    }

    internal static void TellBelow(Transform place)
    {
        var parts = place.sceneObject.parts;
        for (var i = 0; i < parts.count; i++)
            parts[i].TellGroups();
        for (var i = 0; i < place.children.count; i++)
            TellBelow(place.children[i].transform);
    }

    internal override void OnAttached() => sceneObject.rect.group = this;

    protected override void OnEnabled() => Tell();

    private void Tell()
    {
        if (sceneObject is not null)
            TellBelow(transform);
    }
}
