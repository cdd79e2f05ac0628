namespace Tarvex.Server;

/// <summary>While nothing can be saved, the log says so once, and those who play hear of it each minute; and when it works again.</summary>
public sealed class SavingNews(ServerRealm realm, IQzLogger logger)
{
    private static readonly uint Pause = TimeExtensions.InTicks(minutes: 1);

    private Tick? _nextNewsTick;
    private bool? _works;

    public void NoteSuccess()
    {
        if (_nextNewsTick is null)
            return;

        logger.Log("Everything is saved again");
        (_nextNewsTick, _works) = (null, true);
    }

    public void NoteFailure(Exception problem)
    {
        if (_nextNewsTick is null)
            logger.LogException(problem, "Nothing can be saved");
        if (_nextNewsTick > realm.ticker.currentTick)
            return;

        (_nextNewsTick, _works) = (realm.ticker.currentTick + Pause, false);
    }

    /// <summary>Call it once the events of the last tick are gone.</summary>
    public void Tell()
    {
        if (_works is not { } works)
            return;

        foreach (var user in realm.users)
            user.eventSpace.CreateEntity().SetSaving(works);
        _works = null;
    }
}
