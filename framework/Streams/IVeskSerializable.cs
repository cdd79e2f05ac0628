namespace Ostrel;

/// <summary>Can write itself for people and tools.</summary>
public interface IVeskStructuredSerializable
{
    void WriteTo(IVeskStructuredWriteStream stream);
}

/// <summary>Also has a binary body.</summary>
public interface IVeskSerializable : IVeskStructuredSerializable
{
    void WriteTo(VeskWriteStream stream);
    void ReadFrom(VeskReadStream stream);
}
