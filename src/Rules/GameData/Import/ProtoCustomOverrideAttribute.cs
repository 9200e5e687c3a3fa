namespace Spirefold;

/// <summary>The member's override is written in another form than its value; these are the conversions, as source text.</summary>
public abstract class ProtoCustomOverrideAttribute : Attribute
{
    public abstract string GetterConversionFunctionText { get; }

    public abstract string SetterConversionFunctionText { get; }

    public abstract Type TypeForOverrideEditor { get; }
}
