/*
 * Checks player names, assigns them, and turns a new account into a character. Check is the shared
 * rule: the client's query, CanRename and character creation all go through it. Assign then writes
 * the name to both the account store and the player's entity. Neither Assign nor Rename checks
 * anything, so a caller has to do that first.
 */
namespace Tarvex.Server;

/// <summary>Who may have which name. Players find each other by it, so there is one of each.</summary>
public static class PlayerNames
{
    public static readonly uint RenamePause = TimeExtensions.InTicks(days: 1);

    /// <summary>
    /// The form of the name is judged before the store is searched. A match with the user's own id
    /// does not count, so asking for the name one already has gives Ok and not Existing.
    /// </summary>
    public static CheckNameResult Check(this AccountStore accounts, string name, Guid user) => TextValidation.UserName.Validate(name) switch
    {
        TextValidation.TextValidationResult.MultiLangs => CheckNameResult.MultiLangs,
        not TextValidation.TextValidationResult.Ok => CheckNameResult.Wrong,
        _ => accounts.FindByNick(name) is { } other && other.id != user ? CheckNameResult.Existing : CheckNameResult.Ok,
    };

    public static bool CanRename(this AccountStore accounts, ServerUser user, string name) =>
        user.entity.CanChangeName() == UserExtensions.CanChangeNameResult.Ok && accounts.Check(name, user.id) == CheckNameResult.Ok;

    /// <summary>Also begins the pause before the next new name.</summary>
    public static void Rename(this AccountStore accounts, ServerUser user, string name)
    {
        user.entity.SetNameChangeTimer(user.entity.currentTick + RenamePause);
        accounts.Assign(name, user);
    }

    /// <summary>The name is taken from now on, not from the next save on.</summary>
    public static void Assign(this AccountStore accounts, string name, ServerUser user)
    {
        if (accounts.Find(user.id) is { } account)
            accounts.Change(account with { nick = name });
        user.entity.EnsureNameComp().Set(name);
    }
}

public sealed class CheckNameSystem(ServerUser user, AccountStore accounts) : UserOperationSystem<InputCheckNameComponent, CheckNameResult>(user)
{
    protected override CheckNameResult Execute(InputCheckNameComponent command) => accounts.Check(command.name, _user.id);
}

/// <summary>Gives a new account its character, which wakes up in the first place of the story.</summary>
public sealed class CreatePlayerSystem(ServerUser user, AccountStore accounts, LocationKeeper locations)
    : UserTaskSystem<InputCreatePlayerComponent>(user)
{
    private const string FirstPin = "task01_stage1";

    protected override bool Execute(InputCreatePlayerComponent command)
    {
        // Everything the client chose is checked before the first write, so a refusal leaves no
        // half-made character. The createdComp test lets this succeed only once for a player.
        if (_user.entity.createdComp is not null || accounts.Check(command.name, _user.id) != CheckNameResult.Ok
            || !PlayerLooks.Exists(command.gender, command.face, command.skinColor, command.woolColor, command.hairColor)
            || !PerkExtensions.StartingPerks.Contains(command.perk))
            return false;

        accounts.Assign(command.name, _user);
        _user.entity.EnsureLookComp().Set(command.gender, command.face, command.skinColor, command.woolColor, command.hairColor);
        _user.perkSpace.EnsureEntity(command.perk).SetLevel(1);
        // The perk goes into the perk space as well as the first slot. FillPerkLevels runs after
        // both are set.
        _user.entity.perksComp!.slots[0].Set(command.perk, 1);
        _user.FillPerkLevels();
        _user.entity.SetCreated();
        // The character is already created here. If the pin is not found, only the entry into the
        // location is left out, and the command still succeeds.
        if (_realm.refs.pinInfoSpace.FindByIdent(FirstPin) is { } pin)
            locations.Enter(_user, pin);
        return true;
    }
}
