/*
 * Compares the art of the game with the tables under content/refs and content/catalogue, and
 * checks art against rules of its own, such as loops that close and blows that land in time. Most
 * tests walk through a table or a book of names and pass the name to the assertion, so that a
 * failure tells which entry is wrong. The helpers at the end read the JSON: PathOf finds a file
 * beside the test binaries, Rows and Read open it, and Text, Texts, Keys and Numbers take fields
 * out of it. WalkNames joins the names from these sources for NamesHaveTheirArt.
 */
using System.Numerics;
using System.Text.Json;
using Game.Art;
using Game.Art.Effects;
using Game.Art.Items;
using Game.Art.Locations;
using Game.Art.Motion;
using Game.Art.Pictures;
using Game.Art.Props;
using Game.Art.Sounds;
using Game.Art.Sprites;
using Game.Art.Vavs;
using Vessel.Animation;
using Vessel.Assets;
using Vessel.Maths;
using Vessel.Scene;
using Vessel.Ui;

namespace Game.Tests.art;

/// <summary>Code looks art up by the names of the catalogue, and a wrong one shows only when somebody gets there.</summary>
public sealed class CatalogueArtTests
{
    /// <summary>
    /// ActivitiesHaveTheirClips makes a SceneObject and does not destroy it, so the loop is ended
    /// after each test.
    /// </summary>
    [TearDown]
    public void EndScene() => Loop.Quit();

    [Test]
    public void NamesHaveTheirArt()
    {
        // The missing names are gathered before the assertion, so one run reports them together
        // and not just the first.
        var missing = WalkNames().Where(row => !row.isThere).Select(row => $"{row.kind} {row.name}");

        Assert.That(missing, Is.Empty);
    }

    [Test]
    public void EveryLookFindsItsPartsInEveryDress([Values] Sex sex, [Values(0, 1, 2)] int face)
    {
        for (var hat = 0; hat <= 4; hat++)
        {
            // Hats go up to 4 but the three other parts of the dress only up to 3, so the last
            // round wears (3, 3, 3, 4).
            var tier = Math.Min(hat, 3);
            foreach (var name in VavParts.NamesOf(VavLook.Of(sex, face, 0, 0, 0), new VavDress(tier, tier, tier, hat)))
            {
                Assert.That(VavParts.Find(name), Is.Not.Null, name);
                Assert.That(VavParts.Find(name + VavParts.HullEnding), Is.Not.Null, $"outline of {name}");
            }
        }
    }

    [Test]
    public void HerClothesHaveTheColorsOfTheirPictures()
    {
        // Heads are left out. Any other female part is compared with the male part of the same
        // name, which therefore has to exist.
        foreach (var part in VavParts.Names.Where(name => name.StartsWith("Female_") && !name.Contains("_Head_")))
        {
            var shown = DyesOf(part.Replace("Female_", "Male_"));
            // The colours have length 1, so the dot product is the cosine of the angle between
            // them: above 0.999 they are less than about 2.6 degrees apart, however dark either
            // is. Only a colour that the male part lacks is reported, not one that the female part
            // leaves out.
            Assert.That(DyesOf(part).Where(dye => !shown.Any(other => Vector3.Dot(dye, other) > 0.999f)), Is.Empty, part);
        }

        // Folds are darker, but no other colour.
        static List<Vector3> DyesOf(string part) =>
            [.. VavParts.Find(part)!.vertices.Select(vertex => Vector3.Normalize(vertex.color.rgb)).Distinct()];
    }

    [Test]
    public void LocationsShowAllTheirThings([ValueSource(typeof(LocationPlans), nameof(LocationPlans.Names))] string name)
    {
        var (plan, location) = (LocationPlans.Get(name), LocationModels.Build(LocationPlans.Get(name)));

        Assert.That(plan.things, Is.Not.Empty);
        Assert.That(location.scenery.objects, Is.Not.Empty);
        // Only what is more than 2 wide must block the way, tested at its very middle without a
        // margin. Narrower things may be walked through.
        foreach (var thing in plan.things.Where(thing => thing.halfWidth > 1))
            Assert.That(location.scenery.CanStand(thing.place, margin: 0), Is.False, thing.kind);
    }

