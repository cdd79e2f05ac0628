/*
 * Turns schema text into a SchemaModel, line by line. Read makes one reader for all files;
 * ReadFile cuts the text into lines, and ReadLine picks the method for each by its first word or
 * its indentation. What a line means can depend on those above it: _space and _enum hold the
 * declaration still open, _place the line being read. A broken rule is thrown as a
 * MistakeException, which ends that line alone. Once all files are read, CheckReferences resolves
 * names across them, reports what does not fit and drops it, so the model is complete only after
 * that.
 */
using System.Globalization;

namespace Tarvex.Generators.Schema;

/// <summary>
/// Reads the .schema files that README.md beside them describes. Mistakes are collected with file and line, and reading goes on.
/// </summary>
public sealed class SchemaReader
{
    /// <summary>
    /// Looked up by the whole word, before any other form of word is tried. On a space's line a
    /// mark goes to the components declared below it.
    /// </summary>
    private static readonly Dictionary<string, SchemaMarks> Marks = new()
    {
        ["!sync"] = SchemaMarks.NoSync,
        ["!wire"] = SchemaMarks.NoWire,
        ["!set"] = SchemaMarks.NoSetters,
        ["!getter"] = SchemaMarks.NoGetter,
        ["!view"] = SchemaMarks.NoView,
        ["!call"] = SchemaMarks.NoCall,
        ["each"] = SchemaMarks.Each,
    };

    /// <summary>
    /// Inclusive bounds, held as long because the maximum of u32 and the minimum of i32 fit no
    /// common smaller type.
    /// </summary>
    private static readonly Dictionary<string, (long min, long max)> Widths = new()
    {
        ["u8"] = (byte.MinValue, byte.MaxValue),
        ["u16"] = (ushort.MinValue, ushort.MaxValue),
        ["u32"] = (uint.MinValue, uint.MaxValue),
        ["i32"] = (int.MinValue, int.MaxValue),
    };

    private readonly SchemaModel _model = new();
    /// <summary>
    /// Set before each line is read; every declaration and every thrown mistake takes its position
    /// from here.
    /// </summary>
    private SchemaPlace _place = new("", 0);
    /// <summary>
    /// Where component lines go. Null at the start of a file and after any line that opens
    /// something else, so components must follow their space in the same file.
    /// </summary>
    private SchemaSpace? _space;
    /// <summary>
    /// The enumeration that indented lines continue with more members.
    /// </summary>
    private SchemaEnum? _enum;

    public static SchemaModel Read(IEnumerable<(string path, string text)> files)
    {
        var reader = new SchemaReader();
        foreach (var (path, text) in files)
            reader.ReadFile(path, text);

        // Only now, since a component may name a base, space or enumeration that stands further
        // down or in a later file.
        reader.CheckReferences();
        return reader._model;
    }

