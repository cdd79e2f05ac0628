/*
 * Turns a table into bytes: its number, then rows, their components and the fields of these, with
 * a zero at the end of each of the three levels. Control goes down from Write through WriteRows,
 * WriteRow, WriteComponent and WriteField to WriteValue, and all append to one stream, so the
 * order of calls is the order of bytes. A nested table leads from WriteComponent back to
 * WriteRows. Names are looked up in the tables while writing, so those have to be filled before.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using Tarvex.Core;
using Tarvex.Generators.Schema;

namespace Tarvex.Content;

/// <summary>Writes tables in the form that the game reads, field by field as the schema says.</summary>
public sealed class RefsWriter(RefsTables tables, Mistakes mistakes)
{
    private readonly VeskWriteStream _stream = new(65536);

    public byte[] Write(RefsTable table)
    {
        // There is a first number to take because RefsTables.Add turns away spaces without any.
        _stream.WriteILEB((int)table.space.wires[0]);
        WriteRows(table, table);
        // Closes the table, after the zeros of the last row and of the row list. A table with the
        // single row 1 and no components is its number, then 1, 0, 0, 0.
        _stream.WriteLEB(0);
        return _stream.span.AsSpan().ToArray();
    }

    private void WriteRows(RefsTable table, RefsTable nest)
    {
        // Rows come in ascending order of id. AddRows refuses id 0, so the closing zero cannot be
        // taken for a row.
        foreach (var (id, row) in table.rows)
        {
            _stream.WriteILEB((int)id);
            WriteRow(table.space, row, nest);
        }

        _stream.WriteLEB(0);
    }

    private void WriteRow(SchemaSpace space, RefsRow row, RefsTable nest)
    {
        var known = 0;
        foreach (var component in space.components)
        {
            // The component that the schema marks as the ident may be written under its own key or
            // simply as "ident".
            var value = row.json[component.key] ?? (component.key == space.ident ? row.json["ident"] : null);
            if (value is null)
                continue;

            known++;
            // The id is out before the value is tried, so a failure leaves a broken component in
            // the stream. The mistake noted below makes the program return 1.
            _stream.WriteILEB((int)component.id);
            try
            {
                WriteComponent(component, value, row.place, nest);
            }
            catch (Exception e) when (e is InvalidOperationException or FormatException or InvalidDataException or ArgumentException)
            {
                mistakes.Add(row.place, $"{component.key}: {e.Message}");
            }
        }

        _stream.WriteLEB(0);
        // Keys that no component took show up as a difference in number: with id, ident and a
        // misspelt key, one is known but two are counted. A key whose value is null counts as not
        // taken, too.
        if (known != row.json.Count(pair => pair.Key != "id"))
            mistakes.Add(row.place, $"something of {string.Join(", ", row.json.Select(pair => pair.Key))} is no component of {space.name}");
    }

    private void WriteComponent(SchemaComponent component, JsonNode value, string place, RefsTable nest)
    {
        var layout = (SchemaLayout)component;
        if (component.baseName is { } baseName)
        {
            layout = tables.schema.bases[baseName];
            if (((SchemaBase)layout).kind == BaseKind.Nested)
            {
                // For a nested base, the encoding of its first field is the name of the row space,
                // not a way to write a value.
                var space = tables.schema.FindSpace(layout.fields[0].encoding)!;
                var nested = tables.ReadNested(space, value.AsArray(), place);
                WriteRows(nested, nested);
                return;
            }
        }

        var fields = layout.fields;
        switch (fields.Count)
        {
            case 0:
                // A component without fields says everything by being there: its id is written and
                // nothing more. False is refused; leave the key out instead.
                if (value.GetValueKind() != JsonValueKind.True)
                    throw new InvalidDataException("is either there, as true, or not");
                break;
            case 1:
                // A single field may be given bare or by name. An array is passed on whole, since
                // the field may be a list.
                WriteField(fields[0], value is JsonObject named ? named[fields[0].name]! : value, nest);
                break;
            default:
                for (var i = 0; i < fields.Count; i++)
                {
                    // Arrays go by position and objects by name: for the fields x and y, [1, 2] is
                    // the same as {"x": 1, "y": 2}. An array that is too short gives null here,
                    // and so "is missing".
                    var part = value is JsonArray array ? i < array.Count ? array[i] : null : value[fields[i].name];
                    WriteField(fields[i], part ?? throw new InvalidDataException($"{fields[i].name} is missing"), nest);
                }

                if ((value as JsonArray)?.Count > fields.Count)
                    throw new InvalidDataException("has more values than fields");
                break;
        }
    }

    private void WriteField(SchemaField field, JsonNode value, RefsTable nest)
    {
        if (!field.isList)
        {
            WriteValue(field, value, nest);
            return;
        }

        var list = value.AsArray();
        // The count goes ahead instead of a closing zero, as entries may be zero themselves. An
        // empty list is just 0.
        _stream.WriteLEB((uint)list.Count);
        foreach (var entry in list)
            WriteValue(field, entry!, nest);
    }

    private void WriteValue(SchemaField field, JsonNode value, RefsTable nest)
    {
        switch (field.encoding)
        {
            case "InventoryStack":
                ReadStack(value, nest).WriteTo(_stream);
                break;
            case "string":
                _stream.WriteString(value.GetValue<string>());
                break;
            case "fixed":
                // Keeps two decimals, and halves go to the even digit: 0.125 becomes 0.12.
                _stream.WriteFixed((Fixed)Math.Round(value.GetValue<double>(), 2));
                break;
            case "bool":
                _stream.WriteBool(value.GetValue<bool>());
                break;
            case "u8":
                // The checked casts here and below throw for a number out of range, where a plain
                // cast would turn 256 into 0.
                _stream.WriteU8(checked((byte)ReadNumber(field, value, nest)));
                break;
            case "varint":
                _stream.WriteLEB(checked((uint)ReadNumber(field, value, nest)));
                break;
            case "svarint":
                _stream.WriteILEB(checked((int)ReadNumber(field, value, nest)));
                break;
            case "tick":
                _stream.WriteTick((Tick)checked((uint)ReadNumber(field, value, nest)));
                break;
            default:
                throw new InvalidDataException($"cannot hold {field.encoding}");
        }
    }

    private InventoryStack ReadStack(JsonNode value, RefsTable nest)
    {
        var parts = value as JsonArray ?? [value.DeepClone()];
        var itemId = tables.Resolve("ItemInfo", parts[0]!.GetValue<string>(), nest);
        return new InventoryStack(itemId, Part(1, 1), (ushort)Part(2, 0), (ushort)Part(3, 0));

        uint Part(int index, uint defaultValue) => index < parts.Count ? parts[index]!.GetValue<uint>() : defaultValue;
    }

    /// <summary>Names stand for rows and for members of enumerations.</summary>
    private long ReadNumber(SchemaField field, JsonNode value, RefsTable nest)
    {
        if (value.GetValueKind() != JsonValueKind.String)
            return value.GetValue<long>();

        var name = value.GetValue<string>();
        if (name.StartsWith('@'))
            return tables.Resolve(field.target ?? throw new InvalidDataException($"{field.name} names no row"), name, nest);

        // Without an enumeration of its own, the field's target is tried as the name of one.
        var type = field.enumName ?? field.target;
        if (type is null || !tables.schema.enums.TryGetValue(type, out var enumeration))
            throw new InvalidDataException($"{field.name} is a number");

        // Members are values, so Find gives an empty one, not null, when there is no match; its
        // missing name tells.
        var member = enumeration.members.Find(member => member.name == name);
        return member.name is null ? throw new InvalidDataException($"{type} has no {name}") : member.value;
    }
}
