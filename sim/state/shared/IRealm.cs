namespace Tarvex.Core;

/// <summary>The world that a space belongs to, as the shared rules see it.</summary>
public interface IRealm : IQzLoggerContainer
{
    TarvexRefsWorld refs { get; }

    /// <summary>The field that the user is in and the user's agent there.</summary>
    (FieldSpace? space, FieldEntity? agent) GetCurrentFieldSpace(UserEntity user);

    IUser? GetUser(Guid guid);
    IClan? GetClan(Guid guid);
}

/// <summary>A space that belongs to a realm.</summary>
public interface IRealmSpace
{
    IRealm realm { get; }
}

public interface IUser : IQzLoggerContainer
{
    /// <summary>The player's commands of this tick.</summary>
    InputEntity input { get; }
    UserEntity entity { get; }
    IQzRandomProvider random { get; }
    IRealm realm { get; }
    IClan? clan { get; }
    TrackSpace trackSpace { get; }
    TaskSpace taskSpace { get; }
    ShopSpace shopSpace { get; }
}

public interface IClan
{
    ClanEntity entity { get; }
    ClanMemberSpace memberSpace { get; }
    BuildingSpace buildingSpace { get; }
}
