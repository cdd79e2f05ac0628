using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Lets the player think of another name, and says whether it is free. Answers with it, or with nothing.</summary>
public class RenamePopupPresenter : TarvexPopupPresenter<string>
{
    protected readonly ITarvexCore _core;
    private readonly string _before;
    private Task _check = Task.CompletedTask;

    public RenamePopupPresenter(ITarvexCore core, TarvexAppFlow flow, string nick) : base(flow.soundManager, flow.rps)
    {
        (_core, _before, name) = (core, nick, nick);
        cancelButton = new TarvexTextButtonPresenter(flow.rps);
        okButton = new TarvexTextButtonPresenter(flow.rps);
        priceButton = new TarvexPriceButtonPresenter(flow.rps);
        priceButton.SetVisible(false);
    }

    public string name { get; private set; }
    public string messageLabel { get; private set; } = "";
    public bool isMessageLabelVisible => messageLabel != "";

    /// <summary>The player can have it.</summary>
    public bool isNameOk { get; private set; }

    /// <summary>Nothing is wrong with it; it can still be the player's present one.</summary>
    public bool isInputBackOk { get; private set; } = true;

    public TarvexTextButtonPresenter cancelButton { get; }
    public TarvexTextButtonPresenter okButton { get; }

    /// <summary>Stands in the other's place where a name costs something.</summary>
    public TarvexPriceButtonPresenter priceButton { get; }

    protected virtual TarvexSmartButtonPresenter _acceptButton => okButton;
    protected override bool _holdsText => name != _before;

    /// <summary>Clears the result of the last check. The new name is only checked once it is submitted.</summary>
    public void OnNameTyped(string newName)
    {
        name = newName;
        Show(isOk: false, "");
        isInputBackOk = true;
        _acceptButton.SetEnabled(true);
    }

    public void OnNameSubmit(string newName)
    {
        name = newName;
        _check = DoValidate();
    }

    /// <summary>The enter key takes the name, unless it costs something.</summary>
    public void OnNameEntered(string newName)
    {
        OnNameSubmit(newName);
        if (okButton is { isVisible: true, isBusy: false })
            okButton.Run(Accept).Forget();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        cancelButton.SetText(Lang.Tr(Terms.UiCancelButton));
        okButton.SetText(Lang.Tr(Terms.UiAcceptButton));
        Bind(cancelButton.onClick, OnCloseClicked);
        Bind(_acceptButton, Accept);
        _check = DoValidate();
    }

    /// <returns>False if the player cannot have the name after all.</returns>
    protected virtual Task<bool> TryTake(string newName) => Task.FromResult(true);

    /// <summary>Waits for the check first: the click on the button may have ended the typing, and so have started it.</summary>
    private async Task Accept()
    {
        PlayClickSound();
        await _check;
        var newName = name;
        if (isNameOk && await TryTake(newName))
            Hide(newName);
    }

    private async Task DoValidate()
    {
        var checkedName = name;
        var result = _core.world.me.CanChangeName();
        if (checkedName == _core.world.me.name?.nick)
        {
            Show(isOk: false, "");
            isInputBackOk = true;
        }
        else if (result != UserExtensions.CanChangeNameResult.Ok)
        {
            Show(isOk: false, result == UserExtensions.CanChangeNameResult.WrongLocation
                ? Lang.Tr(Terms.UiRenameLocationWrong)
                : Lang.Tr(Terms.UiRenameCooldownActive, [TimeHelper.FormatTimeSpan((uint)_core.world.me.TimeoutToNameChange())]));
        }
        else
        {
            _acceptButton.SetEnabled(true);
            var answer = await _core.ops.CheckName(checkedName);

            // The player may have typed on meanwhile.
            if (checkedName == name)
                Show(answer == CheckNameResult.Ok, Lang.Tr(answer.GetTerm()));
        }
    }

    private void Show(bool isOk, string message)
    {
        (isNameOk, isInputBackOk, messageLabel) = (isOk, isOk, message);
        _acceptButton.SetEnabled(isOk);
        SetDirty();
    }
}
