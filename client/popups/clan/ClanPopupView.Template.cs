/*
 * Builds the scene of the clan window: tabs with their pages at the left, the chat at the right.
 * Build creates the parts, cuts the content into places, and leaves the pages to BuildTabs and the
 * chat to BuildChat. Each cut shrinks the rectangle it is called on, so the order of the calls
 * decides where things land. The root that is returned carries the view.
 */
using System.Numerics;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed partial class ClanPopupView
{
    /// <summary>
    /// Width of the column with the tabs and their pages. The chat gets what is left of the window.
    /// </summary>
    private const float ListWidth = 820;
    private const float ButtonHeight = 84;
    private const float EmblemSize = 160;

    private static readonly Vector2 Size = new(1728, 968);

    public static SceneObject Build()
    {
        var window = new Window(Size, Sign.People);
        // Made before the view, because the pool of tab buttons needs its transform as parent.
        var tabs = new SceneObject("Tabs");
        var view = new ClanPopupView
        {
            closeButton = window.closeButton, titleLabel = window.title, healthPanel = UserHealthPanelView.Build(), moneyPanel = UserMoneyPanelView.Build(),
            tabs = new ListViewPool<BaseIconTabButtonView> { template = BaseIconTabButtonView.template, parent = tabs.transform },
            membersTab = new SceneObject("Members"), requestsTab = new SceneObject("Requests"), infoTab = new SceneObject("About"),
            members = ClanListView.Build(), requests = ClanListView.Build(), requestInfoLabel = PanelParts.Paragraph(Ink.Body),
            noRequestInfoLabel = PanelParts.Text(Ink.Heading, TextAlign.Center),
            clanImage = PanelParts.Sign(Sign.People, KitColors.White), clanName = PanelParts.Text(Ink.Title), clanDesc = PanelParts.Paragraph(Ink.Body),
            clanAccessLabel = PanelParts.Text(Ink.Body), clanAccessValue = PanelParts.Text(Ink.Strong, TextAlign.Right),
            searchButton = ButtonParts.TextButton(ButtonKind.Second), editButton = ButtonParts.TextButton(ButtonKind.Second),
            chat = ChatListView.Build(isOnPicture: false), chatInput = InputParts.Input(TextValidation.ChatMessage),
            chatPlaceholder = InputParts.Placeholder(), sendButton = ButtonParts.IconButton(Sign.Send, ButtonKind.First),
        };

        window.AddPlayer(view.healthPanel, view.moneyPanel, x: 700);
        var area = window.content;
        var left = area.CutLeft(ListWidth, Spacing.L);
        BuildChat(view, window.root, area);
        var head = left.CutTop(BaseIconTabButtonView.Height, Spacing.M);
        // Three cells and the two gaps between them fill the width exactly: with gaps of 10, a
        // width of 820 gives cells of 800 / 3. The 3 must match the count of tabs in the
        // presenter.
        tabs.Add(new GridLayout { columns = 3, cellSize = new Vector2((head.width - 2 * Spacing.S) / 3, head.height), spacing = Spacing.S });
        window.root.children.Add(tabs.At(head));
        // The pages lie in the same place, so no more than one should be active at a time.
        foreach (var tab in new[] { view.membersTab, view.requestsTab, view.infoTab })
            window.root.children.Add(tab.At(left));
        // Parts of a page are placed relative to the page, so the area starts at 0, 0. Passing
        // left itself would add its offset twice.
        BuildTabs(view, new Rect(0, 0, left.width, left.height));
        window.root.Add(new InputArea(view.chatInput));
        window.root.Add(view);
        return window.root;
    }

    private static void BuildTabs(ClanPopupView view, Rect area)
    {
        // Three copies of the whole area, so cutting one page leaves the others at full size.
        var (members, requests, info) = (area, area, area);
        view.membersTab.children.Add(view.searchButton.sceneObject.At(members.CutBottom(ButtonHeight, Spacing.M)));
        view.membersTab.children.Add(view.members.sceneObject.At(members));

        view.requestsTab.children.Add(view.requestInfoLabel.sceneObject.At(requests.CutTop(72, Spacing.S)));
        view.requestsTab.children.Add(view.requests.sceneObject.At(requests));
        // Shares the place of the list, as it is meant for when there are no requests to show.
        view.requestsTab.children.Add(view.noRequestInfoLabel.sceneObject.At(requests));

        var parts = view.infoTab.children;
        parts.Add(view.editButton.sceneObject.At(info.CutBottom(ButtonHeight, Spacing.M)));
        var head = info.CutTop(EmblemSize, Spacing.L);
        // Cutting the emblem off the head leaves the rest of that strip for the name.
        var emblem = head.CutLeft(EmblemSize, Spacing.L);
        parts.Add(PanelParts.Fill(KitColors.Black, Round.Card).sceneObject.At(emblem));
        parts.Add(view.clanImage.sceneObject.At(emblem.Inset(Spacing.M, Spacing.M)));
        parts.Add(view.clanName.sceneObject.At(head));
        var access = info.CutTop(40, Spacing.M);
        // The label and the value get half each, 410 of 820, with no gap between them.
        parts.Add(view.clanAccessLabel.sceneObject.At(access.CutLeft(access.width / 2)));
        parts.Add(view.clanAccessValue.sceneObject.At(access));
        // Last, so a long description has the height that remains above the edit button.
        parts.Add(view.clanDesc.sceneObject.At(info));
    }

    private static void BuildChat(ClanPopupView view, SceneObject root, Rect area)
    {
        root.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.5f), Round.Card).sceneObject.At(area));
        area = area.Inset(Spacing.L, Spacing.L);
        // The bottom row is cut first, then the send button from its right end. The input takes
        // the rest of the row, and the messages the area above.
        var bottom = area.CutBottom(Spacing.Touch, Spacing.M);
        root.children.Add(view.sendButton.sceneObject.At(bottom.CutRight(Spacing.Touch, Spacing.S)));
        root.children.Add(InputParts.Field(view.chatInput, view.chatPlaceholder).At(bottom));
        root.children.Add(view.chat.BuildWindow(area));
    }
}
