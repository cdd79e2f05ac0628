/*
 * Decides which bank entries are on sale, by means of the expiry on their state entities in the
 * player's bank space. The daily and the special system look for a running offer of their kind
 * and, if there is none, start one through OfferExtensions.Start. The level system gives entries
 * out of range an expiry at tick zero and takes it away once the level fits. All three judge
 * levels with Suits.
 */
namespace Tarvex.Server;

/// <summary>Puts one of the day's offers on sale, and tomorrow another one.</summary>
public sealed class DailyOfferSystem(ServerUser user) : IExecuteSystem
{
    private readonly BankInfoEntity[] _offers =
        [.. user.realm.refs.bankInfoSpace.entities.Where(info => info is { dailyComp: not null, scriptComp: not null })];

    public void Execute()
    {
        if (_offers.Length == 0)
            return;

        uint? last = null;
        foreach (var state in user.bankSpace)
        {
            if (state.dailyComp is null)
                continue;
            // One running daily offer is enough to leave everything as it is.
            if (!state.IsExpired())
                return;

            last = state.id;
        }

        // Starting waits for the end of the loop, because it destroys and creates entities in the
        // space that the loop walks through.
        Start(last);
    }

    private void Start(uint? last)
    {
        if (last is { } ended)
            user.bankSpace[ended]!.Destroy();

        var tomorrow = user.entity.currentTick.GetNextRollTick(user.realm.refs.globalEntity.bankComp!.rollPeriodMs);
        var offers = _offers.Where(info => info.Suits(user)).ToList();
        // The offer that just ended is left out unless it is the sole one that fits. After B, a
        // choice of A, B and C leaves A and C, while B alone comes again.
        user.Start(QzRandom.global.Element([.. offers.Where(info => info.id != last || offers.Count == 1)]), tomorrow).SetDaily();
    }
}

/// <summary>
/// Makes an offer to players who leave a place: of those that fit them, the one that comes first. There is one at a time.
/// </summary>
public sealed class SpecialOfferSystem(ServerUser user) : IExecuteSystem
{
    /// <summary>
    /// Sorted once by falling priority, so that the first match in Execute is the one to make.
    /// Equal priorities keep the order of the rows.
    /// </summary>
    private readonly BankInfoEntity[] _offers =
    [
        .. user.realm.refs.bankInfoSpace.entities.Where(info => info is { specialComp: not null, scriptComp: not null })
            .OrderByDescending(info => info.specialComp!.priority),
    ];

    public void Execute()
    {
        if (user.signalSpace.count == 0 || !user.signalSpace.entities.Any(signal => signal.specialBankSpotReachedComp is not null))
            return;

        // This must come before the death is marked as handled, since Fits accepts a death that is
        // not yet handled. The mark is set even if no offer was made.
        if (!user.bankSpace.entities.Any(state => state.specialComp is not null && !state.IsExpired()) && _offers.FirstOrDefault(Fits) is { } offer)
            user.Start(offer, user.entity.currentTick + offer.specialComp!.duration).SetSpecial().SetNeedPresent();

        // Each death counts once.
        if (user.entity.lastDeathComp is { isBankHandled: false } death)
            user.entity.SetLastDeath(death.pin, death.cause, isBankHandled: true);
    }

    private bool Fits(BankInfoEntity offer)
    {
        var (entity, death) = (user.entity, user.entity.lastDeathComp);
        // The cooldown counts from the end of the offer's last run: ended at 500 with a cooldown
        // of 200, it fits again from 700. A death condition needs a fresh death with a listed
        // cause; unlike the places, an empty list of causes matches nothing.
        return IsAmong(offer.specialComp!.pins, entity.pinComp?.id ?? 0)
            && (user.bankSpace[offer.id]?.expirableComp is not { } last || last.tick + (offer.cooldownComp?.val ?? 0) <= entity.currentTick)
            && offer.Suits(user)
            && (offer.taskCondComp is not { } tasks || tasks.tasks.All(task => user.taskSpace.IsCompleted(task)))
            && (offer.deathCondComp is not { } deaths
                || death is { isBankHandled: false } && IsAmong(deaths.pins, death.pin) && deaths.causes.Contains((byte)death.cause));
    }

    /// <summary>Without a list, any place will do.</summary>
    private static bool IsAmong(IReadOnlyList<uint> pins, uint pin) => pins.Count == 0 || pins.Contains(pin);
}

/// <summary>The player has seen the offer.</summary>
public sealed class PresentSpecialPosSystem(ServerUser user) : ServerCommandSystem<InputPresentSpecialPosComponent>(user)
{
    protected override void Execute(InputPresentSpecialPosComponent command) => _user.bankSpace[command.bankId]?.RemoveNeedPresentComp();
}

/// <summary>What is beyond the player's level stays under the counter until then.</summary>
public sealed class BankLevelSystem(ServerUser user) : IExecuteSystem
{
    /// <summary>
    /// Daily and special offers are left out because their expiry holds the end of their run, which
    /// this system would overwrite.
    /// </summary>
    private readonly BankInfoEntity[] _positions =
        [.. user.realm.refs.bankInfoSpace.entities.Where(info => info is { levelCondComp: not null, dailyComp: null, specialComp: null })];

    private uint? _level;

    public void Execute()
    {
        // A new system has no level noted, so the first known level is always applied. Later runs
        // do nothing until the level changes.
        if (user.entity.growthComp?.level is var level && level == _level)
            return;

        _level = level;
        foreach (var info in _positions)
        {
            if (info.Suits(user))
                user.bankSpace[info.id]?.RemoveExpirableComp();
            else
                user.bankSpace.EnsureEntity(info.id).SetExpirable(Tick.Zero);
        }
    }
}

internal static class OfferExtensions
{
    /// <summary>
    /// Both limits belong to the range: from 3 to 5 admits 3, 4 and 5. A player without growth
    /// counts as level 1.
    /// </summary>
    public static bool Suits(this BankInfoEntity offer, ServerUser user) =>
        offer.levelCondComp is not { } levels || (user.entity.growthComp?.level ?? 1) is var level && level >= levels.from && level <= levels.to;

    /// <summary>
    /// The entity of an earlier run may still be there, so its counter goes back to 0 and old
    /// purchases do not count against the new run.
    /// </summary>
    public static BankEntity Start(this ServerUser user, BankInfoEntity offer, Tick end) =>
        user.bankSpace.EnsureEntity(offer.id).SetCounter(0).SetExpirable(end);
}
