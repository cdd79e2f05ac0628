/*
 * Checks how reference tables are indexed, loaded and used. Rows are found by ident once Init has
 * run, a second load merges into rows already there, and a field takes its size, areas and
 * obstacles from its location's row. The rows therefore have to be complete before Init, or before
 * the field component is made.
 */
namespace Tarvex.Core.Tests;

public class RefsTableTests
{
    private TarvexRefsWorld _refs = null!;

    [SetUp]
    public void SetUp() => _refs = new TarvexRefsWorld();

    [Test]
    public void RowsAreFoundByIdentOnceIndexed()
    {
        _refs.itemInfoSpace.EnsureEntity(5).SetIdent("bat_0");
        // Setting an ident does not index it; until Init runs, the lookup finds nothing.
        Assert.That(_refs.itemInfo.FindByIdent("bat_0"), Is.Null);

        _refs.itemInfoSpace.Init();
        Assert.That(_refs.itemInfo.FindByIdent("bat_0")?.id, Is.EqualTo(5));
        // Idents are compared with regard to case.
        Assert.That(_refs.itemInfo.FindByIdent("Bat_0"), Is.Null);
        Assert.That(_refs.levelInfo.FindByIdent(""), Is.Null);
    }

    [Test]
    public void TwoRowsWithOneIdentAreRefused()
    {
        _refs.itemInfoSpace.EnsureEntity(5).SetIdent("bat_0");
        _refs.itemInfoSpace.EnsureEntity(8).SetIdent("bat_0");

        // The clash comes up while the index is built, not when the second ident is set, and the
        // message names both rows.
        Assert.That(
            _refs.itemInfoSpace.Init,
            Throws.ArgumentException.With.Message.EqualTo("ItemInfoSpace has the ident 'bat_0' in rows 5 and 8"));
    }

    [Test]
    public void ALaterFileReplacesOnlyWhatItNames()
    {
        var row = _refs.locationInfoSpace.EnsureEntity(1).SetSize(20, 10);
        row.EnsureSpawnInfoSubspaceComp().space.EnsureEntity(1).SetEntrance();

        // Row 1: the nested table with row 2 alone, whose component 4 is a flag.
        _refs.GetSpace(101)!.ReadFrom(new VeskReadStream(Convert.FromHexString("01" + "03" + "02" + "04" + "00" + "00" + "00" + "00")));

        // The bytes do not name the size, so it stays. The nested table is named and is replaced
        // as a whole: its old row 1 is gone.
        Assert.That(_refs.locationInfoSpace.Dump(), Is.EqualTo("""{"1":{"size":{"w":20,"h":10},"spawnInfoSubspace":{"2":{"dynamic":{}}}}}"""));
        Assert.That(_refs.GetSpace(102), Is.Null);
    }

    [Test]
    public void AFieldIsBuiltFromItsLocation()
    {
        var realm = new TestRealm();
        var info = realm.refs.locationInfoSpace.GetEntity(TestRealm.LocationInfoId)!;
        var spawns = info.EnsureSpawnInfoSubspaceComp().space;
        // The extents reach to both sides of the centre: x from 3 to 7 and y from 4 to 6. That is
        // why (7, 6) lies inside and (6, 7) outside; swapped extents would turn the two around.
        spawns.CreateEntity().SetIdent("bonus_1").SetPlacement(5, 5, 0).SetArea(FixedArea.Shape.Square, 2, 1);
        // Base blocks walking but not sight.
        spawns.CreateEntity().SetPlacement(15, 5, 0).SetObstacle(1, 1, FixedArea.Shape.Square, NavGridMask.Base);
        // The same obstacle, but SetDynamic keeps it out of the grid.
        spawns.CreateEntity().SetPlacement(10, 5, 0).SetObstacle(1, 1, FixedArea.Shape.Square, NavGridMask.Base).SetDynamic();

        var field = realm.AddLocation().EnsureFieldComp().space;
        Assert.That(field.namedAreas["bonus_1"].Contains(new FixedPoint(7, 6)), Is.True);
        Assert.That(field.namedAreas["bonus_1"].Contains(new FixedPoint(6, 7)), Is.False);
        Assert.That(IsBlocked(15, NavGridLayer.Walk), Is.True);
        Assert.That(IsBlocked(15, NavGridLayer.Look), Is.False);
        Assert.That(IsBlocked(10, NavGridLayer.Walk), Is.False, "it is for an entity to stand there");
        Assert.That(IsBlocked(21, NavGridLayer.Walk), Is.True, "beyond the border");

        // A row without a size; the exception comes when the field is built.
        realm.refs.locationInfoSpace.EnsureEntity(9);
        Assert.That(
            () => realm.AddLocation().SetInfo(9).EnsureFieldComp().space,
            Throws.InvalidOperationException.With.Message.EqualTo("No field size provided"));

        // y stays at 5, the line on which both obstacles stand.
        bool IsBlocked(int x, NavGridLayer layer) => field.grid.IsGridBlocked(field.grid.ToGridPoint(new FixedPoint(x, 5)), layer);
    }
}
