namespace Game;

/// <summary>What a button of the HUD is to the systems of one tick.</summary>
public enum ButtonStatus
{
    None = 0,
    Hold = 1,

    /// <summary>Pressed since the last tick, perhaps released again.</summary>
    Push = 2,
}

public static class ButtonStatusExtensions
{
    public static bool IsPressed(this ButtonStatus status) => status != ButtonStatus.None;
}
