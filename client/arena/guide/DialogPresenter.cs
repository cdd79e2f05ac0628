using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What people say to the player, one speech after the other.</summary>
public sealed class DialogPresenter(
    ISoundManager sound, IReactiveNodeSystem queue, ILangManager lang, IArenaModeManager modeManager, ITickChangingObserver observer, ITarvexCore core)
    : TarvexSingleReactivePresenter(queue)
{
    private const uint FirstSpeech = 1;

    private uint _dialogId;
    private uint _currentSpeech = FirstSpeech;

    public bool isVisible { get; private set; }
    public Npc author { get; private set; }
    public string authorLabel { get; private set; } = "";
    public string textLabel { get; private set; } = "";
    public string nextButtonLabel { get; private set; } = "";
    public string skipButtonLabel { get; private set; } = "";

    /// <summary>For speeches in which players talk to themselves.</summary>
    public MeshInfo playerLook => core.world.me.FromUser();
    public string? playerBag => core.world.me.equipment?.GetSlot(EquipmentSlot.Bag)?.GetItemInfo().GetModel();

    private ITarvexDialogInfoEntity? dialogInfo => core.refs.dialogInfo[core.world.me.dialog?.id ?? 0];

    public void OnNextClicked()
    {
        if (core.world.me.dialog is null)
            return;

        sound.Play(SoundName.UiClick);
        _currentSpeech++;
        SetDirty();
        if (_currentSpeech > (dialogInfo?.speechInfoSubspace?.space.Count() ?? 0))
            core.ops.FinishDialog();
    }

    public void OnSkipClicked()
    {
        sound.Play(SoundName.UiClick);
        core.ops.FinishDialog();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(modeManager.gameModeChangedSignal, SetDirty);
        Bind(lang.langChangedSignal, OnLangChanged);
        With(observer).Bind(core.world.me, OnUserChanged);
    }

    protected override void Validate()
    {
        base.Validate();
        isVisible = modeManager.arenaGameMode.IsDialog();
        var dialogId = isVisible ? core.world.me.dialog?.id ?? 0 : 0;
        if (dialogId != _dialogId)
            (_dialogId, _currentSpeech) = (dialogId, FirstSpeech);

        // Past the last speech it stays until the server has heard of it.
        if (dialogInfo is not { ident: { } ident } dialog || dialog.speechInfoSubspace?.space[_currentSpeech] is not { } speech)
            return;

        author = speech.author?.npc ?? Npc.Player;
        authorLabel = Lang.Tr($"npc.{author.ToString().ToLowerInvariant()}");
        textLabel = Lang.Tr($"speech_{ident.name}.{speech.id}");
    }

    private void OnUserChanged()
    {
        if ((core.world.me.dialog?.id ?? 0) != _dialogId)
            SetDirty();
    }

    private void OnLangChanged()
    {
        nextButtonLabel = Lang.Tr(Terms.UiDialogsNext);
        skipButtonLabel = Lang.Tr(Terms.UiDialogsSkip);
        SetDirty();
    }
}
