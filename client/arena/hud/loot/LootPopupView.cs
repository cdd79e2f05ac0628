/*
 * Lays out the bag window and the loot window, and carries the picture of the held item. Build
 * makes the tree once; OnAttached ties the places to the presenter's and puts the windows side by
 * side, or the bag alone in the middle. OnChanged sets the titles and shows or hides the held
 * picture, which OnLateUpdate keeps under the pointer.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Input;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game;

public sealed class LootPopupView : TarvexPopupView<LootPopupPresenter>, INotifyAreaView
{
    private const int Columns = 5;
    private const float Height = 760;
    /// <summary>
    /// Five slots with four gaps between them: the last column has none after it, so one is taken
    /// off.
    /// </summary>
    private const float CellsWidth = Columns * (Space.Slot + Space.S) - Space.S;
    private const float LootWidth = CellsWidth + 2 * Space.Xl;
    private const float EquipmentWidth = 2 * Space.Slot + Space.S;
    /// <summary>
    /// LootWidth already brings the outer margins; the extra Xl is the gap between the equipment
    /// and the cells.
    /// </summary>
    private const float BagWidth = EquipmentWidth + LootWidth + Space.Xl;
    private const float DraggedSize = Space.Slot * 1.2f;

    /// <summary>Weapons and clothes, from top to bottom, with the index of their slots.</summary>
    private static readonly (int slot, Sign sign)[] Equipment =
    [
        (0, Sign.Weapon), (7, Sign.Hat), (1, Sign.Plus), (4, Sign.Shirt), (2, Sign.Plus), (5, Sign.Trousers), (3, Sign.Grenade), (6, Sign.Boot),
        (9, Sign.Bolt), (8, Sign.Bag),
    ];

    public required Window bagWindow { get; init; }
    public required Window lootWindow { get; init; }
    public required IReadOnlyList<LootSlotView> equipment { get; init; }
    public required ListViewPool<LootSlotView> bag { get; init; }
    public required ListViewPool<LootSlotView> loot { get; init; }
    public required TarvexIconAndTextButton takeAllButton { get; init; }

    /// <summary>What the player holds, under the pointer.</summary>
    public required ItemPicture draggedItem { get; init; }

    public static SceneObject Build()
    {
        var bagWindow = new Window(new Vector2(BagWidth, Height), Sign.Bag);
        var lootWindow = new Window(new Vector2(LootWidth, Height), Sign.Box);
        var (bagArea, lootArea) = (bagWindow.content, lootWindow.content);
        var equipmentArea = bagArea.CutLeft(EquipmentWidth, Space.Xl);
        var takeAllButton = ButtonParts.IconAndTextButton(Sign.Hand);
        lootWindow.root.children.Add(takeAllButton.sceneObject.At(lootArea.CutBottom(84, Space.L)));

        var equipment = new List<LootSlotView>();
        // The place on the screen is not the slot's index: the second cell, i = 1, is the hat in
        // slot 7. The list keeps the order of Equipment, by which OnAttached finds the slots
        // again.
        foreach (var (i, (_, sign)) in Equipment.Index())
        {
            var slot = LootSlotView.template.Create().Get<LootSlotView>()!;
            (slot.hasHint, slot.hint.sprite) = (true, UiWorld.FindSprite(sign.ToString()));
            bagWindow.root.children.Add(slot.sceneObject.At(equipmentArea.Slot(i, columns: 2)));
            equipment.Add(slot);
        }

        var draggedItem = ItemPicture.template.Create().Get<ItemPicture>()!;
        var view = new LootPopupView
        {
            bagWindow = bagWindow, lootWindow = lootWindow, equipment = equipment, bag = Grid(bagWindow, bagArea), loot = Grid(lootWindow, lootArea),
            takeAllButton = takeAllButton, draggedItem = draggedItem, closeButton = bagWindow.closeButton,
        };
        // Hidden until OnChanged finds something held.
        draggedItem.sceneObject.Hanging(new Vector2(0.5f), new Vector2(DraggedSize)).SetActive(false);
        return new SceneObject
        {
            parts = { view }, children = { bagWindow.root, lootWindow.root, draggedItem.sceneObject },
        }.Hanging(new Vector2(0.5f), new Vector2(BagWidth + Space.L + LootWidth, Height));
    }

    /// <summary>
    /// Where notices about the whole popup appear, such as the one for a full inventory; a refused
    /// drop appears at its own slot.
    /// </summary>
    public Vector3 GetNotifyPos(Enum? notifyType) => takeAllButton.transform.position;

    public override void OnChanged()
    {
        bagWindow.title.text = Lang.Tr(Terms.UiInventory);
        lootWindow.title.text = _presenter.nameLabel;
        var held = _presenter.dragged;
        // Set before the return below, so that letting go hides the picture.
        draggedItem.sceneObject.SetActive(held is not null);
        if (held?.slot is not { } slot)
            return;

        draggedItem.Show(held.item, slot.stack.count, slot.stack.durability);
        // Moved at once, so the picture need not wait at the end of the last drag for the next
        // OnLateUpdate.
        FollowPointer();
    }

    protected override void OnAttached()
    {
        base.OnAttached();
        // The bag's close button is handed over as closeButton in Build; this second one needs a
        // binding of its own.
        Bind(lootWindow.closeButton.onClick, _presenter.OnCloseClicked);
        Bind(takeAllButton, _presenter.takeAllButton);
        // Slot indexes run up to 9, so the presenter's equipment must have at least ten places.
        foreach (var (view, (slot, _)) in equipment.Zip(Equipment))
            Bind(view, _presenter.equipment[slot]);
        BindList(bag, _presenter.bag, needDetach: false);
        BindList(loot, _presenter.loot, needDetach: false);

        var hasLoot = _presenter.target is not null;
        lootWindow.root.SetActive(hasLoot);
        // Each window moves by half of the other's width and the gap, which centres the pair. With
        // widths of, say, 900 and 500 and a gap of 20, the bag goes to -260 and ends at 190, and
        // the loot goes to 460 and begins at 210.
        bagWindow.root.rect.anchoredPosition = hasLoot ? new Vector2(-(LootWidth + Space.L) / 2, 0) : Vector2.Zero;
        lootWindow.root.rect.anchoredPosition = new Vector2((BagWidth + Space.L) / 2, 0);
    }

    protected override void OnLateUpdate() => FollowPointer();

    private static ListViewPool<LootSlotView> Grid(Window window, Rect area)
    {
        var grid = new SceneObject("Cells") { parts = { new GridLayout { spacing = Space.S, cellSize = new Vector2(Space.Slot) } } };
        window.root.children.Add(grid.At(area));
        return new ListViewPool<LootSlotView> { template = LootSlotView.template, parent = grid.transform };
    }

    private void FollowPointer()
    {
        // Takes only X and Y from the pointer; Z comes from the popup, so the picture stays in its
        // plane.
        if (draggedItem.sceneObject.isActive)
            draggedItem.transform.position = Controls.pointer.world with { Z = transform.position.Z };
    }
}
