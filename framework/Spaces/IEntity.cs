/*
 * Separates reading an entity from changing it; the wider contract also exposes the writable
 * space.
 */
namespace Ostrel;

public interface IReadOnlyEntity
{
    uint id { get; }
    IReadOnlySpace space { get; }
    IComponent? GetComponent(uint compId);
}

public interface IEntity : IReadOnlyEntity
{
    new ISpace space { get; }
    IComponent EnsureComponent(uint compId);
    bool RemoveComponent(uint compId);
}
