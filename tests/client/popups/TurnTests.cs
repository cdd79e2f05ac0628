/*
 * Checks what happens when the same window is asked for twice in a row: news must be shown twice,
 * one after the other, while questions, messages and windows that are asked for come once. Each
 * row of the table names a window, how to show it and how often it must appear.
 */
using Game.Tests.arena;
using Tarvex.Core;
using TarvexLib;

namespace Game.Tests.popups;

public sealed class TurnTests : PlayerTests
{
    [Test]
    public void WhatTellsSomethingWaitsForItsTurnAndWhatIsAskedForTwiceComesOnce()
    {
        var (factory, popups) = (_game.flow.popupFactory, _game.flow.popup);
        // ShowGatcha needs a bank entry that has a gacha. The two ShowTradeResult rows differ by
        // one more text, which turns the news into a question.
        var box = _game.core.refs.bankInfo.First(info => info.gacha is not null);
        (string popup, Func<Task> show, int times)[] table =
        [
            ("a draw", () => factory.ShowGatcha(box, [new InventoryStack(1, 1)]), 2),
            ("a purchase", () => factory.ShowMessageImage("", "", "", scale: 1), 2),
            ("presents", () => factory.ShowDiaryMultiAwardResult([]), 2),
            ("a deal", () => factory.ShowTradeResult(1, 1, "", "", ""), 2),
            ("no connection", () => factory.ShowConnectionError(hasOthers: false), 2),
            ("no connection here", () => factory.ShowConnectionError(hasOthers: true), 2),
            ("a message", () => factory.ShowMessage("", ""), 1),
            ("a question", () => factory.ShowConfirm("", ""), 1),
            ("a question about a deal", () => factory.ShowTradeResult(1, 1, "", "", "", ""), 1),
            ("a window", factory.ShowSettings, 1),
        ];
        foreach (var (popup, show, times) in table)
        {
            // Both calls come before any frame runs, so the second meets a window that is still on
            // its way.
            _ = (show(), show());
            var shown = 0;
            // Each round gives a window 500 ms to open, counts it and closes it. The limit of 5
            // ends the loop if one keeps coming back.
            for (_game.Run(ms: 500); shown < 5 && popups.GetOpened<TarvexPopupPresenter>() is { isAttached: true } open; _game.Run(ms: 500))
            {
                shown++;
                if (open.isImportant)
                    open.Hide();
                else
                    popups.HideAll();
            }

            Assert.That((shown, popups.isAnyOpened), Is.EqualTo((times, false)), popup);
        }

        // Rows that show once are expected to log this error for the refused second call; other
        // errors stay in the log.
        _game.log.errors.RemoveAll(error => error.StartsWith("Second show"));
    }
}
