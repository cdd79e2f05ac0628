using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the player show how they feel, or what they have eaten. A choice folds the panel.</summary>
public sealed class EmotePanelPresenter(ITarvexWorld world, ArenaWorld arenaWorld, IntentEntity intent, ISoundManager sound, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    public bool isOpened { get; private set; }
    public PoopButtonPresenter poopButtonPresenter { get; } = new(world, queue);

    public void OnEmoteClicked(ActivityType type)
    {
        intent.SetEmote(type);
        Open(false);
    }

    public void OnToogleClicked() => Open(!isOpened);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(poopButtonPresenter.onClick, OnPoopClicked);
    }

    // If the player cannot, an emote of its own shows that and says why.
    private void OnPoopClicked() => OnEmoteClicked(
        arenaWorld.myAgent.CanPoo(world.me) == AgentExtensions.CanPooResult.Ok ? ActivityType.Poo : ActivityType.EmotePooFail);

    private void Open(bool isOn)
    {
        sound.Play(SoundName.UiClick);
        isOpened = isOn;
        poopButtonPresenter.SetDirty();
        SetDirty();
    }
}

/// <summary>Shows how full the belly is.</summary>
public sealed class PoopButtonPresenter(ITarvexWorld world, IReactiveNodeSystem queue) : TarvexSmartButtonPresenter(queue)
{
    private const float FullBelly = 3;

    /// <summary>From 0 to 1.</summary>
    public float barNormalizedValue { get; private set; }

    protected override void Validate()
    {
        base.Validate();
        barNormalizedValue = MathF.Min((world.me.foodConsumed?.count ?? 0) / FullBelly, 1);
    }
}