    [Test]
    public void PinsOfTheMapStandAtTheirLandmarks()
    {
        foreach (var pin in Rows("map", "PinInfo"))
        {
            var (place, ident) = (pin.GetProperty("placementInfo"), Text(pin, "identInfo"));
            // A pin with "_coop" in its ident is held against the same landmark as the pin without
            // it. Both axes may differ by up to 40, each for itself.
            var landmark = Country.PinOf(ident.Replace("_coop", ""));
            Assert.That(place[0].GetSingle(), Is.EqualTo(landmark.X).Within(40), ident);
            Assert.That(place[1].GetSingle(), Is.EqualTo(landmark.Y).Within(40), ident);
        }
    }

    [Test]
    public void PinsShowThePlaceThatTheyLeadTo()
    {
        // Pins refer to a location as "@" and its ident, so the keys are built in that form. An
        // ident that occurs twice, even in two files, makes ToDictionary throw.
        var prefabs = Directory.GetFiles(PathOf("refs/locations"))
            .SelectMany(file => Rows($"locations/{Path.GetFileNameWithoutExtension(file)}", "LocationInfo"))
            .ToDictionary(row => $"@{Text(row, "ident")}", row => Text(row, "prefab"));
        foreach (var pin in Rows("map", "PinInfo"))
            Assert.That(PlaceViews.All[Text(pin, "locIcon")].prefab,
                Is.EqualTo(prefabs[pin.GetProperty("stage1").GetProperty("fields")[0].GetString()!]), Text(pin, "identInfo"));
    }

    [Test]
    public void PicturesOfOffersShowWhatIsInThem()
    {
        // An item without an icon of its own is shown as "item_" and its ident. WalkNames follows
        // the same rule, so both have to change together.
        var icons = Rows("items", "ItemInfo").ToDictionary(item => $"@{IdentOf(item)}",
            item => item.TryGetProperty("icon", out var icon) ? icon.GetString() : $"item_{IdentOf(item)}");
        foreach (var offer in Rows("shops", "BankInfo").Where(offer => offer.TryGetProperty("recipe", out _)))
        {
            // An offer that Offers.Contents does not know gets an empty list here. That is a
            // subset of anything, so such an offer passes.
            var shown = Offers.Contents.GetValueOrDefault(Text(offer, "icon").Replace("bank_", ""), []);
            // The picture may leave out a part of the recipe but may not show what the recipe
            // lacks.
            Assert.That(shown.Select(item => $"item_{item}"),
                Is.SubsetOf(offer.GetProperty("recipe").EnumerateArray().Select(stack => icons[stack[0].GetString()!])), IdentOf(offer));
        }
    }

    [Test]
    public void NobodyInAPictureStandsInAThing()
    {
        var kinds = JsonDocument.Parse(File.ReadAllText(PathOf("refs/things.json"))).RootElement;
        // The place of a person is taken relative to the thing and turned back by its yaw, so that
        // it can be compared with half the width and half the depth along the thing's own axes.
        // With halves of 2 and 1, an offset of (1.5, 0.5) is inside and (1.5, 1.2) is not. Only
        // people with above = 0 count, and only kinds whose entry in things.json is an array; a
        // kind without an entry throws.
        var clashes = from picture in PlaceViews.All
                      from extra in picture.Value.cast
                      let at = picture.Value.middle + GameView.Seen(extra.at.right, extra.at.away)
                      from thing in LocationPlans.Get(picture.Value.prefab).things
                      where extra.above == 0 && kinds.GetProperty(thing.kind).ValueKind == JsonValueKind.Array
                      let offset = Vector3.Transform(at - thing.place, Projection.Euler(0, -thing.yaw))
                      where MathF.Abs(offset.X) < thing.halfWidth && MathF.Abs(offset.Z) < thing.halfDepth
                      select $"{picture.Key}: {extra.at} in a {thing.kind}";

        Assert.That(clashes, Is.Empty);
    }

    [Test]
    public void NobodyStandsInTheEndsOfFurniture()
    {
        const float roomForFeet = 0.1f;

        foreach (var row in Rows("prefabs", "PrefabInfo").Where(row => IdentOf(row).StartsWith("Building_")))
        {
            var (min, max) = PropModels.Get(IdentOf(row)).Assemble().bounds;
            // The farther of the two ends along X counts. Bounds from -1.2 to 1.0 reach 1.2, so
            // the obstacle's first number must be more than 1.1.
            var kept = row.GetProperty("spawnInfoSubspace")[0].GetProperty("obstacle")[0].GetSingle();
            Assert.That(MathF.Max(-min.X, max.X), Is.LessThan(kept + roomForFeet), IdentOf(row));
        }
    }

