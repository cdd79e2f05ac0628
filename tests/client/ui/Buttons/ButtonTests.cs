/*
 * Checks how buttons answer the pointer: the events they tell, their scale and colours, and the
 * label of a close button. Build puts one button into two nested groups and writes its events into
 * _heard in the order they come. The tests send the pointer events by hand and read the scale from
 * the content object, not from the button.
 */
using TarvexLib;
using Vessel.Input;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.ui.Buttons;

public sealed class ButtonTests : ToolkitTests
{
    private const float Pressed = 0.95f;

    private readonly SceneObject _content = new("Content");
    private readonly List<string> _heard = [];
    private readonly CanvasGroup _outer = new();
    private readonly CanvasGroup _inner = new();
    private TarvexButton _button = null!;

    private float scale => _content.transform.localScale.X;

    [SetUp]
    public void Build()
    {
        _button = new TarvexButton { contentRoot = _content, hasScale = true };
        var button = new SceneObject("Button") { parts = { _button }, children = { _content } };
        var inner = new SceneObject("Inner") { parts = { _inner }, children = { button } };
        _ = new SceneObject("Outer") { parts = { _outer }, children = { inner } };
        _button.onDown.Add(() => _heard.Add("down"));
        _button.onUp.Add(() => _heard.Add("up"));
        _button.onClick.Add(() => _heard.Add("click"));
    }

    /// <summary>
    /// The last two numbers are the scale while pressed and after the release. A busy button still
    /// tells its events but stays small.
    /// </summary>
    [TestCase("", "down up click", Pressed, 1)]
    [TestCase("disabled", "", 1, 1)]
    [TestCase("busy", "down up click", Pressed, Pressed)]
    [TestCase("resting group", "", 1, 1)]
    [TestCase("resting group above one that ignores it", "down up click", Pressed, 1)]
    public void ClickIsToldAndShown(string state, string heard, float whilePressed, float after)
    {
        _button.isEnabled = state != "disabled";
        _button.isBusy = state == "busy";
        // Both resting states switch off the outer group. Only in the second does the inner group
        // ignore it, and then the button works again.
        _outer.isInteractable = !state.StartsWith("resting");
        _inner.ignoresParents = state.EndsWith("ignores it");

        _button.OnPointerDown(Controls.pointer);
        Assert.That(scale, Is.EqualTo(whilePressed));
        _button.OnPointerUp(Controls.pointer);
        _button.OnPointerClick(Controls.pointer);

        Assert.That(string.Join(' ', _heard), Is.EqualTo(heard));
        Assert.That(scale, Is.EqualTo(after));
    }

    [Test]
    public void ButtonThatWasHiddenUnderTheFingerComesBackUnpressed()
    {
        _button.OnPointerDown(Controls.pointer);
        // No release is sent after this. Ending isBusy while the button is hidden leaves the scale
        // alone; it is being shown again that resets it.
        _outer.sceneObject.SetActive(false);
        _button.isBusy = true;
        _button.isBusy = false;
        Assert.That(scale, Is.EqualTo(Pressed), "nobody sees it");

        _outer.sceneObject.SetActive(true);
        Assert.That(scale, Is.EqualTo(1));
    }

    [Test]
    public void PartsTakeTheColourOfTheState()
    {
        var image = new Image();
        var button = new PaintableButton { paintableElements = { new([image], Rgba.Hex(1), Rgba.Hex(2), Rgba.Hex(3)) } };
        _ = new SceneObject { parts = { image, button } };
        Assert.That(image.color, Is.EqualTo(Rgba.Hex(1)));

        button.OnPointerDown(Controls.pointer);
        Assert.That(image.color, Is.EqualTo(Rgba.Hex(3)));
        // The button is still held down here, so being disabled goes before being pressed. The
        // second colour belongs to disabled, the third to pressed.
        button.isEnabled = false;
        Assert.That(image.color, Is.EqualTo(Rgba.Hex(2)));
    }

    [Test]
    public void CloseButtonFollowsTheLanguage()
    {
        var langs = new TestLangs("Close");
        var label = new TextLabel();
        var button = new SceneObject { parts = { label, new CloseButton { closeLabel = label } } };
        Assert.That(label.text, Is.EqualTo("Close"));

        langs.Switch("Schließen");
        Assert.That(label.text, Is.EqualTo("Schließen"));
        // An inactive button keeps its text: the next switch of language does not reach the label.
        button.SetActive(false);
        langs.Switch("Fermer");
        Assert.That(label.text, Is.EqualTo("Schließen"));
    }
}
