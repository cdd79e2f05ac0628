using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ChatListView : ListStructView<ChatMessage, ChatListPresenter, ChatTextRowPresenter, ChatTextRowView>
{
    // In units. Whoever has scrolled up by less still reads the newest line.
    private const float NearEnd = 20;

    private ScrollView? _window;
    private ChatMessage? _newest;
    private bool _isWritten;

    /// <param name="isOnPicture">The rows lie on the game's picture.</param>
    public static ChatListView Build(bool isOnPicture)
    {
        var list = new ChatListView { itemTemplate = new Template("Line", () => ChatTextRowView.Build(isOnPicture)) };
        var rows = new SceneObject("Lines")
        {
            parts = { list, new StackLayout { stretches = !isOnPicture, spacing = isOnPicture ? Spacing.Xs : Spacing.S }, new SizeFitter() },
        };
        list.container = rows.transform;

        // The newest line stays where it is, and the others move up.
        (rows.rect.anchorMin, rows.rect.anchorMax, rows.rect.pivot) = (Vector2.Zero, new Vector2(1, 0), Vector2.Zero);
        rows.rect.sizeDelta = Vector2.Zero;
        return list;
    }

    /// <summary>What the player sees of the lines at a time.</summary>
    public SceneObject BuildWindow(Rect place)
    {
        // Few lines fill it too: otherwise each new one would push the others out at the top, and all would slide back.
        sceneObject.Add(new LayoutElement { minHeight = place.height });
        sceneObject.rect.sizeDelta = new Vector2(0, place.height);
        _window = new ScrollView { content = sceneObject.rect };
        return new SceneObject("Lines") { parts = { new ClipMask(), new Image { color = default }, _window }, children = { this } }.At(place);
    }

    public override void OnChanged()
    {
        // With its window: that of the other chat lies below, and would get neither wheel nor drag.
        (_window?.sceneObject ?? sceneObject).SetActive(_presenter.isVisible);
        if (!_presenter.isVisible)
            return;

        base.OnChanged();
        _isWritten = true;
    }

    /// <summary>For players who open the chat or say something.</summary>
    public void ShowNewest()
    {
        sceneObject.rect.anchoredPosition = Vector2.Zero;
        _newest = null;
    }

    protected override void OnEnabled() => ShowNewest();

    // By now all rows have their texts, and the frame is not drawn yet.
    protected override void OnLateUpdate()
    {
        if (!_isWritten || _window is null)
            return;

        // The list grows at its lower end. Whoever has scrolled up goes on reading the same lines.
        _isWritten = false;
        if (_newest is { } newest && sceneObject.rect.anchoredPosition.Y < -NearEnd)
            _window.Shift(new Vector2(0, -MeasureBelow(newest)));
        _newest = _presenter.itemsCount > 0 ? _presenter.GetItemPresenter(_presenter.itemsCount - 1).value : null;
    }

    /// <summary>How much room the lines below one take.</summary>
    private float MeasureBelow(ChatMessage line)
    {
        LayoutPass.Rebuild(sceneObject.rect);
        for (var i = _presenter.itemsCount - 1; i >= 0; i--)
        {
            if (_presenter.GetItemPresenter(i).value == line)
                return container.children[i].transform.localPosition.Y + container.children[i].rect.localMin.Y;
        }

        return 0;
    }
}

public sealed class ChatTextRowView : ListStructItemView<ChatMessage, ChatTextRowPresenter>
{
    public required TextLabel message { get; init; }

    public static SceneObject Build(bool isOnPicture)
    {
        var label = PanelParts.Paragraph(isOnPicture ? Ink.Small : Ink.Body);
        label.hasTags = true;
        var line = isOnPicture ? LayOnGlass(label) : label.sceneObject;
        line.Add(new ChatTextRowView { message = label, root = line });
        return line;
    }

    protected override void OnValueChanged() => message.text = _presenter.msgLabel;

    // Some floors are as light as the letters.
    private static SceneObject LayOnGlass(TextLabel label) => new("Line")
    {
        parts = { new StackLayout { padding = new Margins(Spacing.S, Spacing.Xs, Spacing.S, Spacing.Xs) } },
        children = { HudParts.GlassPanel(Round.Small).Everywhere().Unarranged(), label },
    };
}
