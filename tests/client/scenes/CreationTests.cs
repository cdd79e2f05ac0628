/*
 * Plays the creation screen in a whole game, from the proposed name to the entry into the first
 * arena. Begin starts the game and waits for the scene; the tests then work its presenters through
 * Choose and Rename, or send letters and keys through Type. Results are read from the controls,
 * from the popup and, once the player is created, from the game world. NUnit makes a new instance
 * for each test, so every test has its own game and server, and names taken in one are free in the
 * next.
 */
using Game.Tests.app;
using Tarvex.Core;
using TarvexLib;
using Vessel.Input;
using Vessel.Scene;

namespace Game.Tests.scenes;

[FixtureLifeCycle(LifeCycle.InstancePerTestCase)]
public sealed class CreationTests : IDisposable
{
    private readonly TestGame _game = new() { isCreationWatched = true };

    /// <summary>
    /// Looked up at each use, because a restart replaces the scene. The cast throws while another
    /// scene is showing.
    /// </summary>
    private CreationScenePresenter scene => (CreationScenePresenter)_game.flow.sceneManager.currentScene!;
    private EditControlsPresenter controls => scene.editControlsPresenter;

    public void Dispose() => _game.Dispose();

    [SetUp]
    public void Begin()
    {
        _game.Start();
        _game.RunUntil(() => _game.flow.sceneManager.currentScene is CreationScenePresenter);
        _game.Run(ms: 100);
    }

    [Test]
    public void PlayerGetsTheChosenNameFaceAndPerk()
    {
        // Six characters follow the prefix, none of them a small l or a capital I.
        Assert.That(controls.nick, Does.Match("^Vav_[^lI]{6}$"), "proposed and free");
        // The sex comes first, since the buttons for the faces depend on it.
        Choose(controls.sexPresenter, 1);
        Choose(controls.facesPresenter, 2);
        Choose(controls.woolColorsPresenter, 3);
        Choose(scene.perksSelectorPresenter, 2);
        Assert.That(scene.preview.meshNames[0], Is.EqualTo("Female_Head_02"));
        Assert.That(controls.facesPresenter.buttons[0].spriteName, Is.EqualTo("female_face_01"), "the faces are those of the sex");

        Rename("Wool");
        _game.Press(scene.createButton);
        _game.RunUntil(() => _game.isInArena);

        // Button indexes count from 0 and come back as the stored values: face 2, wool colour 3
        // and the third starting perk.
        var me = _game.core.world.me;
        Assert.That((me.name!.nick, me.look!.gender, me.look.face, me.look.woolColor), Is.EqualTo(("Wool", Gender.Female, 2u, 3u)));
        Assert.That(_game.core.world.perks.Select(perk => perk.id), Does.Contain(PerkExtensions.StartingPerks[2]));
        Assert.That(_game.log.errors, Is.Empty);
    }

    [Test]
    public void ChoicesOutliveABreakButNotTheAccount()
    {
        Choose(controls.facesPresenter, 2);
        Rename("Wool");
        var shape = FindShape();
        // A broken line must keep the name and face, whereas deleting the credentials below brings
        // a new account with a newly proposed name.
        _game.BreakLine();
        _game.Run(ms: 100);
        Assert.That((controls.nick, controls.facesPresenter.selectedValue), Is.EqualTo(("Wool", 2u)));
        Assert.That(FindShape(), Is.EqualTo(shape), "the new picture shows him too");

        _game.runner.DeleteCredsAndRestart();
        // Waiting for a name other than "Wool" keeps the old scene from ending the wait.
        _game.RunUntil(() => _game.flow.sceneManager.currentScene is CreationScenePresenter { editControlsPresenter.nick: not "Wool" });
        Assert.That(controls.nick, Does.StartWith("Vav_"));

        // Measures the look by the number of vertices in the body. The view is searched for at
        // each call, so a rebuilt one is found as well.
        int FindShape() => Loop.roots.Select(root => root.GetBelow<CreationSceneView>()).First(view => view is not null)!
            .body.playerMesh.mesh!.vertices.Length;
    }

