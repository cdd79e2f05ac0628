using Vessel.Ui;

namespace Vessel.Scene;

/// <summary>
/// A thing of the scene: a place and the components that make something of it. Trees are written as nested initialisers:
/// <code>new SceneObject("Card") { parts = { new Image() }, children = { new SceneObject("Title") { parts = { new TextLabel() } } } }</code>
/// </summary>
public sealed class SceneObject
{
    private bool _isActive = true;
    private bool _isDormant;
    private Template? _template;

    public SceneObject(string name = "")
    {
        this.name = name;
        transform = new Transform(this);
        parts = new ComponentList(this);
        _isDormant = Template.isBuilding;
        if (_isDormant)
            return;

        isActiveInHierarchy = true;
        Loop.roots.Add(this);
    }

    public string name { get; set; }

    /// <summary>From 0 to 31.</summary>
    public int layer { get; set; }

    public Transform transform { get; }
    public ComponentList parts { get; }
    public ChildList children => transform.children;

    /// <summary>The rectangle of an object of the UI. It appears with the first question for it.</summary>
    public RectTransform rect => transform.rect ?? Add<RectTransform>();

    /// <summary>Its own flag. What shows depends on the objects above as well.</summary>
    public bool isActive => _isActive;

    public bool isActiveInHierarchy { get; private set; }

    /// <summary>False once it is destroyed. Whoever keeps an object over several frames asks for this.</summary>
    public bool isAlive { get; private set; } = true;

    /// <summary>Components hear of it before this returns, in the whole subtree.</summary>
    public void SetActive(bool isOn)
    {
        if (_isActive == isOn)
            return;

        _isActive = isOn;
        Refresh();
    }

    /// <summary>The first component of a class or with an interface, also on an inactive object.</summary>
    public T? Get<T>() where T : class
    {
        for (var i = 0; i < parts.count; i++)
        {
            if (parts[i] is T wanted)
                return wanted;
        }

        return null;
    }

    public ComponentsOf<T> GetAll<T>() where T : class => new(parts);

    /// <summary>On the object itself or the nearest one above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var place = transform; place is not null; place = place.parent)
        {
            if (place.sceneObject.Get<T>() is { } found)
                return found;
        }

        return null;
    }

    /// <summary>On the object itself or anywhere below it, the object's own first.</summary>
    public T? GetBelow<T>() where T : class
    {
        if (Get<T>() is { } own)
            return own;

        foreach (var child in transform.children)
        {
            if (child.GetBelow<T>() is { } found)
                return found;
        }

        return null;
    }

    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        component.Attach(this);
        parts.Append(component);
        component.Refresh();
        return component;
    }

    /// <summary>Another one of its kind: built anew by the same template, with this one's name, place and active flag.</summary>
    public SceneObject Copy(Transform? parent)
    {
        if (_template is null)
            throw new InvalidOperationException($"{name} was not built by a template.");

        return _template.Create(parent, this);
    }

    /// <summary>Takes effect at the end of the frame.</summary>
    public void Destroy() => Loop.DestroyLater(this);

    public void DestroyNow()
    {
        if (!isAlive)
            return;

        SetActive(false);
        End();
        Refresh();
        transform.SetParent(null, keepsWorldPlace: false);
        Loop.roots.Remove(this);
    }

    public override string ToString() => name;

    internal void BelongTo(Template template) => _template = template;

    /// <summary>Not while another template still builds: then the object is a part of its tree and wakes with it.</summary>
    internal void Wake()
    {
        if (!_isDormant || Template.isBuilding)
            return;

        _isDormant = false;
        Loop.roots.Add(this);
        Refresh();
    }

    internal void OnParentChanged(Transform? before)
    {
        if (!isAlive)
            return;

        if (transform.parent is null)
        {
            _isDormant = Template.isBuilding;
            if (!_isDormant)
                Loop.roots.Add(this);
        }
        else if (before is null && !_isDormant)
        {
            Loop.roots.Remove(this);
        }

        Refresh();
    }

    /// <summary>
    /// Brings the subtree in line with the active flags. Callbacks may change anything on the way, so each step looks at the present state
    /// again; what is in line already costs nothing.
    /// </summary>
    internal void Refresh()
    {
        var isOn = _isActive && isAlive && (transform.parent is { } parent ? parent.sceneObject.isActiveInHierarchy : !_isDormant);
        if (isOn == isActiveInHierarchy)
            return;

        isActiveInHierarchy = isOn;
        if (transform.rect is not null)
            LayoutPass.MarkChanged();
        for (var i = 0; i < parts.count && isActiveInHierarchy == isOn; i++)
            parts[i].Refresh();

        var children = transform.children;
        for (var i = 0; i < children.count && isActiveInHierarchy == isOn; i++)
        {
            var child = children[i];
            child.Refresh();
            if (i >= children.count || children[i] != child)
                i = -1;
        }
    }

    private void End()
    {
        if (!isAlive)
            return;

        isAlive = false;
        for (var i = 0; i < parts.count; i++)
            parts[i].End();

        // A callback may hand children back to their pool: these live on.
        var children = transform.children;
        for (var i = 0; i < children.count; i++)
        {
            var child = children[i];
            child.End();
            if (i >= children.count || children[i] != child)
                i = -1;
        }
    }
}
