using System.Globalization;
using System.Text.RegularExpressions;

namespace Quarn.Content.QLocalization;

/// <summary>
/// A text as a translator writes it. Placeholders have names, or numbers, and may ask for a form: "{owner:possessive} city".
/// Other forms of the text follow, each with the attributes of the values for which it stands.
/// </summary>
public sealed partial record LocText(string Value)
{
    /// <summary>Those of the text itself, such as a noun's gender.</summary>
    public string Attributes { get; init; } = "";

    /// <summary>For each placeholder, or for the word itself, the attributes that the form is for.</summary>
    public IReadOnlyList<(string[] Attributes, string Value)> Forms { get; init; } = [];

    public static implicit operator LocText(string value) => new(value);

    /// <summary>A word that can be counted.</summary>
    public static LocText Noun(string singular, string plural) => new LocText(singular).When("plural", plural);

    /// <summary>Adds a form for one value, or for the word itself.</summary>
    public LocText When(string attributes, string value) => When([attributes], value);

    public LocText When(string[] attributes, string value) => this with { Forms = [.. Forms, (attributes, value)] };

    /// <summary>Puts the text into a package. A translation numbers its placeholders like the original, whatever their order in its sentence.</summary>
    public void AddTo(LocPackage package, string bundle, string key, LocText? original = null)
    {
        var numbers = (original ?? this).NumberPlaceholders();
        var asked = new LocStringAttributes[numbers.Values.Append(-1).Max() + 1];
        foreach (Match placeholder in Placeholder().Matches(Value))
        {
            asked[NumberOf(placeholder)] = default(LocStringAttributes).With(placeholder.Groups["attributes"].Value);
        }

        package.Bundles.TryAdd(bundle, []);
        package.Bundles[bundle][key] = new LocString
        {
            Value = package.AddStringData(ToNumbers(Value)),
            Attributes = default(LocStringAttributes).With(Attributes),
            ReplacementAttributes = Array.TrueForAll(asked, static a => a == default) ? [] : asked,
            Variations =
            [
                .. Forms.Select(form => new LocVariationEntry(
                    Array.ConvertAll(form.Attributes, static a => default(LocStringAttributes).With(a)), package.AddStringData(ToNumbers(form.Value)))),
            ],
            NamedParameters = numbers.Count == 0 || numbers.Keys.All(IsNumber) ? null : numbers,
        };

        string ToNumbers(string text) =>
            Placeholder().Replace(text, placeholder => string.Create(CultureInfo.InvariantCulture, $"{{{NumberOf(placeholder)}}}"));

        int NumberOf(Match placeholder) =>
            numbers.TryGetValue(placeholder.Groups["name"].Value, out var number)
                ? number
                : throw new FormatException($"{bundle}/{key} has no placeholder {placeholder}.");
    }

    [GeneratedRegex(@"\{(?<name>[^{}:]+)(:(?<attributes>[^{}]*))?\}")]
    private static partial Regex Placeholder();

    private static bool IsNumber(string name) => name.All(char.IsAsciiDigit);

    private Dictionary<string, int> NumberPlaceholders() =>
        Forms.Select(static form => form.Value).Prepend(Value)
            .SelectMany(static text => Placeholder().Matches(text))
            .Select(static placeholder => placeholder.Groups["name"].Value)
            .Distinct()
            .Select(static (name, index) => (name, number: IsNumber(name) ? int.Parse(name, CultureInfo.InvariantCulture) : index))
            .ToDictionary(static pair => pair.name, static pair => pair.number);
}
