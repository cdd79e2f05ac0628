using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>What a clan says about itself, for its head to fill in.</summary>
public abstract class ClanFormPopupPresenter(ITarvexCore core, TarvexAppFlow flow, ClanImage image, ClanAccess access)
    : TarvexPopupPresenter(flow.soundManager, flow.rps)
{
    protected readonly ITarvexCore _core = core;
    protected readonly TarvexAppFlow _flow = flow;

    public override bool isFullScreen => true;
    public UserHealthPanelPresenter healthPanel { get; } = new(core.world.me, flow);
    public UserMoneyPanelPresenter moneyPanel { get; } = new(core, flow);
    public ClanIconSelectorPresenter iconSelector { get; } = new(flow.soundManager, flow.rps, image);
    public TarvexTextButtonPresenter cancelButton { get; } = new(flow.rps);
    public ClanAccess clanAccess { get; private set; } = access;
    public string clanName { get; protected set; } = "";
    public string clanDesc { get; protected set; } = "";

    public TarvexPriceButtonPresenter createButton { get; } = new(flow.rps);
    public TarvexTextButtonPresenter editButton { get; } = new(flow.rps);

    /// <summary>Leads from the clan to those who want into it.</summary>
    public TarvexTextButtonPresenter requestButton { get; } = new(flow.rps);

    /// <summary>Who waits for an answer: clans that want the player, or players who want into theirs.</summary>
    public ClanCounterPresenter counter { get; } = new(flow.clans, ClanCounterType.All, flow.rps);

    /// <summary>The clan is yet to be founded. Later its name stays as it is.</summary>
    public abstract bool isNew { get; }

    /// <summary>What a name can be, for whoever may still choose it.</summary>
    public string nameHintLabel => isNew ? $"{nameRule}. {Lang.Tr(Terms.UiClanCreateCantChangeName)}" : Lang.Tr(Terms.UiClanCreateCantChangeName);

    public string clanAccessLabel => Lang.Tr(clanAccess == ClanAccess.Private ? Terms.UiClanCreatePrivate : Terms.UiClanCreatePublic);

    private static string nameRule => Lang.Tr(Terms.UiClanCreateNameRule, TextValidation.ClanName.charLimit);

    public void OnNameRefused() => ShowError(nameRule);

    public void OnNameChanged(string name)
    {
        clanName = name;
        SetDirty();
    }

    public void OnDescChanged(string desc)
    {
        clanDesc = desc;
        SetDirty();
    }

    public void OnClanAccessClicked()
    {
        PlayClickSound();
        clanAccess = clanAccess == ClanAccess.Private ? ClanAccess.Public : ClanAccess.Private;
        SetDirty();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        createButton.SetVisible(isNew);
        editButton.SetVisible(!isNew);
        requestButton.SetVisible(!isNew);
        cancelButton.SetText(Lang.Tr(Terms.UiCancelButton));
        Bind(cancelButton.onClick, OnCloseClicked);
        Bind(iconSelector.iconChangedSignal, SetDirty);
    }

    protected void ShowError(string text) =>
        ShowNotify(_flow.notificationManager, text);
}
