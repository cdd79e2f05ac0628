using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What the player sees on the way to a place: how they are, what time it is there, and something worth knowing.</summary>
public sealed class LocationScreenPresenter(ITarvexCore core, ILangManager lang, IAsyncDelayer delayer) : LoadingScreenPresenter(delayer)
{
    private readonly Random _random = new();

    public string healthLabel { get; private set; } = "";
    public string timeLabel { get; private set; } = "";
    public string locationNameLabel { get; private set; } = "";
    /// <summary>A sprite of the place; empty if there is none.</summary>
    public string picture { get; private set; } = "";

    public string hintNameLabel { get; private set; } = "";
    public string hintDescLabel { get; private set; } = "";

    public override bool isServerAwaited => core.sessionStatus != SessionStatus.Online;

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(lang.langChangedSignal, SetLocation);
    }

    protected override void BeforeShow() => SetLocation();

    private void SetLocation()
    {
        var me = core.world.me;
        healthLabel = $"{(me.health?.val ?? 0).ToPooledString()} / {(me.health?.max ?? 0).ToPooledString()}";
        timeLabel = TimeHelper.FormatMapDayTime(core.world.GetDayTime());
        var pin = core.refs.pinInfo[me.pin?.id ?? 0];
        (locationNameLabel, picture) = (pin?.GetName() ?? "", pin?.locIcon?.name ?? "");
        var tip = _random.Next(Terms.TipTitlePool.Length);
        hintNameLabel = Lang.Tr(Terms.TipTitlePool[tip]);
        hintDescLabel = Lang.Tr(Terms.TipDescPool[tip]);
        (_view as LocationScreenView)?.OnDataChanged();
    }
}
