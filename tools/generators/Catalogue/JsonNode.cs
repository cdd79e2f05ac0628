namespace Tarvex.Generators.Catalogue;

internal enum JsonKind { Object, List, Text, Number, Word }

/// <summary>
/// One value of a JSON file with its place, so that a mistake can be pointed at. Asking for what is not there throws a
/// <see cref="CatalogueException"/>.
/// </summary>
internal sealed class JsonNode(JsonKind kind, int start)
{
    private readonly List<JsonNode> _items = [];
    private readonly List<KeyValuePair<string, JsonNode>> _fields = [];
    private readonly HashSet<string> _names = [];

    public JsonKind kind { get; } = kind;
    public int start { get; } = start;
    public int end { get; set; } = start;

    /// <summary>The text without its quotes, the digits of a number, or one of true, false and null.</summary>
    public string value { get; set; } = "";

    public IReadOnlyList<JsonNode> items => Expect(JsonKind.List)._items;
    public IReadOnlyList<KeyValuePair<string, JsonNode>> fields => Expect(JsonKind.Object)._fields;
    public string text => Expect(JsonKind.Text).value;
    public string number => Expect(JsonKind.Number).value;
    public IEnumerable<string> texts => items.Select(item => item.text);

    public JsonNode this[string name] => Find(name) ?? throw new CatalogueException($"\"{name}\" is missing", this);

    public JsonNode? Find(string name) => fields.FirstOrDefault(field => field.Key == name).Value;

    public void Add(JsonNode item) => _items.Add(item);

    public bool TryAdd(string name, JsonNode field)
    {
        if (!_names.Add(name))
            return false;

        _fields.Add(new(name, field));
        return true;
    }

    private JsonNode Expect(JsonKind expected) =>
        kind == expected ? this : throw new CatalogueException($"{expected} expected, not {kind}", this);
}
