/*
 * Builds the HUD's scene tree in code and hands back the view that drives it. Build first creates
 * the child views through the Build methods below, then hangs counters on their buttons, gives
 * buttons their tutor ids, and finally places everything under one full-screen object. Each
 * builder makes the pictures and labels, passes them to its view, and attaches that view to a
 * scene object, so the caller can reach the object through the view. Positions are fixed numbers
 * in interface units, and many of them depend on each other: the action buttons lie around the
 * attack button, and the level fits into the player's panel.
 */
using System.Numerics;
using TarvexLib;
using TarvexLib.Kit;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Text;
using Vessel.Ui;

namespace Game;

public sealed partial class HudView
{
    private const float AttackSize = 208;
    /// <summary>
    /// Also the size that the inner places of these buttons are measured for, such as the count
    /// label at 30, 78; a change here means going through those numbers too.
    /// </summary>
    private const float ButtonSize = 124;
    /// <summary>
    /// The small buttons stand 110 apart, at -456, -566 and -676 from the attack button, which
    /// leaves a gap of 14 between them.
    /// </summary>
    private const float SmallSize = 96;
    private const float IconMargin = 22;

    /// <summary>On narrow screens there is hardly room between the player's panel and the buttons beside the map.</summary>
    private const float BetweenCorners = -14;

    private static readonly Vector2 Top = new(0.5f, 1);
    private static readonly Vector2 LowerRight = new(1, 0);
    /// <summary>
    /// Middle of the attack button, counted from the lower right corner with y going up. With a
    /// radius of 104 it stays 56 away from both edges. Moving it moves the whole group, as the
    /// other action buttons are placed relative to it.
    /// </summary>
    private static readonly Vector2 AttackPlace = new(-160, 160);
    /// <summary>
    /// Used for the health panel and the experience panel alike, so that the level and its bar fall
    /// into the room BuildMe leaves for them.
    /// </summary>
    private static readonly Rect MePlace = new(Spacing.Screen, Spacing.Screen, 440, 116);

    /// <summary>Where the level stands while no health is shown above it.</summary>
    private static readonly Rect LevelPlace = MePlace with { x = Spacing.Screen - 78, y = Spacing.Screen - 72 };

