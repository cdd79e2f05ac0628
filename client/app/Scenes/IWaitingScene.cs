namespace Game;

/// <summary>A scene that is not worth seeing before its systems have run once.</summary>
public interface IWaitingScene
{
    Task viewReady { get; }
}
