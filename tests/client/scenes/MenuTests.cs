/*
 * Plays the menu of the arena's HUD in a whole game that the constructor brings into the arena,
 * once for each test. The tests call the menu's presenter directly and give it 400 ms to open
 * where they go on to use its rows. They cover what it shows, where it leads, how it closes and
 * how it hides the tutorial's hints. Two others look at single labels, the experience and the task
 * counter, and set the data for them by hand.
 */
using Game.Tests.app;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using TarvexLib;

namespace Game.Tests.scenes;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class MenuTests : IDisposable
{
    private readonly TestGame _game = new();

    public MenuTests()
    {
        _game.Start();
        _game.RunUntil(() => _game.flow.sceneManager is { isLoading: false, currentSceneType: SceneType.Arena });
    }

    private HudMenuPresenter menu => ((ArenaScenePresenter)_game.flow.sceneManager.currentScene!).buttonsMenu;

    public void Dispose() => _game.Dispose();

    [Test]
    public void MenuLeadsToAPopupAndCloses()
    {
        menu.OnOpenClicked();
        _game.Run(ms: 400);
        menu.rows.Single(row => row.term == Terms.UiSettings).button.OnPointerClick();
        _game.RunUntil(() => _game.flow.popup.IsOpened<SettingsPopupPresenter>());
        Assert.That(menu.isOpened, Is.False);
    }

    [Test]
    public void GoingBackClosesTheMenuBeforeTheGame()
    {
        menu.OnOpenClicked();
        // Not awaited and with no frame after it, so the menu must close within the call. Only the
        // second step back, with the menu already closed, may open a popup.
        _game.flow.OnBackPressed().Forget();
        Assert.That((menu.isOpened, _game.flow.popup.isAnyOpened), Is.EqualTo((false, false)));
        _game.flow.OnBackPressed().Forget();
        Assert.That(_game.flow.popup.isAnyOpened, Is.True);
    }

    [Test]
    public void NewPlayersSeeNothingThatIsLocked()
    {
        string[] first = [Terms.UiInventory, Terms.UiPatchnote, Terms.UiSettings, Terms.UiHudMenuCar, Terms.UiHudMenuPets];
        menu.OnOpenClicked();
        _game.Run(ms: 400);
        Assert.That(Visible(), Is.EqualTo(first));

        // The menu stays open here, so the locked rows have to appear without opening it again.
        _game.Change(_ => _game.user.SkipStory());
        Assert.That(Visible(), Is.EqualTo(menu.rows.Select(row => row.term)), "at once");

        string[] Visible() => [.. menu.rows.Where(row => row.button.isVisible).Select(row => row.term)];
    }

    /// <summary>
    /// The price is 1000: with 999 the popup stays and both name and money are kept, with 1000 the
    /// name changes and nothing is left.
    /// </summary>
    [TestCase(999u, false)]
    [TestCase(1000u, true)]
    public void NewNameCostsBollars(uint bollars, bool isEnough)
    {
        _game.Change(me => me.SetMoney(bollars, 0));
        var before = _game.core.world.me.name!.nick;
        menu.OnOpenClicked();
        _game.Run(ms: 400);
        menu.OnRenameClicked();
        var popup = _game.flow.popup.GetOpened<RenameWithPricePopupPresenter>()!;
        _game.RunUntil(() => popup.isAttached);
        popup.OnNameSubmit("Wool");
        // The name is checked before it can be bought, so the price button is pressed only after
        // it has passed.
        _game.RunUntil(() => popup.isNameOk);
        popup.priceButton.OnPointerClick();
        _game.Run(ms: 1000);

        Assert.That((popup.isAttached, _game.core.world.me.money!.bollars), Is.EqualTo((!isEnough, isEnough ? 0 : bollars)));
        Assert.That(menu.nickLabel, Is.EqualTo(isEnough ? "Wool" : before));
    }

    [Test]
    public void NothingPointsAtWhatLiesUnderTheMenu()
    {
        var tutor = _game.flow.tutor;
        // Waits for a hint first, since an empty list under the menu would otherwise prove
        // nothing.
        _game.RunUntil(() => tutor.hints.Count > 0);
        menu.OnOpenClicked();
        _game.Run(ms: 400);
        Assert.That(tutor.hints, Is.Empty);

        menu.OnCloseClicked();
        _game.RunUntil(() => tutor.hints.Count > 0);
    }

    [Test]
    public void ExperienceCountsFromTheStartOfTheLevel()
    {
        var levels = _game.core.refs.levelInfo;
        var (first, last) = (levels[2]!.level!, levels.Last());
        // 7 points past the start of level 2 show as 7 out of the distance to level 3. On the last
        // level there is no distance, so only the 1500 points above its start are shown.
        Assert.That(Describe(2, first.xp + 7), Is.EqualTo($"7 / {levels[3]!.level!.xp - first.xp}"));
        Assert.That(Describe(last.id, last.level!.xp + 1500), Is.EqualTo("1 500"), "there is nothing above it");
    }

    [Test]
    public void CounterCountsTasksThatWait()
    {
        // The tasks come from a separate world, so those of the running game do not count.
        var tasks = new TestMap().core.world.tasks;
        var counter = new TasksCounterPresenter(tasks, new ReactiveSystem(), _game.flow.rps);
        var badge = CounterView.Build();
        badge.Attach(counter);
        _game.Run(ms: 20);
        Assert.That(badge.counterRoot.isActive, Is.False);

        ((TaskSpace)tasks).EnsureEntity(1).SetUnacked();
        ((TaskSpace)tasks).EnsureEntity(2);
        // The ReactiveSystem made above is never run here, so the counter is told by hand to draw
        // again. Two tasks exist, but only the first is unacknowledged, hence "1".
        counter.SetDirty();
        _game.Run(ms: 20);
        Assert.That((badge.counterRoot.isActive, badge.counterLabel.text), Is.EqualTo((true, "1")));
    }

    /// <summary>
    /// Changes the client's own entity and redraws within the call. SetDirty must come before
    /// LateUpdate, or the label would keep its old text.
    /// </summary>
    private string Describe(uint level, uint xp)
    {
        ((UserEntity)_game.core.world.me).SetGrowth(xp, level);
        menu.SetDirty();
        _game.flow.LateUpdate();
        return menu.expValueLabel;
    }
}
