/*
 * Drives buttons, sliders, scroll views and input fields as a player would, by pointer and
 * keyboard, and checks what they announce and show. Act from the base class and Type here each put
 * input into one frame and clear it afterwards; some tests fill Controls.input themselves because
 * they must ask Controls about that very frame before it is cleared. AddScrollView and AddField
 * build the widgets, and the handlers of a field write into one list, so the order of its events
 * can be compared too.
 */
using System.Numerics;
using Vessel.Input;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Vessel.Tests.Ui;

public sealed class WidgetTests : UiTests
{
    private const Key LeftShift = (Key)340;

    /// <summary>
    /// A group that is not interactable stops the button below it, unless the button's own group
    /// ignores its parents, as in the third case. The words of the case set the flags through
    /// StartsWith and EndsWith, so new cases need care with their wording.
    /// </summary>
    [TestCase("")]
    [TestCase("group")]
    [TestCase("group above another that ignores it")]
    [TestCase("button")]
    public void ClickCountsOnlyWhereNothingForbidsIt(string forbids)
    {
        var clicks = 0;
        var button = new Button { isInteractable = forbids != "button" };
        button.onClick.Add(() => clicks++);
        var group = new CanvasGroup();
        canvas.children.Add(new SceneObject
        {
            rect = { anchor = new Vector2(0, 1) }, parts = { group },
            children = { At(0, 0, 100, 100, new Image(), button, new CanvasGroup { ignoresParents = forbids.EndsWith("it") }) },
        });

        group.isInteractable = !forbids.StartsWith("group");
        Click(50, 50);
        Assert.That(clicks, Is.EqualTo(forbids is "" or "group above another that ignores it" ? 1 : 0));

        (group.isInteractable, button.isInteractable) = (true, true);
        // Matters for the cases that gave no click before: once everything is allowed again, the
        // same button must answer.
        Click(50, 50);
        Assert.That(clicks, Is.GreaterThan(0));
    }

    [Test]
    public void ToggleChangesWithEachClick()
    {
        var heard = new List<bool>();
        var toggle = new Toggle { mark = new SceneObject() };
        toggle.onChanged.Add(heard.Add);
        canvas.children.Add(At(0, 0, 100, 100, new Image(), toggle));
        Click(50, 50);
        Click(50, 50);
        // Neither line may be heard: the first is silent by its name, the second sets what is
        // already set. The mark must follow nevertheless.
        toggle.SetSilently(true);
        toggle.isOn = true;
        Assert.That(heard, Is.EqualTo(new[] { true, false }));
        Assert.That(toggle.mark.isActive);
    }

    [Test]
    public void SliderFollowsThePointerToItsEnds()
    {
        var heard = new List<float>();
        var slider = new Slider { maxValue = 10, isWhole = true };
        slider.onChanged.Add(heard.Add);
        canvas.children.Add(At(100, 0, 200, 50, new Image(), slider));
        // The slider spans 100 to 300, so 204 is 0.52 of it, 5.2 of 10 and, as a whole number, 5.
        // Beyond the ends the value stops at 10 and 0, even when the pointer has left the slider's
        // height, and letting go sets a value too.
        Press(204, 20);
        MoveTo(900, 20);
        Release(0, 500);
        Assert.That(heard, Is.EqualTo(new[] { 5f, 10, 0 }));
    }

    [Test]
    public void ScrollbarIsTakenWhereItIsPressed()
    {
        var bar = new Scrollbar { size = 0.25f, handle = new SceneObject().rect };
        canvas.children.Add(At(0, 0, 20, 400, new Image(), bar));
        Press(10, 10);
        Assert.That(bar.value, Is.EqualTo(1), "the handle is under the pointer already");
        // The handle takes a quarter of 400, which leaves 300 to travel. Going 150 down from the
        // top makes 0.5, and the handle's lower edge is then at 0.5 * 0.75 = 0.375 of the bar.
        MoveTo(10, 160);
        Assert.That(bar.value, Is.EqualTo(0.5f).Within(0.001));
        Assert.That(bar.handle!.anchorMin.Y, Is.EqualTo(0.375f).Within(0.001));
    }

