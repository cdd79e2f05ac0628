/*
 * Writes C# source text from a SchemaModel: enums, records, bases, the table of ids, the reference
 * tables and a file for each space. Emit lists the files, and File gives each a fresh CodeWriter
 * with the common head, so the emitters share nothing but the model. EmitSpace goes from the space
 * to its entity and on to its components. Records, bases and components are all layouts of fields
 * and share the writers of properties, setters, sync and streams at the end, so a change there
 * reaches all of them.
 */
namespace Tarvex.Generators.Schema;

/// <summary>Writes the C# classes that a schema stands for.</summary>
public sealed partial class SchemaEmitter(SchemaModel model)
{
    /// <summary>File names with their code.</summary>
    public IEnumerable<(string name, string code)> Emit()
    {
        // This is an iterator: each file is made only when the caller asks for the next one, and
        // an error in a later file comes after the earlier ones were handed out.
        yield return File("Enumerations", EmitEnums);
        yield return File("Records", writer => Each(model.records.Values, record => EmitRecord(writer, record)));
        yield return File("Bases", writer => Each(model.bases.Values, layout => EmitBase(writer, layout)));
        yield return File("TarvexMeta", EmitMeta);
        yield return File("TarvexRefsTables", EmitRefsTables);
        foreach (var space in model.spaces)
            yield return File(space.name + "Space", writer => EmitSpace(writer, space));
        // Requests exist only where the schema has a space of this name.
        if (model.FindSpace("Input") is { } input)
            yield return File("TarvexOps", writer => EmitRequests(writer, input));
    }

    /// <summary>
    /// The name is returned without an extension, which the caller has to add.
    /// </summary>
    private static (string name, string code) File(string name, Action<CodeWriter> emit)
    {
        var writer = new CodeWriter();
        writer.Line("// Made from the .schema files in sim/state.");
        writer.Line("#nullable enable");
        writer.Line("namespace Tarvex.Core;");
        // This also becomes the writer's last line, so an Open that follows adds no second blank
        // line, as it would after the semicolon of the namespace.
        writer.Line("");
        emit(writer);
        return (name, writer.ToString());
    }

    // Enumerations and ids

    private void EmitEnums(CodeWriter writer)
    {
        foreach (var declaration in model.enums.Values.Where(declaration => !declaration.isHand))
        {
            // A dotted name is nested in that class.
            var names = declaration.name.Split('.');
            foreach (var outer in names.Take(names.Length - 1))
                writer.Open($"partial class {outer}");

            if (declaration.isFlags)
                writer.Line("[Flags]");
            // A width other than these three, or none, becomes int.
            var type = declaration.width switch { "u8" => "byte", "u16" => "ushort", "u32" => "uint", _ => "int" };
            writer.Open($"public enum {names[names.Length - 1]} : {type}");
            foreach (var (name, value) in declaration.members)
                writer.Line($"{name} = {value},");

            // One Close for each part of the name: Outer.Kind opened the class Outer and the enum
            // Kind, so two blocks are closed.
            Each(names, _ => writer.Close());
        }
    }

    private void EmitMeta(CodeWriter writer)
    {
        writer.Line("/// <summary>The ids of all components, by space and name.</summary>");
        writer.Open("public static partial class TarvexMeta");
        foreach (var space in model.spaces)
        {
            writer.Open($"public static class {space.name}SpaceComponentIds");
            foreach (var component in space.components)
                writer.Line($"public const uint {Capital(component.key)} = {component.id};");
            writer.Close();
        }

        writer.Close();
    }

    // Records and bases

    private void EmitRecord(CodeWriter writer, SchemaRecord record)
    {
        EmitView(writer, "I" + record.name, "", record);
        writer.Open($"public sealed partial class {record.name} : I{record.name}, IVeskSerializable");
        EmitProperties(writer, record);
        // Records bring their own keys for the structured form; bases and components use the names
        // of their fields. The binary form below has no keys and goes over the fields themselves.
        EmitStructuredWrite(writer, record.json);
        EmitBinaryWrite(writer, record);
        // A record has no ticking parent, so there is no change to mark after reading.
        EmitRead(writer, record, marks: false);
        EmitListGetters(writer, "I" + record.name, record);
        writer.Close();
    }

