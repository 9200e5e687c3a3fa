using Spirefold.Generators.Model;

namespace Spirefold.Generators.Emit;

/// <summary>Writes the two walks along a path of field numbers through one message class: to read a member and to set it.</summary>
internal sealed class PathEmitter(Contract contract, CodeWriter code)
{
    public void Emit()
    {
        Emit($"object {NameOf("GetValue", contract.Type, contract.Family)}({contract.Type} pd, string field)", Get);
        code.Line("return null;");
        code.Close();
        code.Line();
        Emit($"void {NameOf("OverrideValue", contract.Type, contract.Family)}({contract.Type} pd, string field, object val)", Set);
        code.Close();
    }

    private void Emit(string signature, Func<Step, string> act)
    {
        code.Open($"{(contract.Type == contract.Family ? "public" : "private")} static {signature}");
        code.Open("switch (FieldPath.SplitField(field, out var rest))");
        foreach (var step in contract.Subclasses.Select(StepInto).Concat(contract.Inherited.Concat(contract.Members).Select(StepTo)))
        {
            code.Line($"case {step.Number}:");
            code.Line($"    {act(step)}");
        }

        code.Line("default:");
        code.Line("    break;");
        code.Close();
    }

    private static string Get(Step step) => step switch
    {
        { Into: { } message } => $"return {NameOf("GetValue", message.Type, message.Family!)}({step.Place}, rest);",
        { Converted: not null } => $"return {step.Place};",
        _ => $"_ = {step.Place}; break;",
    };

    private static string Set(Step step) => step switch
    {
        { Into: { } message } => $"{NameOf("OverrideValue", message.Type, message.Family!)}({step.Place}, rest, val); break;",
        { Converted: { } value } => $"{step.Place} = {value}; break;",
        _ => $"_ = {step.Place}; break;",
    };

    private Step StepInto(Subclass subclass) => new(
        subclass.Number,
        $"({subclass.Type})pd",
        subclass.IsReachable ? new Element(Kind.Message, subclass.Type, contract.Family) : null,
        null);

    private static Step StepTo(Member member)
    {
        var place = $"pd.{member.Name}" + member.Shape switch
        {
            Shape.Array or Shape.List => "[FieldPath.SplitField(rest, out rest)]",
            Shape.Map when member.Key!.Kind is Kind.String => "[FieldPath.SplitFieldString(rest, out rest)]",
            Shape.Map => "[FieldPath.SplitField(rest, out rest)]",
            _ => "",
        };
        return member switch
        {
            { Shape: Shape.Map } => new Step(member.Number, place, null, $"({member.Value.Type})val"),
            { Shape: not (Shape.Single or Shape.Array or Shape.List) } => new Step(member.Number, place, null, null),
            { Value: { Kind: Kind.Message, IsReachable: true } } => new Step(member.Number, place, member.Value, null),
            _ => new Step(member.Number, place, null, Convert(member.Value)),
        };
    }

    /// <summary>None for values that a path does not reach.</summary>
    private static string? Convert(Element element) => element.Kind switch
    {
        Kind.Message or Kind.Surrogate or Kind.Bytes => null,
        Kind.String => "FieldPath.ToText(val)",
        Kind.Enum => $"FieldPath.ToEnum<{element.Type}>(val)",
        _ => $"({element.Type})FieldPath.To{element.Kind}(val)",
    };

    /// <summary>
    /// The walk from a subclass on has a name of its own: a caller who holds a subclass means the path of the whole family,
    /// which begins with the subclass's number.
    /// </summary>
    private static string NameOf(string walk, TypeName type, TypeName family) => type == family ? walk : $"{walk}Of{type.Id}";

    /// <param name="Place">The expression for what the field number leads to.</param>
    /// <param name="Into">The message there, when the path goes on into it.</param>
    /// <param name="Converted">The given value as the place holds it, when the path ends there.</param>
    private sealed record Step(int Number, string Place, Element? Into, string? Converted);
}