    public static HudView Build()
    {
        var view = new HudView
        {
            dpad = BuildDpad(), attackButton = BuildAttack(), reloadButton = BuildReload(),
            interactButton = BuildInteract(), quickSlotButton = BuildQuickSlot(),
            quickSlot2Button = BuildQuickSlot(), grenadeButton = BuildGrenade(), charmButton = BuildCharm(), stealthButton = BuildStealth(),
            inventoryButton = HudParts.RoundButton(Sign.Bag), craftButton = HudParts.RoundButton(Sign.Hammer),
            taskButton = ButtonParts.IconButton(Sign.Tasks), taskCounter = CounterView.Build(),
            bankButton = ButtonParts.IconButton(Sign.Cart), bankCounter = CounterView.Build(),
            diaryButton = ButtonParts.IconButton(Sign.Book), diaryNotTakenRewardsCounter = CounterView.Build(),
            buildingBuildButton = HudParts.RoundButton(Sign.Bench),
            buildingsCounter = CounterView.Build(), expPanel = BuildExperience(), meHealthPanel = BuildMe(), enemyHealthPanel = BuildEnemy(),
            brokenPanel = BuildBroken(), leaveBadge = BuildLeave(), emotePanel = EmotePanelView.Build(),
        };
        // The counters become children of their buttons, so they move and disappear together with
        // them.
        view.buildingBuildButton.sceneObject.children.Add(view.buildingsCounter);
        view.taskButton.sceneObject.children.Add(view.taskCounter);
        view.bankButton.sceneObject.children.Add(view.bankCounter);
        view.diaryButton.sceneObject.children.Add(view.diaryNotTakenRewardsCounter);
        // Ids by which the tutorial finds the buttons. The stick is not in this list because
        // BuildDpad gives it an id of its own.
        foreach (var (button, id) in (ReadOnlySpan<(Component, string)>)
        [
            (view.interactButton, TutorElementName.ArenaInteractionButton), (view.inventoryButton, TutorElementName.ArenaInvButton),
                (view.craftButton, TutorElementName.ArenaCraftButton), (view.buildingBuildButton, TutorElementName.ArenaBuilderButton),
            (view.quickSlotButton, TutorElementName.ArenaQuick1Button), (view.quickSlot2Button, TutorElementName.ArenaQuick2Button),
            (view.stealthButton, TutorElementName.ArenaStealthButton), (view.attackButton, TutorElementName.ArenaAttackButton),
            (view.grenadeButton, TutorElementName.ArenaGrenadeButton),
        ])
            button.OfferToTutor(id);
        // The object needs no variable, since the view is one of its parts. Later children lie
        // over earlier ones: the wide stick area comes first, and the grenade button last, so its
        // pad of 292, which reaches 84 beyond the button on each side, opens over the neighbours.
        _ = new SceneObject("HUD")
        {
            parts = { view },
            children =
            {
                // The stick is wide, so everything else lies above it.
                view.dpad.sceneObject.Hanging(Vector2.Zero, new Vector2(760, 420), new Vector2(4, -28)),
                view.meHealthPanel.sceneObject.At(MePlace), view.expPanel.sceneObject.At(MePlace),
                // Beside the chat's button.
                view.emotePanel.sceneObject.Hanging(Vector2.Zero, new Vector2(64), new Vector2(112, 344)),
                view.brokenPanel.sceneObject.At(new Rect(Spacing.Screen, 228, 240, 56)),
                view.enemyHealthPanel.sceneObject.Hanging(Top, new Vector2(440, 84), new Vector2(BetweenCorners, -Spacing.Screen)),
                // They share the place beside the map with the menu's button.
                BesideMap(view.taskButton, 1, 0), BesideMap(view.bankButton, 0, 1), BesideMap(view.diaryButton, 1, 1),
                view.leaveBadge.sceneObject.Hanging(Top, new Vector2(440, 84), new Vector2(BetweenCorners, -132)),
                Around(view.attackButton, default, AttackSize),
                Around(view.quickSlotButton, new Vector2(-196, -44), ButtonSize),
                Around(view.quickSlot2Button, new Vector2(-332, -62), ButtonSize),
                Around(view.interactButton, new Vector2(-292, 82), ButtonSize),
                Around(view.stealthButton, new Vector2(-10, 188), ButtonSize),
                Around(view.reloadButton, new Vector2(-128, 246), ButtonSize),
                Around(view.charmButton, new Vector2(-262, 218), ButtonSize),
                Around(view.inventoryButton, new Vector2(-456, -70), SmallSize), Around(view.craftButton, new Vector2(-566, -70), SmallSize),
                Around(view.buildingBuildButton, new Vector2(-676, -70), SmallSize),
                Around(view.grenadeButton, new Vector2(-156, 110), ButtonSize),
            },
        }.Everywhere();
        return view;
    }

    /// <summary>
    /// Counts columns leftwards from the map and rows downwards, in steps of 88: 80 for the button
    /// and 8 for the gap. Column 1 in row 0 thus lies 88 further left than column 0. Place 0, 0 is
    /// left out by Build, as the menu's button stands there.
    /// </summary>
    private static SceneObject BesideMap(TarvexButton button, int column, int row) => button.sceneObject.Hanging(
        Vector2.One, new Vector2(80), -new Vector2(Minimap.Size + 2 * Spacing.Screen + column * 88, Spacing.Screen + row * 88));

    /// <param name="place">From the attack button, around which the others lie.</param>
    private static SceneObject Around(Component button, Vector2 place, float size) =>
        button.sceneObject.Around(LowerRight, AttackPlace + place, new Vector2(size));

    /// <summary>
    /// Puts the view, its damper and the damper's canvas group on one object, so that dimming
    /// reaches the face and whatever else is hung below. The view must already have its damper. The
    /// result matters only to callers that add more children, as BuildAttack does with its badge.
    /// </summary>
    private static SceneObject Button<T>(string name, HudButtonView<T> view, SceneObject face) where T : HudButtonPresenter =>
        new(name) { parts = { view, view.alphaDamper, view.alphaDamper.canvasGroup }, children = { face } };

