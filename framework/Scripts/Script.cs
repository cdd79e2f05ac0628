namespace Ostrel;

/// <summary>Named functions that content defines as trees of nodes. Every node evaluates to a number; true is 1, false 0.</summary>
public static partial class Script
{
    public static readonly Result Default = false;

    public interface INode
    {
        Result Eval(Context context);
    }

    /// <summary>An entity that scripts can run for.</summary>
    public interface IEntity;

    /// <summary>Supplies the services that nodes ask for.</summary>
    public interface IResolver
    {
        T? Get<T>(Context context) where T : class;
    }

    public sealed class Context(IResolver resolver, IEntity? owner, IEntity? other)
    {
        public IResolver resolver { get; } = resolver;
        public IEntity? owner { get; } = owner;
        public IEntity? other { get; } = other;

        public T Get<T>() where T : class =>
            resolver.Get<T>(this) ?? throw new KeyNotFoundException($"Cannor resolve {typeof(T).Name}");
    }

    public readonly record struct Result(Fixed value) : IComparable<Result>
    {
        public bool isTrue => value != Fixed.Zero;

        public static implicit operator Result(bool value) => new(value ? Fixed.One : Fixed.Zero);
        public static implicit operator Result(int value) => new(value);
        public static implicit operator Result(Fixed value) => new(value);
        public static implicit operator double(Result result) => (double)result.value;
        public static implicit operator Fixed(Result result) => result.value;

        public int CompareTo(Result other) => value.CompareTo(other.value);
        public override string ToString() => value.ToString();
    }
}
