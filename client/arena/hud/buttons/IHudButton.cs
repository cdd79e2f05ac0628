namespace Game;

/// <summary>A button that works by ticks: each press counts as a push in exactly one of them, however many or few run in a frame.</summary>
public interface IHudButton
{
    ButtonStatus GetStatus();

    /// <summary>Ends the tick.</summary>
    void FlushStatus();
}