    [Test]
    public void TheNewestRoomOfAHomeCoversItsCells()
    {
        const float cell = 3;
        foreach (var home in Rows("prefabs", "PrefabInfo").Where(row => row.TryGetProperty("home", out _))
            .Select(row => row.GetProperty("home")))
        {
            var room = HomeModels.Get(home.GetProperty("tier").GetInt32());
            Assert.That(room.focus.X, Is.EqualTo(MiddleOf("cellsX")).Within(0.01f));
            Assert.That(room.focus.Z, Is.EqualTo(MiddleOf("cellsY")).Within(0.01f));

            // Cells are counted from 0 by their lower edge, so half a cell leads to the middle.
            // Cells 2 and 3 average 2.5, and (2.5 + 0.5) * 3 = 9, the border between them. The
            // cells' Y is the Z of the scene.
            float MiddleOf(string cells) => (home.GetProperty(cells).EnumerateArray().Average(number => number.GetSingle()) + 0.5f) * cell;
        }
    }

    [Test]
    public void ActivitiesHaveTheirClips()
    {
        // One animator serves all rows, so a check starts from the state in which the one before
        // left it.
        var animator = new SceneObject().AddFigure(VavModel.Build(VavLook.Of(Sex.Male, 0, 0, 0, 0), default));
        foreach (var row in Read("animation").GetProperty("clips").EnumerateArray())
        {
            // A row without an index leaves a default JsonElement, whose kind is Undefined. It is
            // therefore tried as variant 0 only, like a row whose index is not an array.
            var variants = row.TryGetProperty("index", out var index) ? index : default;
            foreach (var variant in variants.ValueKind == JsonValueKind.Array ? variants.EnumerateArray()
                .Select(number => number.GetInt32()) : [0])
                foreach (var style in row.TryGetProperty("style", out _) ? Enum.GetValues<WeaponStyle>() : [WeaponStyle.Fists])
                    Check(row, variant, style);
        }

        void Check(JsonElement row, int variant, WeaponStyle style)
        {
            var (type, name) = (row.GetProperty("type").GetInt32(), Text(row, "activity"));
            // All five values are set before the step, so that it chooses the state from the new
            // type, variant and style together and not from a mixture with the row before.
            foreach (var (parameter, value) in (ReadOnlySpan<(string, int)>)[("AnimationType", type), ("AnimationIndex", variant),
                ("WeaponStyle", (int)style), ("AnimationSpeed", 1), ("ActivityEnterTrigger", 1)])
                animator.values[AnimatorValues.IdOf(parameter)] = value;
            animator.Step(0.01f);

            var state = animator.layers[0].state;
            // Only type 0 with variant 0 may rest in "Move". If another activity is found there,
            // the animator has no state for it.
            Assert.That(state.name, type + variant == 0 ? Is.EqualTo("Move") : Is.Not.EqualTo("Move"), name);
            // The length is that of the first clip of the state, while the events are looked for
            // in the last one. Where a state has a single clip, both are the same. A clip may have
            // more cues than the row lists.
            if (row.TryGetProperty("length", out var length))
                Assert.That(state.clips[0].clip.seconds, Is.EqualTo(length.GetSingle()).Within(0.001f), name);
            if (row.TryGetProperty("events", out _))
                Assert.That(state.clips[^1].clip.cues.Select(cue => cue.what), Is.SupersetOf(Texts(row, "events")), name);
        }
    }

    [Test]
    public void BlowsAreSeenToLandWhenTheyHurt()
    {
        const float ticks = 0.6f;

        foreach (var item in Rows("items", "ItemInfo").Where(item => item.TryGetProperty("weapon", out _)))
        {
            var weapon = item.GetProperty("weapon");
            var blow = Blows.Of(Enum.Parse<WeaponStyle>(Text(weapon, "style")), 0);
            // The time of a cue is a share of the whole blow, so the duration turns it into ticks:
            // a cue at 0.4 in a blow of 10 ticks hurts at 4, and a delay of 4 fits. The tolerance
            // of 0.6 leaves room for delays being whole numbers. Only variant 0 is compared.
            Assert.That(blow.cues[0].time * weapon.GetProperty("duration").GetInt32(),
                Is.EqualTo(weapon.GetProperty("delay").GetInt32()).Within(ticks), IdentOf(item));
        }
    }

