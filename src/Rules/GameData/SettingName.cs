using System.Globalization;

namespace Spirefold;

/// <summary>
/// A setting that code asks for. Declared once, as a static member, where the build finds it and writes its value into the game data;
/// from there the game reads it.
/// </summary>
public readonly record struct SettingName(string Id)
{
    public SettingName(string id, object value)
        : this(id) => AuthoredValue = value switch
        {
            bool flag => flag ? "1" : "0",
            IFormattable number => number.ToString(null, CultureInfo.InvariantCulture),
            _ => value.ToString(),
        };

    /// <summary>Null where the content makes the record itself.</summary>
    public string? AuthoredValue { get; }

    public override string ToString() => Id;
}
