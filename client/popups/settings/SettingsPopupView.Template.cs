/*
 * Builds the scene tree of the settings popup and returns its root, with the finished view
 * attached to it. Build first creates the controls, then hands out places by cutting strips from
 * two column rectangles, and small Add helpers put the controls into those strips. A cut returns
 * the strip and shrinks the rectangle it came from, so the order of the calls decides the order on
 * the screen. Bindings and most texts come later, from the presenter.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed partial class SettingsPopupView
{
    private const float RowHeight = 72;
    private const float ButtonHeight = 76;
    private const float IconSize = 36;

    private static readonly Vector2 Size = new(1356, 900);

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.Gear);
        var columns = window.content.Columns(2, Spacing.Xxl);
        var (left, right) = (columns[0], columns[1]);
        // Cut before the other rows, because the dropdown needs its field at construction and this
        // row must stay at the top of the column.
        var langRow = left.CutTop(RowHeight, Spacing.S);
        var langField = langRow.Inset(Spacing.S, Spacing.Xs);
        // Works on the inset copy, so langRow keeps its full size for the card and label placed
        // later. The field is the right 300 of the row.
        langField = langField.CutRight(300);

        var view = new SettingsPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title,
            healthPanel = UserHealthPanelView.Build(), moneyPanel = UserMoneyPanelView.Build(),
            langLabel = PanelParts.Text(Ink.Body),
            langDropdown = TarvexDropdownView.Build(LangExtensions.langInfos.Count, new Rect(0, 0, Size.X, Size.Y), langField),
            musicLabel = PanelParts.Text(Ink.Body), musicSlider = new Slider(),
            musicOffIcon = Icon(Sign.Close), musicOnIcon = Icon(Sign.Music),
            soundLabel = PanelParts.Text(Ink.Body), soundSlider = new Slider(),
            soundOffIcon = Icon(Sign.Close), soundOnIcon = Icon(Sign.Sound),
            notificationLabel = PanelParts.Text(Ink.Body), notificationToogle = TarvexToogleView.Build(Spacing.Touch),
            playerInfoLabel = PanelParts.Text(Ink.Body), playerInfoToogle = TarvexToogleView.Build(Spacing.Touch),
            graphicLabel = PanelParts.Text(Ink.Body), graphicToogle = TarvexToogleView.Build(Spacing.Touch),
            fpsLabel = PanelParts.Text(Ink.Body), fpsToogle = TarvexToogleView.Build(Spacing.Touch),
            vibroLabel = PanelParts.Text(Ink.Body), vibroToogle = TarvexToogleView.Build(Spacing.Touch),
            linkButton = ButtonParts.TextButton(ButtonKind.Second), linkIcon = Icon(Sign.Person),
            unlinkButton = ButtonParts.TextButton(ButtonKind.Second), unlinkIcon = Icon(Sign.Person),
            serverLabel = PanelParts.Text(Ink.Small), serverValueLabel = PanelParts.Text(Ink.Strong),
            changeServerButton = ButtonParts.TextButton(ButtonKind.Second),
            contactLabel = PanelParts.Text(Ink.Heading), helpButton = ButtonParts.TextButton(ButtonKind.Second),
            termsButton = ButtonParts.TextButton(ButtonKind.Second),
            discordBtn = LinkButton("Discord"), facebookBtn = LinkButton("Facebook"), twitterBtn = LinkButton("Twitter"),
            instagramBtn = LinkButton("Instagram"),
            idBtn = ButtonParts.IconButton(Sign.Book), idLabel = PanelParts.Text(Ink.Small), idValueLabel = PanelParts.Text(Ink.Strong),
            buildLabel = PanelParts.Text(Ink.Small), buildValueLabel = PanelParts.Text(Ink.Small),
        };

        // Later children are drawn over earlier ones, so cards go in before the controls that lie
        // on them.
        var parts = window.root.children;
        window.AddPlayer(view.healthPanel, view.moneyPanel, x: 440);
        parts.Add(Card(langRow));
        parts.Add(view.langLabel.sceneObject.At(langRow.Inset(Spacing.M, 0) with { width = 280 }));
        AddVolume(parts, left.CutTop(RowHeight), view.musicLabel, view.musicOffIcon, view.musicSlider, view.musicOnIcon);
        AddVolume(parts, left.CutTop(RowHeight, Spacing.S), view.soundLabel, view.soundOffIcon, view.soundSlider, view.soundOnIcon);
        foreach (var (label, toogle) in new[]
        {
            (view.playerInfoLabel, view.playerInfoToogle), (view.graphicLabel, view.graphicToogle), (view.fpsLabel, view.fpsToogle),
            // Last, so that they leave no gap where the device has no such thing.
            (view.notificationLabel, view.notificationToogle), (view.vibroLabel, view.vibroToogle),
        })
        {
            var row = left.CutTop(RowHeight, Spacing.S);
            var card = Card(row);
            // Show looks the card up by this label, so a label missing here would make it throw.
            view.cards.Add(label, card);
            parts.Add(card);
            row = row.Inset(Spacing.M, Spacing.Xs);
            // The inset leaves M at the right and the move gives back M - Xs, so the toggle ends
            // Xs from the card's edge, the same as above and below it.
            parts.Add(toogle.sceneObject.At(row.CutRight(TarvexToogleView.Width, Spacing.M).Moved(Spacing.M - Spacing.Xs, 0)));
            parts.Add(label.sceneObject.At(row));
        }

        AddValue(parts, right.CutTop(104, Spacing.S), view.idLabel, view.idValueLabel, view.idBtn, Spacing.Touch);
        AddValue(parts, right.CutTop(104, Spacing.M), view.serverLabel, view.serverValueLabel, view.changeServerButton, 200);
        // One strip for two buttons: both are placed on it, one over the other, so linking and
        // unlinking share the room of one row.
        var link = right.CutTop(ButtonHeight, Spacing.L);
        AddLink(parts, link, view.linkButton, view.linkIcon);
        AddLink(parts, link, view.unlinkButton, view.unlinkIcon);

        parts.Add(view.contactLabel.sceneObject.At(right.CutTop(44, Spacing.M)));
        AddButtons(parts, right.CutTop(ButtonHeight, Spacing.M), view.helpButton, view.termsButton);
        AddButtons(parts, right.CutTop(ButtonHeight, Spacing.M), view.discordBtn, view.facebookBtn);
        AddButtons(parts, right.CutTop(ButtonHeight, Spacing.M), view.twitterBtn, view.instagramBtn);
        // Cut from the bottom, so the build line stays at the foot of the column whatever the rows
        // above take.
        var build = right.CutBottom(32);
        parts.Add(view.buildLabel.sceneObject.At(build.CutLeft(160, Spacing.M)));
        parts.Add(view.buildValueLabel.sceneObject.At(build));

        // Its list covers the rows below it.
        parts.Add(view.langDropdown);
        window.root.Add(view);
        return window.root;
    }

    private static SceneObject Card(Rect place) =>
        PanelParts.Fill(ColorProvider.Get(Colors.Default.Unselected), Round.Card).sceneObject.At(place);

    private static Image Icon(Sign sign) => PanelParts.Sign(sign, ColorProvider.Get(Colors.Default.GreyLight));

    /// <summary>
    /// The name serves as both the caption and the object's name. OnChanged does not replace it, so
    /// it stays the same in every language.
    /// </summary>
    private static TarvexButton LinkButton(string name)
    {
        var back = PanelParts.Picture("button", ColorProvider.Get(Colors.Default.Ashe));
        back.isTouchable = true;
        back.sceneObject.children.Add(PanelParts.Text(Ink.Strong, TextAlign.Center, name).sceneObject.Everywhere(Spacing.S));
        var button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true };
        // The new object needs no variable: it is reached through the button's sceneObject, which
        // AddButtons later places.
        _ = new SceneObject(name) { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;
    }

    /// <summary>
    /// Lays out one volume row: 220 for the label, a slot for the off icon, a slot for the on icon
    /// at the far end, and the slider in what is left. Both slots must be cut before the slider is
    /// placed, or it would run under them.
    /// </summary>
    private static void AddVolume(ChildList parts, Rect row, TextLabel label, Image off, Slider slider, Image on)
    {
        row = row.Inset(Spacing.M, 0);
        parts.Add(label.sceneObject.At(row.CutLeft(220, Spacing.M)));
        parts.Add(off.sceneObject.At(Rect.Around(row.CutLeft(IconSize, Spacing.L).center, 26, 26)));
        parts.Add(on.sceneObject.At(Rect.Around(row.CutRight(IconSize, Spacing.L).center, IconSize, IconSize)));

        // A finger hits it anywhere within the row's height.
        var touch = PanelParts.Fill(default);
        touch.isTouchable = true;
        touch.sceneObject.Add(slider);
        var rail = PanelParts.Fill(KitColors.Black, Round.Small).sceneObject;
        var bar = PanelParts.Fill(ColorProvider.Get(Colors.Default.GreenLight), Round.Small).sceneObject;
        var handle = PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.GreenLight)).sceneObject;
        foreach (var line in new[] { rail, bar })
        {
            (line.rect.anchorMin, line.rect.anchorMax) = (new Vector2(0, 0.5f), new Vector2(1, 0.5f));
            // The anchors stretch from 0 to 1 across and meet at half height, so this gives the
            // full width of the touch area and a height of 16.
            line.rect.sizeDelta = new Vector2(0, 16);
            touch.sceneObject.children.Add(line);
        }

        touch.sceneObject.children.Add(handle.Hanging(new Vector2(0.5f), new Vector2(40)));
        handle.rect.pivot = new Vector2(0.5f);
        (slider.bar, slider.handle) = (bar.rect, handle.rect);
        parts.Add(touch.sceneObject.At(row));
    }

    /// <summary>
    /// The button's place is cut off first and the button centred in it; the label then gets the
    /// top 30 and the value the rest.
    /// </summary>
    private static void AddValue(ChildList parts, Rect row, TextLabel label, TextLabel value, Component button, float width)
    {
        parts.Add(Card(row));
        row = row.Inset(Spacing.M, Spacing.M);
        var place = row.CutRight(width, Spacing.M);
        parts.Add(button.sceneObject.At(Rect.Around(place.center, width, Spacing.Touch)));
        parts.Add(label.sceneObject.At(row.CutTop(30, Spacing.Xs)));
        parts.Add(value.sceneObject.At(row));
    }

    private static void AddLink(ChildList parts, Rect place, TarvexTextButton button, Image icon)
    {
        // The same margin on both sides keeps the caption centred although the icon stands on the
        // left.
        button.label.rect.Fill(Spacing.M + IconSize, KitSprites.ButtonEdge, Spacing.M + IconSize);
        // Centres the icon in the button's height less ButtonEdge: (76 - 36 - ButtonEdge) / 2 from
        // the top.
        button.back.sceneObject.children.Add(icon.sceneObject
            .At(new Rect(Spacing.L, (ButtonHeight - IconSize - KitSprites.ButtonEdge) / 2, IconSize, IconSize)));
        parts.Add(button.sceneObject.At(place));
    }

    /// <summary>
    /// Shares the row equally among the buttons. Places are fixed here, so a button hidden later
    /// leaves its column empty.
    /// </summary>
    private static void AddButtons(ChildList parts, Rect row, params ReadOnlySpan<Component> buttons)
    {
        foreach (var (i, place) in row.Columns(buttons.Length, Spacing.M).Index())
            parts.Add(buttons[i].sceneObject.At(place));
    }
}
