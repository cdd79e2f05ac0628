using System.Numerics;
using Vessel.Input;
using Vessel.Scene;

namespace Vessel.Ui;

/// <summary>One line of text that the player types.</summary>
public sealed class InputField : Widget, IPointerDown, IKeyboardTarget
{
    private const float BlinkTime = 1;

    private readonly HashSet<Key> _heldBefore = [];
    private string _text = "";
    private string _before = "";
    private int _caret;
    private double _blinkStart;
    private bool _isProposed;
    private bool _isSelected;
    private bool _isSelfSelected;
    private bool _isInterrupted;
    private bool _isWholeSelected;
    private Image? _line;

    /// <summary>With each letter, and when code sets another text.</summary>
    public VesselEvent<string> onChanged { get; } = new();

    /// <summary>When the player presses enter.</summary>
    public VesselEvent<string> onSubmit { get; } = new();

    /// <summary>When the player is done, by pressing enter or by turning to something else.</summary>
    public VesselEvent<string> onEndEdit { get; } = new();

    /// <summary>When a letter was typed that does not go in there.</summary>
    public VesselEvent onRefused { get; } = new();

    /// <summary>Whether the player goes on typing after pressing enter.</summary>
    public bool keepsOnSubmit { get; set; }

    /// <summary>The text is not the player's yet: their first letter takes the place of it all, unless they go to a place in it.</summary>
    public bool isProposed
    {
        get => _isProposed;
        set
        {
            _isProposed = value;
            _isWholeSelected = _isSelected && value && _text.Length > 0;
            Show();
        }
    }

    /// <summary>
    /// Takes the keyboard without a click, as soon as nothing lies above the field: the player has opened something to write there, or was interrupted.
    /// </summary>
    public bool isAwaited { get; set; }

    /// <summary>Where the tab key leads.</summary>
    public InputField? next { get; set; }

    /// <summary>Shows the text. A mask around it hides what does not fit.</summary>
    public TextLabel label { get; set; } = null!;

    /// <summary>Shows while there is no text.</summary>
    public SceneObject? placeholder { get; set; }

    /// <summary>The largest number of letters; 0 for no limit.</summary>
    public int limit { get; set; }

    /// <summary>Gives the letter to write for a typed one, or '\0' to refuse it.</summary>
    public Func<char, char>? filter { get; set; }

    public string text
    {
        get => _text;
        set
        {
            if (_text == value)
                return;

            Write(value);
            onChanged.Invoke(_text);
        }
    }

    /// <summary>
    /// Whether the keys are letters in this frame. Escape is not for a field that took the keyboard by itself, as long as nothing is written there:
    /// it means what lies around the field.
    /// </summary>
    internal bool isTyping => _isSelected && !(_isSelfSelected && (isProposed || _text == _before) && Controls.input.pressed.Contains(Key.Escape));

    private bool isOnTop
    {
        get
        {
            var middle = transform.ToWorld(new Vector3(rect.localMin + rect.size / 2, 0));
            return PointerRouter.Find<IKeyboardTarget>(UiWorld.FindTop(middle)) == sceneObject;
        }
    }

    /// <summary>Without telling anybody.</summary>
    public void SetSilently(string newText)
    {
        Write(newText);
        _before = _text;
    }

    public void OnPointerDown(Pointer pointer)
    {
        if (!canUse)
            return;

        _isSelfSelected = false;
        var place = label.rect.ToLocal(pointer.world.AsVector2()).X - label.rect.localMin.X;
        if (_isWholeSelected && place > label.WidthOf(_text))
            return;

        _isWholeSelected = false;
        _caret = 0;
        while (_caret < _text.Length && (label.WidthOf(_text.AsSpan(0, _caret)) + label.WidthOf(_text.AsSpan(0, _caret + 1))) / 2 < place)
            _caret++;
        if (_isSelected)
            Show();
    }

    public void OnSelected(bool isSelected)
    {
        // A window that still opens takes no clicks yet, but letters.
        if (isSelected && !canUse && !isAwaited)
        {
            Controls.Select(null);
            return;
        }

        var wasSelected = _isSelected;
        _isSelected = isSelected;
        _isWholeSelected = isSelected && isProposed && _text.Length > 0;
        _isSelfSelected = isAwaited;
        _heldBefore.Clear();
        _heldBefore.UnionWith(Controls.input.held);

        // Escape brings back what stood there when the typing began, also after an interruption.
        if (isSelected && !_isInterrupted)
            _before = _text;
        _isInterrupted = !isSelected && isAwaited;
        _caret = !isSelected ? 0 : Controls.pointer.isDown && !isAwaited ? _caret : _text.Length;
        Show();
        if (wasSelected && !isSelected)
            onEndEdit.Invoke(_text);
    }

    protected override void OnEnabled()
    {
        (label.fit, label.hasTags) = (TextFit.Free, false);
        if (_line is null)
        {
            _line = new Image { isTouchable = false };
            label.sceneObject.children.Add(new SceneObject("Caret") { parts = { _line } });
        }

        Show();
    }

