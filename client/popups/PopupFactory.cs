using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Makes the presenters of all popups, with the services that they need.</summary>
public sealed class PopupFactory(TarvexAppFlow flow, ITarvexCore core)
{
    public TarvexPopupManager popup => flow.popup;
    public ITarvexRefsWorld refs => core.refs;

    public MessagePopupPresenter Message(string title, string msg) => Message(title, msg, Lang.Tr(Terms.UiOkButton));

    public MessagePopupPresenter Message(string title, string msg, string okLabel) => new(flow.soundManager, flow.rps, title, msg, okLabel);

    public ConfirmPopupPresenter Confirm(string title, string msg) => Confirm(title, msg, Lang.Tr(Terms.UiOkButton), Terms.UiCancelButton);

    public ConfirmPopupPresenter Confirm(string title, string msg, string okLabel, string cancelLabel) =>
        new(flow.soundManager, flow.rps, title, msg, okLabel, cancelLabel);

    public LicensePopupPresenter License() => new(flow.soundManager, flow.rps);

    public PatchnotesPopupPresenter Patchnotes() => new(flow.platform, flow.soundManager, flow.lang, flow.rps);

    public DeathPopupPresenter Death() => new(core, flow.soundManager, flow.rps, flow.intent);

    public ConflictProgressPopupPresenter BindConflict(ServerConflict conflict) => new(conflict, flow.soundManager, flow.rps);
}
