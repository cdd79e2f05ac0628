using System.Numerics;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

/// <summary>
/// A button without a presenter. While it is busy it looks pressed and still tells of clicks, unlike a
/// <see cref="TarvexSmartButtonPresenter"/>.
/// </summary>
public class TarvexButton : Component, IPointerDown, IPointerUp, IPointerClick, ISubmit
{
    private static readonly Vector3 NormalScale = Vector3.One;
    private static readonly Vector3 PressedScale = new(0.95f);

    private bool _isEnabled = true;
    private bool _isBusy;
    private bool _groupsAllowInteraction = true;
    private object? _subject;

    /// <summary>Gets a little smaller while the button is pressed.</summary>
    public SceneObject? contentRoot { get; set; }

    public bool hasScale { get; set; }

    /// <summary>What a click is about. Buttons that take turns at one place share a subject, so that quick clicks on them all count.</summary>
    public object subject
    {
        get => _subject ?? this;
        set => _subject = value;
    }

    public VesselEvent onClick { get; } = new();
    public VesselEvent onDown { get; } = new();
    public VesselEvent onUp { get; } = new();

    /// <summary>Whether the player can use it. Unlike the component's own switch, it still stops the pointer when it is off.</summary>
    public new bool isEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            Redraw();
        }
    }

    public bool isBusy
    {
        get => _isBusy;
        set
        {
            _isBusy = value;
            Redraw();
        }
    }

    protected bool _isPressed { get; private set; }

    private bool isActive => _isEnabled && _groupsAllowInteraction;

    public virtual void OnPointerDown(Pointer pointer)
    {
        _isPressed = true;
        Tell(onDown);
    }

    public virtual void OnPointerUp(Pointer pointer)
    {
        _isPressed = false;
        Tell(onUp);
    }

    public virtual void OnPointerClick(Pointer pointer) => Tell(onClick);

    public virtual void OnSubmit() => Tell(onClick);

    protected virtual void DoRedraw()
    {
        if (contentRoot is not null)
            contentRoot.transform.localScale = hasScale && (_isBusy || (_isPressed && isActive)) ? PressedScale : NormalScale;
    }

    protected override void OnEnabled() => Release();

    protected override void OnPause(bool isPaused)
    {
        if (!isPaused)
            Release();
    }

    protected override void OnGroupsChanged()
    {
        var isAllowed = CanvasGroup.AllowsInteraction(transform);
        if (isAllowed == _groupsAllowInteraction)
            return;

        _groupsAllowInteraction = isAllowed;
        Redraw();
    }

    private void Tell(VesselEvent happened)
    {
        if (isActive)
            happened.Invoke();
        Redraw();
    }

    /// <summary>A button that was hidden while pressed is not told of the release.</summary>
    private void Release()
    {
        _isPressed = false;
        Redraw();
    }

    private void Redraw()
    {
        if (sceneObject is { isActiveInHierarchy: true })
            DoRedraw();
    }
}