    private void EmitBase(CodeWriter writer, SchemaBase layout)
    {
        // The class of such a base is written by hand. Components still derive from it by name in
        // EmitComponent.
        if (layout.kind == BaseKind.Hand)
            return;

        // Null under the NoView mark. Info and Synced bases can do without a view, but the other
        // kinds write its name into their code and so must not have that mark.
        var view = ShapeView(layout);
        // In Nested and Records bases the encoding of the first field is no wire type but the name
        // of a space or a record. It must not reach ItemType, which would look it up among the
        // encodings.
        var (field, type) = layout.fields.Count > 0 ? (layout.fields[0].name, layout.fields[0].encoding) : ("", "");
        switch (layout.kind)
        {
            case BaseKind.Info or BaseKind.Synced:
                if (view is not null)
                    EmitView(writer, view, "", layout);

                OpenGeneric(writer, layout, layout.kind == BaseKind.Info ? "TarvexInfoComponent<TEntity>" : "TickingComponent<TEntity>",
                    layout.kind == BaseKind.Info ? "IVeskSerializable" : "ITickSyncable");
                // The name includes the type parameter because Validate and CopyFrom cast to it.
                EmitBody(writer, layout, layout.name + "<TEntity>", isInfo: layout.kind == BaseKind.Info);
                if (view is not null)
                    EmitListGetters(writer, view, layout);
                writer.Close();
                break;

            case BaseKind.Shared:
                EmitShared(writer, layout, view!);
                break;

            case BaseKind.Nested:
                writer.Open($"public partial interface {view}");
                writer.Line($"ITarvex{type}Space {field} {{ get; }}");
                writer.Close();
                OpenGeneric(writer, layout, $"AbstractInfoSubspaceComponent<TEntity, {type}Space>", null);
                writer.Line($"protected override {type}Space CreateSubspace(ITarvexRefsWorld refs) => new(refs);");
                // The view's member is implemented explicitly because it has the interface type.
                // It returns the class's own member of the same name, which must come from the
                // parent or a hand-written half.
                writer.Line($"ITarvex{type}Space {view}.{field} => {field};");
                writer.Close();
                break;

            case BaseKind.Records:
                writer.Open($"public partial interface {view}");
                writer.Line($"IReadOnlyList<I{type}> {field} {{ get; }}");
                writer.Close();
                OpenGeneric(writer, layout, $"SerializableContainerComponent<TEntity, SerializableArray<{type}>>", null);
                // Without a container the list is that of Empty, so a reader needs no check for
                // null.
                writer.Line($"public IReadOnlyList<I{type}> {field} => (value ?? SerializableArray<{type}>.Empty).items;");
                writer.Close();
                break;
        }
    }

    /// <summary>
    /// Writes two classes: a container that has the values, the sync and the streams, and a
    /// component that only forwards to it. FooComponent gets FooContainer.
    /// </summary>
    private void EmitShared(CodeWriter writer, SchemaBase layout, string view)
    {
        var container = WithoutComponent(layout.name) + "Container";
        EmitView(writer, view, "", layout);
        writer.Open($"public sealed partial class {container} : SharedComponentContainer, ITickSyncable");
        EmitProperties(writer, layout);
        // Compares whatever the number of fields, so that setting the values already there marks
        // no change.
        EmitSet(writer, layout, compares: true, marks: true);
        EmitSync(writer, layout, container);
        EmitStructuredWrite(writer, [.. layout.fields.Select(field => (field.name, field))]);
        EmitBinaryWrite(writer, layout);
        EmitRead(writer, layout, marks: true);
        writer.Close();

        OpenGeneric(writer, layout, $"SharedComponent<TEntity, {container}>", null);
        foreach (var field in layout.fields)
            writer.Line($"public {Type(field)} {field.name} => container.{field.name};");
        writer.Line($"public void Set({Parameters(layout.fields)}) => container.Set({Arguments(layout)});");
        writer.Close();
    }

