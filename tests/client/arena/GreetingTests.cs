/*
 * Plays a whole game to check that a player entering the farm with something to lose is offered a
 * pocket, and only the first time. The popups are answered in their order: confirm, buy,
 * acknowledge. GoTo then leads home and back to the farm, where no popup may open.
 */
using Game.Tests.app;
using Tarvex.Testing;

namespace Game.Tests.arena;

/// <summary>
/// Each case gets its own instance and with it a fresh game, which Dispose ends.
/// </summary>
[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class GreetingTests : IDisposable
{
    private const uint Hunt = 32;

    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Test]
    public void WhereMuchIsLostASafePocketIsOfferedOnce()
    {
        _game.Start();
        _game.RunUntil(() => _game.isInArena);
        _game.Change(me =>
        {
            // The skip comes first; Hunt is then taken back from completed to active at step 1.
            _game.user.SkipStory();
            _game.user.taskSpace.EnsureEntity(Hunt).RemoveCompletedComp().SetActive().SetStep(1);
            // Exactly the price of one pocket: afterwards there is 1 pocket and 0 left.
            me.SetMoney(0, 50);
        });
        GoTo("farm_1");
        _game.RunUntil(() => _game.flow.popup.GetOpened<ConfirmImagePopupPresenter>() is not null);
        _game.Press(_game.flow.popup.GetOpened<ConfirmImagePopupPresenter>()!.okButton);
        // An opened popup may not have its button in the scene yet, so the wait is for the button.
        _game.RunUntil(() => _game.flow.popup.GetOpened<PocketPopupPresenter>()?.buyButton.isAttached == true);
        _game.flow.popup.GetOpened<PocketPopupPresenter>()!.buyButton.OnPointerClick();
        _game.RunUntil(() => _game.flow.popup.GetOpened<MessageImagePopupPresenter>()?.isAttached == true);
        _game.Press(_game.flow.popup.GetOpened<MessageImagePopupPresenter>()!.okButton);
        _game.RunUntil(() => !_game.flow.popup.isAnyOpened);
        Assert.That((_game.user.entity.pocketComp?.count, _game.user.entity.moneyComp!.chaching), Is.EqualTo((1, 0)));

        GoTo("home");
        GoTo("farm_1");
        // An absence cannot be waited for, so a popup gets a full second to appear.
        _game.Run(ms: 1000);
        Assert.That(_game.flow.popup.isAnyOpened, Is.False);
        Assert.That(_game.log.errors, Is.Empty);
    }

    private void GoTo(string pin)
    {
        var place = _game.core.refs.pinInfo.FindByIdent(pin)!.id;
        _game.Change(_ => _game.server.server.locations.Enter(_game.user, _game.user.realm.refs.pinInfoSpace.FindByIdent(pin)!));
        // The old arena may still be up right after Enter, so the pin is compared as well.
        _game.RunUntil(() => _game.isInArena && _game.core.world.me.pin!.id == place);
    }
}
