using System.Numerics;
using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

/// <summary>A ring on the ground around something dangerous.</summary>
public sealed class ZoneView : TarvexPoolable
{
    public Transform targetRound = null!;

    public void SetRadius(float radius) => targetRound.localScale = new Vector3(radius);
}

/// <summary>The ray of light over a chest that is worth a look.</summary>
public sealed class ArenaChestGlowView : TarvexPoolable;

/// <summary>Seconds until something goes off.</summary>
public sealed class ArenaExplodeTimerView : TarvexPoolable
{
    public Transform root = null!;
    public TextLabel timerLabel = null!;

    public void SetTimerLabel(string text) => timerLabel.text = text;

    public void SetPosition(Vector3 position) => root.position = position;
}

/// <summary>How far an agent has come with what takes time.</summary>
public sealed class ArenaProgressView : TarvexPoolable
{
    public Image barMask = null!;

    public float progress { get; private set; }

    public void SetProgress(float value, float max)
    {
        progress = value;
        barMask.SetFillAmount(max > 0 ? value / max : 0);
    }
}

/// <summary>Points at what the tutorial wants.</summary>
public sealed class ArenaTutorMarkView : Component
{
    public Transform root = null!;

    public void SetHeight(float y) => root.position = root.position with { Y = y };
}

/// <summary>What a workbench does, or that it is done.</summary>
public sealed class ArenaWorkbenchBadgeView : TarvexPoolable
{
    public Transform root = null!;
    public SceneObject timerRoot = null!;
    public TextLabel timerLabel = null!;
    public SceneObject doneRoot = null!;
    public TextLabel doneLabel = null!;

    public void SetDoneLabel(string text, bool isVisible)
    {
        doneRoot.SetActive(isVisible);
        doneLabel.text = text;
    }

    public void SetTimerLabel(string text, bool isVisible)
    {
        timerLabel.text = text;
        timerRoot.SetActive(isVisible);
    }

    public void SetPosition(Vector3 position) => root.position = position;
}
