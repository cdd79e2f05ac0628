using TarvexLib;

namespace Game;

public interface IVignetteView : ITarvexView
{
    void Show();
    void Hide();
}

/// <summary>Warns of hits that could be missed: the rim of the screen turns red for a moment.</summary>
public sealed class DamageVignettePresenter : TarvexSinglePresenter<IVignetteView>
{
    public void TryShow() => _view?.Show();
    public void TryHide() => _view?.Hide();
}
