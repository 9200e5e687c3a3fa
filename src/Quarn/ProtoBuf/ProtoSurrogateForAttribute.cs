namespace Quarn.Core.ProtoBuf;

/// <summary>
/// Values of <see cref="BaseType"/>, which has no numbered members of its own, travel as the message of the marked class.
/// The class converts implicitly in both directions.
/// </summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public sealed class ProtoSurrogateForAttribute(Type baseType) : Attribute
{
    public Type BaseType { get; } = baseType;
}