    /// <summary>
    /// Writes the head of a generic base in two lines, the class with its parents and then the
    /// constraint with the opening brace. The caller writes the members and must close the block.
    /// </summary>
    private static void OpenGeneric(CodeWriter writer, SchemaBase layout, string parent, string? form)
    {
        // The form is null for kinds whose parent class is all they need, and the view is null
        // under NoView; both then drop out of the list.
        string?[] parents = [parent, form, ShapeView(layout)];
        writer.Line($"public abstract partial class {layout.name}<TEntity> : {string.Join(", ", parents.Where(name => name is not null))}");
        writer.Open("    where TEntity : class, " + (layout.kind is BaseKind.Info or BaseKind.Nested ? "IEntity" : "ITickChangeableEntity"));
    }

    // Spaces

    private void EmitRefsTables(CodeWriter writer)
    {
        // A nested space is created by its component, through CreateSubspace, so it must not stand
        // among the tables as well.
        var nested = model.bases.Values.Where(layout => layout.kind == BaseKind.Nested).Select(layout => layout.fields[0].encoding);
        var tables = model.spaces.Where(space => space.kind == SpaceKind.Info && !nested.Contains(space.name)).ToArray();
        // A table without a wire id is still created and has its property, but it is left out of
        // ITarvexRefsWorld and of GetSpace.
        var fromFiles = tables.Where(space => space.wires.Length > 0).ToArray();

        writer.Open("public partial interface ITarvexRefsWorld");
        foreach (var space in fromFiles)
            writer.Line($"ITarvex{space.name}Space {Lower(space.name)} {{ get; }}");
        writer.Close();

        writer.Line("/// <summary>One instance of each reference table.</summary>");
        writer.Open("public abstract partial class TarvexRefsTables : ISpaceProvider");
        writer.Open("protected TarvexRefsTables()");
        // The class doesn't declare this interface here, so the compiler accepts the cast but it
        // only succeeds if a hand-written half or the concrete class declares it.
        writer.Line("var refs = (ITarvexRefsWorld)this;");
        // Each space receives refs while this constructor still runs. Tables further down the list
        // are null until their turn, so a space may keep refs but must not read other tables while
        // it is being made.
        foreach (var space in tables)
            writer.Line($"{Lower(space.name)}Space = new {space.name}Space(refs);");
        writer.Close();
        foreach (var space in tables)
            writer.Line($"public {space.name}Space {Lower(space.name)}Space {{ get; }}");
        foreach (var space in fromFiles)
            writer.Line($"public ITarvex{space.name}Space {Lower(space.name)} => {Lower(space.name)}Space;");
        writer.Line("/// <summary>The table of this id in the reference files.</summary>");
        writer.Open("public ISpace? GetSpace(uint wireId) => wireId switch");
        // The filter above leaves only spaces with at least one wire id, so the first exists.
        foreach (var space in fromFiles)
            writer.Line($"{space.wires[0]} => {Lower(space.name)}Space,");
        writer.Line("_ => null,");
        // The switch is the body of an expression member, so its brace ends with a semicolon.
        writer.Close("};");
        writer.Close();
    }

    private void EmitSpace(CodeWriter writer, SchemaSpace space)
    {
        var (name, entity) = (space.name + "Space", space.name + "Entity");
        var (view, entityView) = ("ITarvex" + name, "ITarvex" + entity);
        // Ticking spaces are used through their classes alone: they get no interface for the
        // space, the entity or the components.
        var hasViews = space.kind != SpaceKind.Ticking;

        if (hasViews)
        {
            writer.Line(space.kind == SpaceKind.Info
                ? $"public partial interface {view} : ITarvexInfoSpace<{entityView}>;"
                : $"public partial interface {view} : ITarvexSpace<{entityView}>, ITickChanging;");
        }

        EmitSpaceClass(writer, space, name, entity);
        if (hasViews)
            EmitEntityView(writer, space, view, entityView);

        EmitEntity(writer, space, name, entity);
        foreach (var component in space.components)
            EmitComponent(writer, space, component);
    }

