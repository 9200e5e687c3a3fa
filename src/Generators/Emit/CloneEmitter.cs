using Spirefold.Generators.Model;

namespace Spirefold.Generators.Emit;

/// <summary>Writes the deep copy of one message class.</summary>
internal sealed class CloneEmitter(Contract contract, CodeWriter code)
{
    public void Emit()
    {
        code.Open($"public static {contract.Type} GeneratedClone({contract.Type} value)");

        // A class with members of its own is copied as what it is declared to be; one without stands for its subclasses.
        if (contract.Subclasses.Count > 0 && contract.Members.Count == 0)
            EmitChoice();
        else
            EmitCopy();
        code.Close();
    }

    private void EmitChoice()
    {
        code.Open("return value switch");
        foreach (var subclass in contract.Subclasses.Where(subclass => subclass.IsReachable))
            code.Line($"{subclass.Type} part => GeneratedClone(part),");
        code.Line("_ => null,");
        code.Close(";");
    }

    private void EmitCopy()
    {
        code.Line("if (value is null)");
        code.Line("    return null;");
        code.Line($"var copy = new {contract.Type}();");
        foreach (var name in contract.Cloned)
            code.Line($"copy.{name} = value.{name};");
        foreach (var member in contract.Inherited.Concat(contract.Members))
            EmitMember(member);
        code.Line("return copy;");
    }

    private void EmitMember(Member member)
    {
        var (place, source) = ($"copy.{member.Name}", $"value.{member.Name}");
        if (member.Shape is Shape.Single or Shape.Optional)
        {
            code.Line($"{place} = {Copy(member.Value, source)};");
            return;
        }

        code.Line($"if ({source} is not null)");
        code.Line($"    {place} = {CopyAll(member, source)};");
    }

    private static string CopyAll(Member member, string source)
    {
        var item = Copy(member.Value, member.Key is null ? "item" : "item.Value");
        return member.Shape switch
        {
            Shape.Array => $"global::System.Array.ConvertAll({source}, static item => {item})",
            Shape.List => $"{source}.ConvertAll(static item => {item})",
            Shape.Set => $"new({source})",
            Shape.Pairs => $"global::System.Array.ConvertAll({source}, static item => "
                + $"new global::System.Collections.Generic.KeyValuePair<{member.Key!.Type}, {member.Value.Type}>(item.Key, {item}))",
            _ => $"global::System.Linq.Enumerable.ToDictionary({source}, static item => item.Key, static item => {item})",
        };
    }

    private static string Copy(Element element, string source) => element switch
    {
        { Kind: Kind.Message, IsReachable: true } => $"GeneratedClone({source})",
        { Kind: Kind.Message } => $"default({element.Type})",
        { Kind: Kind.Bytes } => $"(byte[]){source}?.Clone()",
        _ => source,
    };
}
