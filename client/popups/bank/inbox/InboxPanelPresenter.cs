using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What the player has bought or won and not taken yet, the newest first.</summary>
public sealed class InboxPanelPresenter(ITarvexCore core, TarvexAppFlow flow) : TarvexSingleReactivePresenter(flow.rps)
{
    private List<InboxCardPresenter> _cards = [];

    public SkrolMvpWrapperPresenter<InboxCardPresenter> inboxCards { get; } = new([]);
    public bool isEmptyPanelActive { get; private set; } = true;
    public string emptyPanelLabel => Lang.Tr(Terms.UiBankInboxEmpty);

    /// <summary>What is taken afterwards keeps its card until the next time.</summary>
    public void SetUpPresenters()
    {
        _cards =
        [
            .. core.world.inbox.Where(entry => !entry.IsSpoiled())
                .OrderByDescending(entry => (uint)(entry.created?.tick ?? default)).ThenByDescending(entry => entry.order?.index ?? 0)
                .Select(entry => new InboxCardPresenter(entry.id, core, flow)),
        ];
        inboxCards.ResetItems([.. _cards]);
        isEmptyPanelActive = _cards.Count == 0;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(flow.rareTick.tickSignal, OnRareTick);
    }

    private void OnRareTick()
    {
        if (_cards.Any(card => card.isSpoiled))
            SetUpPresenters();
    }
}