    private static void EmitSpaceClass(CodeWriter writer, SchemaSpace space, string name, string entity)
    {
        // Ticking and synced spaces are taken by the first arms, so the ident only decides between
        // the two info parents: with one, the space can be searched.
        var parent = space switch
        {
            { kind: SpaceKind.Ticking } => $"TickingSpace<{name}, {entity}>",
            { kind: SpaceKind.Synced } => $"TarvexSpace<{name}, {entity}, ITarvex{entity}>",
            { ident: null } => $"TarvexInfoSpace<{name}, {entity}, ITarvex{entity}>",
            _ => $"SearchableInfoSpace<{name}, {entity}, ITarvex{entity}>",
        };
        var (parameters, arguments) = space.kind switch
        {
            SpaceKind.Ticking => ("ITicking ticking", "ticking"),
            SpaceKind.Synced => ("ITicking ticking, IRealm realm", "ticking, realm"),
            _ => ("ITarvexRefsWorld refs", "refs"),
        };

        // With a base class only this abstract half is written. The space itself is then a
        // hand-written class that derives from it and passes on the constructor's parameters.
        if (space.baseClass is { } baseClass)
        {
            writer.Open($"public abstract partial class {baseClass} : {parent}");
            writer.Open($"protected {baseClass}({parameters}) : base({arguments}, size: {space.max}, capacity: {space.capacity})");
        }
        else
        {
            writer.Open($"public sealed partial class {name} : {parent}{(space.kind == SpaceKind.Ticking ? "" : ", ITarvex" + name)}");
            writer.Open($"public {name}({parameters}) : base({arguments}, size: {space.max}, capacity: {space.capacity})");
        }

        foreach (var component in space.components)
            writer.Line($"RegisterComponent<{ClassName(space, component)}>({component.id}, \"{component.key}\");");
        writer.Close();

        // In the abstract base, this has the type of the base, while the entity's constructor
        // wants the space, hence the cast. It holds as long as the space is the class that derives
        // from the base.
        writer.Line($"protected override {entity} NewEntity() => new({(space.baseClass is null ? "this" : $"({name})this")});");
        if (space.ident is not null)
            writer.Line($"protected override string? GetIdent({entity} row) => row.{space.ident}Comp?.name;");
        writer.Close();
    }

    private static void EmitEntityView(CodeWriter writer, SchemaSpace space, string view, string entityView)
    {
        writer.Open($"public partial interface {entityView} : {(space.kind == SpaceKind.Info ? "ITarvexInfoEntity" : "ITarvexEntity")}");
        // Shows the space by its own view. EmitEntity writes the explicit getter that fulfils it,
        // so both conditions must stay the same.
        if (space.kind == SpaceKind.Synced)
            writer.Line($"new {view} space {{ get; }}");
        foreach (var component in Shown(space))
            writer.Line($"{ViewName(space, component)}? {component.key} {{ get; }}");
        writer.Close();
    }

