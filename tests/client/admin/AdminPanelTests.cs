using Game.Tests.arena;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;

namespace Game.Tests.admin;

public sealed class AdminPanelTests() : PlayerTests(TarvexEnviroment.Dev)
{
    private AdminPopupView _panel = null!;

    [SetUp]
    public void OpenPanel()
    {
        _game.flow.popupFactory.ShowAdmin().Forget();
        _game.Run(ms: 600);
        _panel = QzInject.Resolve<TarvexAppView>()!.sharedSceneView.sceneObject.GetBelow<AdminPopupView>()!;
    }

    [Test]
    public void TheServerObeys()
    {
        var level = Find("Level");
        Assert.That(level.value.text, Is.EqualTo("1 (0 xp)"));
        Click(Find("+1k xp").buttons[0]);
        _game.RunUntil(() => me.growthComp!.xp == 1000);
        _game.Run(ms: 1000);
        Assert.That(level.value.text, Is.EqualTo("3 (1000 xp)"));

        Click(Find("Бессмертие").buttons[0]);
        _game.RunUntil(() => agent.immortalComp is not null);

        Click(_panel.tabs.views.First(tab => tab.label.text == "Тесты"));
        _game.Run(ms: 200);
        var mobs = Find("Mobs");
        Click(mobs.buttons[0]);
        _game.Run(ms: 200);
        Click(mobs.options[2]);
        Assert.That(((AdminComboBoxItem)mobs.item).choice.selectedIdx, Is.EqualTo(1));
        var count = field.entities.Count(entity => entity.mobComp is not null);
        Click(Find("Spawn mob").buttons[0]);
        _game.RunUntil(() => field.entities.Count(entity => entity.mobComp is not null) > count);
    }

    [Test]
    public void KeysAndTheLogSaveTheWayToIt()
    {
        Click(_panel.closeButton!);
        Change(() => me.SetHealth(20, 100));
        Controls.input.held.Add(Key.KeypadPlus);
        _game.RunUntil(() => me.healthComp!.val == me.healthComp.max);
        Controls.input.held.Clear();

        Controls.input.pressed.Add(Key.F5);
        _game.Run(ms: 20);
        Controls.input.pressed.Clear();
        _game.Run(ms: 100);
        Assert.That(Lang.Tr(Terms.UiClan), Is.EqualTo(Terms.UiClan));

        Change(() => _game.user.Track(TrackGroup.Level, TrackAction.Level, value: 7));
        Assert.That(_game.log.messages, Has.Some.Contains("Action: Level.Level").And.Some.Contains("  value: 7"));
    }

    [Test]
    public void AnythingCanBeHad()
    {
        Click(_panel.tabs.views[^1]);
        _game.Run(ms: 300);
        _panel.itemPanel.filter.text = " BUTTON pistol";
        _game.Run(ms: 300);
        Assert.That(_panel.itemPanel.items.views.Count(slot => slot.sceneObject.isActive), Is.GreaterThan(0).And.LessThan(10));
        Click(_panel.itemPanel.items.views[0]);
        _game.Run(ms: 300);
        Click(_panel.itemPanel.giveButton);
        _game.RunUntil(() => me.inventoryComp!.GetItemCount(_game.core.refs.itemInfo.FindByIdent("pistol_2")!.id) == 1);
    }

    private AdminControlView Find(string label) => _panel.controls.Single(row => row.item.label == label);
}
