using Tarvex.Core;
using TarvexLib;
using static Tarvex.Core.UserExtensions;

namespace Game;

/// <summary>The one way to pay. Players who are short of money are offered the pack that covers the rest.</summary>
public sealed partial class BankController(ITarvexCore core, TarvexAppFlow flow)
{
    private readonly Dictionary<object, Task> _orders = [];

    /// <summary>What money of one kind can be bought, the smallest pack first. Nobody sells chachings.</summary>
    public IReadOnlyList<(uint amount, ITarvexBankInfoEntity pack)> GetPositions(MoneyKind kind)
    {
        var refs = (TarvexRefsWorld)core.refs;
        var script = new TarvexScript(refs, flow.logger);
        var packs = refs.bankInfoSpace.entities.Where(info => info is { moneyComp: not null, scriptComp: not null } && info.IsPosition());
        return [.. packs.Select(info => (amount: Open(info), (ITarvexBankInfoEntity)info)).Where(pack => pack.amount > 0).OrderBy(pack => pack.amount)];

        uint Open(BankInfoEntity info)
        {
            var bought = new BankPool();
            script.Invoke(info.scriptComp!.value, bought);
            return (kind == MoneyKind.Bollars ? bought.bollars : bought.chachings).value;
        }
    }

    /// <summary>Also true when the player has bought what was missing. The server has the last word.</summary>
    public async Task<bool> CanPayAsync(uint amount, MoneyKind kind)
    {
        var money = core.world.me.GetMoney(kind);
        if (amount <= money)
            return true;

        if (FindPack(amount - money, kind) is not { } pack || !await flow.popupFactory.ShowBuyMoney(pack, kind))
            return false;

        return await Order((nameof(BuyPack), pack.id), () => BuyPack(pack));
    }

    /// <summary>
    /// Sends an order that costs something. On a bad line players close the window and order again in a new one: they join the order that still runs.
    /// </summary>
    /// <param name="thing">What is ordered, down to the last choice.</param>
    public async Task<T> Order<T>(object thing, Func<Task<T>> send)
    {
        if (_orders.TryGetValue(thing, out var running))
            return await (Task<T>)running;

        var order = send();
        _orders[thing] = order;
        try
        {
            return await order;
        }
        finally
        {
            _orders.Remove(thing);
        }
    }

    private ITarvexBankInfoEntity? FindPack(uint missing, MoneyKind kind)
    {
        var packs = GetPositions(kind);
        return packs.FirstOrDefault(pack => pack.amount >= missing, packs.LastOrDefault()).pack;
    }

    private async Task<bool> BuyPack(ITarvexBankInfoEntity pack)
    {
        if (!await CanPayAsync(pack.price?.chaching ?? 0, MoneyKind.Chaching) || await core.ops.Buy(pack.id) == 0)
            return false;

        flow.soundManager.Play(SoundName.BuyBollars);
        return true;
    }
}
