/*
 * Queues announcements and hands them to the view one at a time. BannerSystem calls TryPlay when
 * nothing covers the screen; the presenter then sets current, starts the view and the sound, and
 * refuses further banners until the view reports back through OnPlayed.
 */
using Ostrel;
using TarvexLib;

namespace Game;

/// <summary>Large announcements, one after the other.</summary>
public sealed class BannerPresenter(TarvexAppFlow flow) : TarvexSingleReactivePresenter<BannerView>(flow.rps), IBannerPresenter
{
    private const int MaxQueueSize = 3;

    private readonly Queue<BannerData> _queue = new();
    private bool _isBlocked;

    public BannerData? current { get; private set; }
    public bool isPlaying { get; private set; }
    public bool hasBannersToShow => _queue.Count > 0 && !_isBlocked;

    /// <summary>
    /// Blocking only turns hasBannersToShow off, which BannerSystem asks before it calls TryPlay.
    /// Banners can still be queued meanwhile, and one that is playing goes on.
    /// </summary>
    public void SetBlocked(bool isBlocked) => _isBlocked = isBlocked;

    public void Enqueue(
        string title, string desc, string snd, IReadOnlyList<string> messages, IReadOnlyList<BannerParameter> parameters,
        BannerViewType viewType)
    {
        // The oldest waiting banner makes room: with A, B and C in the queue, adding D leaves B, C
        // and D.
        if (_queue.Count == MaxQueueSize)
            _queue.Dequeue();
        _queue.Enqueue(new BannerData(title, desc, snd, viewType, messages, parameters));
    }

    public void TryPlay()
    {
        if (isPlaying || !_queue.TryDequeue(out var banner))
            return;

        // Must be set before Play, which reads its texts from here.
        current = banner;
        if (_view is null)
            return;

        _view.Play();
        flow.soundManager.Play(banner.snd);
        isPlaying = true;
    }

    public void OnPlayed() => isPlaying = false;

    // The banner ends with its view: the next view begins with the next banner.
    protected override void OnDetached()
    {
        base.OnDetached();
        // Otherwise TryPlay would go on refusing, as the view that should call OnPlayed is gone.
        isPlaying = false;
    }

    /// <param name="desc">The large text.</param>
    public sealed record BannerData(
        string title, string desc, string snd, BannerViewType viewType, IReadOnlyList<string> messages,
        IReadOnlyList<BannerParameter> parameters);
}

public sealed class BannerSystem(BannerPresenter banners, ISceneManager scenes, TarvexPopupManager popups) : IExecuteSystem
{
    public void Execute()
    {
        // Behind a loading screen or a popup nobody would read them.
        if (banners.hasBannersToShow && !scenes.isLoading && !popups.isAnyOpened)
            banners.TryPlay();
    }
}
