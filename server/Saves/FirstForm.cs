namespace Tarvex.Server;

/// <summary>
/// Reads saves of the first form, whose components have no lengths. Only the layouts of that time tell where each ends. They stand here, and do not
/// follow the schema.
/// </summary>
public static class FirstForm
{
    // b byte, t four bytes, g id, n number, s text, N numbers, I stacks of items, P perks, C a chat.
    private const string Layouts = """
        1: 1gt 2s 3I 4I 5nb 6nn 7tn 8nn 10g 11nn 12 13n 14nn 15P 16nnb 17 18n 19bbbbb 20 21n 22t 23snnnnnnsnnnnbbbbb 24bnt 26n 27nb 28 29I 30tn 31
           32n 33b 34t 35tNn 36nbb 37t 38t 39n 40t 41nn 42nt 43nNn 44nNN 45n 46tn 47tnnbbb 48n 49nnnnnnnnnnnt 50I 51nnt 52N 53b 54 55NNN 56nb 57t
           58tt 59t
        5: 1N 2N 3N 4
        8: 1gbsn 2n
        9: 1s 2sbbn 3C
        10: 1n 2n
        11: 1n 2n
        14: 1nn 2t 3nn 4 5
        15: 1t
        17: 1I 2t
        18: 1N 2b 3 4 5 6b 7nbn 8n 9t 10b 11 12t 13 14
        19: 1b 2 3 4t 5 6tn 7tt 8n
        21: 1n 2n
        25: 1 2
        chat: 1t 2ss 3s 4s 5ss 6s 7sn 8ssn 9n
        field: 1g 2g 3nnn 4s 5s 6btn 7n 8nn 9b 10t 11nt 12b 13n 14n 15s 16t 17n 18t 19 20n 21I 22I 23n 24nbbn 25 26NNNN 27ggs 28n 29t 30n 31 32 33t
           34nnbb 35nn 36tn 37 38ttnnnn 39n 40gs 41nn 44ntn 46n 47nn 48P 49nnb 50n 54 55gn 56gn 57n 58tn 59nn 60bbbbb 61t 62I 63n 64 65 66n 67n 68t
           69 70n 71gs 72t 73bn 74tn 75t 77nggb 78t 79tn 80t 81n 82nn 83nt 84 85n 86
        """;

    private static readonly Dictionary<string, Dictionary<int, string>> Spaces = ReadLayouts();

    /// <summary>The same spaces as <see cref="KeptSpaces"/> writes them.</summary>
    /// <param name="ids">Without them, each space comes after its id.</param>
    public static VeskSpan ConvertSpaces(VeskReadStream from, int[]? ids = null)
    {
        var to = new VeskWriteStream(8192);
        for (var i = 0; ids is null || i < ids.Length; i++)
        {
            var id = ids is null ? from.ReadILEB() : ids[i];
            if (id == 0)
                break;

            to.WriteLEB((uint)id);
            to.WriteVarBytes(ConvertSpace($"{id}", from));
        }

        to.WriteLEB(0);
        return to.span;
    }

    /// <summary>The same entities with lengths.</summary>
    /// <param name="layout">"field", or the wire id of a space.</param>
    public static VeskSpan ConvertSpace(string layout, VeskReadStream from)
    {
        var to = new VeskWriteStream(1024);
        while (from.ReadILEB() is var id and not 0)
        {
            to.WriteILEB(id);
            while (from.ReadILEB() is var compId and not 0)
            {
                to.WriteILEB(compId);
                to.WriteVarBytes(ConvertBody(Spaces[layout][compId], from));
            }

            to.WriteLEB(0);
        }

        to.WriteLEB(0);
        return to.span;
    }

    private static VeskSpan ConvertBody(string layout, VeskReadStream from)
    {
        if (layout == "C")
            return ConvertSpace("chat", from);

        var start = from.offset;
        foreach (var field in layout)
            Skip(field, from);
        return new VeskSpan(from.content.bytes, (int)start, (int)(from.offset - start));
    }

    private static void Skip(char field, VeskReadStream from)
    {
        switch (field)
        {
            case 'b':
                from.ReadU8();
                break;
            case 't':
                from.ReadU32();
                break;
            case 'g':
                from.ReadGuid();
                break;
            case 'n':
                from.ReadLEB();
                break;
            case 's':
                from.ReadVarBytes();
                break;
            default:
                for (var left = from.ReadCount(); left > 0; left--)
                    SkipItem(field, from);
                break;
        }
    }

    private static void SkipItem(char list, VeskReadStream from)
    {
        from.ReadLEB();
        if (list == 'P')
            from.ReadLEB();
        if (list != 'I')
            return;

        // One bit for each number that follows.
        for (var flags = from.ReadU8(); flags != 0; flags &= (byte)(flags - 1))
            from.ReadLEB();
    }

    private static Dictionary<string, Dictionary<int, string>> ReadLayouts()
    {
        var spaces = new Dictionary<string, Dictionary<int, string>>();
        var components = new Dictionary<int, string>();
        foreach (var word in Layouts.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
        {
            if (word.EndsWith(':'))
                spaces.Add(word[..^1], components = []);
            else
                components.Add(int.Parse(word.TrimEnd([.. "btgnsNIPC"])), word.TrimStart([.. "0123456789"]));
        }

        return spaces;
    }
}
