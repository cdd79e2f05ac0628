/*
 * Puts the choice between two accounts to the player and returns it as a bool. The constructor
 * takes both accounts from the conflict, OnAttached fills in the texts, and either button closes
 * the popup with its answer.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>The login leads to another account than the one on this device. Answers true if the player wants that one.</summary>
public sealed class ConflictProgressPopupPresenter : TarvexPopupPresenter<bool>
{
    /// <summary>
    /// The order counts: a becomes the current account and b the saved one, and the view labels
    /// them accordingly.
    /// </summary>
    public ConflictProgressPopupPresenter(ServerConflict conflict, ISoundManager sound, IReactiveNodeSystem queue) : base(sound, queue)
    {
        (current, saved) = (conflict.a, conflict.b);
        cancelButton = new TarvexTextButtonPresenter(queue);
        applyButton = new TarvexTextButtonPresenter(queue);
        SetImportant();
    }

    public ServerConflict.UserInfo current { get; }
    public ServerConflict.UserInfo saved { get; }
    public TarvexTextButtonPresenter cancelButton { get; }
    public TarvexTextButtonPresenter applyButton { get; }

    /// <summary>
    /// This and the two texts below stay empty until OnAttached, so a view has to read them after
    /// that.
    /// </summary>
    public string title { get; private set; } = "";
    public string progressLabel { get; private set; } = "";
    public string warningLabel { get; private set; } = "";

    public string currentNameValueLabel => current.nick;
    public string currentLevelValueLabel => current.level.ToPooledString();
    public string savedNameValueLabel => saved.nick;
    public string savedLevelValueLabel => saved.level.ToPooledString();

    protected override void OnAttached()
    {
        base.OnAttached();
        title = Lang.Tr(Terms.UiProgress);
        progressLabel = Lang.Tr(Terms.UiProgressTextAndroid);
        warningLabel = Lang.Tr(Terms.UiProgressWarning);
        cancelButton.SetText(Lang.Tr(Terms.UiCancelButton));
        applyButton.SetText(Lang.Tr(Terms.UiLoadButton));
        // False keeps the current account, true asks for the saved one.
        Bind(cancelButton.onClick, () => Hide(false));
        Bind(applyButton.onClick, () => Hide(true));
    }
}
