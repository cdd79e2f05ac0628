using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What the player does next.</summary>
/// <param name="element">What to use, by one of <see cref="TutorElementName"/>.</param>
/// <param name="label">Why; empty where the sign says enough.</param>
/// <param name="isOnly">Everything else is dark and takes no input.</param>
/// <param name="from">What to drag there.</param>
/// <param name="isRead">It is only to be looked at: a click anywhere on it goes on.</param>
/// <param name="isAboutSource">The label belongs to what is dragged, not to where it goes.</param>
public readonly record struct TutorHint(
    string element, string label = "", bool isOnly = false, string? from = null, bool isRead = false, bool isAboutSource = false);

/// <summary>
/// Leads a new player through the first tasks. In each tick the guides look at the game as it is and say what comes next, so nobody gets lost by doing
/// something else in between, or by coming back later.
/// </summary>
public sealed class Tutor : IExecuteSystem, ICleanupSystem
{
    private static readonly uint FightTicks = TimeExtensions.InTicks(seconds: 5);

    private readonly ITarvexCore _core;
    private readonly TarvexAppFlow _flow;
    private TutorGuide[] _guides = [];
    private Guid _player;
    private readonly List<TutorHint> _hints = [];
    private readonly HashSet<string> _readElements = [];
    private int _health;
    private Tick _fightEndTick;

    public Tutor(ITarvexCore core, TarvexAppFlow flow) => (_core, _flow) = (core, flow);

    /// <summary>Locked while one thing is all that there is to do.</summary>
    public LockManager locks => _flow.lockManager;

    /// <summary>The menu lies over what there is to point at.</summary>
    public bool isHidden { get; set; }

    /// <summary>The first ones matter most.</summary>
    public IReadOnlyList<TutorHint> hints => _hints;

    public void Execute()
    {
        _hints.Clear();
        var me = _core.world.me;
        if (me.auth is { } auth && auth.id != _player)
            Meet(auth.id);
        if (me.health?.val < _health)
            _fightEndTick = me.currentTick + FightTicks;
        _health = me.health?.val ?? 0;

        // A question, for example whether to quit, comes before everything else.
        if (_flow.sceneManager.isLoading || isHidden || _flow.popup.IsOpenedAndActive<ConfirmPopupPresenter>())
            return;

        foreach (var guide in _guides)
            guide.Execute();
    }

    public void Cleanup() => _hints.Clear();

    /// <summary>Adds a hint. While a mob is after the player, one that would lock everything else gives way to closing the bag and fighting.</summary>
    public void Add(TutorHint hint)
    {
        if (!hint.isOnly || !IsHunted())
            _hints.Add(hint with { isOnly = hint.isOnly && _core.world.me.currentTick >= _fightEndTick });
        else if (_flow.popup.IsOpened<PlayerPopupPresenter>())
            _hints.Add(new TutorHint(TutorElementName.InventoryCloseButton, Lang.Tr(Terms.UiTutorHintClose)));
        else
            _hints.Add(new TutorHint(TutorElementName.ArenaAttackButton, Lang.Tr(Terms.UiTutorHintAttack)));
    }

    public void OnRead(string element) => _readElements.Add(element);

    public bool IsRead(string element) => _readElements.Contains(element);

    /// <summary>Starts anew for another account, which may not have learnt the same.</summary>
    private void Meet(Guid player)
    {
        _player = player;
        _readElements.Clear();
        _guides =
        [
            new Task01Guide(_core, _flow, this), new Task02Guide(_core, _flow, this), new Task03Guide(_core, _flow, this),
            new Task04Guide(_core, _flow, this), new Task53Guide(_core, _flow, this), new TooltipGuide(_core, _flow, this),
        ];
    }

    private bool IsHunted()
    {
        if (_flow.sceneManager.currentScene is not ArenaScenePresenter { arenaWorld: { } arena })
            return false;

        foreach (var mob in arena.field)
        {
            if (mob.agro?.target == arena.myAgent.id && !mob.GetActivity().IsKindOfDeath())
                return true;
        }

        return false;
    }
}