    /// <summary>A weapon that is swung goes through its victim in the middle of the swing, where it is fastest.</summary>
    [Test]
    public void SwungWeaponsLandAtFullSpeed(
        [Values(WeaponStyle.Bat, WeaponStyle.GolfClub, WeaponStyle.Knife, WeaponStyle.Sword)] WeaponStyle style, [Values(0, 1, 2)] int variant)
    {
        const int steps = 100;
        var (blow, stance, skin) = (Blows.Of(style, variant), new Stance(), new Matrix4x4[Enum.GetValues<Bone>().Length]);
        // 101 places of the tip enclose 100 stretches of equal time, so the longest stretch is the
        // fastest. Its middle is half a step further: stretch 42 gives 0.425, and the cue must lie
        // between 0.395 and 0.455.
        var tips = Enumerable.Range(0, steps + 1).Select(step => TipAt(step / (float)steps)).ToList();
        var fastest = Enumerable.Range(0, steps).MaxBy(step => Vector3.Distance(tips[step], tips[step + 1]));
        Assert.That((fastest + 0.5f) / steps, Is.EqualTo(blow.cues[0].time).Within(0.03f));

        Vector3 TipAt(float time)
        {
            // Stance and skin are used again for each step, so what the last step left in the
            // stance has to go first.
            stance.Reset();
            blow.apply(stance, time);
            Skeleton.Humanoid.Resolve(stance.pose, stance.body, skin);
            // The tip is a point one unit along Z from the joint of the right hand. Unlike the
            // joint itself, it also moves when only the wrist turns.
            return Vector3.Transform(Skeleton.JointOf(Bone.RightHand) + Vector3.UnitZ, skin[(int)Bone.RightHand]);
        }
    }

    [Test]
    public void LoopsEndAsTheyBegin()
    {
        var (first, last) = (new Stance(), new Stance());
        foreach (var clip in Clips.All.Concat(CitizenClips.Idles.Values).Concat(CitizenClips.Actions.Values).Where(clip => clip.isLooped))
        {
            first.Reset();
            last.Reset();
            clip.apply(first, 0);
            clip.apply(last, 0.9999f);
            // A quaternion and its negative are the same rotation, hence the absolute value. The
            // minimum is the bone that is furthest off, and 0.999 allows it about 5 degrees. Only
            // rotations are compared, not where the body is.
            Assert.That(first.pose.rotations.Zip(last.pose.rotations, Quaternion.Dot).Min(MathF.Abs), Is.GreaterThan(0.999f), clip.name);
        }
    }

    [Test]
    public void EveryModelCanBeBuilt()
    {
        // The diagonal of the bounds shows a model that is empty or built in a wrong scale. A
        // builder that throws fails the test as well, since the models are built during this loop.
        foreach (var (name, model) in ItemModels.Idents.Select(name => (name, ItemModels.Build(name)))
            .Concat(PropModels.Names.Select(name => (name, PropModels.Get(name).Assemble()))))
            Assert.That((model.bounds.max - model.bounds.min).Length(), Is.InRange(0.1f, 9), name);
    }

    [Test]
    public void SoundsAreLoudEnoughAndEndWithoutAClick()
    {
        foreach (var name in SoundBook.Names)
        {
            var clip = SoundBook.Find(name)!;
            // The peak counts, not the average. Below 0.1 a sound would hardly be heard, and above
            // 1 it would leave the range of a sample.
            Assert.That(Enumerable.Range(0, clip.length).Max(i => MathF.Abs(clip[i])), Is.InRange(0.1f, 1), name);
            // What goes round ends where it begins.
            Assert.That(clip[clip.length - 1], Is.EqualTo(clip[0]).Within(0.05f), name);
        }
    }

    [Test]
    public void ParticlesHaveSpritesToBeDrawnWith()
    {
        // The sheet holds only what EffectSprites paints, so a sprite that other code adds does
        // not count here.
        var sprites = new SpriteSheet();
        EffectSprites.Paint(sprites);

        foreach (var name in EffectBook.Names)
            foreach (var kind in EffectBook.Get(name).kinds)
                Assert.That(sprites.TryFind(kind.sprite, out _), name);
    }