    private void EmitEntity(CodeWriter writer, SchemaSpace space, string name, string entity)
    {
        var isInfo = space.kind == SpaceKind.Info;
        var parent = isInfo ? $"Space<{name}, {entity}>.Entity(space)" : $"TickingSpace<{name}, {entity}>.Entity(space)";
        var view = space.kind == SpaceKind.Ticking ? "" : ", ITarvex" + entity;
        writer.Open($"public sealed partial class {entity}({name} space) : {parent}{view}");
        if (space.kind == SpaceKind.Synced)
            writer.Line($"ITarvex{name} ITarvex{entity}.space => space;");

        // The ids written here are those that EmitSpaceClass registers, and the cast in Ensure
        // relies on it: another class under the same id would make it fail.
        foreach (var component in space.components)
        {
            var (key, className) = (Capital(component.key), ClassName(space, component));
            writer.Line($"public {className}? {component.key}Comp => GetComponent<{className}>({component.id});");
            writer.Line($"public {className} Ensure{key}Comp() => ({className})EnsureComponent({component.id});");
            // Components of info entities can't be removed through a method of their own.
            if (!isInfo)
            {
                writer.Open($"public {entity} Remove{key}Comp()");
                writer.Line($"RemoveComponent({component.id});");
                writer.Line("return this;");
                writer.Close();
            }

            // No fields at all still gives a Set, without parameters, which only ensures the
            // component. Fields that HasSet turns down, such as a list, give none, and the caller
            // fills what Ensure returns.
            if (component.fields.Count > 0 && !HasSet(component))
                continue;

            writer.Open($"public {entity} Set{key}({Parameters(component.fields)})");
            writer.Line(component.fields.Count == 0
                ? $"EnsureComponent({component.id});"
                : $"Ensure{key}Comp().Set({Arguments(component)});");
            writer.Line("return this;");
            writer.Close();
        }

        // The entity's view calls the component by its bare key and by its interface, so unitMove
        // is mapped to unitMoveComp here.
        foreach (var component in Shown(space))
            writer.Line($"{ViewName(space, component)}? ITarvex{entity}.{component.key} => {component.key}Comp;");
        writer.Close();
    }

    private void EmitComponent(CodeWriter writer, SchemaSpace space, SchemaComponent component)
    {
        var (name, entity, isInfo) = (ClassName(space, component), space.name + "Entity", space.kind == SpaceKind.Info);
        var view = space.kind == SpaceKind.Ticking || component.Has(SchemaMarks.NoView) ? null : ViewName(space, component);
        // The base is looked up even if it is written by hand, so the model must know each base
        // that a component names.
        var shape = component.baseName is { } baseName ? ShapeView(model.bases[baseName]) : null;
        if (view is not null)
        {
            // A component over a base adds no members to its view; it takes them from the shape of
            // the base, if that has one.
            var common = isInfo ? "IComponent" : $"IComponent<ITarvex{entity}>, ITickChanging";
            if (component.baseName is null)
                EmitView(writer, view, " : " + common, component);
            else
                writer.Line($"public partial interface {view} : {common}{(shape is null ? "" : ", " + shape)};");
        }

        // A flag has neither base nor fields: its presence is all it says.
        var isFlag = component.baseName is null && component.fields.Count == 0;
        // Nulls drop out when the list is joined. A component over a base leaves the stream
        // interface to that base, a flag has nothing to write, and NoWire means no stream methods
        // at all. NoSync keeps the streams but leaves out Validate and CopyFrom, so only
        // IVeskSerializable fits.
        string?[] parents =
        [
            component switch
            {
                { baseName: { } parent } => $"{parent}<{entity}>",
                _ when isFlag => $"{(isInfo ? "InfoFlagComponent" : "FlagComponent")}<{entity}>",
                _ => $"{(isInfo ? "TarvexInfoComponent" : "TickingComponent")}<{entity}>",
            },
            component.baseName is not null || isFlag || component.Has(SchemaMarks.NoWire) ? null
                : isInfo || component.Has(SchemaMarks.NoSync) ? "IVeskSerializable" : "ITickSyncable",
            component.answer is { } answer ? $"IOperationComponent<{Describe(answer).given}>" : null,
            view,
        ];

        writer.Open($"public sealed partial class {name} : {string.Join(", ", parents.Where(parent => parent is not null))}");
        // The class has an entity of the concrete type, while the view's interface asks for the
        // entity's view, so this getter is explicit.
        if (view is not null && !isInfo)
            writer.Line($"ITarvex{entity}? IComponent<ITarvex{entity}>.entity => entity;");

        // Over a base or for a flag the members come with the parent, and the class body stays
        // empty but for the getter above.
        if (component.baseName is null && !isFlag)
        {
            EmitBody(writer, component, name, isInfo);
            if (view is not null)
                EmitListGetters(writer, view, component);
            if (component.answer is { } given)
                EmitAnswer(writer, given);
        }

        writer.Close();
    }

