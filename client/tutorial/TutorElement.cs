using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Offers something on a screen to the tutorial, which then can point at it.</summary>
public sealed class TutorElement : Component
{
    private static readonly Dictionary<string, TutorElement> Shown = [];

    private string _id = "";

    /// <summary>One of <see cref="TutorElementName"/>; empty for what is never pointed at.</summary>
    public string id
    {
        get => _id;
        set
        {
            Leave();
            _id = value;
            if (sceneObject is not null && isActiveAndEnabled)
                Enter();
        }
    }

    /// <summary>None if the player cannot use it now.</summary>
    public static RectTransform? Find(string id) =>
        Shown.GetValueOrDefault(id) is { } element && CanvasGroup.AllowsInteraction(element.transform) ? element.sceneObject.rect : null;

    protected override void OnEnabled() => Enter();

    protected override void OnDisabled() => Leave();

    private void Enter()
    {
        if (_id.Length > 0)
            Shown[_id] = this;
    }

    // The next screen may have one of the same name already.
    private void Leave()
    {
        if (Shown.GetValueOrDefault(_id) == this)
            Shown.Remove(_id);
    }
}

internal static class TutorElementExtensions
{
    /// <inheritdoc cref="TutorElement"/>
    public static void OfferToTutor(this Component part, string id) => part.sceneObject.Add(new TutorElement { id = id });
}
