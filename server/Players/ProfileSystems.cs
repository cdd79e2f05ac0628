namespace Tarvex.Server;

/// <summary>A new look at the barber's, and a new name with it if one likes.</summary>
public sealed class EditPlayerSystem(ServerUser user, AccountStore accounts) : UserTaskSystem<InputEditPlayerComponent>(user)
{
    protected override bool Execute(InputEditPlayerComponent command)
    {
        var isNewName = command.name != _user.entity.nameComp?.nick;
        if (_user.entity.createdComp is null || !Enum.IsDefined(command.gender) || !_user.entity.CanPay(UserExtensions.LookPrice, 0)
            || isNewName && (accounts.Check(command.name, _user.id) != CheckNameResult.Ok
                || _user.entity.CanChangeName() == UserExtensions.CanChangeNameResult.WrongLocation))
            return false;

        _user.entity.PayUnchecked(UserExtensions.LookPrice, 0);
        _user.entity.EnsureLookComp().Set(command.gender, command.face, command.skinColor, command.woolColor, command.hairColor);
        if (isNewName)
            accounts.Take(command.name, _user);
        return true;
    }
}

public sealed class ChangeNameSystem(ServerUser user, AccountStore accounts) : UserTaskSystem<InputChangeNameComponent>(user)
{
    private static readonly uint Cooldown = TimeExtensions.InTicks(days: 1);

    protected override bool Execute(InputChangeNameComponent command)
    {
        var entity = _user.entity;
        if (entity.createdComp is null || entity.CanChangeName() != UserExtensions.CanChangeNameResult.Ok || !entity.CanPay(UserExtensions.NamePrice, 0)
            || accounts.Check(command.name, _user.id) != CheckNameResult.Ok)
            return false;

        entity.PayUnchecked(UserExtensions.NamePrice, 0);
        entity.SetNameChangeTimer(entity.currentTick + Cooldown);
        accounts.Take(command.name, _user);
        return true;
    }
}

/// <summary>Remembers what the player has been told, so that it is told once.</summary>
public sealed class MarkHintSystem(ServerUser user) : UserTaskSystem<InputMarkHintComponent>(user)
{
    protected override bool Execute(InputMarkHintComponent command)
    {
        var hints = _user.entity.EnsureHintsComp();
        if (!Enum.IsDefined(command.hint) || hints.val.Contains((uint)command.hint))
            return false;

        hints.val.Add((uint)command.hint);
        hints.MarkChanged();
        return true;
    }
}

/// <summary>The player knows now that the first time was free.</summary>
public sealed class AckMercySystem(ServerUser user) : UserCommandSystem<InputAckMercyComponent>(user)
{
    protected override void Execute(InputAckMercyComponent command)
    {
        if (_user.entity.firstDeathMercyComp is { wasUsed: true })
            _user.entity.RemoveFirstDeathMercyComp();
    }
}
