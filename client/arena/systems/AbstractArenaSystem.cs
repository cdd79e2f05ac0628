using Ostrel;

namespace Game;

/// <summary>Base of the systems that visit every entity of the arena with certain components.</summary>
public abstract class AbstractArenaSystem<T>(ArenaSpace space) : ComponentSystem<ArenaSpace, ArenaEntity, T>(space) where T : class;

/// <inheritdoc cref="AbstractArenaSystem{T}"/>
public abstract class AbstractArenaSystem<T1, T2>(ArenaSpace space) : ComponentSystem<ArenaSpace, ArenaEntity, T1, T2>(space)
    where T1 : class
    where T2 : class;

/// <inheritdoc cref="AbstractArenaSystem{T}"/>
public abstract class AbstractArenaSystem<T1, T2, T3>(ArenaSpace space) : ComponentSystem<ArenaSpace, ArenaEntity, T1, T2, T3>(space)
    where T1 : class
    where T2 : class
    where T3 : class;
