/*
 * Checks the bookkeeping of a space: entity ids and lives, listeners, groups and filters. Every
 * test works on the `_space` that SetUp builds anew, so ids begin from an empty space and no
 * component is carried over. The tests change entities through TestEntity's setters and then read
 * the same groups and filters again, because these are expected to follow the changes without
 * being fetched anew.
 */
namespace Ostrel.Tests;

public class SpaceTests
{
    private TestSpace _space = null!;

    [SetUp]
    public void SetUp() => _space = new TestSpace(new TestClock());

    [Test]
    public void IdsAreDenseAndLivesAreTold()
    {
        // Id 5 is taken out of turn, so count is 1 while maxEntityId is 5, and CreateEntity then
        // fills the lowest free id, 1.
        var fifth = _space.EnsureEntity(5);
        Assert.That((_space.count, _space.maxEntityId), Is.EqualTo((1u, 5u)));
        Assert.That(_space.CreateEntity().id, Is.EqualTo(1));
        Assert.That(_space.EnsureEntity(5), Is.SameAs(fifth));

        var (packed, gen) = (fifth.Pack(), fifth.gen);
        Assert.That(_space.RemoveEntity(5), Is.True);
        Assert.That(_space.RemoveEntity(5), Is.False);
        Assert.That(_space.RemoveEntity(500), Is.False);
        // Id 5 is alive again before the packed reference is resolved, so its null must come from
        // the older gen, not from a missing entity.
        Assert.That(_space.EnsureEntity(5).gen, Is.GreaterThan(gen));
        Assert.That(packed.instance, Is.Null);

        Assert.That(() => _space.EnsureEntity(0), Throws.ArgumentException);
        // TestSpace registers components 1 to 7, so 8 has to stay unregistered for this.
        Assert.That(() => fifth.EnsureComponent(8), Throws.TypeOf<KeyNotFoundException>());

        _space.Clear();
        Assert.That((_space.count, _space.maxEntityId), Is.EqualTo((0u, 5u)));
    }

    [Test]
    public void ListenersHearOfComponentsBeforeTheEntityGoes()
    {
        var log = new Log();
        _space.AddListener(log);

        // The second PlaceComponent is already there and component 2 was never added, so neither
        // call leaves a line in the log. On Destroy the components are told first, while listeners
        // can still relate them to a living entity.
        var entity = _space.EnsureEntity(2);
        entity.EnsureComponent<LocalComponent>();
        entity.EnsureComponent<PlaceComponent>();
        entity.EnsureComponent<PlaceComponent>();
        entity.RemoveComponent(2);
        entity.Destroy();

        Assert.That(log.lines, Is.EqualTo(new[] { "+2", "+2.5", "+2.1", "-2.1", "-2.5", "-2" }));
    }

    [Test]
    public void GroupsAndFiltersFollowTheirComponents()
    {
        for (uint id = 1; id <= 3; id++)
            _space.EnsureEntity(id).SetPlace((int)id, 0);
        _space.EnsureEntity(3).SetTitle("three");

        var placed = _space.GetGroup<PlaceComponent>();
        var both = _space.GetGroup<PlaceComponent, TitleComponent>();
        var filter = _space.GetFilter<PlaceComponent>();
        Assert.That(both.Select(e => e.id), Is.EqualTo(new[] { 3 }));
        Assert.That(filter.Select(c => c.x), Is.EqualTo(new[] { 1, 2, 3 }));

        _space.EnsureEntity(2).SetTitle("two");
        _space.RemoveEntity(1);
        Assert.That(placed.Select(e => e.id), Is.EqualTo(new[] { 2, 3 }));
        // Entity 2 got its title after 3 but comes first: groups go by id. The filter makes no
        // such promise, since a removal fills the gap from the end: 1, 2, 3 becomes 3, 2.
        Assert.That(both.FirstOrDefault()?.id, Is.EqualTo(2));
        Assert.That(filter.Select(c => c.x), Is.EqualTo(new[] { 3, 2 }), "the last moved into the gap");

        _space.EnsureEntity(3).RemoveComponent(2);
        Assert.That(both.Select(e => e.id), Is.EqualTo(new[] { 2 }));
        Assert.That(_space.GetGroup<TitleComponent, PlaceComponent>(), Is.Not.SameAs(both).And.EqualTo(both));
    }

    [Test]
    public void FiltersAreKeptPerType()
    {
        Assert.That(_space.GetFilter<PlaceComponent>(), Is.SameAs(_space.GetFilter<PlaceComponent>()));
        Assert.That(_space.GetFilter<PlaceComponent>(formPool: false), Is.Not.SameAs(_space.GetFilter<PlaceComponent>()));

        _space.CreateEntity().SetPlace(7, 0);
        Assert.That(_space.GetFilter<IPlaced>().Single().x, Is.EqualTo(7));
        // No registered component can be a string, so the request is refused instead of giving an
        // empty filter.
        Assert.That(() => _space.GetFilter<string>(), Throws.InvalidOperationException);
    }

    [Test]
    public void NothingStaysOnADestroyedEntity()
    {
        var placed = _space.GetGroup<PlaceComponent>();
        var entity = _space.CreateEntity();
        entity.Destroy();

        // A caller may still hold the entity after Destroy. What is set on it now must not show up
        // in the group, nor on the next entity with id 1.
        entity.SetPlace(1, 1);
        entity.Destroy();
        Assert.That((_space.count, placed.count), Is.EqualTo((0u, 0)));
        Assert.That(_space.EnsureEntity(1).placeComp, Is.Null);
    }

    private sealed class Log : TestSpace.IEntityListener, TestSpace.IComponentListener
    {
        public readonly List<string> lines = [];

        public void OnEntityAdded(TestEntity entity) => lines.Add($"+{entity.id}");
        public void OnEntityRemoved(TestEntity entity) => lines.Add($"-{entity.id}");
        public void OnCompAdded(TestEntity entity, uint compId) => lines.Add($"+{entity.id}.{compId}");
        public void OnCompRemoved(TestEntity entity, uint compId) => lines.Add($"-{entity.id}.{compId}");
    }
}
