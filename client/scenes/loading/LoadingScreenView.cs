using TarvexLib;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public interface ILoadingScreenView : ITarvexView;

/// <summary>Its bar shows that time passes, and measures nothing.</summary>
public abstract class LoadingScreenView<T> : TarvexView<T>, ILoadingScreenView where T : LoadingScreenPresenter
{
    /// <summary>Progress per second.</summary>
    private const float PSpeed = 0.05f;

    /// <summary>Where it stops.</summary>
    private const float PMax = 0.97f;

    /// <summary>From here on (after five seconds, longer than usual) the label says that the server has not answered yet.</summary>
    private const float PTell = 0.25f;

    private float _progress;

    /// <summary>What hides the scene.</summary>
    public required Canvas shrinkCanvas { get; init; }

    /// <summary>What lies upon it.</summary>
    public required Canvas expandCanvas { get; init; }

    public required CanvasGroup rootCanvasGroup { get; init; }
    public required SceneObject rootTransform { get; init; }
    public required TextLabel progressLabel { get; init; }
    public required Image progressBarMask { get; init; }

    protected abstract float planeDistance { get; }
    protected abstract int layerOrder { get; }

    public override void OnChanged()
    {
        rootTransform.SetActive(_presenter.isVisible);
        rootCanvasGroup.alpha = _presenter.alpha;
        if (!_presenter.isVisible)
            _progress = 0;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        shrinkCanvas.SetCanvasRendering(planeDistance + 1, layerOrder - 1);
        expandCanvas.SetCanvasRendering(planeDistance, layerOrder);
        ShowProgress();
    }

    protected override void OnUpdate()
    {
        if (_presenter is { isVisible: false })
            return;

        if (_progress < PMax)
            _progress += MathF.Min(PSpeed * Time.deltaTime, 1 - _progress);
        ShowProgress();
    }

    private void ShowProgress()
    {
        progressBarMask.fillAmount = _progress;
        progressLabel.text = _progress > PTell && _presenter.isServerAwaited ? Lang.Tr(Terms.ServerWaiting) : $"{(int)(_progress * 100)}%";
    }
}
