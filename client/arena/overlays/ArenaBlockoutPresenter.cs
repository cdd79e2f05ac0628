using TarvexLib;

namespace Game;

public interface IArenaBlockoutView : ITarvexView
{
    void Play();
}

/// <summary>Covers the screen while the player is carried from one place to another.</summary>
public sealed class ArenaBlockoutPresenter : TarvexSinglePresenter<IArenaBlockoutView>
{
    public void Play() => _view?.Play();
}
