namespace Spirefold;

/// <summary>A word of a count: a fixed text, or the value of a member of the host.</summary>
public readonly record struct StatTokenProperty(string StringValue, [property: BindableProperty] string PropertyValue = "")
{
    internal bool IsEmpty => string.IsNullOrEmpty(StringValue) && string.IsNullOrEmpty(PropertyValue);

    internal string Read(ViewModelBase? host) =>
        string.IsNullOrEmpty(PropertyValue) ? StringValue ?? "" : UIBinderBase.Invoke(host, PropertyValue)?.ToString() ?? "";
}
