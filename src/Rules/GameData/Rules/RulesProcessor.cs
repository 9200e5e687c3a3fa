using System.Globalization;
using System.Text.RegularExpressions;

namespace RulesSystem;

/// <summary>Turns facts about the device (inputs) into tuning values (outputs). Each text is read as the type of the value it meets.</summary>
public static class RulesProcessor
{
    [ThreadStatic]
    private static bool hadError;

    /// <summary>Writes the overrides of every entry whose rules hold. False when anything was wrong; the rest is applied all the same.</summary>
    public static bool ProcessRules(RulesConfig config, IReadOnlyDictionary<string, object?> inputs, IDictionary<string, object?> outputs) =>
        Run(config, inputs, outputs, validating: false);

    /// <summary>Looks at every rule and override, and writes nothing.</summary>
    public static bool ValidateRules(RulesConfig config, IReadOnlyDictionary<string, object?> inputs, IDictionary<string, object?> outputs) =>
        Run(config, inputs, outputs, validating: true);

    private static bool Run(RulesConfig config, IReadOnlyDictionary<string, object?> inputs, IDictionary<string, object?> outputs, bool validating)
    {
        hadError = false;
        try
        {
            foreach (var entry in config.RulesAndOverridesArray)
            {
                if (Matches(entry.Rules, inputs, validating) || validating)
                {
                    Override(entry.Overrides, outputs, validating);
                }
            }
        }
        catch (Exception)
        {
            hadError = true;
        }

        return !hadError;
    }

    private static bool Matches(Rule[] rules, IReadOnlyDictionary<string, object?> inputs, bool validating)
    {
        var matched = true;
        foreach (var rule in rules)
        {
            matched &= Holds(rule, inputs);
            if (!matched && !validating)
            {
                return false;
            }
        }

        return matched;
    }

    private static void Override(IReadOnlyDictionary<string, string?> overrides, IDictionary<string, object?> outputs, bool validating)
    {
        foreach (var (name, text) in overrides)
        {
            if (!outputs.TryGetValue(name, out var current) || current is null || Convert(text, current.GetType()) is not { } value)
            {
                hadError = true;
            }
            else if (!validating)
            {
                outputs[name] = value;
            }
        }
    }

    private static bool Holds(Rule rule, IReadOnlyDictionary<string, object?> inputs)
    {
        if (rule.InputName is null || !inputs.TryGetValue(rule.InputName, out var input) || input is null
            || Convert(rule.RefString, input.GetType()) is not { } reference)
        {
            return Fail();
        }

        return (rule.Comparison, input) switch
        {
            ("EQUAL", _) => input.Equals(reference),
            ("NOT_EQUAL", _) => !input.Equals(reference),
            ("LESS_THAN", IComparable left) when input.GetType().IsPrimitive => left.CompareTo(reference) < 0,
            ("GREATER_THAN", IComparable left) when input.GetType().IsPrimitive => left.CompareTo(reference) > 0,
            ("REGEX_MATCH", string text) => IsMatch(text, (string)reference),
            _ => Fail(),
        };
    }

    private static bool IsMatch(string text, string pattern)
    {
        try
        {
            return Regex.IsMatch(text, pattern, RegexOptions.CultureInvariant, TimeSpan.FromSeconds(1));
        }
        catch (Exception exception) when (exception is ArgumentException or RegexMatchTimeoutException)
        {
            return Fail();
        }
    }

    /// <summary>Null when the text is no value of that type.</summary>
    private static object? Convert(string? text, Type type)
    {
        if (text is null || type == typeof(string))
        {
            return text;
        }

        if (type.IsEnum)
        {
            return Enum.GetNames(type).Contains(text) ? Enum.Parse(type, text) : null;
        }

        try
        {
            var value = type.IsPrimitive ? System.Convert.ChangeType(text, type, CultureInfo.InvariantCulture) : null;
            return value is float or double && !double.IsFinite(System.Convert.ToDouble(value)) ? null : value;
        }
        catch (Exception exception) when (exception is FormatException or OverflowException or InvalidCastException)
        {
            return null;
        }
    }

    private static bool Fail()
    {
        hadError = true;
        return false;
    }
}