    [Test]
    public void NameThatSomebodyHasIsNotAccepted()
    {
        _game.server.AddPlayer("Wool");
        controls.renameButtonPresenter.OnPointerClick();
        _game.RunUntil(() => _game.flow.popup.IsOpened<RenamePopupPresenter>());
        var popup = _game.flow.popup.GetOpened<RenamePopupPresenter>()!;
        // The proposed name is accepted first. Without this wait the next one could end before
        // "Wool" was even looked at.
        _game.RunUntil(() => popup.isNameOk);

        popup.OnNameSubmit("Wool");
        _game.RunUntil(() => !popup.isNameOk);
        _game.Press(popup.okButton);
        _game.Run(ms: 500);
        Assert.That((popup.isAttached, popup.messageLabel), Is.EqualTo((true, Lang.Tr(Terms.UiRenameTaken))));
    }

    [Test]
    public void TheFirstLetterReplacesTheProposedName()
    {
        controls.renameButtonPresenter.OnPointerClick();
        _game.RunUntil(() => _game.flow.popup.GetOpened<RenamePopupPresenter>() is { isNameOk: true });
        var popup = _game.flow.popup.GetOpened<RenamePopupPresenter>()!;
        _game.Run(ms: 500);
        // Two pieces show that only the first typing replaces the proposal: "Wo" takes its place
        // and "ol" is added to it.
        Type("Wo");
        Type("ol");
        Assert.That((popup.name, popup.messageLabel), Is.EqualTo(("Wool", "")), "it says nothing of half a name");

        Type("", Key.Enter);
        _game.RunUntil(() => popup.isNameOk);
        Assert.That(popup.messageLabel, Is.EqualTo(Lang.Tr(Terms.UiRenameFree)));
        // No button is pressed after Enter, so that key alone must both check the name and hand it
        // over.
        _game.RunUntil(() => controls.nick == "Wool");
    }

    [Test]
    public void ARefusedNameCanBeCorrectedAtOnce()
    {
        _game.server.AddPlayer("Wool");
        controls.renameButtonPresenter.OnPointerClick();
        _game.Run(ms: 40);
        Type("Wool", Key.Enter);
        _game.Run(ms: 1000);
        // The refused text stays in the field and is not replaced this time: "Wool" and "y" make
        // "Wooly".
        Type("y", Key.Enter);
        _game.RunUntil(() => controls.nick == "Wooly");
    }

    [Test]
    public void ChanceChangesEverythingButTheName()
    {
        // A set keeps each combination once. Of 20 draws more than 10 must differ, which leaves
        // room for chance repeats.
        var (nick, looks) = (controls.nick, new HashSet<(MeshInfo, uint)>());
        for (var i = 0; i < 20; i++)
        {
            controls.Randomize();
            looks.Add((controls.appearance, scene.perksSelectorPresenter.selectedValue));
        }

        _game.Run(ms: 100);
        Assert.That(looks, Has.Count.GreaterThan(10));
        Assert.That(controls.nick, Is.EqualTo(nick));
        Assert.That(_game.log.errors, Is.Empty, "each choice has its parts");
    }

    /// <summary>
    /// Letters and keys are there for one short run and then cleared, so that they are not taken
    /// twice; the longer run gives the popup time to react.
    /// </summary>
    private void Type(string letters, params Key[] keys)
    {
        Controls.input.typed.AddRange(letters);
        Controls.input.pressed.UnionWith(keys);
        _game.Run(ms: 20);
        Controls.input.Clear();
        _game.Run(ms: 200);
    }

    private void Choose(AppearanceSelectorPresenter selector, int index)
    {
        selector.buttons[index].OnButtonClicked();
        _game.Run(ms: 40);
    }

    /// <summary>
    /// The name must be free: the last wait ends only when the controls show it. The popup has to
    /// be attached before a name is submitted and the button pressed.
    /// </summary>
    private void Rename(string name)
    {
        controls.renameButtonPresenter.OnPointerClick();
        _game.RunUntil(() => _game.flow.popup.IsOpened<RenamePopupPresenter>());
        var popup = _game.flow.popup.GetOpened<RenamePopupPresenter>()!;
        _game.RunUntil(() => popup.isAttached);
        popup.OnNameSubmit(name);
        _game.Press(popup.okButton);
        _game.RunUntil(() => controls.nick == name);
    }
}
