using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using Tarvex.Testing;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.popups;

/// <summary>A player with a clan writes into windows.</summary>
public sealed class TypingTests : PlayerTests
{
    private static readonly Dictionary<string, Func<PopupFactory, Task>> Windows = new()
    {
        ["a name"] = popups => popups.ShowRename("Wool"),
        ["another name"] = popups => popups.ShowRenameWithPrice("Wool"),
        ["a new clan"] = popups => popups.ShowClanCreate(),
        ["about the clan"] = popups => popups.ShowClanEdit(),
    };

    [Test]
    public void AClickBesideTheWindowTakesNothingAway([ValueSource(nameof(names))] string window)
    {
        Change(() =>
        {
            _game.user.SkipStory();
            me.SetGrowth(10000, 10).SetMoney(500, 0);
        });
        _game.core.ops.CreateClan("Socks", "", ClanImage.First, ClanAccess.Private);
        _game.Run(ms: 300);

        var closed = Windows[window](_game.flow.popupFactory);
        _game.Run(ms: 600);
        ClickBeside();
        Assert.That(closed.IsCompleted, Is.True, "nothing is lost");

        _game.flow.popup.HideAll();
        _game.Run(ms: 600);
        closed = Windows[window](_game.flow.popupFactory);
        _game.Run(ms: 600);
        var field = FindFields(QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject).Last(field => field.isInteractable);
        Click(field);
        Controls.input.typed.AddRange("Silk");
        _game.Run(ms: 20);
        Controls.input.typed.Clear();
        ClickBeside();
        Assert.That((closed.IsCompleted, field.text), Is.EqualTo((false, "Silk")));

        _game.flow.popup.OnBackClicked();
        _game.Run(ms: 600);
        Assert.That(closed.IsCompleted, Is.True);
    }

    private static IEnumerable<string> names => Windows.Keys;

    private static IEnumerable<InputField> FindFields(SceneObject root) => !root.isActive ? [] :
    [
        .. root.Get<InputField>() is { } field ? (InputField[])[field] : [],
        .. root.transform.children.SelectMany<SceneObject, InputField>(FindFields),
    ];

    private void ClickBeside()
    {
        Act(new(8, 400), true);
        Act(new(8, 400), false);
        _game.Run(ms: 600);
    }
}
