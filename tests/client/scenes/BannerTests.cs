/*
 * Checks the order in which banners are shown and what holds them back. The constructor starts a
 * game and lets the banners of a new player run out, so each test begins with an empty queue.
 * Tests add banners through Announce or by changing the player on the server, then advance the
 * game and read the current one.
 */
using Game.Tests.app;
using TarvexLib;

namespace Game.Tests.scenes;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class BannerTests : IDisposable
{
    /// <summary>
    /// Longer than one banner lasts but shorter than two, so a run of this length moves on by
    /// exactly one.
    /// </summary>
    private const int BannerMs = 3100;

    private readonly TestGame _game = new();

    public BannerTests()
    {
        _game.Start();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });

        // The first task and what else a new player hears.
        _game.RunUntil(() => banners is { isPlaying: false, hasBannersToShow: false });
    }

    private BannerPresenter banners => _game.flow.sharedScenePresenter.banners;

    public void Dispose() => _game.Dispose();

    [Test]
    public void OldestOfFourWaitingBannersIsDropped()
    {
        Announce("playing");
        // The first banner must leave the queue before the others come, or it would be counted
        // among those waiting.
        _game.Run(ms: 100);
        foreach (var text in new[] { "1", "2", "3", "4" })
            Announce(text);

        var shown = new List<string>();
        // Reads first and runs afterwards. Three can wait, so "4" pushes out "1", and four rounds
        // show the one that played and the three left.
        for (var i = 0; i < 4; i++, _game.Run(BannerMs))
            shown.Add(banners.current!.desc);
        Assert.That(shown, Is.EqualTo(new[] { "playing", "2", "3", "4" }));
        Assert.That(banners.isPlaying, Is.False);
    }

    [Test]
    public void BlockedBannersWait()
    {
        banners.SetBlocked(true);
        Announce("later");
        _game.Run(ms: 200);
        Assert.That(banners.isPlaying, Is.False);

        banners.SetBlocked(false);
        _game.Run(ms: 200);
        Assert.That((banners.isPlaying, banners.current!.desc), Is.EqualTo((true, "later")));
    }

    [Test]
    public void BannersWaitUntilTheWindowsAreClosed()
    {
        // The window stays open, so its task is not awaited here.
        _game.flow.popupFactory.ShowSettings().Forget();
        Announce("read me");
        _game.Run(ms: 500);
        Assert.That(banners.isPlaying, Is.False);

        _game.flow.popup.HideAll();
        // Closing the windows is enough; the waiting banner needs no second call.
        _game.RunUntil(() => banners.isPlaying);
        Assert.That(banners.current!.desc, Is.EqualTo("read me"));
    }

    [Test]
    public void TasksThatBeginTogetherShareABanner()
    {
        // The level and the finished task are set before any frame runs, so the tasks they open
        // begin together.
        _game.user.entity.SetGrowth(_game.core.refs.levelInfo[2]!.level!.xp, 1);
        _game.user.taskSpace.EnsureEntity(4).SetCompleted();
        var shown = new List<BannerPresenter.BannerData>();
        // Waits for the first banner, then collects one per round until none plays; the limit of 5
        // ends a queue that does not run dry.
        for (_game.RunUntil(() => banners.isPlaying); banners.isPlaying && shown.Count < 5; _game.Run(BannerMs))
            shown.Add(banners.current!);

        var begun = new uint[] { 31, 32, 33, 44 }.Select(id => _game.core.refs.taskInfo[id]!.GetName());
        Assert.That(shown.Select(banner => banner.viewType), Is.EqualTo(new[] { BannerViewType.LevelUp, BannerViewType.Common }));
        // The first task's name is the description and the other three are messages, so four tasks
        // fill one banner.
        Assert.That(shown[1].messages.Prepend(shown[1].desc), Is.EqualTo(begun));
    }

    [Test]
    public void NewLevelIsAnnouncedOnce()
    {
        _game.user.entity.SetGrowth(_game.core.refs.levelInfo[2]!.level!.xp, 1);
        _game.RunUntil(() => banners.isPlaying);
        var level = banners.current!;
        Assert.That((level.viewType, level.desc, level.parameters.Single().title), Is.EqualTo((BannerViewType.LevelUp, "2", "Health")));

        _game.Run(BannerMs);
        // The last banner stays in current after it has ended, so isPlaying is what tells that
        // nothing followed.
        Assert.That((banners.isPlaying, banners.current), Is.EqualTo((false, level)));
    }

    /// <summary>
    /// The text becomes the description, by which the tests recognise a banner.
    /// </summary>
    private void Announce(string text) => banners.Enqueue("", text, SoundName.UiClick, [], [], BannerViewType.Common);
}
