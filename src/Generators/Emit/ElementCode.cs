using Spirefold.Generators.Model;

namespace Spirefold.Generators.Emit;

/// <summary>The code that carries one value of each kind.</summary>
internal static class ElementCode
{
    public static string WireType(this Element element) => element.Kind switch
    {
        Kind.Int32 or Kind.Int64 or Kind.Boolean or Kind.Enum => "WireType.Variant",
        Kind.Single => "WireType.Fixed32",
        Kind.Double => "WireType.Fixed64",
        _ => "WireType.String",
    };

    public static string Write(this Element element, string value) => element.Kind switch
    {
        Kind.Enum => $"writer.WriteInt32((int){value});",
        Kind.Message => $"WriteNested{element.Family!.Id}({value}, writer);",
        Kind.Surrogate => $"WriteNested{element.Type.Id}({value}, writer);",
        _ => $"writer.Write{element.Kind}({value});",
    };

    public static string Read(this Element element) => element.Kind switch
    {
        Kind.Int32 when element.Type.Full == "short" => "(short)reader.ReadInt32()",
        Kind.Enum => $"({element.Type})reader.ReadInt32()",
        Kind.Message when element.Family != element.Type => $"({element.Type})ReadNested{element.Family!.Id}(reader)",
        Kind.Message or Kind.Surrogate => $"ReadNested{element.Type.Id}(reader)",
        _ => $"reader.Read{element.Kind}()",
    };

    /// <summary>When a plain member is written: a default is left out, but a surrogate's value always goes.</summary>
    public static string? WrittenWhen(this Element element, string value) => element switch
    {
        { Kind: Kind.Boolean } => value,
        { Type.IsReference: true } => $"{value} is not null",
        { Kind: Kind.Surrogate } => null,
        _ => $"{value} != 0",
    };
}
