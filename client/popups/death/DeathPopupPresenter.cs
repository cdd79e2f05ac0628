/*
 * Prepares the death screen: the killer, the lost items and the button to live again. The lost
 * items are collected once in the constructor, while Validate fills the killer's texts from the
 * player's current state. The button does not close the popup; it only asks the server for a
 * rebirth. Closing belongs to the intent set in OnAttached, whose system waits until me.dead is
 * null and hides the popup after a short delay.
 */
using Ostrel;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Says who killed the player and what was lost, until they want to live again.</summary>
public sealed class DeathPopupPresenter : TarvexPopupPresenter
{
    /// <summary>
    /// Five full rows, so the grid does not look bare when little or nothing was lost.
    /// </summary>
    private const int LeastSlots = 25;
    private const int SlotsInRow = 5;

    // The first one is the player's own kind.
    private const uint FirstMob = 2;

    private readonly ITarvexCore _core;
    private readonly IntentEntity _intent;

    public DeathPopupPresenter(ITarvexCore core, TarvexAppFlow flow) : base(flow.soundManager, flow.rps)
    {
        (_core, _intent) = (core, flow.intent);
        slots = CollectLostItems(flow);
        rebornButton = new TarvexTextButtonPresenter(flow.rps);
        killerDoll = new KillerDollPresenter(core.world.me, flow.rps);
        SetImportant();
    }

    public override bool isFullScreen => true;

    /// <summary>What was lost, and empty places.</summary>
    public IReadOnlyList<ReadOnlySlotPresenter> slots { get; }

    public TarvexTextButtonPresenter rebornButton { get; }
    public KillerDollPresenter killerDoll { get; }

    public string nickLabel { get; private set; } = "";
    public string clanLabel { get; private set; } = "";
    public string powerLabel { get; private set; } = "";
    public bool isStatPanelVisible { get; private set; }
    public string statLevelValueLabel { get; private set; } = "";
    public string statAttackValueLabel { get; private set; } = "";
    public string statArmorValueLabel { get; private set; } = "";

    /// <summary>Whether experience was lost, as it always is before the last level.</summary>
    public bool isDescVisible { get; private set; }

    private ITarvexUserEntity me => _core.world.me;

    protected override void OnAttached()
    {
        base.OnAttached();
        rebornButton.SetText(Lang.Tr(Terms.UiDeathRebornBtn));
        // The click and the closing are separate, so a rebirth asked for elsewhere closes the
        // popup too.
        Bind(rebornButton.onClick, OnRebornClicked);

        // By the button or by the keyboard.
        _intent.SetCloseDeathPopup(this);
    }

    protected override void PlayOpenSound() { }

    protected override void Validate()
    {
        base.Validate();
        // Experience counts as lost while the table still has a row for the next level. Without
        // growth there is no level to look up, and the text stays hidden.
        isDescVisible = me.growth is { } growth && _core.refs.levelInfo[growth.level + 1] is not null;
        isStatPanelVisible = me.killer is not null;
        // Only a killer with a record fills these two, so they are emptied first; otherwise the
        // clan and power of an earlier killer would stay beside a mob's name.
        clanLabel = powerLabel = "";
        if (me.killer is { } killer)
        {
            // A nameless killer still gets a readable name, and a missing clan leaves no empty
            // brackets.
            nickLabel = killer.name == "" ? Lang.Tr(Terms.UiUnknownEnemy) : killer.name;
            clanLabel = killer.clanName == "" ? "" : $"<{killer.clanName}>";
            powerLabel = killer.power.ToPooledString();
            statLevelValueLabel = killer.level.ToPooledString();
            statAttackValueLabel = killer.attack.ToPooledString();
            statArmorValueLabel = killer.armor.ToPooledString();
        }
        else if (me.dead is { mobId: >= FirstMob } dead)
        {
            nickLabel = _core.refs.mobInfo[dead.mobId].GetNick();
        }
    }

    private void OnRebornClicked()
    {
        PlayClickSound();
        _core.ops.Reborn();
    }

    private ReadOnlySlotPresenter[] CollectLostItems(TarvexAppFlow flow)
    {
        var lost = me.deathLostItems;
        var count = lost?.items.Count ?? 0;
        // Whole rows with at least one place to spare: 24 items give 24 / 5 * 5 + 5 = 25 slots, 25
        // items give 30, and 0 items give the least, 25.
        var slots = new ReadOnlySlotPresenter[Math.Max(LeastSlots, count / SlotsInRow * SlotsInRow + SlotsInRow)];
        for (var i = 0; i < slots.Length; i++)
        {
            slots[i] = new ReadOnlySlotPresenter(_core.refs, flow);
            // Slots past the count stay empty. Below it lost cannot be null, since a missing list
            // gives count 0; items, counts and durs are read by the same index and must be equally
            // long.
            if (i < count)
                slots[i].SetStack(new InventoryStack(lost!.items[i], lost.counts[i], charge: 0, (ushort)lost.durs[i]));
        }

        return slots;
    }
}
