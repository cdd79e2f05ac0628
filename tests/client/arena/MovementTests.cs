/*
 * Checks where agents are drawn between and beyond the ticks of the server. The place system takes
 * over a new placement, the extrapolation system guesses on when none has arrived, and the
 * movement system puts the scene object somewhere between the last two places. All three read
 * their time from the test arena, so the tests set ticks and fractions by hand. Walk, Guess and
 * PlaceOf each run one of these systems.
 */
using System.Numerics;
using Ostrel;
using Tarvex.Core;
using Vessel.Animation;

namespace Game.Tests.arena;

public sealed class MovementTests : ui.ToolkitTests
{
    private TestArena _arena = null!;
    private ArenaPlaceSystem _place = null!;
    private ArenaExtrapolationPlaceSystem _guess = null!;
    private ArenaView_MovementSystem _show = null!;

    [SetUp]
    public void Enter()
    {
        _arena = new TestArena();
        new ArenaCreateSystem(_arena.world).Execute();
        _place = new ArenaPlaceSystem(_arena.world, FieldUniversalSystem.ExecutionMode.Server, _arena);
        _guess = new ArenaExtrapolationPlaceSystem(_arena.world, _arena);
        _show = new ArenaView_MovementSystem(_arena.world.arenaSpace, _arena);
    }

    /// <summary>
    /// The mob goes from 5 to 5.8. With a quarter of the tick left it has covered 0.75 * 0.8 = 0.6
    /// and is drawn at 5.6.
    /// </summary>
    [TestCase(1f, 5, 20, TestName = "AgentsGlide: still where they were")]
    [TestCase(0.25f, 5.6f, 20, TestName = "AgentsGlide: three quarters of the way")]
    [TestCase(0f, 5.8f, 20, TestName = "AgentsGlide: there")]
    public void AgentsGlide(float rest, float x, float y)
    {
        var mob = Add(isPlayer: false);
        Walk(mob, x: 580);

        Assert.That(PlaceOf(mob, rest), Is.EqualTo(new Vector2(x, y)).Using<Vector2>(Near));
    }

    [Test]
    public void WhoeverIsPutSomewhereElseStandsThereAtOnce()
    {
        var mob = Add(isPlayer: false);
        // A step of 1.2 counts as a jump, unlike the 0.8 in the gliding test. The new place must
        // show at once, even with the whole tick left.
        Walk(mob, x: 620);
        Assert.That(PlaceOf(mob, rest: 1), Is.EqualTo(new Vector2(6.2f, 20)).Using<Vector2>(Near));
        Assert.That(_arena.world.GetArenaEntity(mob)!.dynamicPlacementComp!.speed, Is.Zero, "a jump makes no sound of steps");

        Guess();
        Assert.That(PlaceOf(mob, rest: 0), Is.EqualTo(new Vector2(6.2f, 20)).Using<Vector2>(Near), "nor is there a second one while news are late");
    }

    /// <summary>
    /// The last known step is 0.3, up to 5.3. A mob repeats it in full with each guess. A player
    /// slows down: 0.3, then 0.3 / 2, 0.3 / 3 and 0.3 / 4, which leads to 5.925.
    /// </summary>
    [TestCase(true, new[] { 5.6f, 5.75f, 5.85f, 5.925f })]
    [TestCase(false, new[] { 5.6f, 5.9f, 6.2f, 6.5f })]
    public void AgentsWalkOnWhileNewsAreLate(bool isPlayer, float[] places)
    {
        var agent = Add(isPlayer);
        Walk(agent, x: 530);
        foreach (var x in places)
        {
            Guess();
            Assert.That(PlaceOf(agent, rest: 0).X, Is.EqualTo(x).Within(0.001f));
        }

        // When the news arrive, the agent glides from where it is shown to where it is.
        for (var i = 0; i < places.Length; i++)
            _arena.NextTick();
        Walk(agent, x: 600);
        // The glide starts from the last guess, not from the last known 5.3. The mob, guessed as
        // far as 6.5, therefore glides back to 6.
        Assert.That(PlaceOf(agent, rest: 1).X, Is.EqualTo(places[^1]).Within(0.001f));
        Assert.That(PlaceOf(agent, rest: 0).X, Is.EqualTo(6).Within(0.001f));
    }

