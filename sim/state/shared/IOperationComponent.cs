namespace Tarvex.Core;

/// <summary>A command that the server answers, with an entity that carries the same guid.</summary>
public interface IOperationComponent
{
    Guid guid { get; }
}
