using Spirefold.Generators.Model;

namespace Spirefold.Generators.Emit;

/// <summary>Writes the code that writes and reads one message class.</summary>
internal sealed class MessageEmitter(Contract contract)
{
    private readonly CodeWriter code = CodeWriter.ForPartOf("partial class GeneratedSerializer");
    private readonly TypeName type = contract.Type;

    public static string Emit(Contract contract) => new MessageEmitter(contract).Emit();

    private string Emit()
    {
        EmitWrite();
        EmitRead();
        EmitNested(type, $"Write{type.Id}(value, writer)", $"Read{type.Id}(reader)");
        if (contract.Stands is { } stands)
            EmitStandIn(stands);
        code.Close();
        return code.ToString();
    }

    private void EmitWrite()
    {
        code.Open($"internal static void Write{type.Id}({type} value, ProtoWriter writer)");
        code.Line("if (value is null)");
        code.Line("    return;");
        if (contract.Subclasses.Count > 0)
            EmitWriteSubclass();
        foreach (var member in contract.Members)
            EmitWriteMember(member);
        code.Close();
    }

    private void EmitWriteSubclass()
    {
        code.Open("switch (value)");
        foreach (var subclass in contract.Subclasses)
        {
            code.Line($"case {subclass.Type} part:");
            code.Line($"    writer.WriteFieldHeader({subclass.Number}, WireType.String);");
            code.Line($"    WriteNested{subclass.Type.Id}(part, writer);");
            code.Line("    break;");
        }

        code.Close();
    }

    private void EmitWriteMember(Member member)
    {
        var value = $"value.{member.Name}";
        var (condition, item) = member.Shape switch
        {
            Shape.Single => (member.Value.WrittenWhen(value), value),
            Shape.Optional => ($"{value}.HasValue", $"{value}.GetValueOrDefault()"),
            _ => ($"{value} is not null", "item"),
        };
        if (condition is not null)
            code.Line($"if ({condition})");
        if (member.Shape is not (Shape.Single or Shape.Optional))
            code.Line($"foreach (var item in {value})");

        code.Open();
        code.Line($"writer.WriteFieldHeader({member.Number}, {(member.Key is null ? member.Value.WireType() : "WireType.String")});");
        if (member.Key is null)
            code.Line(member.Value.Write(item));
        else
            EmitWritePair(member.Key, member.Value);
        code.Close();
    }

    private void EmitWritePair(Element key, Element value)
    {
        code.Line("var token = writer.StartSubItem();");
        code.Line($"writer.WriteFieldHeader(1, {key.WireType()});");
        code.Line(key.Write("item.Key"));
        code.Line($"writer.WriteFieldHeader(2, {value.WireType()});");
        code.Line(value.Write("item.Value"));
        code.Line("writer.EndSubItem(token);");
    }

    private void EmitRead()
    {
        code.Line();
        code.Open($"internal static {type} Read{type.Id}(ProtoReader reader)");
        code.Line(contract.IsAbstract ? $"{type} value = null;" : $"var value = new {type}();");
        code.Open("for (int field; (field = reader.ReadFieldHeader()) != 0;)");
        code.Open("switch (field)");
        foreach (var subclass in contract.Subclasses)
        {
            code.Line($"case {subclass.Number}:");
            code.Line($"    value = ReadNested{subclass.Type.Id}(reader);");
            code.Line("    break;");
        }

        foreach (var member in contract.Members)
            EmitReadMember(member);
        code.Line("default:");
        code.Line("    reader.SkipField();");
        code.Line("    break;");
        code.Close();
        code.Close();
        code.Line("return value;");
        code.Close();
    }

    private void EmitReadMember(Member member)
    {
        code.Open($"case {member.Number}:");
        var result = EmitReadValue(member);

        // An abstract class has no object to hold the member before its subclass's field has come.
        if (contract.IsAbstract)
        {
            code.Line($"var read = {result};");
            code.Line("if (value is not null)");
            code.Line($"    value.{member.Name} = read;");
        }
        else
        {
            code.Line($"value.{member.Name} = {result};");
        }

        code.Line("break;");
        code.Close();
    }

    /// <summary>Gives the expression that holds the member's value.</summary>
    private string EmitReadValue(Member member)
    {
        if (member.Shape is Shape.Single or Shape.Optional)
            return member.Value.Read();

        const string Collections = "global::System.Collections.Generic.";
        var pair = $"{member.Key?.Type}, {member.Value.Type}";
        var collection = member.Shape switch
        {
            Shape.Map => $"{Collections}Dictionary<{pair}>",
            Shape.Pairs => $"ArrayBuilder<{Collections}KeyValuePair<{pair}>>",
            Shape.Set => $"{Collections}HashSet<{member.Value.Type}>",
            Shape.List => $"{Collections}List<{member.Value.Type}>",
            _ => $"ArrayBuilder<{member.Value.Type}>",
        };
        code.Line($"var items = new {collection}();");
        code.Open("do");
        if (member.Key is null)
            code.Line($"items.Add({member.Value.Read()});");
        else
            EmitReadPair(member.Key, member.Value, member.Shape);
        code.Close($" while (reader.TryReadFieldHeader({member.Number}));");
        return member.Shape is Shape.Array or Shape.Pairs ? "items.ToArray()" : "items";
    }

    private void EmitReadPair(Element key, Element value, Shape shape)
    {
        code.Line("var token = reader.StartSubItem();");
        code.Line($"{key.Type} itemKey = default;");
        code.Line($"{value.Type} itemValue = default;");
        code.Open("for (int part; (part = reader.ReadFieldHeader()) != 0;)");
        code.Line("if (part == 1)");
        code.Line($"    itemKey = {key.Read()};");
        code.Line("else if (part == 2)");
        code.Line($"    itemValue = {value.Read()};");
        code.Line("else");
        code.Line("    reader.SkipField();");
        code.Close();
        code.Line("reader.EndSubItem(token);");
        code.Line(shape is Shape.Map ? "items.Add(itemKey, itemValue);" : "items.Add(new(itemKey, itemValue));");
    }

    /// <summary>The same with the length in front.</summary>
    private void EmitNested(TypeName of, string write, string read)
    {
        code.Line();
        code.Open($"internal static void WriteNested{of.Id}({of} value, ProtoWriter writer)");
        code.Line("var token = writer.StartSubItem();");
        code.Line($"{write};");
        code.Line("writer.EndSubItem(token);");
        code.Close();
        code.Line();
        code.Open($"internal static {of} ReadNested{of.Id}(ProtoReader reader)");
        code.Line("var token = reader.StartSubItem();");
        code.Line($"var value = {read};");
        code.Line("reader.EndSubItem(token);");
        code.Line("return value;");
        code.Close();
    }

    private void EmitStandIn(TypeName stands)
    {
        code.Line();
        code.Line($"internal static void Write{stands.Id}({stands} value, ProtoWriter writer) =>");
        code.Line($"    Write{type.Id}({(stands.IsReference ? "value is null ? null : " : "")}({type})value, writer);");
        code.Line();
        code.Line($"internal static {stands} Read{stands.Id}(ProtoReader reader) => Read{type.Id}(reader);");
        EmitNested(stands, $"Write{stands.Id}(value, writer)", $"Read{stands.Id}(reader)");
    }
}
