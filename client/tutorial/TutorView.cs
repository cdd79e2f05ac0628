/*
 * Turns the tutor's hints into pointers on the screen. Two views read the same hints and divide
 * them by the order of the canvas on which the element lies. Init has to follow Build, as a view
 * without a tutor shows nothing. In each late update the elements are located anew, up to three
 * hints get a pointer, one that allows nothing else gets the dark frame, and the input lock is set
 * to match.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>Points at what the tutorial names, and darkens the rest if that is all there is to do.</summary>
public sealed class TutorView : Component
{
    public const int PopupsOrder = Const.OrderInLayer.SharedUIOrder;

    private const int NextCanvas = 5;
    private const int MostHints = 3;

    // A player who does nothing for so long may be stuck.
    private const float MostSeconds = 20;

    private readonly TutorPointer[] _pointers = [.. Enumerable.Range(0, MostHints).Select(_ => TutorPointer.Build())];
    private readonly DarknessFrame _frame = DarknessFrame.Build();
    private Tutor? _tutor;
    /// <summary>
    /// Kept when the frame goes away, so the seconds go on from where they were if the same element
    /// is framed again; another element starts them at zero.
    /// </summary>
    private string _framed = "";
    private float _framedSeconds;
    private bool _isLocking;

    /// <summary>Whether this view lies above the popups and points at what is on them. Another one lies below, and points at everything else.</summary>
    public required bool isOnPopups { get; init; }

    public static TutorView Build(bool isOnPopups)
    {
        const int distance = 105;

        var view = new TutorView { isOnPopups = isOnPopups };
        var canvas = isOnPopups
            ? new Canvas { planeDistance = distance - 2 * NextCanvas, order = PopupsOrder + NextCanvas }
            : new Canvas { planeDistance = distance, order = PopupsOrder - NextCanvas };
        var layer = new SceneObject("Tutorial") { parts = { canvas, view }, children = { view._frame } };
        foreach (var pointer in view._pointers)
            layer.children.Add(pointer);
        return view;
    }

    public void Init(Tutor tutor)
    {
        _tutor = tutor;
        // Reads the field at the time of the click, so what is marked as read is the element
        // framed last, not the one at Init.
        _frame.catcher.onClick.Add(() => tutor.OnRead(_framed));
    }

    protected override void OnLateUpdate()
    {
        if (_tutor is null)
            return;

        var (shown, isFramed) = (0, false);
        foreach (var hint in _tutor.hints)
        {
            if (shown == MostHints || Locate(hint.element) is not { } place)
                continue;

            Rect? from = null;
            // A drag whose source cannot be found is left out whole and uses up no pointer.
            if (hint.from is not null && (from = Locate(hint.from)) is null)
                continue;

            _pointers[shown++].Show(place, from, hint.label, isAboutSource: hint.isAboutSource);
            if (hint.isOnly && !isFramed)
                isFramed = Frame(hint, place, from);
        }

        for (; shown < MostHints; shown++)
            _pointers[shown].sceneObject.SetActive(false);
        if (!isFramed)
            _frame.sceneObject.SetActive(false);
        Lock(isFramed);
    }

    /// <summary>
    /// The lock belongs to the tutor's manager, so it would outlast this view if it were not
    /// released here.
    /// </summary>
    protected override void OnDestroyed() => Lock(false);

    private bool Frame(TutorHint hint, Rect window, Rect? other)
    {
        _framedSeconds = hint.element == _framed ? _framedSeconds + Time.unscaledDeltaTime : 0;
        _framed = hint.element;
        // After 20 seconds on one element the darkness and the lock are given up, while the
        // pointer stays, as it was shown before this call.
        if (_framedSeconds > MostSeconds)
            return false;

        _frame.Show(window, other, sceneObject.rect.size, hint.isRead);
        return true;
    }

    /// <summary>Keys and sticks do nothing either.</summary>
    private void Lock(bool isLocked)
    {
        // Nothing to do if the state is as wanted, unless the manager has lost its locks
        // meanwhile: then the lock is added again. A view that has not locked does not release
        // either.
        if (_tutor is null || isLocked == _isLocking && (!isLocked || _tutor.locks.hasLock))
            return;

        _isLocking = isLocked;
        if (isLocked)
            _tutor.locks.AddLock(InputLockType.Tutorial);
        else
            _tutor.locks.ReleaseLock(InputLockType.Tutorial);
    }

    /// <summary>Counted from the upper left corner of the screen, in units.</summary>
    private Rect? Locate(string element)
    {
        if (TutorElement.Find(element) is not { } rect || rect.sceneObject.GetAbove<Canvas>() is not { } canvas || canvas.order >= PopupsOrder != isOnPopups)
            return null;

        var (world, screen) = (rect.transform.localToWorld, sceneObject.rect);
        var (min, max) = (Place(rect.localMin), Place(rect.localMin + rect.size));
        // The flip gives the lower corner the greater y: on a screen 600 high, heights of 100 and
        // 160 become 500 and 440, so the top is 440 and the height 60.
        return new Rect(min.X, max.Y, max.X - min.X, min.Y - max.Y);

        Vector2 Place(Vector2 corner)
        {
            var local = screen.ToLocal(Vector3.Transform(new Vector3(corner, 0), world).XY()) - screen.localMin;
            return local with { Y = screen.size.Y - local.Y };
        }
    }
}
