/*
 * Writes the code for requests, which are the components of the Input space. EmitRequests splits
 * them into plain and admin calls, has EmitCalls write an interface and a class for each group,
 * and then writes the switch that refuses a request. Describe holds both halves of an answer, how
 * the client reads it and how the server writes it, so that the two stay in step; EmitAnswer takes
 * the server's half for the component class itself.
 */
namespace Tarvex.Generators.Schema;

public sealed partial class SchemaEmitter
{
    /// <summary>What the client calls, and what the server says where nobody has answered.</summary>
    private void EmitRequests(CodeWriter writer, SchemaSpace input)
    {
        // NoCall only keeps a component from the client's methods; it can still be refused below.
        // A lookup gives an empty sequence for a key it lacks, so both classes are written even if
        // one has no calls.
        var calls = input.components.Where(component => !component.Has(SchemaMarks.NoCall)).ToLookup(component => component.key.StartsWith("admin"));
        EmitCalls(writer, "TarvexOps", "", input, calls[false]);
        EmitCalls(writer, "TarvexAdminOps", "admin", input, calls[true]);

        writer.Open("public static class OperationRefusals");
        writer.Open("public static void Refuse(this IOperationComponent request, OperationResultEntity result)");
        writer.Open("switch (request)");
        foreach (var component in input.components)
        {
            // A component without an answer gets no case, so Refuse does nothing for it.
            if (component.answer is { } answer)
                writer.Line($"case {ClassName(input, component)} it: it.Answer(result, {Describe(answer).refused}); break;");
        }

        writer.Close();
        writer.Close();
        writer.Close();
    }

    private void EmitCalls(CodeWriter writer, string name, string prefix, SchemaSpace input, IEnumerable<SchemaComponent> components)
    {
        var calls = components.Select(component =>
        {
            // The prefix is cut from the method's name but not from the setter's: adminKick is
            // called as Kick and sets through SetAdminKick.
            var (key, set) = (Capital(component.key.Substring(prefix.Length)), $"_input.Set{Capital(component.key)}({Arguments(component)})");
            if (component.answer is null)
            {
                // Either body is an expression in a void method, so the entity that the setter
                // returns is dropped.
                var body = component.Has(SchemaMarks.Each) ? $"Issue<{ClassName(input, component)}>(() => {set})" : set;
                return (head: $"void {key}({Parameters(component.fields)})", body);
            }

            var (type, reader, refused, _, _) = Describe(component.answer);
            // The last field is no parameter of the method, yet Arguments still names it in the
            // setter's call, where the lambda's guid fills it. A request with an answer must
            // therefore have guid as its last field.
            return (
                head: $"Task<{type}> {key}({Parameters(component.fields.Take(component.fields.Count - 1))})",
                body: $"Ask<{ClassName(input, component)}, {type}>({reader}, {refused}, guid => {set})");
        }).ToArray();

        writer.Open($"public partial interface I{name}");
        foreach (var (head, _) in calls)
            writer.Line(head + ";");
        writer.Close();

        writer.Open($"public sealed partial class {name}");
        foreach (var (head, body) in calls)
            writer.Line($"public {head} => {body};");
        writer.Close();
    }

    private void EmitAnswer(CodeWriter writer, SchemaAnswer answer)
    {
        var (_, _, _, given, write) = Describe(answer);
        writer.Line($"public void Answer(OperationResultEntity result, {given} answer) => result.{write};");
    }

    /// <summary>The type that the client awaits, how it is read, its value for refused; the type that the server gives, how it is written.</summary>
    private (string type, string reader, string refused, string given, string write) Describe(SchemaAnswer answer)
    {
        // The order counts: the three fixed types come first, then an answer with a refused member
        // is taken for an enum, whose members travel as uint.
        switch (answer)
        {
            case { type: "bool" }:
                return ("bool", "ReadBool", "false", "bool", "SetBoolResult(answer ? (byte)1 : (byte)0)");
            case { type: "varint" }:
                return ("uint", "ReadUInt", "0", "uint", "SetUIntResult(answer)");
            case { type: "varint[]" }:
                return ("IReadOnlyList<uint>", "ReadUInts", "[]", "IEnumerable<uint>", "EnsureUIntsResultComp().val.AddRange(answer)");
            case { refused: { } refused }:
                return (answer.type, "ReadEnum", $"{answer.type}.{refused}", answer.type, "SetUIntResult((uint)answer)");
        }

        // What is left is a list of records: the two characters of [] are cut, so Reward[] gives
        // Reward, for which the model must have a result component.
        var record = answer.type.Substring(0, answer.type.Length - 2);
        var result = model.FindResult(record)!;
        // The ?. passes null to Copy if the answer doesn't have this component.
        return (
            $"IReadOnlyList<I{record}>", $"(answer, out result) => Copy(answer.{result.key}?.{result.fields[0].name}, out result)", "[]",
            $"IEnumerable<{record}>", $"Ensure{Capital(result.key)}Comp().value = new SerializableArray<{record}>(answer)");
    }
}
