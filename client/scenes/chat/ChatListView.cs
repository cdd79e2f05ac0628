using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class ChatListView : ListStructView<ChatMessage, ChatListPresenter, ChatTextRowPresenter, ChatTextRowView>
{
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
    public SceneObject BuildWindow() => new("Lines")
    {
        parts = { new ClipMask(), new Image { color = default }, new ScrollView { content = sceneObject.rect } }, children = { this },
    };

    public override void OnChanged()
    {
        sceneObject.SetActive(_presenter.isVisible);
        if (_presenter.isVisible)
            base.OnChanged();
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
