using Game.Tests.arena;
using Tarvex.Core;
using Vessel.Input;

namespace Game.Tests.tutorial;

/// <summary>A new player in the airing cupboard who does nothing but what he is told to.</summary>
public sealed class FirstHourTests : PlayerTests
{
    private int checkpoint => _game.core.world.tasks.GetCheckpoint(1, 1);
    private PlayerPopupPresenter? bag => _game.flow.popup.GetOpened<PlayerPopupPresenter>();
    private TutorHint? hint => _game.flow.tutor.hints.Select(hint => (TutorHint?)hint).FirstOrDefault();

    [Test]
    public void HintsLeadThroughTheFirstPlace()
    {
        Assert.That(hint?.element, Is.EqualTo(TutorElementName.ArenaDpadButton));
        Controls.input.held.Add(Key.W);
        _game.Run(ms: 300);
        Controls.input.held.Clear();

        PutNear(field.FindByIdent("chest_1")!, distance: 1);
        Follow(until: 15);
        Follow(until: () => bag is null);
        Flatten("enemy_1", "enemy_2");
        Follow(until: 25);
        Follow(until: () => me.IsInStealth());
        Assert.That(me.equipmentComp!.slots[0].GetItemInfo()!.ident!.name, Is.EqualTo("bat_0"));

        Flatten("enemy_5");
        PutNear(field.FindByIdent("chest_2")!, distance: 1);
        Follow(until: 45);
        Follow(until: () => bag is null);
        _game.Run(ms: 300);
        Assert.That((hint?.element, _game.flow.lockManager.hasLock), Is.EqualTo((TutorElementName.ArenaGrenadeButton, false)));
    }

    [Test]
    public void WhereOneThingIsToBeDoneNothingElseCan()
    {
        PutNear(field.FindByIdent("chest_1")!, distance: 1);
        _game.Run(ms: 500);
        Assert.That(_game.flow.tutor.hints, Has.Member(new TutorHint(TutorElementName.ArenaInteractionButton, "Open the hamper", isOnly: true)));

        var before = agent.GetPosition();
        Controls.input.held.Add(Key.W);
        Click(view.inventoryButton);
        _game.Run(ms: 500);
        Assert.That((bag, agent.GetPosition()), Is.EqualTo((default(PlayerPopupPresenter), before)));
    }

    private void Flatten(params string[] names) => Change(() =>
    {
        foreach (var name in names)
            field.FindByIdent(name)!.SetHealth(0, 1);
    });

    private void Follow(int until) => Follow(() => checkpoint >= until);

    private void Follow(Func<bool> until)
    {
        for (var steps = 0; !until(); steps++)
        {
            Assert.That(steps, Is.LessThan(30), $"no way on from {hint} at {checkpoint}");
            if (hint is { } next && TutorElement.Find(next.element) is { } element)
            {
                if (next.from is { } source)
                    Drag(TutorElement.Find(source)!, element);
                else
                    Click(element);
            }

            _game.Run(ms: 500);
        }
    }
}
