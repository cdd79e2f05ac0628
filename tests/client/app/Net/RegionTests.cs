/*
 * Follows a player whose login is refused, in a game with two regions. Declining the question
 * after the failure leads to the choice of servers, while agreeing tries the same one again.
 * Logins fail as long as game.refusal is set, and RunUntil carries the game on to the popup or
 * session that the next step needs.
 */
using System.Net.NetworkInformation;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.app.Net;

public sealed class RegionTests
{
    [TestCase(typeof(MaintenanceException))]
    [TestCase(typeof(TaskCanceledException), Description = "it is silent")]
    [TestCase(typeof(UpgradeException))]
    public void WhoseServerRefusesMayLookOnAnother(Type failure)
    {
        // Without a network the test counts as inconclusive, not as failed.
        Assume.That(NetworkInterface.GetIsNetworkAvailable());
        using var game = new TestGame(regions: [Regions.Europe, Regions.Asia]);
        game.runner.creds.SetCurrentRegion(Regions.Europe);
        game.refusal = () => (Exception)Activator.CreateInstance(failure)!;
        game.Start();
        game.RunUntil(() => game.flow.popup.IsOpened<ConfirmPopupPresenter>());
        // Cleared before the click, or the login on the newly chosen server would fail too.
        game.refusal = null;
        game.Press(game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.cancelButton);
        game.RunUntil(() => game.flow.popup.GetOpened<ServerPopupPresenter>() is { isAttached: true, isLoading: false });

        var servers = game.flow.popup.GetOpened<ServerPopupPresenter>()!;
        servers.OnCardClicked(servers.serverCards[1]);
        game.Press(servers.okBtn);
        game.RunUntil(() => game.core.sessionStatus == SessionStatus.Online);
        Assert.That(game.runner.region, Is.EqualTo(Regions.Asia));
    }

    [TestCase(typeof(MaintenanceException))]
    [TestCase(typeof(UnknownAccountException))]
    public void WhoIsAskedSomethingElseMeanwhileKeepsHisServer(Type failure)
    {
        Assume.That(NetworkInterface.GetIsNetworkAvailable());
        using var game = new TestGame(regions: [Regions.Europe, Regions.Asia]);
        game.runner.creds.SetCurrentRegion(Regions.Europe);
        game.refusal = () => (Exception)Activator.CreateInstance(failure)!;
        game.Start();
        // Opened before any login has been counted, so the failure finds a popup of the same type
        // already there.
        game.flow.popupFactory.ShowQuitAppDialog().Forget();
        game.RunUntil(() => game.logins > 0);
        game.Run(ms: 2000);
        Assert.That((game.runner.region, game.logins), Is.EqualTo((Regions.Europe, 1)));

        var quit = game.flow.popup.GetOpened<ConfirmPopupPresenter>()!;
        game.Press(quit.cancelButton);
        // Both popups are ConfirmPopupPresenter, so only the instance tells the new question from
        // the quit dialog.
        game.RunUntil(() => game.flow.popup.GetOpened<ConfirmPopupPresenter>() is { } question && question != quit);
        game.refusal = null;
        game.Press(game.flow.popup.GetOpened<ConfirmPopupPresenter>()!.okButton);
        game.RunUntil(() => game.core.sessionStatus == SessionStatus.Online);
        Assert.That(game.runner.region, Is.EqualTo(Regions.Europe));
    }
}
