/*
 * Holds what a map pin shows and tells its view when that changes. OnAttached settles the place,
 * the picture and whether the player is there, then subscribes to the clan, the menu, the language
 * and the rare tick. Most changes go through SetDirty, with Validate rebuilding the clan's nicks;
 * the running time goes straight to the view through UpdateTimer. PinVisibilitySystem switches
 * pins on and off from what MapWorld says the player knows.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

public interface IPinButtonView : ITarvexView
{
    /// <summary>
    /// Called after timerLabel has changed, so that a tick rewrites one label and not the whole
    /// pin.
    /// </summary>
    void UpdateTimer();
}

/// <summary>One place on the map: its name, who is there, and how long it lasts. A tap tells more about it.</summary>
public sealed class PinButtonPresenter(
    ITarvexCore core, MapWorld mapWorld, ITarvexPinInfoEntity info, ITickChangingObserver observer, ILangManager lang, ISoundManager sound,
    PopupFactory factory, IRareTick rareTick, IReactiveNodeSystem queue, HudMenuPresenter menu, bool isVisible)
    : TarvexSingleReactivePresenter<IPinButtonView>(queue)
{
    private const string DefaultIcon = Const.Sprites.MapHome;

    public ITarvexPinInfoEntity info { get; } = info;
    public bool isVisible { get; private set; } = isVisible;

    /// <summary>On the map's plane.</summary>
    public Vector3 position { get; private set; }

    public string imageName { get; private set; } = DefaultIcon;
    public string pinLabel { get; private set; } = "";

    /// <summary>A task leads here.</summary>
    public bool isTrackBacklightVisible { get; private set; }

    /// <summary>
    /// Settled at attaching and not followed afterwards; Validate relies on it to decide about the
    /// clan's ring.
    /// </summary>
    public bool isMePointerVisible { get; private set; }

    /// <summary>Who is where matters only while the map is in front.</summary>
    public bool isPointerRootVisible => !menu.isOpened;

    /// <summary>Others of the clan are there, and the player is not.</summary>
    public bool isClanPointerVisible { get; private set; }

    public List<string> clanNicks { get; } = [];
    public bool isTimerVisible { get; private set; }
    public string timerLabel { get; private set; } = "";

    /// <summary>
    /// Read live from MapWorld. The view asks for it in each late update, so zooming does not have
    /// to mark the pins dirty.
    /// </summary>
    public float scale => mapWorld.scale;
    public string myNick => mapWorld.me.name?.nick ?? "";

    /// <summary>For as long as the map is open.</summary>
    public void EnableTrackBacklight()
    {
        isTrackBacklightVisible = true;
        SetDirty();
    }

    public void SetVisibility(bool visible)
    {
        // PinVisibilitySystem calls this for each pin on every run; without the check they would
        // all be marked dirty each time.
        if (isVisible == visible)
            return;

        isVisible = visible;
        SetDirty();
    }

    public void OnButtonClicked()
    {
        sound.Play(SoundName.UiClick);
        factory.ShowPin(info).Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        position = info.GetMapPosition().ToV3();
        imageName = info.icon?.name ?? DefaultIcon;
        isMePointerVisible = mapWorld.IsMeAt(info);
        With(observer).Bind(mapWorld.clanMembers, SetDirty);
        Bind(menu.openedSignal, SetDirty);
        Bind(lang.langChangedSignal, UpdatePinName);
        Bind(rareTick.tickSignal, OnRareTick);
    }

    protected override void Validate()
    {
        // The list is reused, so without clearing it the nicks would pile up with each validation.
        clanNicks.Clear();
        clanNicks.AddRange(mapWorld.FindClanNicks(info));
        // The player's own ring wins. With the player and two others at a place, the clan's ring
        // stays off, yet both nicks remain in the list.
        isClanPointerVisible = !isMePointerVisible && clanNicks.Count > 0;
    }

    private void UpdatePinName()
    {
        pinLabel = info.GetName();
        SetDirty();
    }

    private void OnRareTick()
    {
        var remaining = GetSoloTaskFinishTick() - core.time.serverTick;
        // The comparison with 0 binds first, so this asks whether visibility flips. Going from 1
        // tick left to 0 marks the pin dirty once; later ticks below zero do nothing.
        if (remaining > 0 != isTimerVisible)
        {
            isTimerVisible = remaining > 0;
            SetDirty();
        }

        if (!isTimerVisible)
            return;

        timerLabel = TimeHelper.FormatTimeSpan(remaining);
        // The view may not be there yet, and the label is kept in timerLabel for it either way.
        _view?.UpdateTimer();
    }

    /// <summary>
    /// The task is found by the pin's ident name and counts only while active and with a solo part.
    /// Otherwise the default tick makes the remaining time zero or less, which hides the timer.
    /// </summary>
    private Tick GetSoloTaskFinishTick() =>
        info.kind?.val == PinKind.SoloTask && core.world.tasks.FindOf(info) is { solo: { } solo } task && task.IsActive()
            ? solo.finishTick
            : default;
}

/// <summary>Shows the pins of the places that the player knows.</summary>
public sealed class PinVisibilitySystem(IReadOnlyList<PinButtonPresenter> pinPresenters, MapWorld world) : IExecuteSystem
{
    public void Execute()
    {
        foreach (var pin in pinPresenters)
            pin.SetVisibility(world.IsVisible(pin.info));
    }
}
