namespace Spirefold;

/// <summary>Marks a date whose override is written in seconds since 1970.</summary>
public sealed class OverrideViaUnixTimestampAttribute : ProtoCustomOverrideAttribute
{
    public override string GetterConversionFunctionText => "ToUnixSecondsInt64().ToString()";

    public override string SetterConversionFunctionText => "Convert.ToInt64(val).UnixSecondsToDateTimeOffset()";

    public override Type TypeForOverrideEditor => typeof(string);
}
