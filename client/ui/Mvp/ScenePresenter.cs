using Ostrel;

namespace TarvexLib;

/// <summary>The systems that a scene adds to the game's loop while it is shown.</summary>
public interface IScenePresenter
{
    CompoundSystem beforeSystem { get; }
    CompoundSystem updateSystem { get; }
    CompoundSystem clientSystem { get; }
    CompoundSystem serverSystem { get; }
    CompoundSystem earlyUpdateSystem { get; }

    /// <summary>Closes what the scene itself has open. False if that is nothing.</summary>
    bool TryGoBack();
}

public abstract class ScenePresenter<TView> : TarvexSinglePresenter<TView>, IScenePresenter where TView : class, ITarvexView
{
    public CompoundSystem beforeSystem { get; } = new();
    public CompoundSystem updateSystem { get; } = new();
    public CompoundSystem clientSystem { get; } = new();
    public CompoundSystem serverSystem { get; } = new();
    public CompoundSystem earlyUpdateSystem { get; } = new();

    public virtual bool TryGoBack() => false;
}
