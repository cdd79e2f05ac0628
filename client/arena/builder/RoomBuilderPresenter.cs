/*
 * Keeps the room offer in step with the arena's game mode: a mode change marks the presenter
 * dirty, and Validate then looks up the craft for the next home tier or drops it. The buy button
 * runs Buy, which checks, asks for the upgrade and reports a refusal. Closing and a successful
 * purchase do not hide the offer themselves; they set the mode back to Battle and leave the rest
 * to Validate.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;

namespace Game;

/// <summary>Shows how the home would be with one room more, and builds it. Open while the arena is in its mode.</summary>
public sealed class RoomBuilderPresenter(ITarvexCore core, TarvexAppFlow flow, ArenaWorld world, ITarvexFieldEntity homeEntity, IReactiveNodeSystem queue)
    : TarvexSingleReactivePresenter(queue)
{
    private ITarvexCraftInfoEntity? _craftInfo;

    public ITarvexFieldEntity homeEntity { get; } = homeEntity;
    public bool isVisible { get; private set; }

    /// <summary>Nothing and nobody stands where the room would be.</summary>
    public bool canUpgrade { get; private set; }

    public TarvexPriceButtonPresenter buyButton { get; } = new(queue);
    public string nextPrefabName => $"Home_Tier{nextHomeTier}";

    /// <summary>
    /// A missing home counts as tier 0, so its next tier is 1; from tier 2 the prefab is
    /// Home_Tier3.
    /// </summary>
    private uint nextHomeTier => (homeEntity.home?.tier ?? 0) + 1;

    public void OnCloseClicked()
    {
        // Kept before the mode changes, because the Validate that follows sets _craftInfo to null.
        var craft = _craftInfo;
        flow.soundManager.Play(SoundName.UiClick);
        world.SetGameMode(ArenaGameMode.Battle);
        if (craft is not null)
            flow.popupFactory.ShowCraftAt(craft).Forget();
    }

    public void OnRoomCreated(Vector3 point) =>
        world.camFollowEntity.EnsureStaticPlacementComp().curr = new ArenaPlacement(point.XZ(), 0);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(world.gameModeChangedSignal, SetDirty);
        Bind(buyButton, Buy);
    }

    protected override void Validate()
    {
        base.Validate();
        var isOpen = world.arenaGameMode == ArenaGameMode.RoomBuild;
        // Just opening and closing get past here, so the craft and canUpgrade stay as they were
        // found on opening, even if somebody walks into the place later.
        if (isOpen == isVisible)
            return;

        isVisible = isOpen;
        _craftInfo = isOpen ? FindRoom() : null;
        canUpgrade = _craftInfo is not null && homeEntity.home?.CanUpgradeHome(world.myAgent) == true;
        buyButton.SetTexts(Lang.Tr(Terms.UiBuyButton), (_craftInfo?.priceInfo?.bollars ?? 0).ToStringWithSeparatedThousandths());
        if (!isOpen || _craftInfo is not null)
            return;

        // No room is left to build, and the HUD is hidden: leave the mode at once.
        isVisible = false;
        ShowNotify(flow.notificationManager, Lang.Tr(Terms.NotifyCantBuildRoom));
        world.SetGameMode(ArenaGameMode.Battle);
    }

    /// <summary>
    /// If several crafts match, the last one counts.
    /// </summary>
    private ITarvexCraftInfoEntity? FindRoom() =>
        core.refs.craftInfo.LastOrDefault(craft => craft.category?.val == CraftCategory.Room && craft.resultRoom?.number == nextHomeTier);

    private async Task Buy()
    {
        flow.soundManager.Play(SoundName.UiClick);
        // The order counts: the price is looked at once there is a craft that may be built, and
        // the upgrade is asked for after the balance check.
        if (!canUpgrade || _craftInfo is not { } craft)
            ShowNotify(flow.notificationManager, Lang.Tr(Terms.NotifyCantBuildRoom));
        else if (!await flow.bankController.CanPayAsync(craft.priceInfo?.bollars ?? 0, UserExtensions.MoneyKind.Bollars))
            ShowNotify(flow.notificationManager, Lang.Tr(Terms.NotifyCantPay));
        else if (!await core.ops.UpgradeHome(homeEntity.id, craft.id))
            ShowNotify(flow.notificationManager, Lang.Tr(Terms.NotifyCantBuildRoom));
        else
            OnBuilt();
    }

    private void OnBuilt()
    {
        flow.soundManager.Play(SoundName.RoomBuild);
        world.SetGameMode(ArenaGameMode.Battle);
    }
}
