using System.Numerics;
using Vessel.Scene;
using Vessel.Ui;

namespace Vessel.Input;

/// <summary>Turns what the pointer did into events on objects.</summary>
internal static class PointerRouter
{
    private const int MainButton = 0;

    /// <summary>In units of the UI. Less is an unsteady hand.</summary>
    private const float DragStart = 10;

    /// <summary>
    /// In seconds. A second click within this time is meant for what was there at the first, not for what has taken its place. It is long enough for
    /// every double click; a longer one would also catch clicks of players who know what comes.
    /// </summary>
    private const float SecondClick = 0.3f;

    private static List<SceneObject> _entered = [];
    private static List<SceneObject> _above = [];
    private static SceneObject? _pressed;
    private static SceneObject? _clicked;
    private static SceneObject? _draggable;

    /// <summary>What the last click was about, and when and where it was.</summary>
    private static (object? subject, Vector2 place, double time) _last;

    private static Pointer pointer => Controls.pointer;

    public static void Run()
    {
        var input = Controls.input;
        foreach (var change in input.pointerEvents)
        {
            if (change.button != MainButton)
                continue;

            MoveTo(change.position);
            if (change.isDown)
                Press();
            else if (pointer.isDown)
                Release();
        }

        MoveTo(input.pointer);
        if (input.wheel != Vector2.Zero)
        {
            pointer.wheel = input.wheel;
            Tell<IWheel>(Find<IWheel>(pointer.over), static (handler, pointer) => handler.OnWheel(pointer));
        }

        // After the clicks: the frame's letters are for what they have chosen.
        Controls.isTyping = Controls.selected?.Get<InputField>() is { isTyping: true };
        if (Controls.IsPressed(Key.Enter))
            Tell<ISubmit>(Find<ISubmit>(Controls.selected), static (handler, _) => handler.OnSubmit());
    }

    /// <summary>Ends a press that leads to nothing: no click and no drop.</summary>
    public static void Cancel()
    {
        (pointer.isDown, pointer.isCancelled) = (false, true);
        _clicked = null;
        LetGo();
        EndDrag();
        pointer.isCancelled = false;
    }

    /// <inheritdoc cref="Controls.EndClick"/>
    public static void EndClick(object subject)
    {
        if (_last.subject == subject)
            _last.time = Time.time;
    }

    public static void Tell<T>(SceneObject? to, Action<T, Pointer> call) where T : class
    {
        if (to is not { isAlive: true })
            return;

        for (var i = 0; i < to.parts.count; i++)
        {
            if (to.parts[i] is not T handler || !to.parts[i].isActiveAndEnabled)
                continue;

            try
            {
                call(handler, pointer);
            }
            catch (Exception exception)
            {
                Loop.Report(exception);
            }
        }
    }

    private static void MoveTo(Vector2 position)
    {
        pointer.delta = position - pointer.position;
        pointer.position = position;
        pointer.over = UiWorld.FindTop(pointer.world);
        Enter(pointer.over);
        if (!pointer.isDown || _draggable is null)
            return;

        if (pointer.dragged is null)
        {
            if (Vector2.Distance(position, pointer.pressPosition) < DragStart * Screen.pixelsPerUnit)
                return;

            if (_pressed != _draggable)
                LetGo();
            _clicked = null;
            pointer.dragged = _draggable;
            Tell<IDrag>(_draggable, static (handler, pointer) => handler.OnBeginDrag(pointer));
            pointer.delta = position - pointer.pressPosition;
        }

        if (pointer.delta != Vector2.Zero)
            Tell<IDrag>(_draggable, static (handler, pointer) => handler.OnDrag(pointer));
    }

    private static void Press()
    {
        // The release was lost, for example in another window.
        Cancel();
        pointer.isDown = true;
        pointer.pressPosition = pointer.position;
        pointer.pressTime = (Time.time - Time.deltaTime, Time.time);
        _clicked = Find<IPointerClick>(pointer.over);
        _pressed = Find<IPointerDown>(pointer.over) ?? _clicked;
        _draggable = Find<IDrag>(pointer.over);
        Tell<IDrag>(_draggable, static (handler, pointer) => handler.OnTouched(pointer));
        Tell<IPointerDown>(_pressed, static (handler, pointer) => handler.OnPointerDown(pointer));

        // Last: what is chosen may move, and the press was meant for what one saw.
        var chosen = Find<IKeyboardTarget>(pointer.over);
        if (chosen is null || !FindPart<IKeyboardTarget>(chosen)!.leavesKeyboard)
            Controls.Select(chosen);
    }

    private static void Release()
    {
        pointer.isDown = false;
        var clicked = _clicked;
        _clicked = null;
        LetGo();
        if (clicked is not null && clicked == Find<IPointerClick>(pointer.over) && IsMeant(clicked))
            Tell<IPointerClick>(clicked, static (handler, pointer) => handler.OnPointerClick(pointer));
        if (pointer.dragged is not null)
            Tell<IDrop>(Find<IDrop>(pointer.over), static (handler, pointer) => handler.OnDrop(pointer));
        EndDrag();
    }

    /// <summary>False for the second half of a double click whose first half has brought something else here.</summary>
    private static bool IsMeant(SceneObject clicked)
    {
        var subject = FindPart<IPointerClick>(clicked)!.subject;
        if (subject != _last.subject && pointer.pressTime.earliest - _last.time < SecondClick
            && Vector2.Distance(pointer.pressPosition, _last.place) < DragStart * Screen.pixelsPerUnit)
            return false;

        _last = (subject, pointer.pressPosition, Time.time);
        return true;
    }

    private static void EndDrag()
    {
        var dragged = pointer.dragged;
        _draggable = null;
        Tell<IDrag>(dragged, static (handler, pointer) => handler.OnEndDrag(pointer));
        pointer.dragged = null;
    }

    private static void LetGo()
    {
        var pressed = _pressed;
        _pressed = null;
        Tell<IPointerUp>(pressed, static (handler, pointer) => handler.OnPointerUp(pointer));
    }

    /// <summary>The nearest object from here upwards that handles a kind of event now.</summary>
    public static SceneObject? Find<T>(SceneObject? from) where T : class
    {
        for (var place = from is { isAlive: true } ? from.transform : null; place is not null; place = place.parent)
        {
            if (FindPart<T>(place.sceneObject) is not null)
                return place.sceneObject;
        }

        return null;
    }

    private static T? FindPart<T>(SceneObject thing) where T : class
    {
        for (var i = 0; i < thing.parts.count; i++)
        {
            if (thing.parts[i] is T part && thing.parts[i].isActiveAndEnabled)
                return part;
        }

        return null;
    }

    private static void Enter(SceneObject? over)
    {
        _above.Clear();
        for (var place = over?.transform; place is not null; place = place.parent)
            _above.Add(place.sceneObject);

        (_entered, _above) = (_above, _entered);
        foreach (var left in _above)
        {
            if (!_entered.Contains(left))
                Tell<IPointerExit>(left, static (handler, pointer) => handler.OnPointerExit(pointer));
        }

        foreach (var entered in _entered)
        {
            if (!_above.Contains(entered))
                Tell<IPointerEnter>(entered, static (handler, pointer) => handler.OnPointerEnter(pointer));
        }
    }
}
