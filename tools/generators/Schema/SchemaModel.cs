namespace Tarvex.Generators.Schema;

/// <summary>All that the .schema files of a directory say.</summary>
public sealed class SchemaModel
{
    public readonly List<SchemaSpace> spaces = [];
    public readonly Dictionary<string, SchemaBase> bases = [];
    public readonly Dictionary<string, SchemaRecord> records = [];
    public readonly Dictionary<string, SchemaEnum> enums = [];
    public readonly List<SchemaMistake> mistakes = [];

    public SchemaSpace? FindSpace(string name) => spaces.Find(space => space.name == name);

    /// <summary>What carries a list of these records to the player who asked for it.</summary>
    public SchemaComponent? FindResult(string record) => FindSpace("OperationResult")?.components.Find(component =>
        component.baseName is { } name && bases.TryGetValue(name, out var layout)
        && layout.kind == BaseKind.Records && layout.fields[0].encoding == record);
}

/// <param name="line">Counted from 1.</param>
public sealed record SchemaPlace(string path, int line);

public sealed record SchemaMistake(SchemaPlace place, string text);

public enum SpaceKind
{
    Synced,
    Ticking,
    Info,
}

public sealed class SchemaSpace(SchemaPlace place, string name, SpaceKind kind)
{
    public readonly SchemaPlace place = place;
    public readonly string name = name;
    public readonly SpaceKind kind = kind;
    public readonly List<SchemaComponent> components = [];

    public uint max;
    public uint capacity;

    /// <summary>The ids under which instances travel or stand in files.</summary>
    public uint[] wires = [];

    /// <summary>The key of the component by whose name rows are found.</summary>
    public string? ident;

    /// <summary>The class to generate where a hand-written one derives from it.</summary>
    public string? baseClass;

    public SchemaMarks marks = SchemaMarks.None;
}

[Flags]
public enum SchemaMarks
{
    None = 0,

    /// <summary>Written and read, but neither copied nor compared; reading marks no change.</summary>
    NoSync = 1,

    /// <summary>In memory only.</summary>
    NoWire = 2,
    NoSetters = 4,

    /// <summary>Has a view that the entity's view does not offer.</summary>
    NoGetter = 8,
    NoView = 16,

    /// <summary>No call is generated for it: that is written by hand, or players cannot ask for it.</summary>
    NoCall = 32,

    /// <summary>A second call within a tick waits for the next one.</summary>
    Each = 64,
}

public abstract class SchemaLayout(SchemaPlace place)
{
    public readonly SchemaPlace place = place;

    /// <summary>In the order of the wire.</summary>
    public List<SchemaField> fields = [];

    /// <summary>The fields that the view shows.</summary>
    public List<SchemaField> viewFields = [];

    public SchemaMarks marks;

    /// <summary>The field whose property setter marks a change.</summary>
    public string? markingField;

    public bool Has(SchemaMarks mark) => (marks & mark) != 0;
}

public sealed class SchemaComponent(SchemaPlace place, uint id, string key) : SchemaLayout(place)
{
    public readonly uint id = id;
    public readonly string key = key;
    public string? baseName;

    /// <summary>What the server answers, if it does.</summary>
    public SchemaAnswer? answer;
}

/// <param name="type">An encoding or an enumeration, or a record or encoding with [].</param>
/// <param name="refused">The member of the enumeration that stands for a request that nobody carried out.</param>
public sealed record SchemaAnswer(string type, string? refused);

public enum BaseKind
{
    Info,
    Synced,

    /// <summary>Keeps its fields in a container that several owners can hold.</summary>
    Shared,

    /// <summary>Holds a whole reference table.</summary>
    Nested,

    /// <summary>Holds a list of records.</summary>
    Records,
    Hand,
}

public sealed class SchemaBase(SchemaPlace place, string name, BaseKind kind) : SchemaLayout(place)
{
    public readonly string name = name;
    public readonly BaseKind kind = kind;
    public string? view;
}

public sealed class SchemaRecord(SchemaPlace place, string name) : SchemaLayout(place)
{
    public readonly string name = name;

    /// <summary>Keys of the JSON form with their fields, in the order of declaration.</summary>
    public readonly List<(string key, SchemaField field)> json = [];
}

public sealed class SchemaEnum(SchemaPlace place, string name, string width, bool isFlags, bool isHand)
{
    public readonly SchemaPlace place = place;
    public readonly string name = name;
    public readonly string width = width;
    public readonly bool isFlags = isFlags;
    public readonly bool isHand = isHand;
    public readonly List<(string name, long value)> members = [];
}

/// <param name="enumName">The type in memory, when it is an enumeration.</param>
/// <param name="encoding">A word of <see cref="SchemaEncoding"/>, or the space or record that the field holds.</param>
/// <param name="target">Whose number it is: a space's or an enumeration's.</param>
public sealed record SchemaField(string name, string? enumName, string encoding, bool isList, string? target);

/// <summary>How a value travels.</summary>
/// <param name="type">The C# type in memory.</param>
/// <param name="method">What follows Read and Write in the names of the stream's methods.</param>
public sealed record SchemaEncoding(string type, string method, string? listMethod = null)
{
    public static readonly IReadOnlyDictionary<string, SchemaEncoding> All = new Dictionary<string, SchemaEncoding>
    {
        ["bool"] = new("bool", "Bool"),
        ["u8"] = new("byte", "U8", "U8List"),
        ["u16"] = new("ushort", "U16"),
        ["u32"] = new("uint", "U32"),
        ["varint"] = new("uint", "LEB", "LEBList"),
        ["svarint"] = new("int", "ILEB"),
        ["fixed"] = new("Fixed", "Fixed"),
        ["tick"] = new("Tick", "Tick"),
        ["string"] = new("string", "String", "StringList"),
        ["guid"] = new("Guid", "Guid"),
    };
}
