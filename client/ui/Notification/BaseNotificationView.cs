using System.Numerics;
using Ostrel;
using TarvexLib.Kit;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Ui;

namespace TarvexLib;

public enum AnimationResult
{
    Keep = 0,
    Finish = 1,
}

/// <summary>Stands at the top of a message's template and moves it while it shows.</summary>
public abstract class BaseNotificationView : Component, IPackable
{
    /// <summary>The part that moves.</summary>
    public RectTransform animatedRoot = null!;

    public CanvasGroup canvasGroup = null!;
    public TextLabel? label;

    /// <summary>In seconds.</summary>
    public float duration;

    protected Canvas _canvas = null!;

    /// <summary>Sees the place in the world; none for messages on the screen.</summary>
    protected Camera? _camera;

    private float _timeElapsed;

    public INotificationOwner? owner { get; private set; }

    /// <summary>Zero while it is idle.</summary>
    public uint gen { get; private set; }

    public virtual void Show(Canvas canvas, Camera? camera, INotificationOwner? newOwner, NotifyInfo info)
    {
        canvasGroup.alpha = 0;
        sceneObject.SetActive(true);
        (_canvas, _camera, owner) = (canvas, camera, newOwner);
        if (label is not null)
            label.text = info.text;
        _timeElapsed = 0;
    }

    public AnimationResult Animate()
    {
        if (owner is not { isActive: true })
            return AnimationResult.Finish;

        _timeElapsed += Time.deltaTime;
        var progress = duration > 0 ? _timeElapsed / duration : 1;
        DoAnimate(progress);
        return progress >= 1 ? AnimationResult.Finish : AnimationResult.Keep;
    }

    public void Hide()
    {
        canvasGroup.alpha = 0;
        sceneObject.SetActive(false);
    }

    public void SetGen(uint generation) => gen = generation;

    public void OnRelease()
    {
        SetGen(0);
        Hide();
    }

    /// <param name="progress">From 0 to the end at 1 or a little more.</param>
    protected abstract void DoAnimate(float progress);

    /// <summary>The nearest place on the screen where all of it can be read.</summary>
    protected Vector2 KeepInside(Vector2 place)
    {
        var corner = Screen.ToUi(new Vector2(Screen.safeArea.right, Screen.safeArea.y)).AsVector2();
        var reach = Vector2.Max(Vector2.Zero, corner - animatedRoot.size / 2 - new Vector2(Spacing.S));
        return Vector2.Clamp(place, -reach, reach);
    }
}
