/*
 * Assembles the whole chat view in code and returns it ready to be attached. Build creates the
 * view with its lists, buttons, counters and tabs, then hangs them under two roots: the closed one
 * with the open button and the last lines, the opened one with a screen-wide shade and the panel.
 * BuildPanel, BuildOpenButton and BuildTab make the pieces. Both roots hang from one scene object
 * that carries the view, and OnChanged later shows one root or the other.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed partial class ChatView
{
    // Above the stick.
    private const float ButtonHeight = 344;
    private const float ClosedWidth = 480;

    private static readonly Vector2 PanelSize = new(680, 800);

    /// <summary>Covers the HUD, though most of it lies open.</summary>
    public static ChatView Build()
    {
        // The default colour is fully clear, so the shade draws nothing, but being touchable it
        // gives backgroundCloseButton a surface over the whole screen.
        var shade = PanelParts.Fill(default);
        shade.isTouchable = true;
        var view = new ChatView
        {
            input = InputParts.Input(TextValidation.ChatMessage), placeHolder = InputParts.Placeholder(),
            openedRoot = new SceneObject("Opened"), closedRoot = new SceneObject("Closed"),
            openedLocChatList = ChatListView.Build(isOnPicture: false), openedClanChatList = ChatListView.Build(isOnPicture: false),
            closedLocChatList = ChatListView.Build(isOnPicture: true), closedClanChatList = ChatListView.Build(isOnPicture: true),
            backgroundCloseButton = shade.sceneObject.Add(new TarvexButton()), closeButton = ButtonParts.IconButton(Sign.Close),
            openButton = BuildOpenButton(),
            chatCounterView = CounterView.Build(), chatLocCounterView = CounterView.Build(), chatClanCounterView = CounterView.Build(),
            tabs = [BuildTab(Sign.Globe), BuildTab(Sign.People)],
        };

        view.openButton.sceneObject.children.Add(view.chatCounterView);
        view.closedRoot.children.Add(view.openButton.sceneObject.Hanging(
            Vector2.Zero, new Vector2(Spacing.Touch), new Vector2(Spacing.Screen, ButtonHeight)));
        foreach (var list in new[] { view.closedLocChatList, view.closedClanChatList })
        {
            // The lists start above the open button: its offset from the bottom, then its height
            // of Spacing.Touch, then a gap of Spacing.M.
            var place = new SceneObject("Last lines") { children = { list } };
            view.closedRoot.children.Add(place.Hanging(
                Vector2.Zero, new Vector2(ClosedWidth, 0), new Vector2(Spacing.Screen, ButtonHeight + Spacing.Touch + Spacing.M)));
        }

        // The shade goes in before the panel so that the panel lies over it; the other way round,
        // the shade would take the presses meant for the panel.
        view.openedRoot.children.Add(shade.sceneObject.Everywhere());
        view.openedRoot.children.Add(BuildPanel(view));
        _ = new SceneObject("Chat")
        {
            parts = { view }, children = { view.closedRoot.Everywhere(), view.openedRoot.Everywhere() },
        }.Everywhere();
        return view;
    }

    private static SceneObject BuildPanel(ChatView view)
    {
        var panel = PanelParts.Panel();
        var rest = new Rect(0, 0, PanelSize.X, PanelSize.Y).Inset(Spacing.L, Spacing.L);
        // A cut takes a strip off the rectangle and leaves the remainder, so the order is the
        // layout: the head row from the top, the input row from the bottom, and the lists get what
        // is left between.
        var head = rest.CutTop(72, Spacing.M);
        panel.children.Add(view.closeButton.sceneObject.At(Rect.Around(head.CutRight(Spacing.Touch, Spacing.M).center, Spacing.Touch, Spacing.Touch)));
        panel.children.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(head));
        foreach (var (tab, place) in view.tabs.Zip(head.Inset(Spacing.Xs, Spacing.Xs).Columns(view.tabs.Length, Spacing.Xs)))
            panel.children.Add(tab.button.sceneObject.At(place));
        // The ChatType value is the index into tabs, so the order in Build must follow the enum,
        // or icons and counters land on the wrong chat.
        view.tabs[(int)ChatType.Location].button.sceneObject.children.Add(view.chatLocCounterView);
        view.tabs[(int)ChatType.Clan].button.sceneObject.children.Add(view.chatClanCounterView);

        panel.children.Add(InputParts.Field(view.input, view.placeHolder).At(rest.CutBottom(Spacing.Touch, Spacing.M)));
        panel.children.Add(PanelParts.Fill(KitColors.Black, Round.Slot).sceneObject.At(rest));
        foreach (var list in new[] { view.openedLocChatList, view.openedClanChatList })
            panel.children.Add(list.BuildWindow(rest.Inset(Spacing.M, Spacing.M)));

        panel.Add(new InputArea(view.input));
        return panel.Hanging(Vector2.Zero, PanelSize, new Vector2(Spacing.Screen));
    }

    private static TarvexButton BuildOpenButton()
    {
        var back = PanelParts.Picture("circle", KitColors.Black.Fade(0.72f));
        back.isTouchable = true;
        back.sceneObject.children.Add(PanelParts.Sign(Sign.Chat, KitColors.White).sceneObject.Everywhere(14));
        var button = new TarvexButton { contentRoot = back.sceneObject, hasScale = true };
        _ = new SceneObject("Open") { parts = { button }, children = { back.sceneObject.Everywhere() } };
        return button;
    }

    private static ChatTab BuildTab(Sign sign)
    {
        var touch = PanelParts.Fill(default);
        touch.isTouchable = true;
        var tab = new ChatTab(
            touch.sceneObject.Add(new TarvexButton()), PanelParts.Fill(ColorProvider.Get(Colors.Default.GreenLight), Round.Card),
            PanelParts.Sign(sign, KitColors.White));
        // The back is added before the icon and so lies under it; OnChanged shows it for the
        // selected tab.
        touch.sceneObject.children.Add(tab.back.sceneObject.Everywhere());
        touch.sceneObject.children.Add(tab.icon.sceneObject.Hanging(new Vector2(0.5f), new Vector2(36)));
        return tab;
    }
}
