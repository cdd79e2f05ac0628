/*
 * Checks which writes put a component into its entity's changedComponentIds, and that the mark
 * reaches the location's field component. Writes come by setter, by reading bytes and through a
 * container that two entities share. A mark counts for the tick it was made in, so the tests call
 * NextTick after their preparations to begin with none.
 */
namespace Tarvex.Core.Tests;

public class ChangeMarkTests
{
    private TestRealm _realm = null!;
    private FieldEntity _agent = null!;

    [SetUp]
    public void SetUp()
    {
        _realm = new TestRealm();
        _agent = _realm.AddLocation().EnsureFieldComp().space.CreateEntity();
    }

    /// <summary>
    /// Each action runs twice on one agent, and isMarked is the expectation for the second run.
    /// </summary>
    private static IEnumerable<TestCaseData> Settings()
    {
        yield return Setting("three fields compare", agent => agent.SetWorkbench(5, (Tick)1000, 2), isMarked: false);
        // The same four values are set both times, so here the mark comes without any difference
        // in value.
        yield return Setting("four fields do not", agent => agent.SetMine(5, Guid.Empty, Guid.Empty, Team.EnemyA), isMarked: true);
        yield return Setting("equal texts are equal", agent => agent.SetClan(Guid.Empty, new string('a', 2)), isMarked: false);
        yield return Setting("a flag is only there", agent => agent.SetGathered(), isMarked: false);
        yield return Setting("a shared value compares", agent => agent.SetHealth(50, 100), isMarked: false);
        // The tick's text differs between the two runs, so the value does change and still leaves
        // no mark.
        yield return Setting("a property marks nothing", agent => agent.EnsureNameComp().container.nick = agent.currentTick.ToString(), isMarked: false);
        yield return Setting("but one does", agent => agent.EnsureCharmCounterComp().madness++, isMarked: true);
        // The value again moves with the tick; the missing mark is therefore not due to equal
        // values.
        yield return Setting("memory only", agent => agent.SetPatrol((uint)agent.currentTick), isMarked: false);
        yield return Setting("not synced", agent => agent.SetGrenadeCooldown(agent.currentTick), isMarked: false);
    }

    /// <summary>The first time adds the component, which is a change in any case.</summary>
    [TestCaseSource(nameof(Settings))]
    public void SettingAgainMarksAChange(Action<FieldEntity> set, bool isMarked)
    {
        set(_agent);
        Assert.That(_agent.changedComponentIds.Count, Is.EqualTo(1));

        _realm.NextTick();
        set(_agent);
        Assert.That(_agent.changedComponentIds.Count, Is.EqualTo(isMarked ? 1 : 0));
        // The mark has to climb to the location as well, and must not show there when the agent
        // has none.
        Assert.That(_agent.space.location.fieldComp!.IsChanged(), Is.EqualTo(isMarked));
    }

    /// <summary>
    /// Reading differs from setting: Gathered has an empty body and is marked again, although a
    /// second SetGathered is not.
    /// </summary>
    [TestCase(TarvexMeta.FieldSpaceComponentIds.Gathered, "", true)]
    [TestCase(TarvexMeta.FieldSpaceComponentIds.Locked, "05", true)]
    [TestCase(TarvexMeta.FieldSpaceComponentIds.GrenadeCooldown, "05000000", false)]
    public void ReadingAgainMarksAChange(uint compId, string body, bool isMarked)
    {
        var component = (IVeskSerializable)_agent.EnsureComponent(compId);
        // Adding the component above left a mark of its own, which has to expire before the read.
        _realm.NextTick();

        component.ReadFrom(new VeskReadStream(Convert.FromHexString(body)));
        Assert.That(_agent.changedComponentIds.Contains(compId), Is.EqualTo(isMarked));
    }

    [Test]
    public void AgentAndUserShareOneValue()
    {
        var user = new UserSpace(_realm, _realm).CreateEntity().SetHealth(80, 100);
        user.EnsureInventoryComp().container.SetSize(1);
        // Link replaces the agent's own 1 of 1 with the user's container, so from here on both
        // read and write the same health.
        _agent.SetHealth(1, 1).EnsureHealthComp().Link(user.healthComp!.container);
        _agent.EnsureInventoryComp().Link(user.inventoryComp!.container);
        _realm.NextTick();

        _agent.SetHealth(30, 100);
        _agent.inventoryComp!.slots[0].Set(new InventoryStack(5, 1));

        Assert.That(user.healthComp.val, Is.EqualTo(30));
        // Health and inventory were both written through the agent, yet each side has to report
        // both.
        Assert.That(user.changedComponentIds.Count, Is.EqualTo(2));
        Assert.That(_agent.changedComponentIds.Count, Is.EqualTo(2));
        // The slot names the user's component as its inventory, even when it is reached through
        // the agent.
        Assert.That(_agent.inventoryComp.slots[0].inventory, Is.SameAs(user.inventoryComp));
    }

    private static TestCaseData Setting(string name, Action<FieldEntity> set, bool isMarked) =>
        new TestCaseData(set, isMarked).SetArgDisplayNames(name);
}