    private static IEnumerable<(string kind, string name, bool isThere)> WalkNames()
    {
        // This comes before HasTemplate is asked, which looks names up in the AssetCatalogue.
        GameAssets.Add();
        // Strings are gathered from any depth of the files and grouped by the name of their field,
        // so "prefab" is found wherever it stands. A lookup gives an empty group for a name that
        // never occurs, so such a field adds no rows and no error.
        var rows = Directory.GetFiles(PathOf("refs"), "*.json", SearchOption.AllDirectories)
            .SelectMany(file => Fields(JsonDocument.Parse(File.ReadAllText(file)).RootElement)).Distinct()
            .ToLookup(field => field.name, field => field.text);
        var (assets, sounds, sprites, animation) = (Read("assets"), Read("sounds"), Read("sprites"), Read("animation"));
        // An item that has an icon is covered by the "icon" fields, and one that has none by the
        // name made from its ident. For weapon styles the number must agree with the enum too, not
        // only the name.
        return
        [
            .. rows["prefab"].Concat(Rows("prefabs", "PrefabInfo").Select(IdentOf)).Distinct()
            .Select(name => ("prefab", name, HasTemplate(name))),
            .. Rows("items", "ItemInfo").Where(item => !item.TryGetProperty("icon", out _)).Select(item => $"item_{IdentOf(item)}")
            .Select(name => ("sprite", name, SpriteBook.Find(name) is not null)),
            .. rows["icon"].Concat(rows["bankIcon"]).Concat(rows["banner"]).Concat(rows["locIcon"])
            .Select(name => ("sprite", name, SpriteBook.Find(name) is not null)),
            .. Keys(sounds, "recordings").Concat(Texts(sounds, "music")).Select(name => ("sound", name, SoundBook.Names.Contains(name))),
            .. sprites.EnumerateObject().Select(row => ("sprite", row.Name, SpriteBook.Find(row.Name) is not null)),
            .. Keys(assets, "templates").Select(name => ("template", name, HasTemplate(name))),
            .. Numbers(animation, "citizenIdles").Select(row => ("idle", row.name, CitizenClips.Idles.ContainsKey(row.number))),
            .. Numbers(animation, "citizenActions").Select(row => ("action", row.name, CitizenClips.Actions.ContainsKey(row.number))),
            .. Numbers(animation, "weaponStyles")
            .Select(row => ("style", row.name, Enum.TryParse<WeaponStyle>(row.name, out var style) && (int)style == row.number)),
        ];
    }

    // Dolls are the same people in a window.
    private static bool HasTemplate(string name) => AssetCatalogue.Has<SceneObject>(name.Replace("UI3D_", ""));

    /// <summary>
    /// The file is read and parsed at each call, and a table that is not in it throws, so a renamed
    /// table cannot pass as an empty one.
    /// </summary>
    private static IEnumerable<JsonElement> Rows(string file, string table) =>
        JsonDocument.Parse(File.ReadAllText(PathOf($"refs/{file}.json"))).RootElement.GetProperty(table).EnumerateArray();

    private static string IdentOf(JsonElement row) => row.GetProperty("ident").GetString()!;

    private static JsonElement Read(string file) => JsonDocument.Parse(File.ReadAllText(PathOf($"catalogue/{file}.json"))).RootElement;

    private static string PathOf(string file) => Path.Combine(TestContext.CurrentContext.TestDirectory, "content", file);

    /// <summary>All texts of a file with the name of their field.</summary>
    private static IEnumerable<(string name, string text)> Fields(JsonElement from, string name = "") => from.ValueKind switch
    {
        JsonValueKind.Object => from.EnumerateObject().SelectMany(field => Fields(field.Value, field.Name)),
        JsonValueKind.Array => from.EnumerateArray().SelectMany(part => Fields(part)),
        JsonValueKind.String => [(name, from.GetString()!)],
        _ => [],
    };

    /// <summary>
    /// A missing field gives an empty text here, whereas IdentOf throws. Callers use it for fields
    /// that a row may leave out.
    /// </summary>
    private static string Text(JsonElement from, string name) => from.TryGetProperty(name, out var text) ? text.GetString()! : "";

    private static IEnumerable<string> Keys(JsonElement from, string name) => from.GetProperty(name).EnumerateObject()
        .Select(row => row.Name);

    private static IEnumerable<string> Texts(JsonElement from, string name) => from.GetProperty(name).EnumerateArray()
        .Select(row => row.GetString()!);

    private static IEnumerable<(string name, int number)> Numbers(JsonElement from, string name) =>
        from.GetProperty(name).EnumerateObject().Select(row => (row.Name, row.Value.GetInt32()));
}
