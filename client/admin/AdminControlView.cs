using System.Globalization;
using System.Numerics;
using Ostrel;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>A row of the panel: what it is, and what one reads or clicks there.</summary>
public sealed class AdminControlView : Component
{
    private const float Height = 60;
    private const float RefreshSeconds = 0.5f;

    private double _nextRefresh;
    private Action? _refresh;

    public required AdminControlItem item { get; init; }

    /// <summary>What the row says at the right.</summary>
    public TextLabel value { get; } = PanelParts.Text(Ink.Strong, TextAlign.Right);

    /// <summary>Buttons, from left to right.</summary>
    public List<TarvexButton> buttons { get; } = [];

    public Slider? slider { get; private set; }
    public InputField? input { get; private set; }

    public static SceneObject Build(AdminControlItem item)
    {
        var view = new AdminControlView { item = item };
        var row = new SceneObject(item.label)
        {
            parts = { view, new LayoutElement { preferredHeight = Height } },
            children = { PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Slot).sceneObject.Everywhere() },
        };
        view.Fill(row);
        view._refresh?.Invoke();
        return row;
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
                AddButton(Sign.Back, () => combo.choice.Turn(-1));
                AddButton(Sign.Next, () => combo.choice.Turn(1));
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
            row.children.Add(buttons[i].sceneObject.Hanging(new Vector2(1, 0.5f), new Vector2(Height - 2 * Spacing.Xs), new Vector2(-Spacing.Xs - (buttons.Count - 1 - i) * Height, 0)));
    }

    private void AddButton(Sign sign, Action action)
    {
        var button = ButtonParts.IconButton(sign);
        buttons.Add(button);
        button.onClick.Add(() =>
        {
            action();
            _refresh?.Invoke();
            QzInject.Resolve<ISoundManager>()!.Play(SoundName.UiClick);
        });
    }

    private void AddSlider(SceneObject row, AdminSliderItem number)
    {
        var touch = PanelParts.Fill(default);
        touch.isTouchable = true;
        var (rail, bar) = (PanelParts.Fill(KitColors.Black, Round.Small).sceneObject, PanelParts.Fill(ColorProvider.Get(Colors.Default.GreenLight), Round.Small).sceneObject);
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
