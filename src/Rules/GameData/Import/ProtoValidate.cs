namespace Spirefold;

/// <summary>A check that authoring tools make on a member's value.</summary>
public abstract class ProtoValidate : Attribute
{
    public abstract bool Eval(object? value);
}

public sealed class ProtoValidateNonNegativeInt32 : ProtoValidate
{
    public override bool Eval(object? value) => value is int and >= 0;
}
