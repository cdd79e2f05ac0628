namespace Tarvex.Core;

/// <summary>A command that the server answers, with an entity that carries the same guid.</summary>
public interface IOperationComponent
{
    Guid guid { get; }
}

/// <typeparam name="T">What the server answers, as the command's line in the schema says.</typeparam>
public interface IOperationComponent<T> : IOperationComponent
{
    void Answer(OperationResultEntity result, T answer);
}