    [Test]
    public void ListFollowsTheFingerRunsOnAndSpringsBack()
    {
        // The content is 1000 high in a window of 300, so it can move by 700. The normalized
        // position is 1 at the top and 0 at the end.
        var (view, content) = AddScrollView(height: 1000);
        Assert.That(view.normalizedPosition, Is.EqualTo(new Vector2(0, 1)));

        Press(50, 200);
        MoveTo(50, 150);
        MoveTo(50, 100);
        Assert.That(content.anchoredPosition.Y, Is.EqualTo(100));
        Assert.That(view.normalizedPosition.Y, Is.EqualTo(1 - 100 / 700f).Within(0.001));
        Release(50, 100);
        Loop.Step(0.1f);
        Assert.That(content.anchoredPosition.Y, Is.GreaterThan(100), "it runs on");

        view.StopMovement();
        view.normalizedPosition = new Vector2(0, 0);
        Press(50, 250);
        MoveTo(50, 50);
        // The finger goes 200 further from the end at 700, but the content follows by at most half
        // of that. After three seconds without the finger it must be back at exactly 700.
        Assert.That(content.anchoredPosition.Y, Is.InRange(701, 800), "it follows less and less");
        Release(50, 50);
        for (var i = 0; i < 30; i++)
            Loop.Step(0.1f);
        Assert.That(content.anchoredPosition.Y, Is.EqualTo(700));
    }

    [Test]
    public void AGrownListStaysUnderTheFinger()
    {
        var (view, content) = AddScrollView(height: 1000);
        Press(50, 200);
        MoveTo(50, 150);
        // Shift moves the content in the middle of a drag: 50 by the finger, 300 by the shift and
        // 1 by the finger make 351. Counted as a throw, 300 units within 0.1 seconds would be 3000
        // a second, far above the limit checked below.
        view.Shift(new Vector2(0, 300));
        MoveTo(50, 149);
        Assert.That(content.anchoredPosition.Y, Is.EqualTo(351));
        Release(50, 149);
        Assert.That(view.velocity.Y, Is.LessThan(500), "nobody has thrown it");
    }

    [Test]
    public void WheelStopsAtTheEnds()
    {
        var (view, content) = AddScrollView(height: 400);
        var places = new List<float>();
        view.onChanged.Add(place => places.Add(place.Y));
        for (var i = 0; i < 2; i++)
        {
            Controls.input.pointer = new Vector2(50, 50);
            Controls.input.wheel = new Vector2(0, -1);
            Loop.Step(0.1f);
        }

        Assert.That(content.anchoredPosition.Y, Is.EqualTo(100));
        // A single 0 was heard: the first notch already went the whole 100 to the end, and the
        // second changed nothing and so announced nothing.
        Assert.That(places, Is.EqualTo(new[] { 0 }));

        content.size = new Vector2(300, 100);
        Loop.Step(0.1f);
        for (var i = 0; i < 30; i++)
            Loop.Step(0.1f);
        Assert.That(content.anchoredPosition.Y, Is.Zero, "what fits stays at the top");
    }

    [Test]
    public void FieldTakesWhatItsFilterLetsThrough()
    {
        // The filter turns a letter into the one to be written, and '\0' refuses it. "1" and half
        // a surrogate pair are refused, which leaves AB. With the caret between them C and D fit
        // until the limit of 4, giving ACDB, and Backspace takes the D.
        var (field, heard) = AddField();
        (field.limit, field.filter) = (4, letter => char.IsLetter(letter) ? char.ToUpperInvariant(letter) : '\0');
        Click(50, 20);
        Type("a1b\uD83D");
        Type("", Key.Left);
        Type("cdef");
        Type("", Key.Backspace);
        Assert.That((field.text, field.label.text), Is.EqualTo(("ACB", "ACB")));

        Type("", Key.Enter);
        Type("x");
        Assert.That(heard, Is.EqualTo(new[] { "submit ACB", "end ACB" }), "then it takes no more");
    }

    [Test]
    public void AClickPutsTheCaretWhereOneSawTheLetter()
    {
        var (field, _) = AddField();
        // Sixty letters are far wider than the box. The click has to be measured against the text
        // as it was shown before, from its start, and not as it is shown once the field is chosen.
        field.text = new string('m', 60);
        Loop.Step(0.1f);
        Click(4, 20);
        Type("x");
        Assert.That(field.text, Does.StartWith("x"), "the field shows the end only once it is chosen");

        Click(900, 900);
        // Chosen without a click, the field puts the caret at the end.
        Controls.Select(field.sceneObject);
        Type("y");
        Assert.That(field.text, Does.EndWith("y"));
    }

    [Test]
    public void TurningAwayEndsTypingAndEscapeTakesItBack()
    {
        var (field, heard) = AddField();
        Click(50, 20);
        Type("one");
        Assert.That(Controls.IsHeld(Key.W), Is.False);
        Click(900, 900);
        Click(50, 20);
        Type(" two");
        Type("", Key.Escape);
        // Turning away keeps "one" and ends the typing. Escape puts back the text from before this
        // round of typing and ends it as well, so the same is heard twice, with no submit.
        Assert.That(heard, Is.EqualTo(new[] { "end one", "end one" }));
        Assert.That(field.text, Is.EqualTo("one"));
    }

