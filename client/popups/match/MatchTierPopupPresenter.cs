using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The best that one may wear in an arena.</summary>
public sealed class MatchTierPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ITarvexMatchInfoEntity info)
    : TarvexPopupPresenter(flow.soundManager, flow.rps)
{
    public string titleLabel => Lang.Tr(Terms.UiMatchRegisterTierTitle);
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; } = info.equipView.CreateSlots(core.refs, flow);
}