    // What components, containers and records consist of

    private void EmitBody(CodeWriter writer, SchemaLayout layout, string className, bool isInfo)
    {
        // Sync builds on the wire: NoWire turns off both, NoSync only the second, and an info
        // layout is never synced.
        var (isWired, isSynced) = (!layout.Has(SchemaMarks.NoWire), !isInfo && !layout.Has(SchemaMarks.NoSync | SchemaMarks.NoWire));
        EmitProperties(writer, layout);
        // With fewer than four synced fields, Set compares first and returns if nothing differs;
        // with four or more it assigns and marks at once. A layout that gets no Set but has
        // private setters is given Fill instead, which also takes lists and so leaves a way to put
        // values in.
        if (HasSet(layout))
            EmitSet(writer, layout, compares: layout.fields.Count < 4 && isSynced, marks: isSynced);
        else if (layout.Has(SchemaMarks.NoSetters))
            EmitSet(writer, layout, compares: false, marks: isSynced, name: "Fill");
        if (isSynced)
            EmitSync(writer, layout, className);

        if (isWired)
        {
            EmitStructuredWrite(writer, [.. layout.fields.Select(field => (field.name, field))]);
            EmitBinaryWrite(writer, layout);
            EmitRead(writer, layout, marks: isSynced);
        }

        // Only the ticking kinds are reset; for info layouts no Reset is written.
        if (isInfo)
            return;

        writer.Open("protected override void Reset()");
        foreach (var field in layout.fields)
        {
            // A string goes back to the empty one, not to null, since its type isn't nullable.
            var start = Type(field) == "string" ? "\"\"" : "default";
            writer.Line(field.isList ? $"{field.name}.Clear();" : $"{Storage(layout, field)} = {start};");
        }

        writer.Close();
    }

    private static void EmitProperties(CodeWriter writer, SchemaLayout layout)
    {
        foreach (var field in layout.fields)
        {
            var (type, start) = (Type(field), Type(field) == "string" ? " = \"\";" : "");
            // A list is made with its owner and has no setter. All later writers must change it in
            // place, which is why they branch on isList.
            if (field.isList)
            {
                writer.Line($"public {type} {field.name} {{ get; }} = [];");
                continue;
            }

            // Only the marking field gets a backing field and a full property. The others are
            // plain auto-properties, and assigning them marks nothing.
            if (field.name != layout.markingField)
            {
                writer.Line($"public {type} {field.name} {{ get; {(layout.Has(SchemaMarks.NoSetters) ? "private " : "")}set; }}{start}");
                continue;
            }

            // Reading and resetting go past the property, which marks.
            writer.Line($"private {type} _{field.name};");
            writer.Open($"public {type} {field.name}");
            writer.Line($"get => _{field.name};");
            writer.Open("set");
            // An equal value returns before marking, so assigning the same value twice marks one
            // change.
            writer.Line($"if (_{field.name} == value)");
            writer.Line("    return;");
            writer.Line($"_{field.name} = value;");
            writer.Line("MarkChanged();");
            writer.Close();
            writer.Close();
        }
    }

    private static void EmitSet(CodeWriter writer, SchemaLayout layout, bool compares, bool marks, string name = "Set")
    {
        writer.Open($"public void {name}({Parameters(layout.fields)})");
        if (compares)
        {
            // The parameters have the same names as the properties, so only the this. in front
            // tells them apart.
            writer.Line($"if ({string.Join(" && ", layout.fields.Select(field => $"this.{field.name} == {field.name}"))})");
            writer.Line("    return;");
        }

        // Assigning the storage goes past the marking property, so a Set of several fields marks
        // once, at its end, when all the values are in place.
        foreach (var field in layout.fields)
            writer.Line(field.isList ? $"this.{field.name}.ReplaceBy({field.name});" : $"this.{Storage(layout, field)} = {field.name};");
        if (marks)
            writer.Line("MarkChanged();");
        writer.Close();
    }