    [Test]
    public void AFieldCanStayAfterEnterAndSaysWhatItDoesNotTake()
    {
        var (field, heard) = AddField();
        (field.keepsOnSubmit, field.limit, field.filter) = (true, 3, letter => letter == '!' ? '\0' : letter);
        field.onRefused.Add(() => heard.Add("refused"));
        Click(50, 20);
        // The letters of a frame are taken before its Enter, so "ab" is submitted. The field stays
        // chosen, hence no "end", and then takes "c" but refuses "d", which would be the fourth.
        Type("a!b", Key.Enter);
        Type("cd");
        Assert.That((field.text, string.Join(", ", heard)), Is.EqualTo(("abc", "refused, submit ab, refused")));
    }

    /// <summary>
    /// A click beside a proposed text leaves it proposed, so typing replaces it whole. A caret put
    /// before its first letter, or End, makes it ordinary text that is written into. End and
    /// Backspace act before the letters of their frame: otherwise the last case would give "tw".
    /// </summary>
    [TestCase(200, "two", Description = "beside it")]
    [TestCase(1, "twoone", Description = "before the first letter")]
    [TestCase(200, "onetwo", Key.End)]
    [TestCase(200, "two", Key.Backspace)]
    public void AProposedTextGivesWayUnlessOneGoesIntoIt(int x, string text, params Key[] keys)
    {
        var (field, _) = AddField();
        (field.text, field.isProposed, field.limit) = ("one", true, 6);
        Controls.Select(field.sceneObject);
        Click(x, 20);
        Type("two", keys);
        Assert.That(field.text, Is.EqualTo(text));

        Click(900, 900);
        Click(200, 20);
        // Typing has made the text ordinary, and Backspace takes one letter instead of the whole.
        Type("", Key.Backspace);
        Assert.That(field.text, Is.EqualTo(text[..^1]), "now it is the player's own");
    }

    [TestCase("ww", "")]
    [TestCase("wwa", "a", Key.A)]
    [TestCase("WW", "", LeftShift)]
    public void AKeyThatWalkedDoesNotWrite(string letters, string text, params Key[] pressed)
    {
        var (field, _) = AddField();
        // An awaited field takes the keyboard without a click. W is already down in that frame, so
        // the letters it repeats must not be written, not even when Shift goes down. A key that
        // goes down later, such as A in the second case, writes as usual.
        field.isAwaited = true;
        Controls.input.held.Add(Key.W);
        Type("");
        Type(letters, pressed);
        Assert.That(field.text, Is.EqualTo(text));

        Controls.input.typed.Add('w');
        Loop.Step(0.1f);
        Assert.That(field.text, Is.EqualTo(text), "once more before it was let go");
        Controls.input.Clear();
        Type("ww");
        Assert.That(field.text, Is.EqualTo(text + "ww"), "it went down anew");
    }

    /// <summary>Also in the frame in which the keyboard passes on.</summary>
    [TestCase("clicked"), TestCase("opened"), TestCase("clicked, hidden for a moment")]
    public void AKeyWritesOrSteersButNeverBoth(string deeds)
    {
        var (field, _) = AddField();
        field.isAwaited = deeds == "opened";
        if (deeds.EndsWith("moment"))
        {
            Click(50, 20);
            field.sceneObject.SetActive(false);
            field.sceneObject.SetActive(true);
        }

        // The frame is run by hand because Type would clear the input before IsPressed is asked.
        // The letter and the key must have one effect between them: either the text has a "w", or
        // the key counts as pressed for others.
        var input = Controls.input;
        input.pointerEvents.Add(new PointerEvent(0, deeds == "clicked", new Vector2(50, 20)));
        input.typed.Add('w');
        input.pressed.Add(Key.W);
        Loop.Step(0.1f);
        Assert.That(Controls.IsPressed(Key.W), Is.EqualTo(field.text == ""));
    }

    /// <summary>
    /// Escape belongs to the field once it was clicked or holds something written and not yet sent.
    /// A field that merely opened, was sent or emptied, or shows its text as proposed leaves the
    /// key to others. In each case nothing is selected afterwards.
    /// </summary>
    [TestCase("opened", true)]
    [TestCase("opened, written", false)]
    [TestCase("opened, written, sent", true)]
    [TestCase("opened, written, sent by a button", true)]
    [TestCase("opened, written, searched by a button", true)]
    [TestCase("opened, written, clicked around", false)]
    [TestCase("opened, clicked around", true)]
    [TestCase("opened, clicked", false)]
    [TestCase("clicked", false)]
    public void EscapeMeansTheFieldOrWhatLiesAroundIt(string deeds, bool isForOthers)
    {
        var (field, _) = AddField();
        canvas.children.Add(At(0, 100, 300, 300, new Image(), new InputArea(field)));
        (field.keepsOnSubmit, field.isAwaited) = (true, deeds.StartsWith("opened"));
        Loop.Step(0.1f);
        if (deeds.EndsWith("clicked"))
            Click(50, 20);
        if (deeds.Contains("written"))
            Type("a", deeds.EndsWith("sent") ? [Key.Enter] : []);
        // The field covers the top 40 units and the InputArea begins at 100, so y = 200 hits the
        // area around the field and y = 20 the field itself.
        if (deeds.EndsWith("button") || deeds.EndsWith("around"))
            Click(50, 200);
        if (deeds.Contains("sent by"))
            field.SetSilently("");
        field.isProposed = deeds.Contains("searched");
        Controls.input.pressed.Add(Key.Escape);
        Loop.Step(0.1f);
        Assert.That((Controls.IsPressed(Key.Escape), Controls.selected), Is.EqualTo((isForOthers, default(SceneObject))));
    }

