using Spirefold.Generators.Model;

namespace Spirefold.Generators.Emit;

/// <summary>Writes the class around the message code: it finds the code for each type that can be a message by itself.</summary>
internal static class DispatchEmitter
{
    public static string Emit(IEnumerable<Entry> entries)
    {
        var all = entries.OrderBy(entry => entry.Type.Full, StringComparer.Ordinal).ToList();
        var families = all.Select(entry => entry.Family).Distinct().ToList();

        var code = CodeWriter.ForPartOf("public sealed partial class GeneratedSerializer : DisplayableTypeModel");
        code.Open($"private static readonly global::System.Collections.Generic.Dictionary<global::System.Type, int> Keys = new({all.Count})");
        foreach (var entry in all)
            code.Line($"{{ typeof({entry.Type}), {families.IndexOf(entry.Family)} }},");
        code.Close(";");

        code.Line();
        code.Line("protected override int GetKeyImpl(global::System.Type type) =>");
        code.Line("    Keys.TryGetValue(type, out var key) ? key : throw new global::System.NotSupportedException(\"Invalid type!\");");

        code.Line();
        code.Open("protected override void Serialize(int key, object value, ProtoWriter writer)");
        code.Open("switch (key)");
        for (var key = 0; key < families.Count; key++)
            code.Line($"case {key}: Write{families[key].Id}(({families[key]})value, writer); break;");
        code.Close();
        code.Close();

        code.Line();
        code.Line("protected override object Deserialize(int key, ProtoReader reader) => key switch");
        code.Line("{");
        for (var key = 0; key < families.Count; key++)
            code.Line($"    {key} => Read{families[key].Id}(reader),");
        code.Line("    _ => null,");
        code.Line("};");
        code.Close();
        return code.ToString();
    }

    /// <param name="Family">The class that the type is written and read as.</param>
    internal sealed record Entry(TypeName Type, TypeName Family)
    {
        public static Entry Of(Contract contract) =>
            contract.Stands is { } stands ? new Entry(stands, stands) : new Entry(contract.Type, contract.Family);
    }
}