    /// <summary>
    /// Writes the pair that ITickSyncable asks for. The layout needs at least one field, or
    /// Validate would return nothing and not compile; EmitComponent keeps flags away from here.
    /// </summary>
    private static void EmitSync(CodeWriter writer, SchemaLayout layout, string className)
    {
        writer.Open("public bool Validate(ITickSyncable comp)");
        writer.Line($"var other = ({className})comp;");
        // On lists == would only compare references, so their contents are compared by a method.
        writer.Line($"return {string.Join(" && ", layout.fields.Select(field =>
            field.isList ? $"{field.name}.IsEqualTo(other.{field.name})" : $"{field.name} == other.{field.name}"))};");
        writer.Close();

        writer.Open("public void CopyFrom(ITickSyncable comp)");
        writer.Line($"var other = ({className})comp;");
        // Copies into the existing lists, so the two components never share one, and marks once
        // after the last field, even if all values were equal.
        foreach (var field in layout.fields)
            writer.Line(field.isList ? $"{field.name}.ReplaceBy(other.{field.name});" : $"{Storage(layout, field)} = other.{field.name};");
        writer.Line("MarkChanged();");
        writer.Close();
    }

    /// <summary>
    /// Takes pairs of key and field, not a layout, because the keys of a record can differ from the
    /// names of its fields.
    /// </summary>
    private void EmitStructuredWrite(CodeWriter writer, IReadOnlyCollection<(string key, SchemaField field)> items)
    {
        writer.Open("public void WriteTo(IVeskStructuredWriteStream stream)");
        writer.Line("stream.BeginDict();");
        foreach (var (key, field) in items)
            writer.Line($"stream.WriteField(\"{key}\", {Wire(field)});");
        writer.Line("stream.End();");
        writer.Close();
    }

    private void EmitBinaryWrite(CodeWriter writer, SchemaLayout layout)
    {
        writer.Open("public void WriteTo(VeskWriteStream stream)");
        // No keys are written, so a value is known by its position alone. EmitRead goes over the
        // same list in the same order; reordering the fields of a schema changes the format.
        foreach (var field in layout.fields)
            writer.Line($"stream.Write{Method(field)}({Wire(field)});");
        writer.Close();
    }

    private static void EmitRead(CodeWriter writer, SchemaLayout layout, bool marks)
    {
        writer.Open("public void ReadFrom(VeskReadStream stream)");
        foreach (var field in layout.fields)
        {
            // A list is handed to the stream to be filled, since it has no setter. A single value
            // is returned and assigned, and an enum is cast back from the number that Wire made of
            // it.
            writer.Line(field.isList
                ? $"stream.Read{Method(field)}({field.name});"
                : $"{Storage(layout, field)} = {(field.enumName is null ? "" : $"({field.enumName})")}stream.Read{Method(field)}();");
        }

        // One mark after the last field, because the assignments above go to the storage and mark
        // nothing.
        if (marks)
            writer.Line("MarkChanged();");
        writer.Close();
    }

    /// <summary>
    /// Goes over the view's fields, which are a list of their own. The parents come with their
    /// colon, as in " : IComponent", or as an empty string.
    /// </summary>
    private static void EmitView(CodeWriter writer, string view, string parents, SchemaLayout layout)
    {
        writer.Open($"public partial interface {view}{parents}");
        foreach (var field in layout.viewFields)
            writer.Line($"{ViewType(field)} {field.name} {{ get; }}");
        writer.Close();
    }

    /// <summary>Views show lists as read-only, which is another type than the property's.</summary>
    private static void EmitListGetters(CodeWriter writer, string view, SchemaLayout layout) => Each(
        layout.viewFields.Where(field => field.isList),
        field => writer.Line($"{ViewType(field)} {view}.{field.name} => {field.name};"));

    // Names

    private static string ClassName(SchemaSpace space, SchemaComponent component) => space.name + Capital(component.key) + "Component";
    /// <summary>
    /// The space Battle and the key unitMove give ITarvexBattleUnitMove, for the class
    /// BattleUnitMoveComponent.
    /// </summary>
    private static string ViewName(SchemaSpace space, SchemaComponent component) => "ITarvex" + space.name + Capital(component.key);

    /// <summary>The view that all components over a base share.</summary>
    private static string? ShapeView(SchemaBase layout) =>
        layout.Has(SchemaMarks.NoView) ? null : layout.view ?? "ITarvex" + WithoutComponent(layout.name);

    /// <summary>The components that the entity's view offers.</summary>
    private static IEnumerable<SchemaComponent> Shown(SchemaSpace space) => space.components.Where(component =>
        space.kind != SpaceKind.Ticking && !component.Has(SchemaMarks.NoView | SchemaMarks.NoGetter));

    /// <summary>Lists are filled in place, not set.</summary>
    private static bool HasSet(SchemaLayout layout) =>
        layout.fields.Count > 0 && layout.fields.TrueForAll(field => !field.isList && SchemaEncoding.All.ContainsKey(field.encoding));

    /// <summary>
    /// Where a value is written without marking: _phase if phase is the marking field, else the
    /// property itself. Code that assigns several fields uses this and then calls MarkChanged once.
    /// </summary>
    private static string Storage(SchemaLayout layout, SchemaField field) =>
        field.name == layout.markingField ? "_" + field.name : field.name;

    /// <summary>
    /// A list is taken as any sequence, because its items are copied into the list that the
    /// component already has.
    /// </summary>
    private static string Parameters(IEnumerable<SchemaField> fields) => string.Join(", ", fields.Select(field =>
        field.isList ? $"IEnumerable<{ItemType(field)}> {field.name}" : $"{Type(field)} {field.name}"));

    private static string Arguments(SchemaLayout layout) => string.Join(", ", layout.fields.Select(field => field.name));

    private static string Type(SchemaField field) => field.isList ? $"List<{ItemType(field)}>" : ItemType(field);
    private static string ViewType(SchemaField field) => field.isList ? $"IReadOnlyList<{ItemType(field)}>" : ItemType(field);
    /// <summary>
    /// The name of an enum goes before its encoding, which only says how it travels. Without an
    /// enum the encoding must be a known one, or the lookup throws.
    /// </summary>
    private static string ItemType(SchemaField field) => field.enumName ?? SchemaEncoding.All[field.encoding].type;

    /// <summary>
    /// An encoding used for lists must have a list method: null would leave a bare Read or Write in
    /// the emitted call.
    /// </summary>
    private static string Method(SchemaField field) =>
        field.isList ? SchemaEncoding.All[field.encoding].listMethod! : SchemaEncoding.All[field.encoding].method;

    /// <summary>The value in the type that travels.</summary>
    private static string Wire(SchemaField field) =>
        field.enumName is null ? field.name : $"({SchemaEncoding.All[field.encoding].type}){field.name}";

    /// <summary>
    /// Cuts the word only at the end; a name without it comes back as it is.
    /// </summary>
    private static string WithoutComponent(string name) =>
        name.EndsWith("Component") ? name.Substring(0, name.Length - "Component".Length) : name;

    /// <summary>
    /// The invariant culture keeps the output the same on each machine: under Turkish rules i would
    /// become a dotted capital. The name must not be empty, as its first letter is read unchecked.
    /// </summary>
    private static string Capital(string name) => char.ToUpperInvariant(name[0]) + name.Substring(1);
    private static string Lower(string name) => char.ToLowerInvariant(name[0]) + name.Substring(1);

    /// <summary>
    /// A loop in the form of an expression, for lambdas and members that consist of one.
    /// </summary>
    private static void Each<T>(IEnumerable<T> items, Action<T> action)
    {
        foreach (var item in items)
            action(item);
    }
}
