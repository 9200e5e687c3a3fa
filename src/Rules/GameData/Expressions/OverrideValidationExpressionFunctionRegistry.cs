/*
 * Registers the named checks that an override's validateExpression can call. ExperimentOverrides
 * runs ProtoExpressionInit on the function table of its validation context and puts the value
 * under test into that context. The checks take the value from there, not from their arguments, by
 * way of Check.
 */
using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.ProtoExpressions;
using RulesSystem;

namespace Spirefold;

/// <summary>The checks that experiment overrides may name for their values. A bad value is logged and gives false.</summary>
public static class OverrideValidationExpressionFunctionRegistry
{
    public static void ProtoExpressionInit(FunctionTable functionTable)
    {
        // A null value has no length and fails, without a log entry. Reading args[0] relies on
        // TakesInt, through which CheckArguments refuses any other number of arguments.
        Register("validateStringLength", static (value, args) => value?.Length == (int)args[0]).TakesInt("length");
        // Tests only whether the text parses as a long: "-5" passes, while "1.5" and null fail.
        Register("validateUnixTimestamp", static (value, _) =>
            long.TryParse(value, CultureInfo.InvariantCulture, out long _) || Fail($"timestamp: {value} cannot be parsed to long"));
        // "1, 2" passes because parsing allows spaces around a number; "1,,2" fails on its empty
        // piece, and 3000000000 fails because it exceeds an int.
        Register("validateCommaSeparatedIntegerList", static (value, _) =>
            IsCommaSeparatedIntegerList(value) || Fail("validateCommaSeparatedIntegerList: invalid list=" + value));
        Register("validatePerfTierClassificationRules", static (value, _) =>
            ValidatePerfTierRules("ClassificationRules", value, PerfTierSamples.Inputs(), PerfTierSamples.ClassificationOutputs()));
        Register("validatePerfTierOverrideRules", static (value, _) =>
            ValidatePerfTierRules("TierOverrideRules", value, PerfTierSamples.TierInputs(), PerfTierSamples.TierOutputs()));

        // Wraps each check in Check and declares a Bool result; the returned FunctionInfo lets the
        // caller add parameters.
        FunctionInfo Register(string name, Func<string?, List<Variant>, bool> check) =>
            functionTable.RegisterFunction(name, (context, args) => Check(context, args, check)).ReturnsBool();
    }

    /// <summary>No text is an empty list.</summary>
    public static bool IsCommaSeparatedIntegerList(string? text) =>
        string.IsNullOrEmpty(text) || text.Split(',').All(static piece => int.TryParse(piece, CultureInfo.InvariantCulture, out _));

    /// <summary>
    /// With a validation context, the editor accepts the call without running the check. Any other
    /// context gives false, and is logged only outside the editor.
    /// </summary>
    private static Variant Check(IEvalContext context, List<Variant> args, Func<string?, List<Variant>, bool> check)
    {
        if (context is ProtoExpressionOverrideValidationContext validation)
        {
            return context.IsEditor || check(validation.overrideValue, args);
        }

        return !context.IsEditor && Fail("You should pass the correct ProtoExpressionEvalContext");
    }

    private static bool ValidatePerfTierRules(
        string description, string? value, Dictionary<string, object?> inputs, Dictionary<string, object?> outputs)
    {
        try
        {
            // Text that yields no config passes; a parsed one must satisfy ValidateRules with the
            // sample inputs and outputs.
            return JsonReader.TryParseRulesConfigFromJsonString(description, value) is not { } config
                || RulesProcessor.ValidateRules(config, inputs, outputs)
                || Fail("DeviceClassificationRules VALIDATION FAILED");
        }
        catch (Exception exception)
        {
            // An exception counts as a failed check, so one malformed rule text does not break off
            // the validation of the other overrides.
            return Fail($"ValidatePerfTierRules {description}Exception: {exception}");
        }
    }

    /// <summary>
    /// Returns false so that it can follow || in a check: it runs, and logs, only when the test
    /// before it failed.
    /// </summary>
    private static bool Fail(string message)
    {
        Log<ProtoExpressionOverrideValidationContext>.Error(message);
        return false;
    }
}
