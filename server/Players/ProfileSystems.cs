/*
 * Changes what a player's profile shows and remembers: look and name for a price, and marks of
 * what the player has been told. The paid tasks test every condition before they take money, since
 * PayUnchecked relies on the CanPay before it and nothing is paid back later. Names are changed
 * through the account store, which also decides whether a name may be taken.
 */
namespace Tarvex.Server;

/// <summary>A new look at the barber's, and a new name with it if one likes.</summary>
public sealed class EditPlayerSystem(ServerUser user, AccountStore accounts) : UserTaskSystem<InputEditPlayerComponent>(user)
{
    protected override bool Execute(InputEditPlayerComponent command)
    {
        // Without a name component the old nick is null, so any given name counts as new.
        var isNewName = command.name != _user.entity.nameComp?.nick;
        // The name is only checked when it differs, so keeping one's own is no obstacle. The price
        // is that of the look, with or without a new name.
        if (_user.entity.createdComp is null || !PlayerLooks.Exists(command.gender, command.face, command.skinColor, command.woolColor, command.hairColor)
            || !_user.entity.CanPay(UserExtensions.LookPrice, 0) || isNewName && !accounts.CanRename(_user, command.name))
            return false;

        _user.entity.PayUnchecked(UserExtensions.LookPrice, 0);
        _user.entity.EnsureLookComp().Set(command.gender, command.face, command.skinColor, command.woolColor, command.hairColor);
        if (isNewName)
            accounts.Rename(_user, command.name);
        return true;
    }
}

public sealed class ChangeNameSystem(ServerUser user, AccountStore accounts) : UserTaskSystem<InputChangeNameComponent>(user)
{
    protected override bool Execute(InputChangeNameComponent command)
    {
        if (_user.entity.createdComp is null || !_user.entity.CanPay(UserExtensions.NamePrice, 0) || !accounts.CanRename(_user, command.name))
            return false;

        _user.entity.PayUnchecked(UserExtensions.NamePrice, 0);
        accounts.Rename(_user, command.name);
        return true;
    }
}

/// <summary>Remembers what the player has been told, so that it is told once.</summary>
public sealed class MarkHintSystem(ServerUser user) : UserTaskSystem<InputMarkHintComponent>(user)
{
    protected override bool Execute(InputMarkHintComponent command)
    {
        var hints = _user.entity.EnsureHintsComp();
        // Numbers outside the enum are turned away, and a hint already held is not added twice.
        if (!Enum.IsDefined(command.hint) || hints.val.Contains((uint)command.hint))
            return false;

        hints.val.Add((uint)command.hint);
        // Adding to the list does not go through a setter of the component, so the change is
        // reported by hand.
        hints.MarkChanged();
        return true;
    }
}

/// <summary>The player has been told that the first death cost nothing.</summary>
public sealed class AckMercySystem(ServerUser user) : ServerCommandSystem<InputAckMercyComponent>(user)
{
    protected override void Execute(InputAckMercyComponent command)
    {
        // An acknowledgement that comes before the mercy was used leaves it in place.
        if (_user.entity.firstDeathMercyComp is { wasUsed: true })
            _user.entity.RemoveFirstDeathMercyComp();
    }
}
