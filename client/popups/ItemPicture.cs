/*
 * Builds the picture of an item slot and fills it in. Build puts the parts together and leaves the
 * slot empty; after that, the Show methods set them anew. The first two go through the last, which
 * sets or hides each changing part on every call, so a slot that is used again keeps nothing of
 * the item before.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

/// <summary>Shows an item in a frame of its rarity, with what there is to say about it: how many, how worn, which tier.</summary>
public sealed class ItemPicture : Component
{
    private const int MostTiers = 5;

    public static readonly Template template = new("Item", Build);

    private QzInject.Lazy<TarvexAppView> _lazyView;

    public required Image back { get; init; }
    public required Image frame { get; init; }
    public required Image icon { get; init; }
    public required TextLabel countLabel { get; init; }
    /// <summary>
    /// Holds the bar and its dark backing, so switching this off hides both.
    /// </summary>
    public required SceneObject wearRoot { get; init; }
    public required Image wearBar { get; init; }
    public required Image[] tierMarks { get; init; }

    /// <summary>What was done to it at a workbench.</summary>
    public required Image modIcon { get; init; }

    /// <param name="item">None for an empty place.</param>
    /// <param name="count">0 for an item as such, of which nobody has one.</param>
    /// <param name="durability">What is left of it.</param>
    public void Show(ITarvexItemInfoEntity? item, uint count, uint durability)
    {
        // With 30 left of 120 this is 0.25. Without a count, or for an item whose full durability
        // is missing or 0, it is null, which also avoids dividing by zero.
        float? wear = count > 0 && item?.durable is { durability: > 0 } durable ? (float)durability / durable.durability : null;
        Show(item, count > 0 && item?.stackable is not null ? count.ToPooledString() : "", wear);
    }

    /// <summary>Shows the picture of something that need not be an item.</summary>
    public void Show(ITarvexItemInfoEntity? item, string iconName)
    {
        // Must come first: without an item it hides the icon, and with one it sets the item's own
        // sprite. Both are overridden below.
        Show(item, count: "", wear: null);
        icon.sceneObject.SetActive(true);
        icon.sprite = _lazyView.instance!.sprites.Get(iconName);
    }

    /// <param name="wear">From 0, broken, to 1; none for what does not wear out.</param>
    public void Show(ITarvexItemInfoEntity? item, string count, float? wear)
    {
        var rarity = (int)(item?.rare?.val ?? 1);
        icon.sceneObject.SetActive(item is not null);
        back.color = item is null ? ColorProvider.Get(Colors.Default.Unselected).Fade(0.7f) : KitColors.SlotRare(rarity).up.Fade(0.5f);
        frame.color = item is null ? ColorProvider.Get(Colors.Slot.Empty).Fade(0.25f) : KitColors.SlotRare(rarity).down;
        if (item is not null)
            icon.sprite = _lazyView.instance!.sprites.Get(item.GetIconName());

        countLabel.text = count;
        wearRoot.SetActive(wear is not null);
        // Without wear the bar is hidden, but it still gets a full value, because the colour on
        // the next line is worked out from it.
        wearBar.fillAmount = wear ?? 1;
        wearBar.color = KitColors.Condition(wearBar.fillAmount);
        modIcon.sceneObject.SetActive(item?.modified is not null);
        // A value with no arm here throws, so a new kind of modification needs its own.
        if (item?.modified is { } modified)
            modIcon.sprite = _lazyView.instance!.sprites.Get(modified.val switch
            {
                ModificationType.Damage => Const.Sprites.UiModifierDamage,
                ModificationType.Charge => Const.Sprites.UiModifierBullets,
                ModificationType.Armor or ModificationType.None => Const.Sprites.UiModifierProtection,
            });

        // Tier 3 lights the marks 0, 1 and 2, and a tier above MostTiers lights them all. Without
        // an item or a tier the comparison with null is false, so all go dark.
        for (var i = 0; i < tierMarks.Length; i++)
            tierMarks[i].sceneObject.SetActive(i < item?.tier?.val);
    }

    private static SceneObject Build()
    {
        const float margin = 7;

        var wear = PanelParts.Fill(KitColors.White, Round.Small);
        wear.fill = ImageFill.Right;
        var picture = new ItemPicture
        {
            back = PanelParts.Fill(KitColors.White, Round.Slot), frame = PanelParts.Outline(KitColors.White, Round.Slot),
            icon = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White),
            countLabel = PanelParts.Text(Ink.SmallStrong.onPicture, TextAlign.Right),
            wearBar = wear, wearRoot = new SceneObject("Wear"),
            modIcon = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White),
            tierMarks = [.. Enumerable.Range(0, MostTiers).Select(_ => PanelParts.Fill(KitColors.White, Round.Small))],
        };
        picture.countLabel.hasTags = true;
        picture.wearRoot.children.Add(PanelParts.Fill(KitColors.Black.Fade(0.85f), Round.Small).sceneObject.Everywhere(-2));
        picture.wearRoot.children.Add(wear.sceneObject.Everywhere());

        var slot = new SceneObject
        {
            parts = { picture },
            children =
            {
                picture.back.sceneObject.Everywhere(), picture.frame.sceneObject.Everywhere(), picture.icon.sceneObject.Everywhere(margin),
            },
        };
        // Each mark starts 9 after the one before: 10, 19, 28, 37, 46.
        foreach (var (i, mark) in picture.tierMarks.Index())
            slot.children.Add(mark.sceneObject.At(new(10 + i * 9, 10, 6, 17)));
        slot.children.Add(picture.modIcon.sceneObject.Hanging(Vector2.One, new Vector2(28), new Vector2(-7)));
        slot.children.Add(picture.wearRoot);
        // Fill comes first, as the next two lines replace the far corner that it sets. They tie it
        // to the bottom edge, which makes a low strip instead of a bar over the whole slot.
        picture.wearRoot.rect.Fill(10, 7, 10);
        picture.wearRoot.rect.anchorMax = new Vector2(1, 0);
        picture.wearRoot.rect.offsetMax = new Vector2(-10, 15);
        slot.children.Add(picture.countLabel.sceneObject.Hanging(new Vector2(1, 0), new Vector2(88, 30), new Vector2(-9, 4)));
        slot.rect.sizeDelta = new Vector2(Spacing.Slot);
        // Replaces the sprites and colours used for building with those of an empty place. Without
        // an item no sprite is looked up, so _lazyView is not needed yet.
        picture.Show(null, "", null);
        return slot;
    }
}
