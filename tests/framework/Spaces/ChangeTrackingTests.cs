/*
 * Checks how spaces, entities and components remember what changed in the current tick. SetUp
 * makes one TestClock and a space on it; spaces that a test adds share that clock. Moving the
 * clock on is enough to make earlier changes old, with no call to reset them. The tests follow a
 * change from a component to its entity and space, from a nested space to its holder and from a
 * container to its owners. The last ones cover the arithmetic of Tick.
 */
namespace Ostrel.Tests;

public class ChangeTrackingTests
{
    private TestClock _clock = null!;
    private TestSpace _space = null!;

    [SetUp]
    public void SetUp()
    {
        _clock = new TestClock();
        _space = new TestSpace(_clock);
    }

    [Test]
    public void ChangesLastForTheirTick()
    {
        var entity = _space.CreateEntity().SetPlace(1, 1);
        _space.CreateEntity();
        Assert.That(Ids(_space.changedEntityIds), Is.EqualTo(new[] { 1, 2 }));

        _clock.NextTick();
        Assert.That((_space.IsChanged(), Ids(_space.changedEntityIds).Length), Is.EqualTo((false, 0)));

        // Two changes of the same component in one tick leave one id in the set.
        entity.SetPlace(2, 2);
        entity.SetPlace(3, 3);
        entity.SetTitle("one");
        Assert.That(Ids(_space.changedEntityIds), Is.EqualTo(new[] { 1 }));
        Assert.That(Ids(entity.changedComponentIds), Is.EqualTo(new[] { 1, 2 }));

        _clock.NextTick();
        // The place is already 3, 3, so setting it again must not count as a change.
        entity.SetPlace(3, 3);
        Assert.That((_space.IsChanged(), entity.IsChanged(), entity.placeComp!.IsChanged()), Is.EqualTo((false, false, false)));
        Assert.That(Ids(entity.changedComponentIds), Is.Empty);
    }

    [Test]
    public void AFreedIdWaitsForTheNextTick()
    {
        for (var i = 0; i < 4; i++)
            _space.CreateEntity();

        // Id 3 is free but must not be given out in the tick of its removal, so the next entity
        // gets 5.
        _space.RemoveEntity(3);
        Assert.That(_space.CreateEntity().id, Is.EqualTo(5));

        _clock.NextTick();
        Assert.That(_space.CreateEntity().id, Is.EqualTo(3));
    }

    [TestCase(1u)]
    [TestCase(3u, Description = "emptying its nested space marks the component while it is being removed")]
    public void AComponentThatCameBackIsRecorded(uint compId)
    {
        var entity = _space.CreateEntity();
        (entity.EnsureComponent(compId) as InnerComponent)?.space.CreateEntity();
        _clock.NextTick();

        // For component 3, removal empties the nested space, which reports a change to a component
        // that is just leaving. The id must still be recorded properly when the component returns
        // in the same tick.
        entity.RemoveComponent(compId);
        var component = (ITickChangeable)entity.EnsureComponent(compId);
        Assert.That(Ids(entity.changedComponentIds), Is.EqualTo(new[] { compId }));
        Assert.That(component.IsChanged(), Is.True);
    }

    [Test]
    public void AChangeInANestedSpaceMarksItsHolder()
    {
        var entity = _space.CreateEntity();
        var inner = entity.EnsureComponent<InnerComponent>();
        _clock.NextTick();

        // The holder is not touched directly; its id can only get into the set through the nested
        // space.
        inner.space.CreateEntity();
        Assert.That(Ids(entity.changedComponentIds), Is.EqualTo(new[] { 3 }), "also in the tick that makes the nested space");
    }

