/*
 * Loads the leaderboards once the view is attached and shows the winners on a small panel that
 * hangs over a place in the world. The presenter picks a week, gathers the nicks and hands over
 * one finished text; until then, or if there is nobody to name, the panel stays hidden. The view
 * knows the place only after Init and from then on converts it to a canvas position every frame.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Render;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public interface IArenaTopLeadeboardsView : ITarvexView
{
    void SetVisible(bool isVisible);
    void SetLabels(string text);
}

/// <summary>Names those who have won the boards of the last week.</summary>
public sealed class ArenaTopLeadeboardsPresenter(ILeaderboardApi lbApi) : TarvexSinglePresenter<IArenaTopLeadeboardsView>
{
    protected override void OnAttached()
    {
        base.OnAttached();
        // Attaching does not wait for the answer, so the panel is hidden first and filled later.
        Load().Forget();
    }

    private async Task Load()
    {
        _view?.SetVisible(false);
        var weeks = await lbApi.LoadLeaderboards();
        // The newest week is passed over and the one before it taken: keys 7, 8 and 9 give 8. With
        // fewer than two weeks there is nothing to show.
        if (weeks.Keys.OrderDescending().Skip(1).ToArray() is not [var last, ..])
            return;

        // Boards are ordered by key so that the names keep a stable order. Each board gives one
        // nick at most, the first with rank 1, and a board without one gives none. Who wins two
        // boards is named twice.
        var winners = weeks[last].OrderBy(board => board.Key)
            .SelectMany(board => board.Value.top.Where(it => it.rank == 1).Take(1)).Select(it => it.nick).ToList();
        if (winners.Count == 0)
            return;

        // The heading becomes the first line. The text is set before the panel is shown, so no old
        // text can be seen.
        _view?.SetLabels(string.Join('\n', winners.Prepend(Lang.Tr(Terms.ArenaLeaderbordsWinners))));
        _view?.SetVisible(true);
    }
}

public sealed class ArenaTopLeadeboardsView : TarvexView<ArenaTopLeadeboardsPresenter>, IArenaTopLeadeboardsView
{
    private static readonly Vector3 Above = new(0, 1.5f, 0);

    private Vector3 _place;
    private Canvas? _canvas;
    private Camera? _camera;

    public required TextLabel labels { get; init; }

    public static ArenaTopLeadeboardsView Build()
    {
        var view = new ArenaTopLeadeboardsView { labels = PanelParts.Text(Ink.SmallStrong, TextAlign.Center, fit: TextFit.Free) };
        // The panel grows in width with the names. The glass behind them is kept out of the
        // stacking, as it should fill the panel and not take a place in the row.
        var panel = new SceneObject("Winners")
        {
            parts = { view, new StackLayout { padding = new Margins(Spacing.M, Spacing.S, Spacing.M, Spacing.S) }, new SizeFitter { fitsWidth = true } },
            children = { HudParts.GlassPanel().Everywhere().Unarranged(), view.labels },
        };
        panel.rect.anchor = panel.rect.pivot = new Vector2(0.5f);
        return view;
    }

    public void Init(Vector3 place, Canvas canvas, Camera camera) => (_place, _canvas, _camera) = (place + Above, canvas, camera);

    public void SetVisible(bool isVisible) => sceneObject.SetActive(isVisible);

    public void SetLabels(string text) => labels.text = text;

    /// <summary>
    /// Done late in the frame, after ordinary updates, so that the panel keeps to its place when
    /// the camera has moved.
    /// </summary>
    protected override void OnLateUpdate()
    {
        if (_canvas is not null && _camera is not null)
            transform.position = _canvas.PositionFromTransfToRectTransf(_place, _camera);
    }
}
