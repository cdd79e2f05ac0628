namespace Vessel.Scene;

/// <summary>
/// What an object is or does. The loop calls the methods whose names begin with On; only overridden ones cost time. A component can be given
/// its fields before it belongs to an object, and nothing runs until then.
/// </summary>
public abstract class Component
{
    private readonly Calls _calls;
    private bool _isEnabled = true;
    private bool _isAwake;

    protected Component() => _calls = CallsOf.Type(GetType());

    public SceneObject sceneObject { get; private set; } = null!;
    public Transform transform => sceneObject.transform;

    /// <summary>Its own switch, apart from the object's.</summary>
    public bool isEnabled
    {
        get => _isEnabled;
        set
        {
            if (_isEnabled == value)
                return;

            _isEnabled = value;
            if (sceneObject is not null)
                Refresh();
        }
    }

    public bool isActiveAndEnabled { get; private set; }
    public bool isAlive => sceneObject.isAlive;

    internal bool isStarted { get; private set; }

    /// <summary>Once, when it is first active, even if it is not enabled yet.</summary>
    protected virtual void OnAwake()
    {
    }

    /// <summary>Once, before its first update.</summary>
    protected virtual void OnStart()
    {
    }

    /// <summary>At once when the object or the component is switched on.</summary>
    protected virtual void OnEnabled()
    {
    }

    protected virtual void OnDisabled()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    /// <summary>Between the updates and the late updates: for poses that others then correct.</summary>
    protected virtual void OnAnimate()
    {
    }

    protected virtual void OnLateUpdate()
    {
    }

    protected virtual void OnDestroyed()
    {
    }

    /// <summary>The window was minimised or came back.</summary>
    protected virtual void OnPause(bool isPaused)
    {
    }

    protected virtual void OnFocus(bool hasFocus)
    {
    }

    /// <summary>Called on all components before anything is destroyed.</summary>
    protected virtual void OnQuit()
    {
    }

    /// <summary>A canvas group above changed, or the object has other ones above it now.</summary>
    protected virtual void OnGroupsChanged()
    {
    }

    /// <summary>Another object's box entered a trigger box of this one.</summary>
    protected virtual void OnTriggerEnter(SceneObject other)
    {
    }

    protected virtual void OnTriggerExit(SceneObject other)
    {
    }

    internal void Attach(SceneObject owner)
    {
        if (sceneObject is not null)
            throw new InvalidOperationException($"{GetType().Name} belongs to {sceneObject.name} already.");

        sceneObject = owner;
        OnAttached();
    }

    /// <summary>For the engine's own components that must act before they are awake.</summary>
    internal virtual void OnAttached()
    {
    }

    internal void Refresh()
    {
        if (sceneObject.isActiveInHierarchy && !_isAwake)
        {
            _isAwake = true;
            Guard(static component => component.OnAwake());
        }

        var isOn = _isEnabled && sceneObject.isActiveInHierarchy;
        if (isOn == isActiveAndEnabled)
            return;

        isActiveAndEnabled = isOn;
        if (isOn)
        {
            Loop.Enter(this, _calls, needsStart: !isStarted);
            Guard(static component => component.OnEnabled());
        }
        else
        {
            Loop.Leave(this, _calls);
            Guard(static component => component.OnDisabled());
        }
    }

    internal void Start()
    {
        if (isStarted || !isActiveAndEnabled)
            return;

        isStarted = true;
        Guard(static component => component.OnStart());
    }

    internal void End() => Guard(static component => component.OnDestroyed());

    internal void Tell(Calls call, bool isOn)
    {
        switch (call)
        {
            case Calls.Update:
                OnUpdate();
                break;
            case Calls.Animate:
                OnAnimate();
                break;
            case Calls.LateUpdate:
                OnLateUpdate();
                break;
            case Calls.Pause:
                OnPause(isOn);
                break;
            case Calls.Focus:
                OnFocus(isOn);
                break;
            case Calls.Quit:
                OnQuit();
                break;
        }
    }

    internal void TellTrigger(SceneObject other, bool isInside)
    {
        if (isInside)
            OnTriggerEnter(other);
        else
            OnTriggerExit(other);
    }

    internal void TellGroups()
    {
        if (_calls.HasFlag(Calls.Groups))
            OnGroupsChanged();
    }

    // One component's mistake must not leave the rest of the tree half switched.
    private void Guard(Action<Component> callback)
    {
        try
        {
            callback(this);
        }
        catch (Exception exception)
        {
            Loop.Report(exception);
        }
    }
}