    [Test]
    public void TabLeadsOnAndTakesNoLetterAlong()
    {
        var (name, about) = (AddField().field, AddField().field);
        name.next = about;
        // Both fields lie at the same place, so a click could not tell them apart.
        Controls.Select(name.sceneObject);
        Type("Sock");
        // The "s" still goes to the first field, as it comes in the frame in which Tab passes the
        // keyboard on.
        Type("s", Key.Tab);
        Loop.Step(0.1f);
        Type("Warm");
        Assert.That((name.text, about.text), Is.EqualTo(("Socks", "Warm")));
    }

    [Test]
    public void AWindowThatStillOpensTakesLettersAlready()
    {
        var (field, _) = AddField();
        field.sceneObject.Add(new CanvasGroup { isInteractable = false });
        // The group forbids the click, so "a" goes nowhere. Being awaited gives the field the
        // keyboard in spite of the group.
        Click(50, 20);
        Type("a");
        field.isAwaited = true;
        Loop.Step(0.1f);
        Type("b");
        Assert.That(field.text, Is.EqualTo("b"));
    }

    [Test]
    public void AClickAroundAFieldLetsOneWriteOn()
    {
        var (field, _) = AddField();
        canvas.children.Add(At(0, 100, 300, 300, new Image(), new InputArea(field)));
        Click(50, 20);
        Type("one");
        // Letters are typed while the pointer is still down on the area, so the field must keep
        // the keyboard from the press on, not just after the release.
        Press(50, 200);
        Type(" two");
        Release(50, 200);
        Assert.That(field.text, Is.EqualTo("one two"));

        Click(900, 900);
        Type("!");
        Assert.That(field.text, Is.EqualTo("one two"));
    }

    [Test, CancelAfter(5000)]
    public void EndlessTextIsShownWithoutDelay()
    {
        // Tags that never close and halves of surrogate pairs. Looking for a '>' from each '<' to
        // the end of the text would take some 3.75 billion steps.
        var label = new TextLabel { text = new string('<', 50_000) + new string('\uD800', 50_000), hasTags = true, fontSize = 22 };
        canvas.children.Add(At(0, 0, 500, 300, label));
        Assert.That(Draw(), Is.Not.Empty);
    }

    /// <summary>
    /// Letters and keys arrive in the same frame, and the field decides which act first. W is held
    /// in each of these frames, as by someone who walks while typing.
    /// </summary>
    private static void Type(string letters, params Key[] keys)
    {
        Controls.input.typed.AddRange(letters);
        Controls.input.pressed.UnionWith(keys);
        Controls.input.held.Add(Key.W);
        Loop.Step(0.1f);
        Controls.input.Clear();
    }

    private (ScrollView view, RectTransform content) AddScrollView(float height)
    {
        var content = new SceneObject("Content") { rect = { anchor = new Vector2(0, 1), sizeDelta = new Vector2(300, height) } };
        var view = new ScrollView { content = content.rect };
        var window = At(0, 0, 300, 300, new Image(), view, new ClipMask());
        window.children.Add(content);
        canvas.children.Add(window);
        // One frame lets the view lay itself out before a test reads or moves it.
        Loop.Step(0.1f);
        return (view, content.rect);
    }

    private (InputField field, List<string> heard) AddField()
    {
        var heard = new List<string>();
        var label = new TextLabel { align = TextAlign.Left };
        var field = new InputField { label = label };
        field.onSubmit.Add(text => heard.Add($"submit {text}"));
        field.onEndEdit.Add(text => heard.Add($"end {text}"));
        // Each field is put in the upper left corner, so a second one covers the first.
        var box = At(0, 0, 300, 40, new Image(), new ClipMask());
        var text = new SceneObject("Text") { parts = { label } };
        text.rect.Fill();
        box.children.Add(text);
        box.Add(field);
        canvas.children.Add(box);
        return (field, heard);
    }
}
