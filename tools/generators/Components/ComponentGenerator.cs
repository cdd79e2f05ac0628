/*
 * Writes, at compile time, the repetitive half of the classes marked with the attribute.
 * Initialize reads each marked class into a ComponentModel, groups the models by space and entity
 * and gives each group to Write, which makes one source file of it: the registration of the space,
 * the accessors of the entity and a Reset for each component. The result is made of partial
 * classes, so the hand-written halves must be partial too, and the space has to call the private
 * RegisterComponents itself.
 */
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Text;
using System.Text;
using Tarvex.Generators.Schema;

namespace Tarvex.Generators.Components;

/// <summary>
/// For spaces that live on the client alone: a component is a class with a <c>[SpaceComponent(id)]</c> and public fields. This adds its
/// <c>Reset</c>, the accessors of its entity and the table of its space. A read-only collection stays with its component: it is emptied and
/// filled, never exchanged.
/// </summary>
[Generator]
public sealed class ComponentGenerator : IIncrementalGenerator
{
    private const string Attribute = "Game.SpaceComponentAttribute";

    public void Initialize(IncrementalGeneratorInitializationContext context)
    {
        // Collect joins the models into one array because a file needs all components of its space
        // at once: the highest id and the registrations can't be told from a single class.
        var components = context.SyntaxProvider
            .ForAttributeWithMetadataName(Attribute, static (_, _) => true, static (found, _) => ComponentModel.Read(found))
            .Collect();

        context.RegisterSourceOutput(components, static (output, components) =>
        {
            // A group is never empty, and its sorting by id is what lets Write look at the last
            // element for the highest id.
            foreach (var space in components.GroupBy(static component => (component.space, component.entity)))
                output.AddSource(space.Key.space + ".g.cs", SourceText.From(Write(space.Key, [.. space.OrderBy(component => component.id)]), Encoding.UTF8));
        });
    }

    private static string Write((string space, string entity) names, ComponentModel[] components)
    {
        var code = new CodeWriter();
        code.Line("#nullable enable");
        code.Line("namespace Game;");
        code.Open($"partial class {names.space}");
        // With the ids 1, 4 and 7 this gives 7, whatever gaps lie between them.
        code.Line($"private const uint MaxComponentId = {components[components.Length - 1].id};");
        code.Open("private void RegisterComponents()");
        foreach (var component in components)
            code.Line($"RegisterComponent<{component.name}>({component.id}, \"{component.key}\");");
        code.Close();
        code.Close();

        code.Open($"partial class {names.entity}");
        foreach (var component in components)
            WriteAccessors(code, names.entity, component);
        code.Close();

        foreach (var component in components)
        {
            code.Open($"partial class {component.name}");
            code.Open("protected override void Reset()");
            // A read-only field can't be assigned in a method, so it is cleared, while the others
            // take the empty value of their type.
            foreach (var field in component.fields)
                code.Line(field.isOwned ? $"{field.name}.Clear();" : $"{field.name} = {field.empty};");
            code.Close();
            code.Close();
        }

        return code.ToString();
    }

    private static void WriteAccessors(CodeWriter code, string entity, ComponentModel component)
    {
        // The key starts in lower case, as the getter needs it; for the methods it is capitalised,
        // so unitMove gives unitMoveComp but EnsureUnitMoveComp.
        var (id, name, key) = (component.id, component.name, char.ToUpperInvariant(component.key[0]) + component.key.Substring(1));
        code.Line($"public {name}? {component.key}Comp => GetComponent<{name}>({id});");
        code.Line($"public {name} Ensure{key}Comp() => ({name})EnsureComponent({id});");
        code.Open($"public {entity} Remove{key}Comp()");
        code.Line($"RemoveComponent({id});");
        code.Line("return this;");
        code.Close();

        // There is no setter if the component has collections other than lists: only lists can be copied into.
        if (component.fields.Any(static field => field.isOwned && field.item is null))
            return;

        code.Open($"public {entity} Set{key}({string.Join(", ", component.fields.Select(static field => $"{field.argumentType} {field.name}"))})");
        // Without fields there is nothing to assign, so the call stands alone and leaves no unused
        // local.
        code.Line(component.fields.Length > 0 ? $"var component = Ensure{key}Comp();" : $"Ensure{key}Comp();");
        foreach (var field in component.fields)
        {
            // AddRange only appends, so the list is emptied first for the argument to replace the
            // old items.
            if (field.isOwned)
                code.Line($"component.{field.name}.Clear();");
            code.Line(field.isOwned ? $"component.{field.name}.AddRange({field.name});" : $"component.{field.name} = {field.name};");
        }

        code.Line("return this;");
        code.Close();
    }
}
