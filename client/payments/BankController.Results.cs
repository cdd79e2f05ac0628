using Tarvex.Core;
using TarvexLib;

namespace Game;

// What the bank gives, and what the player reads about it.
public sealed partial class BankController
{
    public enum BuyResult
    {
        Ok = 0,
        NotEnouhgtMoney = 1,
        NotOk = 2,
    }

    private static readonly string[] DiaryPoints = ["oxv.diary_points.pos_small", "oxv.diary_points.pos_big"];
    private const string PremiumDiary = "oxv.diary_premium";

    /// <summary>Ends when the player has read all about the purchase before.</summary>
    private Task _told = Task.CompletedTask;

    private PopupFactory factory => flow.popupFactory;

    /// <summary>Ends when the player has read what came of it.</summary>
    /// <param name="shown">The position that the player was looking at, when this one is several of it.</param>
    public Task<BuyResult> Buy(ITarvexBankInfoEntity position, ITarvexBankInfoEntity? shown = null) =>
        Order((nameof(Buy), position.id), () => BuyPosition(position, shown ?? position));

    /// <summary>Empties the savings. False when there was nothing in them.</summary>
    public async Task<bool> TakeBollarsFromBankAccount(ITarvexBankInfoEntity position)
    {
        if (await core.ops.TakeBollarsFromBankAccount(position.id, ads: false) == 0)
            return false;

        await ShowMoneyResultPopup(isOk: true, position);
        return true;
    }

    /// <summary>Takes what a subscription has brought since the last time.</summary>
    public async Task TakeChachingsFromBankSubscription(ITarvexBankInfoEntity position)
    {
        var taken = await core.ops.TakeChachingsFromBankSubscription(position.id);
        if (taken > 0)
            await ShowResultPopup(isOk: true, position, Lang.Tr(Terms.UiBankTakeSubscriptionItemSuccessText, taken), Terms.UiOkButton);
    }

    private async Task<BuyResult> BuyPosition(ITarvexBankInfoEntity position, ITarvexBankInfoEntity shown)
    {
        if (!await CanPayAsync(position.price?.chaching ?? 0, UserExtensions.MoneyKind.Chaching))
            return BuyResult.NotEnouhgtMoney;

        var orderId = await core.ops.Buy(position.id);
        await (_told = ShowBuyResult(orderId, shown, before: _told));
        return orderId == 0 ? BuyResult.NotOk : BuyResult.Ok;
    }

    private async Task ShowBuyResult(uint orderId, ITarvexBankInfoEntity position, Task before)
    {
        var isBought = orderId != 0;
        var draws = isBought && position.gacha is not null ? FindDraws(orderId, position) : null;

        // Waits until the player has read about the purchase before, whose message would lie over this draw. WhenAny ignores a failure there.
        await Task.WhenAny(before);
        if (draws is not null)
            await factory.ShowGatcha(position, draws);

        if (position.building is { } building)
        {
            var home = flow.sceneManager.currentScene as ArenaScenePresenter is { buildingBuilder: not null } scene ? scene : null;
            var text = Lang.Tr(Terms.UiBankPosBuyVaultSuccessText);
            if (await ShowResultPopup(isBought, position, text, home is null ? Terms.UiOkButton : Terms.UiBuilder) && isBought && home is { isAttached: true })
                Furnish(home, building.id);
        }
        else if (position.money is not null)
        {
            await ShowMoneyResultPopup(isBought, position);
        }
        else if (DescribeSuccess(position) is { } text)
        {
            await ShowResultPopup(isBought, position, text, Terms.UiOkButton);
        }
        else if (await ShowResultPopup(
            isBought, position, Lang.Tr(Terms.UiBankPosBuySuccessText), isBought ? Terms.UiBankInbox : Terms.UiOkButton) && isBought)
        {
            factory.ShowBankInbox();
        }
    }

    /// <summary>Finds what came out of each box: the inbox puts equal things of several boxes together.</summary>
    private List<InventoryStack> FindDraws(uint orderId, ITarvexBankInfoEntity box)
    {
        var contents = box.recipe.GetStacks().ToDictionary(stack => stack.itemId, stack => stack.count);
        var (draws, left) = (new List<InventoryStack>(), new Dictionary<uint, uint>());
        foreach (var item in core.world.inbox.Where(entry => entry.order?.orderId == orderId).Select(entry => entry.item).OfType<ITarvexInboxItem>())
        {
            // A full stack may end within the contents of a box, so the rest is carried over.
            var (size, count) = (contents.GetValueOrDefault(item.id, item.count), left.GetValueOrDefault(item.id) + item.count);
            for (; size > 0 && count >= size; count -= size)
                draws.Add(new InventoryStack(item.id, size));
            left[item.id] = count;
        }

        return draws;
    }

    private void Furnish(ArenaScenePresenter home, uint buildingId)
    {
        flow.popup.HideAll();
        home.buildingBuilder!.SelectCard(core.refs.buildingInfo[buildingId]!);
        home.arenaWorld.SetGameMode(ArenaGameMode.BuildingBuild);
    }

    /// <summary>Null for what arrives in the inbox.</summary>
    private static string? DescribeSuccess(ITarvexBankInfoEntity position) => position.ident?.name switch
    {
        { } ident when DiaryPoints.Contains(ident) => Lang.Tr(Terms.UiBankPosBuyDiaryPointsSuccessText),
        PremiumDiary => Lang.Tr(Terms.UiBankPosBuyDiaryPremiumSuccessText),
        _ when position.IsPocket() => Lang.Tr(Terms.UiBankPosBuyPocketSuccessText),
        _ when position.subscription is { } terms => terms.Describe(),
        _ => null,
    };

    private Task<bool> ShowResultPopup(bool isOk, ITarvexBankInfoEntity position, string text, string button) => factory.ShowMessageImage(
        Lang.Tr(isOk ? Terms.UiBankPosBuySuccessTitle : Terms.UiBankPosBuyFailTitle), isOk ? text : Lang.Tr(Terms.UiBankPosBuyFailText),
        position.icon?.name ?? "", Lang.Tr(button), scale: 1);

    private async Task ShowMoneyResultPopup(bool isOk, ITarvexBankInfoEntity position)
    {
        if (isOk)
            flow.soundManager.Play(position.category?.val == BankCategory.Chachings ? SoundName.BuyCoins : SoundName.BuyBollars);
        await factory.popup.ShowPopupAsync(factory.MessageImage(
            Lang.Tr(isOk ? Terms.UiBankMoneyBuySuccessTitle : Terms.UiBankMoneyBuyFailTitle),
            Lang.Tr(isOk ? Terms.UiBankMoneyBuySuccessText : Terms.UiBankMoneyBuyFailText), position.icon?.name ?? "", scl: 1).SetImportant());
    }
}
