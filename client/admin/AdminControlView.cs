using System.Globalization;
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>A row of the panel: what it is, and what one reads or clicks there.</summary>
public sealed class AdminControlView : Component
{
    private const float Height = 60;
    private const float OptionWidth = 264;
    private const float RefreshSeconds = 0.5f;

    private readonly SceneObject _options = new("Options")
    {
        parts = { new GridLayout { cellSize = new Vector2(OptionWidth, Height), spacing = Spacing.Xs } },
    };

    private double _nextRefresh;
    private Action? _refresh;

    public required AdminControlItem item { get; init; }

    /// <summary>What the row says at the right.</summary>
    public TextLabel value { get; } = PanelParts.Text(Ink.Strong, TextAlign.Right);

    /// <summary>Buttons, from left to right.</summary>
    public List<TarvexButton> buttons { get; } = [];

    /// <summary>What a list offers, once it has been opened. The first chooses nothing.</summary>
    public List<TarvexButton> options { get; } = [];

    public Slider? slider { get; private set; }
    public InputField? input { get; private set; }

    public static SceneObject Build(AdminControlItem item)
    {
        var view = new AdminControlView { item = item };
        var row = new SceneObject(item.label)
        {
            parts = { new LayoutElement { preferredHeight = Height } },
            children = { PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot).sceneObject.Everywhere() },
        };
        view._options.SetActive(false);
        view.Fill(row);
        view._refresh?.Invoke();
        return new SceneObject(item.label) { parts = { view, new StackLayout { stretches = true, spacing = Spacing.Xs } }, children = { row, view._options } };
    }

    protected override void OnUpdate()
    {
        if (_refresh is null || Time.time < _nextRefresh)
            return;

        _nextRefresh = Time.time + RefreshSeconds;
        _refresh();
    }

    private void Fill(SceneObject row)
    {
        var label = PanelParts.Text(Ink.Body, text: item.label);
        switch (item)
        {
            case AdminButtonItem button:
                AddButton(Sign.Next, button.action);
                break;
            case AdminLabelItem text:
                value.fit = TextFit.Free;
                _refresh = () => value.text = text.action().Replace('\n', ' ');
                break;
            case AdminCheckBoxItem box:
                AddButton(Sign.Check, () => box.setMethod(!box.getMethod()));
                _refresh = () => value.text = box.getMethod() ? "On" : "Off";
                break;
            case AdminComboBoxItem combo:
                AddButton(Sign.Down, () => ShowOptions(combo.choice));
                _refresh = () => value.text = combo.choice.name;
                break;
            case AdminSliderItem number:
                AddSlider(row, number);
                break;
            case AdminTextFieldItem field:
                AddField(row, field);
                break;
        }

        label.rect.Fill(Spacing.M, 0, Spacing.M, 0);
        value.rect.Fill(Spacing.M, 0, Spacing.M + buttons.Count * (Height + Spacing.Xs), 0);
        row.children.Add(label);
        row.children.Add(value);
        for (var i = 0; i < buttons.Count; i++)
            row.children.Add(buttons[i].sceneObject
                .Hanging(new Vector2(1, 0.5f), new Vector2(Height - 2 * Spacing.Xs), new Vector2(-Spacing.Xs - (buttons.Count - 1 - i) * Height, 0)));
    }

    private void AddButton(Sign sign, Action action)
    {
        var button = ButtonParts.IconButton(sign);
        buttons.Add(button);
        OnClick(button, action);
    }

    private void OnClick(TarvexButton button, Action action) => button.onClick.Add(() =>
    {
        action();
        _refresh?.Invoke();
        QzInject.Resolve<ISoundManager>()!.Play(SoundName.UiClick);
    });

    /// <summary>Opens the list below the row, or closes it again.</summary>
    private void ShowOptions(AdminChoice choice)
    {
        for (var i = options.Count - 1; i < choice.entries.Count; i++)
            AddOption(choice, i);
        _options.SetActive(!_options.isActive);
    }

    private void AddOption(AdminChoice choice, int index)
    {
        var face = PanelParts.Fill(ColorProvider.Get(Colors.Default.Ashe), Round.Slot);
        face.isTouchable = true;
        var button = new TarvexButton { contentRoot = face.sceneObject };
        face.sceneObject.Add(button);
        face.sceneObject.children.Add(PanelParts.Text(Ink.Small, TextAlign.Center, choice.GetName(index)).sceneObject.Everywhere(Spacing.S));
        _options.children.Add(face);
        options.Add(button);
        OnClick(button, () =>
        {
            choice.selectedIdx = index;
            _options.SetActive(false);
        });
    }

    private void AddSlider(SceneObject row, AdminSliderItem number)
    {
        var touch = PanelParts.Fill(default);
        touch.isTouchable = true;
        var (rail, bar) = (PanelParts.Fill(KitColors.Black, Round.Small).sceneObject,
            PanelParts.Fill(ColorProvider.Get(Colors.Default.GreenLight), Round.Small).sceneObject);
        slider = new Slider { minValue = number.min, maxValue = number.max, isWhole = number.type == AdminControlType.IntSlider, bar = bar.rect };
        touch.sceneObject.Add(slider);
        touch.sceneObject.children.Add(rail.Everywhere(20));
        touch.sceneObject.children.Add(bar.Everywhere(20));
        row.children.Add(touch);
        (touch.rect.anchorMin, touch.rect.anchorMax, touch.rect.sizeDelta) = (new Vector2(0.45f, 0), new Vector2(0.85f, 1), Vector2.Zero);
        slider.SetSilently(number.getMethod());
        slider.onChanged.Add(to =>
        {
            number.setMethod(MathF.Round(to, 2));
            _refresh!();
        });
        _refresh = () => value.text = number.getMethod().ToString("0.##", CultureInfo.InvariantCulture);
    }

    private void AddField(SceneObject row, AdminTextFieldItem field)
    {
        var place = new SceneObject("Field");
        input = InputParts.Input(place);
        row.children.Add(place);
        (place.rect.anchorMin, place.rect.anchorMax, place.rect.sizeDelta) = (new Vector2(0.45f, 0.1f), new Vector2(0.85f, 0.9f), Vector2.Zero);
        input.onSubmit.Add(text =>
        {
            value.text = field.action(text) ? "OK" : "?";
            input.SetSilently("");
        });
    }
}