    [Test]
    public void ACopyHasTheSameEntitiesAndChanges()
    {
        var copy = new TestSpace(_clock);
        // The copy starts out different: 2 and 5 must disappear, and 1 must lose its title.
        foreach (var id in new uint[] { 1, 2, 5 })
            copy.EnsureEntity(id).SetTitle("old").EnsureComponent<LocalComponent>();

        _space.EnsureEntity(1).SetPlace(1, 2).EnsureComponent<LocalComponent>();
        _clock.NextTick();
        _space.EnsureEntity(3).SetPlace(3, 4).EnsureComponent<InnerComponent>().space.CreateEntity().SetTitle("nested");
        Assert.That(copy.Validate(_space), Is.False);

        copy.CopyFrom(_space);
        Assert.That(copy.Dump(), Is.EqualTo(_space.Dump()));
        // CopyFrom takes over when things changed in the source. Entity 1 was altered in the copy
        // just now, but its source is from the tick before, so only 3 counts as changed.
        Assert.That(Ids(copy.changedEntityIds), Is.EqualTo(new[] { 3 }));
        Assert.That(copy.Validate(_space), Is.True);
        // The source has this component on entity 1 as well, and Validate was still satisfied
        // without it in the copy.
        Assert.That(copy[1]!.GetComponent<LocalComponent>(), Is.Null, "what cannot be synced counts as absent");

        var issues = new Issues();
        _space.EnsureEntity(4);
        Assert.That(copy.Validate(_space, issues), Is.False);
        Assert.That(issues.last, Is.EqualTo(("TestSpace", "4", "null")));
    }

    [Test]
    public void LinkedContainersMarkAllOwners()
    {
        var other = new TestSpace(_clock);
        var (user, agent) = (_space.CreateEntity().SetTitle("Ann"), other.CreateEntity().SetTitle("?"));
        var container = user.GetComponent<TitleComponent>()!.container;
        // From here on both components, in two different spaces, hold the same container, so a
        // text set through one is seen by both.
        agent.GetComponent<TitleComponent>()!.Link(container);

        _clock.NextTick();
        agent.SetTitle("Bob");
        Assert.That(container.text, Is.EqualTo("Bob"));
        Assert.That(Ids(user.changedComponentIds), Is.EqualTo(new[] { 2 }));
        Assert.That(Ids(agent.changedComponentIds), Is.EqualTo(new[] { 2 }));

        // Destroying an owner only takes it off the list; the container and its text live on with
        // the agent.
        user.Destroy();
        Assert.That(container.owners, Is.EqualTo(new[] { agent.GetComponent<TitleComponent>() }));
        Assert.That(container.text, Is.EqualTo("Bob"));
    }

    /// <summary>
    /// 5 - 7 runs below zero to 4294967294, and taking -1 from the largest tick gives 0.
    /// </summary>
    [TestCase(5u, 7, 4294967294u)]
    [TestCase(uint.MaxValue, -1, 0u)]
    public void ASignedCountWrapsAround(uint tick, int count, uint result) => Assert.That((Tick)tick - count, Is.EqualTo((Tick)result));

    [Test]
    public void AnUnsignedCountStopsAtZeroAndDifferencesAreSigned()
    {
        Assert.That((Tick)5 - 7u, Is.EqualTo(Tick.Zero));
        Assert.That((Tick)5 - (Tick)7, Is.EqualTo(-2));
        // Max compares plain values. Judged by the signed difference, which wraps, Zero would come
        // after MaxValue.
        Assert.That(Tick.Max(Tick.MaxValue, Tick.Zero), Is.EqualTo(Tick.MaxValue));
    }

    /// <summary>
    /// Copies the ids in the order in which the set yields them; comparing with an array checks
    /// that order too.
    /// </summary>
    private static uint[] Ids(ReadOnlyHashSet set)
    {
        var ids = new List<uint>();
        foreach (var id in set)
            ids.Add(id);

        return [.. ids];
    }

    /// <summary>
    /// Keeps only the latest issue; an earlier one is overwritten.
    /// </summary>
    private sealed class Issues : IValidateContext
    {
        public (string, string, string) last;

        public void LogIssue(string message, string src, string dst) => last = (message, src, dst);
    }
}
