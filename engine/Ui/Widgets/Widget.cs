using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>Something that the player uses. It rests while it or a group above it says so.</summary>
public abstract class Widget : Component
{
    private bool _isAllowed = true;

    public RectTransform rect => sceneObject.rect;

    /// <summary>Its own switch, apart from the groups.</summary>
    public bool isInteractable { get; set; } = true;

    protected bool canUse => isInteractable && _isAllowed;

    protected override void OnAwake() => _isAllowed = CanvasGroup.AllowsInteraction(transform);

    protected override void OnGroupsChanged() => _isAllowed = CanvasGroup.AllowsInteraction(transform);
}
