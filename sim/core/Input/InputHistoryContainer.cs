namespace Tarvex.Core;

/// <summary>How far the player's agent really moved in one tick: a direction of length 1 and a speed per second.</summary>
public readonly record struct InputMoveHistoryNote(Fixed x, Fixed y, Fixed velocity)
{
    public static bool TryCreate(InputEntity input, FieldEntity? myAgent, out InputMoveHistoryNote note)
    {
        note = default;
        return input.GetComponent<InputMoveComponent>() is not null && TryMeasure(myAgent, out note);
    }

    /// <summary>The agent's displacement in this tick; false when it stood still.</summary>
    public static bool TryMeasure(FieldEntity? agent, out InputMoveHistoryNote note)
    {
        note = default;
        if (agent is null || !agent.IsPositionChanged())
            return false;

        var moved = agent.GetPosition() - agent.GetPosition(agent.currentTick - 1);
        var direction = moved.normalized;
        note = new InputMoveHistoryNote(direction.x, direction.y, moved.magnitude * TimeExtensions.TicksPerSecond);
        return true;
    }
}

/// <summary>The moves of the last 50 client ticks, to be made again from wherever the server puts the agent.</summary>
public sealed class InputHistoryContainer
{
    private const int Length = 50;

    private readonly (long tick, Entry entry)[] _buffer = new (long, Entry)[Length];
    private long _head;

    public static Entry CreateEntry(InputEntity input, FieldEntity? myAgent) =>
        new(InputMoveHistoryNote.TryCreate(input, myAgent, out var move), move);

    public void DumpInput(InputEntity input, FieldEntity? myAgent)
    {
        _head = (uint)input.currentTick;
        _buffer[_head % Length] = (_head, CreateEntry(input, myAgent));
    }

    public bool TryFindEntry(Tick tick, out Entry entry)
    {
        // The place of a tick that was left out still holds what is 50 ticks old.
        var known = _buffer[(uint)tick % Length];
        var isKnown = known.tick == (uint)tick && (uint)tick <= _head;
        entry = isKnown ? known.entry : default;
        return isKnown;
    }

    public bool TryGetInputMove(Tick tick, out InputMoveHistoryNote move)
    {
        var isFound = TryFindEntry(tick, out var entry) && entry.hasInputMove;
        move = isFound ? entry.inputMove : default;
        return isFound;
    }

    public readonly record struct Entry(bool hasInputMove, InputMoveHistoryNote inputMove);
}