    [Test]
    public void WhoeverHasJustComeStandsWhereHeIs()
    {
        var mob = Add(isPlayer: false);

        // The mob has been placed once and has no step to repeat, so the guess must leave it at
        // its place.
        Guess();

        Assert.That(PlaceOf(mob, rest: 0.5f), Is.EqualTo(new Vector2(5, 20)).Using<Vector2>(Near));
    }

    [TestCase(true)]
    [TestCase(false)]
    public void TheFallenStayWhereTheyFell(bool wasSeenBefore)
    {
        var mob = Add(isPlayer: false);
        if (wasSeenBefore)
            PlaceOf(mob, rest: 0);
        // Death is set before the walk, so the placement that follows must no longer move the
        // body, whether or not it had been drawn before.
        _arena.world.GetArenaEntity(mob)!.SetActivity(ActivityType.Death, Tick.Zero);
        Walk(mob, x: 580);

        Assert.That(PlaceOf(mob, rest: 0), Is.EqualTo(new Vector2(5, 20)).Using<Vector2>(Near));
    }

    [Test]
    public void AMobLooksAtWhereThePlayerIsSeen()
    {
        var mob = Add(isPlayer: false).SetBattleMode(default).SetAttackTarget(_arena.me.id);
        // The scene objects are moved directly, since the mob should turn towards the player's
        // picture and not towards his placement in the field. From x 5 to x 8 that is +X.
        foreach (var (entity, place) in new[] { (mob, new Vector3(5, 0, 20)), (_arena.me, new Vector3(8, 0, 20)) })
            _arena.world.GetArenaEntity(entity)!.instanceComp!.sceneObject!.transform.position = place;

        _place.Execute();
        _show.Execute();

        var forward = _arena.world.GetArenaEntity(mob)!.instanceComp!.rotationRoot!.forward;
        Assert.That(Vector3.Distance(forward, Vector3.UnitX), Is.LessThan(0.001f));
    }

    /// <summary>
    /// With r at 30, a step along +X gives 90 + 30 = 120 and the opposite step 270 + 30 = 300.
    /// Without a step there is no direction, and the legs stay at 0, in line with the body.
    /// </summary>
    [TestCase(0, 0)]
    [TestCase(-20, 300)]
    [TestCase(20, 120)]
    public void FeetOfAFighterPointWhereItGoesOrElseWhereItLooks(int step, float angle)
    {
        var mob = Add(isPlayer: false).SetBattleMode(default);
        Walk(mob, x: 500 + step, r: 30);

        Assert.That(_arena.world.GetArenaEntity(mob)!.agentComp!.view.animator.values[AnimatorValues.IdOf("LegsAngle")], Is.EqualTo(angle));
    }

    private static bool Near(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < 0.001f;

    /// <summary>
    /// Returns an agent that has its scene object and its first placement at (5, 20), the starting
    /// point for every later step. A player has to be Active, or no object would be created.
    /// </summary>
    private FieldEntity Add(bool isPlayer)
    {
        var agent = _arena.AddMob(5, 20);
        if (isPlayer)
            agent.SetPlayer(Guid.NewGuid()).SetPresence(PlayerStatus.Active);
        new ArenaCreateSystem(_arena.world).Execute();
        _place.Execute();
        return agent;
    }

    /// <summary>
    /// Brings news of one tick: time advances first, then the new placement is taken over. x is in
    /// hundredths, so 580 means 5.8, while the other coordinate stays at 20.
    /// </summary>
    private void Walk(FieldEntity agent, int x, int r = 0)
    {
        _arena.NextTick();
        agent.SetPlacement(Fixed.FromRaw(x), 20, r);
        _place.Execute();
    }

    /// <summary>
    /// One tick without news. The extrapolated tick moves ahead while the agent's placement stays
    /// as it was.
    /// </summary>
    private void Guess()
    {
        _arena.extrapTick += 1;
        _guess.Execute();
    }

    /// <summary>
    /// rest is the part of the tick still to come: 1 draws the agent at the earlier place, 0 at the
    /// newer one. The scene's Z is returned as Y, to match the field's coordinates.
    /// </summary>
    private Vector2 PlaceOf(FieldEntity agent, float rest)
    {
        _arena.clientRestFrac = rest;
        _show.Execute();
        var position = _arena.world.GetArenaEntity(agent)!.instanceComp!.sceneObject!.transform.position;
        return new Vector2(position.X, position.Z);
    }
}