    private static DpadView BuildDpad()
    {
        var area = new Image { color = default };
        // The knob is a child of the stick, so it moves relative to it. In the middle, its 100
        // within the stick's 240 leaves 70 to the rim on every side.
        var inner = new SceneObject("Knob")
        {
            children = { HudParts.Circle(KitColors.Black.Fade(0.4f), -2), HudParts.Circle(KitColors.White.Fade(0.85f)) },
        }.Hanging(new Vector2(0.5f), new Vector2(100));
        var outer = new SceneObject("Stick")
        {
            children = { HudParts.Circle(KitColors.White.Fade(0.28f)), HudParts.Circle(KitColors.Black.Fade(0.4f), 4), inner },
        }.Hanging(new Vector2(0.5f), new Vector2(240));
        outer.Add(new TutorElement { id = TutorElementName.ArenaDpadButton });
        var root = new SceneObject("Dpad") { parts = { area }, children = { outer } };
        // Added last, because the view needs the rect of the finished root, which covers the whole
        // area, and the transforms of both circles.
        return root.Add(new DpadView { root = root.rect, dpadOuter = outer.transform, dpadInner = inner.transform });
    }

    /// <summary>
    /// Builds the large button with two pictures on the same spot, one for the stack and one for
    /// the bare fist, a wear bar and an ammunition badge. On the face of 208, margins of 38 and 52
    /// leave 132 for the stack's picture and 104 for the fist.
    /// </summary>
    private static AttackButtonView BuildAttack()
    {
        var (face, ammo) = (HudParts.Face(), PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, fit: TextFit.Free));
        var badge = PanelParts.Badge(ColorProvider.Get(Colors.Default.GreyLight), ammo);
        var wear = HudParts.Bar(KitColors.White, out var wearBar);
        var view = new AttackButtonView
        {
            root = face.rect, alphaDamper = HudParts.Damper(), chargeSceneObject = badge, chargeLabel = ammo,
            stackImage = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White), backImage = PanelParts.Sign(Sign.Fist, KitColors.White),
            durabilityRoot = wear, durabilityBar = wearBar,
        };
        face.children.Add(view.stackImage.sceneObject.Everywhere(38));
        face.children.Add(view.backImage.sceneObject.Everywhere(52));
        // The bar's middle lies 70 above the middle of the face, which leaves 34 to the top edge.
        face.children.Add(wear.Around(new Vector2(0.5f), new Vector2(0, 70), new Vector2(96, 14)));
        // Equal anchors pin the badge to a single point at the bottom middle, so it keeps its own
        // size instead of stretching with the button.
        badge.rect.anchorMin = badge.rect.anchorMax = new Vector2(0.5f, 0);
        badge.rect.anchoredPosition = new Vector2(0, 12);
        var root = Button("Attack", view, face);
        // The badge hangs on the button and not on the face. The view's root is the face, so
        // changes made to that rect do not touch the badge, and being added after the face it lies
        // on top.
        root.children.Add(badge);
        return view;
    }

    private static ReloadButtonView BuildReload()
    {
        var face = HudParts.Face();
        var view = new ReloadButtonView { root = face.rect, alphaDamper = HudParts.Damper(), countdown = HudParts.Countdown() };
        face.children.Add(PanelParts.Sign(Sign.Recycle, KitColors.White).sceneObject.Everywhere(32));
        // Must be added after the sign, since it has to cover it. HudParts creates it switched
        // off, so the button starts out clear.
        face.children.Add(view.countdown);
        _ = Button("Reload", view, face);
        return view;
    }

    /// <summary>
    /// The simplest of the action buttons: its sign is fixed and therefore not passed to the view,
    /// which gets only the face and the damper.
    /// </summary>
    private static InteractButtonView BuildInteract()
    {
        var face = HudParts.Face();
        face.children.Add(PanelParts.Sign(Sign.Hand, KitColors.White).sceneObject.Everywhere(32));
        var view = new InteractButtonView { root = face.rect, alphaDamper = HudParts.Damper() };
        _ = Button("Interact", view, face);
        return view;
    }

    /// <summary>
    /// Called once for each quick slot, so every call must create its own objects; sharing one
    /// picture between two buttons would not work, as it has one place in the tree. The icon and
    /// the plus sign lie on the same spot, and both go to the view.
    /// </summary>
    private static QuickSlotButtonView BuildQuickSlot()
    {
        var face = HudParts.Face();
        var view = new QuickSlotButtonView
        {
            root = face.rect, alphaDamper = HudParts.Damper(), stackIcon = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White),
            emptyIcon = PanelParts.Sign(Sign.Plus, KitColors.White), count = PanelParts.Text(Ink.Strong.onPicture, TextAlign.Right),
        };
        face.children.Add(view.stackIcon.sceneObject.Everywhere(IconMargin));
        face.children.Add(view.emptyIcon.sceneObject.Everywhere(40));
        // Ends at 110 across and 112 down within the 124 of the button, so the right-aligned
        // number sits at the lower right, still near the round face.
        face.children.Add(view.count.sceneObject.At(new Rect(30, 78, 80, 34)));
        _ = Button("Quick slot", view, face);
        return view;
    }

    /// <summary>
    /// Stacks everything on one face, and the order of adding decides what covers what: the
    /// pictures at the bottom, then the charge ring, the ready ring of the same size over it, and
    /// the countdown over all. The charge ring goes to the view as an image, whose fill can be
    /// changed, the ready ring only as a scene object.
    /// </summary>
    private static CharmButtonView BuildCharm()
    {
        var face = HudParts.Face();
        var view = new CharmButtonView
        {
            root = face.rect, alphaDamper = HudParts.Damper(), charmImage = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White),
            emptyImage = PanelParts.Sign(Sign.Bolt, KitColors.White), chargeBar = HudParts.Ring(ColorProvider.Get(Colors.Default.Orange)),
            readyRoot = HudParts.Ring(ColorProvider.Get(Colors.Default.GreenLight)).sceneObject, countdown = HudParts.Countdown(),
        };
        face.children.Add(view.charmImage.sceneObject.Everywhere(IconMargin));
        face.children.Add(view.emptyImage.sceneObject.Everywhere(34));
        face.children.Add(view.chargeBar);
        face.children.Add(view.readyRoot);
        face.children.Add(view.countdown);
        _ = Button("Charm", view, face);
        return view;
    }

    /// <summary>
    /// The view gets both the icon and the ring around it, so it can change them by state; the ring
    /// fills the whole face, and the icon keeps a margin of 32 inside it.
    /// </summary>
    private static StealthButtonView BuildStealth()
    {
        var (face, frame) = (HudParts.Face(), HudParts.Ring(ColorProvider.Get(Colors.Default.GreenLight)));
        var icon = PanelParts.Sign(Sign.Box, KitColors.White);
        face.children.Add(frame);
        face.children.Add(icon.sceneObject.Everywhere(32));
        var view = new StealthButtonView { root = face.rect, alphaDamper = HudParts.Damper(), icon = icon, frame = frame };
        _ = Button("Stealth", view, face);
        return view;
    }

    /// <summary>
    /// Does not use the Button helper, because the view's root here is the whole object and not the
    /// face. Face and pad are siblings under that root, so either can be shown without the other
    /// while the damper covers both.
    /// </summary>
    private static GrenadeButtonView BuildGrenade()
    {
        var (face, damper) = (HudParts.Face(), HudParts.Damper());
        // Two pictures of the same grenade, one for the button and one for the knob of the pad,
        // since they sit in different branches of the tree.
        var (icon, knobIcon) = (PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White), PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White));
        var count = PanelParts.Text(Ink.Strong.onPicture, TextAlign.Right);
        // Added before the icon, so a shown icon lies over this pale sign.
        face.children.Add(PanelParts.Sign(Sign.Grenade, ColorProvider.Get(Colors.Default.Ashe)).sceneObject.Everywhere(34));
        face.children.Add(icon.sceneObject.Everywhere(IconMargin));
        face.children.Add(count.sceneObject.At(new Rect(30, 78, 80, 34)));

        var knob = new SceneObject("Knob")
        {
            children = { HudParts.Circle(KitColors.White.Fade(0.85f)), knobIcon.sceneObject.Everywhere(12) },
        }.Hanging(new Vector2(0.5f), new Vector2(100));
        var cross = PanelParts.Picture("circle", ColorProvider.Get(Colors.Default.Red));
        cross.isTouchable = true;
        // Placed from the middle of the pad, about 251 away. With the pad's radius of 146 and its
        // own of 42 it stands some 62 clear of the rim, so an ordinary aiming drag inside the pad
        // does not meet it. As a child of the pad it appears and vanishes with it.
        var close = new SceneObject("Close")
        {
            parts = { new DragCloseButton() },
            children = { cross.sceneObject.Everywhere(), PanelParts.Sign(Sign.Close, KitColors.White).sceneObject.Everywhere(22) },
        }.Around(new Vector2(0.5f), new Vector2(-220, 120), new Vector2(84));
        var pad = new SceneObject("Pad")
        {
            children = { HudParts.Circle(KitColors.White.Fade(0.28f)), HudParts.Circle(KitColors.Black.Fade(0.6f), 4), knob, close },
        }.Hanging(new Vector2(0.5f), new Vector2(292));
        // The pad starts closed; the view receives it as dpadRoot.
        pad.SetActive(false);

        var root = new SceneObject("Grenade") { parts = { damper, damper.canvasGroup }, children = { face, pad } };
        return root.Add(new GrenadeButtonView
        {
            root = root.rect, alphaDamper = damper, buttonRoot = face, buttonIcon = icon, count = count, dpadRoot = pad, dpadTr = knob.transform,
            dpadIcon = knobIcon, closeButton = close.Get<DragCloseButton>()!,
        });
    }

    /// <summary>
    /// Lays out the player's panel for the 440 by 116 of MePlace. The name's box ends at 294 and
    /// the health text's begins at 274; the overlap of 20 is bearable only because the health text
    /// is aligned to the right. The health bar ends at 76, which leaves the strip below it to the
    /// experience bar. The buffs start at 124, 8 below the panel's edge.
    /// </summary>
    private static ArenaMeHealthPanelView BuildMe()
    {
        var face = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White);
        var health = HudParts.Bar(KitColors.Condition(1), out var bar);
        var view = new ArenaMeHealthPanelView
        {
            face = face, nickLabel = PanelParts.Text(Ink.Strong), hpLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Right), barMask = bar,
            arenaBuffPanel = ArenaBuffPanelView.Build(HudParts.Buff, Spacing.M),
        };
        _ = new SceneObject("Me")
        {
            parts = { view, new Image { color = default } },
            children =
            {
                HudParts.GlassPanel(Round.Panel).Everywhere(),
                PanelParts.Fill(ColorProvider.Get(Colors.Default.Ashe), Round.Slot).sceneObject.At(new Rect(8, 8, 100, 100)),
                face.sceneObject.At(new Rect(12, 12, 92, 92)),
                view.nickLabel.sceneObject.At(new Rect(124, 8, 170, 40)), view.hpLabel.sceneObject.At(new Rect(274, 8, 150, 40)),
                health.At(new Rect(124, 52, 300, 24)),
                view.arenaBuffPanel.sceneObject.At(new Rect(4, 124, 432, 56)),
            },
        };
        return view;
    }

    /// <summary>
    /// Laid out in the same frame as BuildMe, not on its own: the bar begins at 84, 8 below the
    /// health bar, and both bars end at 424. The level's circle covers the lower right corner of
    /// the portrait. Change these places together with those in BuildMe and with LevelPlace.
    /// </summary>
    private static ExperiencePanelView BuildExperience()
    {
        var bar = HudParts.Bar(ColorProvider.Get(Colors.Default.Orange), out var mask);
        var view = new ExperiencePanelView
        {
            barInnerMask = mask, lvlValueLabel = PanelParts.Text(Ink.SmallStrong with { color = KitColors.Black }, TextAlign.Center),
        };
        var level = new SceneObject("Level")
        {
            children =
            {
                HudParts.Circle(ColorProvider.Get(Colors.Default.GreyDark), -4), HudParts.Circle(ColorProvider.Get(Colors.Default.Orange)),
                view.lvlValueLabel.sceneObject.Everywhere(),
            },
        };
        _ = new SceneObject("Experience")
        {
            parts = { view }, children = { bar.At(new Rect(140, 84, 284, 12)), level.At(new Rect(82, 76, 44, 44)) },
        };
        return view;
    }

    /// <summary>
    /// The glass panel is a child of the object that carries the view, so the panel can be switched
    /// off while the view's own object stays on.
    /// </summary>
    private static ArenaEnemyHealthPanelView BuildEnemy()
    {
        var health = HudParts.Bar(ColorProvider.Get(Colors.Default.Red), out var bar);
        // The same picture is put into the charm mark and given to the view as its icon, so
        // changing the icon changes the mark.
        var charm = PanelParts.Picture(Const.Sprites.UiTasks, KitColors.White);
        var root = HudParts.GlassPanel();
        var view = new ArenaEnemyHealthPanelView
        {
            root = root, barMask = bar, nameLabel = PanelParts.Text(Ink.Strong), hpLabel = PanelParts.Text(Ink.SmallStrong, TextAlign.Right),
            slowDownBonus = HudParts.Buff(PanelParts.Sign(Sign.Snail, ColorProvider.Get(Colors.Text.Red))),
            stunBonus = HudParts.Buff(PanelParts.Sign(Sign.Swirl, ColorProvider.Get(Colors.Text.Red))),
            sharmBonus = HudParts.Buff(charm), sharmBonusIcon = charm,
        };
        root.children.Add(view.nameLabel.sceneObject.At(new Rect(Spacing.M, 6, 270, 40)));
        root.children.Add(view.hpLabel.sceneObject.At(new Rect(274, 6, 150, 40)));
        root.children.Add(health.At(new Rect(Spacing.M, 50, 408, 20)));
        // Begins at 456, 16 beyond the right edge of the 440 wide panel. Three marks of 56 take
        // 168 of the 200, which leaves 32 for the two gaps.
        root.children.Add(new SceneObject("Buffs")
        {
            parts = { new StackLayout { isHorizontal = true, spacing = Spacing.S } }, children = { view.sharmBonus, view.slowDownBonus, view.stunBonus },
        }.At(new Rect(456, 14, 200, 56)));
        _ = new SceneObject("Enemy") { parts = { view }, children = { root.Everywhere() } };
        return view;
    }

    private static ArenaBrokenPanelView BuildBroken()
    {
        // The order here is tied to the indexes used when the view is made below: weapon, hat,
        // body, legs, boots. Reordering the signs alone would light up the wrong one.
        var signs = (ReadOnlySpan<Sign>)[Sign.Weapon, Sign.Hat, Sign.Shirt, Sign.Trousers, Sign.Boot];
        var images = new Image[signs.Length];
        var root = HudParts.GlassPanel();
        for (var i = 0; i < signs.Length; i++)
        {
            images[i] = PanelParts.Sign(signs[i], KitColors.White);
            // Steps of 44 for signs of 32. The last one starts at 16 + 4 * 44 = 192 and ends at
            // 224, leaving the same 16 on the right of the 240 wide panel as on the left.
            root.children.Add(images[i].sceneObject.At(new Rect(16 + i * 44, 12, 32, 32)));
        }

        return root.Add(new ArenaBrokenPanelView { weapon = images[0], hat = images[1], body = images[2], legs = images[3], boots = images[4] });
    }

    /// <summary>
    /// Has the same 440 by 84 frame as the enemy's panel and hangs below it. Here the view sits on
    /// the glass panel itself, so switching that object off takes the view with it.
    /// </summary>
    private static ArenaLeaveBadgeView BuildLeave()
    {
        var time = HudParts.Bar(ColorProvider.Get(Colors.Default.Orange), out var bar);
        var view = new ArenaLeaveBadgeView { label = PanelParts.Text(Ink.Body), timer = PanelParts.Text(Ink.Heading, TextAlign.Right), bar = bar };
        var root = HudParts.GlassPanel();
        root.Add(view);
        root.children.Add(view.label.sceneObject.At(new Rect(Spacing.M, 6, 340, 44)));
        root.children.Add(view.timer.sceneObject.At(new Rect(344, 6, 80, 44)));
        root.children.Add(time.At(new Rect(Spacing.M, 56, 408, 14)));
        return view;
    }
}
