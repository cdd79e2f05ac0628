using System.Numerics;
using Game.Art.Vavs;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Shows the speaker beside what is said.</summary>
public sealed class DialogView : TarvexView<DialogPresenter>
{
    private const float Width = 1360;
    private const float Height = 300;
    private const float FigureSize = 480;
    private const float ButtonWidth = 196;

    private const float Turn = -20;

    private (Npc author, MeshInfo look, string? bag)? _shown;

    public required TextLabel author { get; init; }
    public required TextLabel text { get; init; }
    public required TarvexButton nextButton { get; init; }
    public required TextLabel nextButtonLabel { get; init; }
    public required TarvexButton skipButton { get; init; }
    public required TextLabel skipButtonLabel { get; init; }
    public required FigureStage stage { get; init; }

    public static DialogView Build()
    {
        var (next, nextLabel) = BuildButton(ButtonKind.First);
        var (skip, skipLabel) = BuildButton(ButtonKind.Second);
        var view = new DialogView
        {
            author = PanelParts.Text(Ink.Heading with { color = ColorProvider.Get(Colors.Default.Orange) }),
            text = PanelParts.Paragraph(Ink.Heading with { isBold = false }), nextButton = next, nextButtonLabel = nextLabel, skipButton = skip,
            skipButtonLabel = skipLabel, stage = FigureStage.Build("dialog_figure"),
        };

        var area = new Rect(0, 0, Width, Height).Inset(Spacing.Xl, Spacing.L);
        area.CutLeft(FigureSize - 2 * Spacing.Xxl, Spacing.M);
        var buttons = area.CutBottom(76, Spacing.S);
        var panel = PanelParts.Panel();
        panel.children.Add(view.author.sceneObject.At(area.CutTop(44, Spacing.S)));
        panel.children.Add(view.text.sceneObject.At(area));

        // Narrow, and at the left: at the right, one click too many would use up what lies in the quick slots, which come back there.
        panel.children.Add(next.sceneObject.At(buttons.CutLeft(ButtonWidth, Spacing.M)));
        panel.children.Add(skip.sceneObject.At(buttons.CutLeft(ButtonWidth)));
        panel.children.Add(view.stage.sceneObject.Hanging(Vector2.Zero, new Vector2(FigureSize), new Vector2(-Spacing.Xl, 0)));
        panel.Add(view);
        panel.Hanging(new Vector2(0.5f, 0), new Vector2(Width, Height), new Vector2(0, Spacing.Xxl));
        return view;
    }

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isVisible);
        if (!_presenter.isVisible)
        {
            Clear();
            return;
        }

        (author.text, text.text) = (_presenter.authorLabel, _presenter.textLabel);
        (nextButtonLabel.text, skipButtonLabel.text) = (_presenter.nextButtonLabel, _presenter.skipButtonLabel);
        var next = _presenter.author == Npc.Player ? (Npc.Player, _presenter.playerLook, _presenter.playerBag) : (_presenter.author, default, null);
        if (_shown == next)
            return;

        Clear();
        _shown = next;
        ShowFigure(next.Item1, next.Item2, next.Item3);
    }

    protected override void OnCreated() => sceneObject.SetActive(false);

    protected override void OnAttached()
    {
        base.OnAttached();
        Bind(nextButton.onClick, _presenter.OnNextClicked);
        Bind(skipButton.onClick, _presenter.OnSkipClicked);
    }

    protected override void OnDetached()
    {
        base.OnDetached();
        Clear();
    }

    private static (TarvexButton button, TextLabel label) BuildButton(ButtonKind kind)
    {
        var look = ButtonParts.EnabledLook(kind);
        var (back, label) = (PanelParts.Picture("button", look.back), PanelParts.Text(Ink.Strong with { color = look.body }, TextAlign.Center));
        back.isTouchable = true;
        back.sceneObject.children.Add(label.sceneObject.Everywhere(Spacing.S));
        var button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true };
        _ = new SceneObject("Button") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return (button, label);
    }

    private void ShowFigure(Npc speaker, MeshInfo look, string? bag)
    {
        var model = speaker switch
        {
            Npc.Guru => Characters.Build("NPC_Guru"),
            Npc.D1Big => Characters.Build("Mob_D1_Big"),
            Npc.Astronaut => Characters.Build("NPC_Astronaut"),
            Npc.Police => Characters.Build("NPC_Police_01"),
            _ => look.BuildBody(bag: bag),
        };
        stage.Show(model, Turn);
    }

    private void Clear()
    {
        stage.Clear();
        _shown = null;
    }
}