    private void ReadFile(string path, string text)
    {
        (_space, _enum) = (null, null);
        // A '\r' before the line break stays in the line; Words treats it as a separator.
        var lines = text.Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            _place = new SchemaPlace(path, i + 1);
            try
            {
                // The first '#' ends the line's content. There is no way to quote it, so no value
                // can contain one.
                ReadLine(lines[i].Split('#')[0]);
            }
            catch (MistakeException e)
            {
                // The rest of this line is lost, but what it had already added to the model stays
                // there.
                Report(_place, e.Message);
            }
        }
    }

    private void ReadLine(string line)
    {
        var words = Words(line);
        // Returns before the open declaration is reset: a blank line or a comment ends neither a
        // space nor an enumeration.
        if (words.Length == 0)
            return;

        // A digit decides whatever the indentation, and _space stays open for the next component.
        if (char.IsDigit(words[0][0]))
        {
            ReadComponent(line);
            return;
        }

        // Indentation counts only while an enumeration is open. Elsewhere an indented 'base' is
        // read like any other.
        if (char.IsWhiteSpace(line[0]) && _enum is not null)
        {
            ReadMembers(_enum, words);
            return;
        }

        (_space, _enum) = (null, null);
        switch (words[0])
        {
            case "space":
                ReadSpace(words);
                break;
            case "base":
                ReadBase(line);
                break;
            case "record":
                ReadRecord(line);
                break;
            case "enum":
                ReadEnum(words);
                break;
            default:
                throw Mistake($"A line starts with 'space', 'base', 'record', 'enum' or a component id, not with '{words[0]}'");
        }
    }

    // space <Name> <kind> <options>
    private void ReadSpace(string[] words)
    {
        var space = new SchemaSpace(_place, Word(words, 1, "the space's name"), Word(words, 2, "the space's kind") switch
        {
            "synced" => SpaceKind.Synced,
            "ticking" => SpaceKind.Ticking,
            "info" => SpaceKind.Info,
            var kind => throw Mistake($"Unknown kind of space '{kind}'"),
        });

        // Before the options: a mistake in one of them must not orphan all components.
        if (_model.FindSpace(space.name) is not null)
            throw Mistake($"Space {space.name} is there twice");
        _model.spaces.Add(space);
        _space = space;

        foreach (var word in words.Skip(3))
        {
            if (Marks.TryGetValue(word, out var mark))
            {
                space.marks |= mark;
                continue;
            }

            var (option, value) = Pair(word, '=');
            switch (option)
            {
                case "max":
                    space.max = Number(value);
                    break;
                case "capacity":
                    space.capacity = Number(value);
                    break;
                case "wire":
                    // "wire=3,7" gives 3 and 7. One piece that is no number rejects the whole
                    // option and leaves the list empty.
                    space.wires = [.. value.Split(',').Select(Number)];
                    break;
                case "ident":
                    // Only noted here, as the components come below; CheckReferences looks for the
                    // key.
                    space.ident = value;
                    break;
                case "class":
                    space.baseClass = value;
                    break;
                default:
                    throw Mistake($"Unknown option '{word}'");
            }
        }
    }

    // <id> <key> <fields> <marks> | <view>, or with = <Base> in place of the fields; a request ends with -> <answer>
    private void ReadComponent(string line)
    {
        if (_space is not { } space)
            throw Mistake("A component belongs to a space");

        var words = Words(line.Split('|')[0]);
        // Begins with the marks of the space. Words on this line can add marks but take none away.
        var component = new SchemaComponent(_place, Number(words[0]), Word(words, 1, "the component's key")) { marks = space.marks };
        if (component.id == 0 || component.id > space.max)
            throw Mistake($"Id {component.id} is not within 1 to {space.max}, the maximum of space {space.name}");
        if (space.components.Exists(other => other.id == component.id))
            throw Mistake($"Id {component.id} is there twice in space {space.name}");
        if (space.components.Exists(other => other.key == component.key))
            throw Mistake($"Key '{component.key}' is there twice in space {space.name}");

        // Added before its fields are read: a mistake in one of them leaves the component with the
        // fields before it, and its id and key stay taken.
        space.components.Add(component);
        var start = 2;
        // In "5 stock = StockBase !view" the base is word 3, and the marks start at word 4.
        if (words.Length > 2 && words[2] == "=")
        {
            component.baseName = Word(words, 3, "the base's name");
            start = 4;
        }

        // The answer finds its request by this number.
        if (words.Length > 3 && words[words.Length - 2] == "->")
        {
            component.answer = ReadAnswer(words[words.Length - 1]);
            // "3 ask what:u8 -> bool" is read on as "3 ask what:u8 guid:guid", so the number is
            // the last field on the wire. Marks must stand before the arrow. Together with a base
            // the added field breaks the rule below, so such a component cannot have an answer.
            words = [.. words.Take(words.Length - 2), "guid:guid"];
        }

        ReadLayout(component, words.Skip(start), line);
        if (component.baseName is not null && component.fields.Count > 0)
            throw Mistake("The fields of a component with a base are those of the base");
    }

    /// <summary>
    /// "Outcome=Refused" gives the type Outcome and the member Refused; "bool" gives a type only.
    /// Whether these exist is left to IsAnswer.
    /// </summary>
    private static SchemaAnswer ReadAnswer(string word)
    {
        if (!word.Contains('='))
            return new SchemaAnswer(word, null);

        var (name, refused) = Pair(word, '=');
        return new SchemaAnswer(name, refused);
    }

    // base <Class> <kind> <fields> <marks> | <view>
    private void ReadBase(string line)
    {
        var words = Words(line.Split('|')[0]);
        var layout = new SchemaBase(_place, Word(words, 1, "the base's name"), Word(words, 2, "the base's kind") switch
        {
            "info" => BaseKind.Info,
            "synced" => BaseKind.Synced,
            "shared" => BaseKind.Shared,
            "nested" => BaseKind.Nested,
            "records" => BaseKind.Records,
            "hand" => BaseKind.Hand,
            var kind => throw Mistake($"Unknown kind of base '{kind}'"),
        });

        // Stands in the model before its fields are read, so a base with the wrong number of
        // fields is still there until CheckReferences removes it.
        Add(_model.bases, layout.name, layout);
        ReadLayout(layout, words.Skip(3), line);
        // The 'or' belongs to the pattern: the count is tested for both kinds. Later code reads
        // fields[0] of them without asking.
        if (layout.kind is BaseKind.Nested or BaseKind.Records && layout.fields.Count != 1)
            throw Mistake("This kind of base has one field");
    }

    // record <Class> <fields> json=<keys>
    private void ReadRecord(string line)
    {
        var words = Words(line.Split('|')[0]);
        var record = new SchemaRecord(_place, Word(words, 1, "the record's name"));
        Add(_model.records, record.name, record);

        var keys = words.Where(word => word.StartsWith("json=")).SelectMany(word => word.Substring("json=".Length).Split(',')).ToArray();
        ReadLayout(record, words.Skip(2).Where(word => !word.StartsWith("json=")), line);
        // "json=id,n:count" maps key "id" to field id and key "n" to field count. Without json=
        // each field's name is its key.
        foreach (var item in keys.Length > 0 ? keys : record.fields.Select(field => field.name))
        {
            var (key, name) = item.Contains(':') ? Pair(item, ':') : (item, item);
            record.json.Add((key, Field(record, name)));
        }
    }

    // enum <Name> <width> <Member>=<value> …
    private void ReadEnum(string[] words)
    {
        var width = Word(words, 2, "the enumeration's width");
        if (!Widths.ContainsKey(width))
            throw Mistake($"Unknown width '{width}'");

        // Word 1 exists, since word 2 was found above. Set before Add, so that the indented lines
        // below a repeated name go to the discarded declaration and cause no further mistakes.
        _enum = new SchemaEnum(_place, words[1], width, isFlags: words.Contains("flags"), isHand: words.Contains("hand"));
        Add(_model.enums, _enum.name, _enum);
        ReadMembers(_enum, words.Skip(3).Where(word => word is not ("flags" or "hand")));
    }

    private void ReadMembers(SchemaEnum declaration, IEnumerable<string> words)
    {
        foreach (var word in words)
        {
            var (name, text) = Pair(word, '=');
            var (min, max) = Widths[declaration.width];
            // A sign is parsed for every width and the range decides: "-1" is good for i32 and
            // fails for u8, as does "300".
            if (!long.TryParse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var value)
                || value < min || value > max)
                throw Mistake($"'{text}' is no {declaration.width} number");
            // Names are unique, values need not be.
            if (declaration.members.Exists(member => member.name == name))
                throw Mistake($"{name} is there twice in {declaration.name}");

            declaration.members.Add((name, value));
        }
    }

    /// <summary>
    /// Words take effect from left to right, so "marks=" can only name a field that stands before
    /// it. The view comes from the whole line, as the callers cut it off the words.
    /// </summary>
    private void ReadLayout(SchemaLayout layout, IEnumerable<string> words, string line)
    {
        foreach (var word in words)
        {
            if (Marks.TryGetValue(word, out var mark))
                layout.marks |= mark;
            else if (word.StartsWith("marks="))
                layout.markingField = Field(layout, word.Substring("marks=".Length)).name;
            else if (word.StartsWith("view=") && layout is SchemaBase withView)
                withView.view = word.Substring("view=".Length);
            else if (word.Contains(':'))
                ReadField(layout, word);
            else
                throw Mistake($"Unknown mark '{word}'");
        }

        // The same list, not a copy: without a bar the view shows every field.
        layout.viewFields = layout.fields;
        if (line.IndexOf('|') is var bar && bar < 0)
            return;

        var shown = Words(line.Substring(bar + 1));
        // The first word decides for all. With fields a, b and c, "| -b" shows a and c, while "| c
        // a" shows c, then a. Nothing after the bar shows nothing.
        layout.viewFields = shown.Length > 0 && shown[0][0] == '-'
            ? [.. layout.fields.Except(shown.Select(word => Field(layout, word.TrimStart('-'))))]
            : [.. shown.Select(word => Field(layout, word))];
    }

    // <name>:[<Enum>/]<encoding>[[]][@<target>]
    private void ReadField(SchemaLayout layout, string word)
    {
        var (name, rest) = Pair(word, ':');
        string? target = null;
        string? enumName = null;
        if (rest.Contains('@'))
            (rest, target) = Pair(rest, '@');
        var isList = rest.EndsWith("[]");
        if (isList)
            rest = rest.Substring(0, rest.Length - 2);
        if (rest.Contains('/'))
            (enumName, rest) = Pair(rest, '/');

        if (layout.fields.Exists(field => field.name == name))
            throw Mistake($"Field {name} is there twice");

        // A base can hold a space or records, of which this reads the name.
        if (SchemaEncoding.All.TryGetValue(rest, out var encoding)
            ? isList && encoding.listMethod is null
            : layout is not SchemaBase { kind: BaseKind.Nested or BaseKind.Records or BaseKind.Hand })
            throw Mistake($"Unknown encoding '{rest}{(isList ? "[]" : "")}'");

        // "u8[]" gets here, "u16[]" does not, having no list method. A name that is no encoding
        // passes for nested, records and hand bases; CheckReferences looks it up for the first
        // two.
        layout.fields.Add(new SchemaField(name, enumName, rest, isList, target));
    }

    /// <summary>
    /// Uses Report instead of throwing, so that one mistake does not stop the other checks. Bases
    /// without a usable field go first because later steps, FindResult among them, read fields[0].
    /// </summary>
    private void CheckReferences()
    {
        // Nothing can be generated for such a base without exactly one field. The mistake has been reported.
        foreach (var layout in _model.bases.Values.Where(it => it.kind is BaseKind.Nested or BaseKind.Records && it.fields.Count != 1).ToList())
            _model.bases.Remove(layout.name);

        foreach (var space in _model.spaces)
        {
            if (space.max == 0)
                Report(space.place, $"Space {space.name} has no maximum id");
            var ident = space.components.Find(component => component.key == space.ident);
            // A key that no component has gives null here, which is reported too. Checked before
            // components are removed, so one dropped for another mistake does not cause this
            // message as well.
            if (space.ident is not null && ident?.baseName != "IdentInfoComponent")
                Report(space.place, $"'{space.ident}' is no component of space {space.name} that holds an ident");

            // The predicate does more than test: it reports mistakes and gives components with a
            // base their fields.
            space.components.RemoveAll(component => !CheckReferences(component));
        }

        foreach (var layout in _model.bases.Values)
        {
            CheckFields(layout);
            // Also true when there is no space of that name.
            if (layout.kind == BaseKind.Nested && _model.FindSpace(layout.fields[0].encoding) is not { kind: SpaceKind.Info })
                Report(layout.place, $"'{layout.fields[0].encoding}' is no reference table");
            if (layout.kind == BaseKind.Records && !_model.records.ContainsKey(layout.fields[0].encoding))
                Report(layout.place, $"Unknown record '{layout.fields[0].encoding}'");
        }

        foreach (var record in _model.records.Values)
            CheckFields(record);
    }

    /// <summary>False if no class can be made of it.</summary>
    private bool CheckReferences(SchemaComponent component)
    {
        // Before the base's fields are taken over: their mistakes are reported once, at the base,
        // not again for each component.
        CheckFields(component);
        if (component.answer is { } answer && !IsAnswer(answer))
        {
            Report(component.place, $"The server cannot answer '{answer.type}{(answer.refused is null ? "" : "=" + answer.refused)}'");
            return false;
        }

        if (component.baseName is null)
            return true;

        if (!_model.bases.TryGetValue(component.baseName, out var layout))
        {
            Report(component.place, $"Unknown base '{component.baseName}'");
            return false;
        }

        // Of the base's marks only this one passes to the component.
        component.marks |= layout.marks & SchemaMarks.NoWire;
        // Base and components share one list from here on; a change to it shows in all of them.
        component.fields = layout.fields;
        return true;
    }

    /// <summary>
    /// With a refused member the type must be an enumeration that has it; an enumeration alone is
    /// no answer. "Item[]" needs a component in the space OperationResult whose base holds a list
    /// of Item.
    /// </summary>
    private bool IsAnswer(SchemaAnswer answer) => answer.refused is { } refused
        ? _model.enums.TryGetValue(answer.type, out var declaration) && declaration.members.Exists(member => member.name == refused)
        : answer.type is "bool" or "varint" or "varint[]"
            || answer.type.EndsWith("[]") && _model.FindResult(answer.type.Substring(0, answer.type.Length - 2)) is not null;

    /// <summary>
    /// Mistakes are placed at the line of the layout. A target may be an enumeration or a space.
    /// </summary>
    private void CheckFields(SchemaLayout layout)
    {
        foreach (var field in layout.fields)
        {
            if (field.enumName is { } name && !_model.enums.ContainsKey(name))
                Report(layout.place, $"Unknown enumeration '{name}'");
            if (field.target is { } target && !_model.enums.ContainsKey(target) && _model.FindSpace(target) is null)
                Report(layout.place, $"'{target}' is neither a space nor an enumeration");
        }
    }

    /// <summary>
    /// The first declaration of a name stays; the second is reported at its own line.
    /// </summary>
    private void Add<T>(Dictionary<string, T> map, string name, T item)
    {
        if (map.ContainsKey(name))
            throw Mistake($"{name} is there twice");

        map.Add(name, item);
    }

    private void Report(SchemaPlace place, string text) => _model.mistakes.Add(new SchemaMistake(place, text));

    /// <summary>
    /// Finds only fields read so far, which is why the order of words matters to callers.
    /// </summary>
    private static SchemaField Field(SchemaLayout layout, string name) =>
        layout.fields.Find(field => field.name == name) ?? throw Mistake($"Unknown field '{name}'");

    /// <summary>
    /// No word is ever empty, so callers may look at a word's first character once there is a word.
    /// </summary>
    private static string[] Words(string text) => text.Split([' ', '\t', '\r'], StringSplitOptions.RemoveEmptyEntries);

    private static string Word(string[] words, int index, string what) =>
        index < words.Length ? words[index] : throw Mistake($"{what} is missing");

    /// <summary>
    /// Digits only: a sign, a space or a value above 4294967295 is a mistake.
    /// </summary>
    private static uint Number(string text) =>
        uint.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Mistake($"'{text}' is no number");

    /// <summary>
    /// Splits at the first separator, so "a=b=c" gives "a" and "b=c". Both sides must have text:
    /// "=b", "a=" and a word without the separator are mistakes.
    /// </summary>
    private static (string left, string right) Pair(string text, char separator)
    {
        var at = text.IndexOf(separator);
        return at > 0 && at < text.Length - 1
            ? (text.Substring(0, at), text.Substring(at + 1))
            : throw Mistake($"'{text}' should have the form a{separator}b");
    }

    /// <summary>
    /// Returned, not thrown, so that callers can write throw inside an expression.
    /// </summary>
    private static MistakeException Mistake(string text) => new(text);

    /// <summary>
    /// A type of its own, so that ReadFile catches mistakes in the schema and lets every other
    /// exception through.
    /// </summary>
    private sealed class MistakeException(string text) : Exception(text);
}
