/*
 * Plays the popup in which an existing player changes name and look, inside a whole game.
 * GoToTheBarber waits for the arena, opens the popup through the factory and lets it settle before
 * each test. The tests then check when a click on the shade closes it and what a new look costs.
 * Each test has its own game.
 */
using Game.Tests.app;

namespace Game.Tests.scenes;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class EditPlayerTests : IDisposable
{
    private readonly TestGame _game = new();
    private EditPlayerPopupPresenter _popup = null!;

    public void Dispose() => _game.Dispose();

    [SetUp]
    public void GoToTheBarber()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _popup = _game.flow.popupFactory.EditPlayer();
        _game.flow.popup.ShowPopup(_popup);
        _game.RunUntil(() => _popup.changeButtonPresenter.isAttached);
        _game.Run(ms: 100);
    }

    [TestCase("", false)]
    [TestCase("Wool", true)]
    public void AClickBesideTheWindowTakesNoNameAway(string typed, bool isOpen)
    {
        // With a name chosen but not yet paid for, the popup must stay open; with nothing typed,
        // the same click closes it.
        if (typed != "")
        {
            _popup.controlsPresenter.renameButtonPresenter.OnPointerClick();
            _game.RunUntil(() => _game.flow.popup.GetOpened<RenamePopupPresenter>() is { isAttached: true });
            var rename = _game.flow.popup.GetOpened<RenamePopupPresenter>()!;
            rename.OnNameSubmit(typed);
            _game.RunUntil(() => rename.isNameOk);
            _game.Press(rename.okButton);
            _game.Run(ms: 500);
        }

        _popup.OnShadeClicked();
        _game.Run(ms: 500);
        Assert.That(_popup.isAttached, Is.EqualTo(isOpen));
    }

    /// <summary>
    /// The price is 1000. With 999 the popup stays open, the money is untouched and the wool keeps
    /// colour 0; with 1000 nothing is left, the popup closes and the colour is 4.
    /// </summary>
    [TestCase(999, false)]
    [TestCase(1000, true)]
    public void NewLookCostsBollars(int bollars, bool isEnough)
    {
        Assert.That(_popup.changeButtonPresenter.isEnabled, Is.False, "nothing is different yet");
        // Set before the choice, so that the button judges the new look by this money.
        _game.Change(me => me.SetMoney((uint)bollars, 0));

        _popup.controlsPresenter.woolColorsPresenter.buttons[4].OnButtonClicked();
        _game.Run(ms: 100);
        _popup.changeButtonPresenter.OnPointerClick();
        _game.Run(ms: 1000);

        Assert.That(_game.core.world.me.look!.woolColor, Is.EqualTo(isEnough ? 4 : 0));
        Assert.That((_popup.isAttached, _game.core.world.me.money!.bollars), Is.EqualTo((!isEnough, isEnough ? 0 : (uint)bollars)));
        Assert.That(_game.flow.sceneManager.isLoading, Is.False, "the body is the same");
    }
}
