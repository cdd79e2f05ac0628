using Ostrel;
using TarvexLib;
using TarvexLib.Kit;

namespace Game;

/// <summary>A player or a clan in a list, with what can be done about it.</summary>
public abstract class ClanRowPresenter : TarvexSingleReactivePresenter
{
    private readonly QzAsyncGuard _guard;

    /// <param name="guard">While it is busy, no button of the row works.</param>
    protected ClanRowPresenter(QzAsyncGuard guard, IReactiveNodeSystem queue) : base(queue)
    {
        _guard = guard;
        (firstButton, secondButton) = (new TarvexTextButtonPresenter(queue), new TarvexTextButtonPresenter(queue));
        firstButton.SetVisible(false);
        secondButton.SetVisible(false);
    }

    public TarvexTextButtonPresenter firstButton { get; }
    public TarvexTextButtonPresenter secondButton { get; }

    /// <summary>A sprite.</summary>
    public string iconName { get; protected init; } = nameof(Sign.Person);

    public string titleLabel { get; protected set; } = "";
    public string titleColor { get; protected set; } = Colors.Default.White;
    public string noteLabel { get; protected set; } = "";

    /// <summary>Stands where a button would.</summary>
    public string statusLabel { get; protected set; } = "";

    /// <summary>What is special about it.</summary>
    public (Sign sign, string color)? mark { get; protected set; }

    protected virtual bool canUseFirst => true;

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(_guard.changedSignal, SetDirty);
        Bind(firstButton, OnFirstClicked);
        Bind(secondButton, OnSecondClicked);
    }

    protected override void Validate()
    {
        base.Validate();
        firstButton.SetEnabled(!_guard.isProcessing && canUseFirst);
        secondButton.SetEnabled(!_guard.isProcessing);
    }

    protected virtual Task OnFirstClicked() => Task.CompletedTask;
    protected virtual Task OnSecondClicked() => Task.CompletedTask;

    /// <summary>Only buttons that were offered show.</summary>
    protected static void Offer(TarvexTextButtonPresenter button, string term)
    {
        button.SetText(Lang.Tr(term));
        button.SetVisible(true);
    }

    /// <summary>How many are in a clan, and whether there is room.</summary>
    protected static string DescribeSize(uint size, uint capacity) => Lang.Tr(
        Terms.UiClanMembers, size.ToPooledString().Paint(size < capacity ? Colors.Default.GreenLight : Colors.Text.Red), capacity.ToPooledString());
}