    protected override void OnDisabled()
    {
        isAwaited = _isInterrupted = false;
        if (!_isSelected)
            return;

        // Disabled components are told nothing: when the field came back, it would write letters that also walk.
        _isSelected = false;
        Controls.Select(null);
    }

    protected override void OnUpdate()
    {
        if (!_isSelected)
            return;

        // The order of keys and letters within a frame is unknown. Whoever corrects a letter deletes first.
        var input = Controls.input;
        if (IsPressed(Key.Backspace) && (_isWholeSelected || _caret > 0))
            Replace(_caret - 1, 1, "");
        if (IsPressed(Key.Delete) && (_isWholeSelected || _caret < _text.Length))
            Replace(_caret, 1, "");
        MoveCaret();
        for (var i = CountOldLetters(input); i < input.typed.Count; i++)
            Type(input.typed[i]);
        _heldBefore.IntersectWith(input.held);

        if (input.pressed.Contains(Key.Enter))
        {
            onSubmit.Invoke(_text);
            _before = _text;
            if (!keepsOnSubmit)
                Controls.Select(null);
        }
        else if (input.pressed.Contains(Key.Escape))
        {
            text = _before;
            Controls.Select(null);
        }
        else if (input.pressed.Contains(Key.Tab) && next is not null)
        {
            // The next field may be updated later in this frame, and would write these letters once more.
            input.typed.Clear();
            Controls.Select(next.sceneObject);
        }

        _line!.isEnabled = _isSelected && (_isWholeSelected || (Time.realtime - _blinkStart) % BlinkTime < BlinkTime / 2);
    }

    protected override void OnLateUpdate()
    {
        if (!isAwaited || !isOnTop)
            return;

        // Not earlier in the frame: others have read its keys by now, and a letter that walks would also be written.
        Controls.Select(sceneObject);
        isAwaited = false;
    }

    private static bool IsPressed(Key key) => Controls.input.pressed.Contains(key) || Controls.input.repeated.Contains(key);

    /// <summary>
    /// How many of the frame's letters come from keys that went down before the field had the keyboard, for example to walk. They repeat until they are
    /// let go, or another key writes.
    /// </summary>
    private int CountOldLetters(InputState input)
    {
        if (_heldBefore.Count == 0)
            return 0;

        // Only keys before escape write letters.
        var count = input.typed.Count;
        foreach (var key in input.pressed)
            count -= key < Key.Escape ? 1 : 0;
        return Math.Max(0, count);
    }

    private void Write(string newText)
    {
        _text = limit > 0 && newText.Length > limit ? newText[..limit] : newText;
        _caret = Math.Min(_caret, _text.Length);
        Show();
    }

    private void Type(char letter)
    {
        // Half of a surrogate pair would be left behind when the other half is deleted, and the font has none of these letters anyway.
        if (char.IsControl(letter))
            return;

        letter = char.IsSurrogate(letter) || limit > 0 && _text.Length >= limit && !_isWholeSelected ? '\0' : filter?.Invoke(letter) ?? letter;
        if (letter == '\0')
            onRefused.Invoke();
        else
            Replace(_caret, 0, letter.ToString());
    }

    private void MoveCaret()
    {
        int? caret = IsPressed(Key.Left) ? _caret - 1
            : IsPressed(Key.Right) ? _caret + 1
            : IsPressed(Key.Home) ? 0
            : IsPressed(Key.End) ? _text.Length
            : null;
        if (caret is not { } place)
            return;

        (_caret, _isWholeSelected) = (Math.Clamp(place, 0, _text.Length), false);
        Show();
    }

    private void Replace(int start, int count, string letters)
    {
        if (_isWholeSelected)
            (start, count) = (0, _text.Length);
        isProposed = false;
        _caret = start + letters.Length;
        text = _text.Remove(start, count).Insert(start, letters);
        Show();
    }

    private void Show()
    {
        if (_line is null)
            return;

        const float width = 3;
        label.text = _text;
        placeholder?.SetActive(_text.Length == 0);
        _line.isEnabled = _isSelected;
        _blinkStart = Time.realtime;

        var place = label.WidthOf(_text.AsSpan(0, _caret));
        var line = _line.rect;
        (line.anchorMin, line.anchorMax, line.pivot) = (new Vector2(0, 0.5f), new Vector2(0, 0.5f), new Vector2(0, 0.5f));
        line.sizeDelta = new Vector2(_isWholeSelected ? label.WidthOf(_text) : width, label.fontSize * 1.2f);
        line.anchoredPosition = new Vector2(_isWholeSelected ? 0 : place, 0);
        _line.color = _isWholeSelected ? label.color with { a = 80 } : label.color;

        // The caret stays within the room that the label has below its parent.
        if (label.transform.parent?.rect is not { } room)
            return;

        var shift = MathF.Min(0, room.size.X - place - 2 * width);
        label.rect.offsetMin = label.rect.offsetMin with { X = shift };
    }
}
