namespace Game;

public enum BannerViewType
{
    Common = 0,
    LevelUp = 1,
    Diary = 2,

    /// <summary>Something is lost, or soon will be.</summary>
    Warning = 3,
}

/// <summary>Something that has changed, with its old and its new value.</summary>
public readonly record struct BannerParameter(string title, string prev, string next);

public interface IBannerPresenter
{
    /// <summary>Lets them wait.</summary>
    void SetBlocked(bool isBlocked);

    /// <summary>When too many wait, the oldest is dropped.</summary>
    /// <param name="desc">The large text.</param>
    void Enqueue(
        string title, string desc, string snd, IReadOnlyList<string> messages, IReadOnlyList<BannerParameter> parameters,
        BannerViewType viewType);
}
