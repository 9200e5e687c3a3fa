/*
 * Returns a default result when a condition holds, whose null text means success; otherwise Fail
 * builds the text, logs it, calls the installed callback and returns the text in the result.
 * Execution goes on either way, so a caller must test the result before it relies on the
 * condition. Authorisation checks with several steps gather them in a MultiPreconditions, whose
 * methods call back into this class. A failed step is thus logged as it happens, and the gathered
 * result is returned without being logged again.
 */
using System.Globalization;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Quarn.Core.ErrorHandling;

/// <summary>Checks of arguments and state that never throw: a failure is logged and returned.</summary>
/// <remarks>The message is a composite format when arguments follow it, and plain text otherwise.</remarks>
public static class Preconditions
{
    private const string trueDefaultMessage = "Statement is not true.";
    private const string falseDefaultMessage = "Statement is not false.";
    private const string nullObjectDefaultMessage = "Object is not null when it's supposed to be null.";
    private const string notNullObjectDefaultMessage = "Object is null when it's supposed to be not null.";
    private const string nullStructDefaultMessage = "Nullable struct is not null when it's supposed to be null.";
    private const string notNullStructDefaultMessage = "Nullable struct is null when it's supposed to be not null.";
    private const string nullOrEmptyDefaultMessage = "String is not null or empty when it's supposed to be null or empty.";
    private const string notNullOrEmptyDefaultMessage = "String is null or empty when it's supposed to be not null or empty.";

    /// <summary>
    /// Holds one callback: enabling another replaces it, and null means there is none.
    /// </summary>
    private static readonly PerHost<Action<string>?> failCallback = new();

    /// <summary>
    /// The arguments are evaluated by the caller even when the check passes, but the message is
    /// formatted only after a failure.
    /// </summary>
    public static PreconditionsResult True(bool b, string? msg = null, params ReadOnlySpan<object?> args) =>
        b ? default : Fail(trueDefaultMessage, msg, args);

    public static PreconditionsResult False(bool b, string? msg = null, params ReadOnlySpan<object?> args) =>
        !b ? default : Fail(falseDefaultMessage, msg, args);

    public static PreconditionsResult Null<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args)
        where T : class => o is null ? default : Fail(nullObjectDefaultMessage, msg, args);

    public static PreconditionsResult NotNull<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args)
        where T : class => o is not null ? default : Fail(notNullObjectDefaultMessage, msg, args);

    public static PreconditionsResult NullStruct<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args)
        where T : struct => o is null ? default : Fail(nullStructDefaultMessage, msg, args);

    public static PreconditionsResult NotNullStruct<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args)
        where T : struct => o is not null ? default : Fail(notNullStructDefaultMessage, msg, args);

    public static PreconditionsResult NullOrEmpty(string? str, string? msg = null, params ReadOnlySpan<object?> args) =>
        string.IsNullOrEmpty(str) ? default : Fail(nullOrEmptyDefaultMessage, msg, args);

    public static PreconditionsResult NotNullOrEmpty(string? str, string? msg = null, params ReadOnlySpan<object?> args) =>
        !string.IsNullOrEmpty(str) ? default : Fail(notNullOrEmptyDefaultMessage, msg, args);

    /// <summary>
    /// A null client fails like one without the auth. The text names the condition that was
    /// required, not what was found.
    /// </summary>
    public static PreconditionsResult HasUserAuth(ServiceClientBase? serviceClient) =>
        serviceClient is { HasUserAuth: true } ? default : Fail("serviceClient has user auth.", null, []);

    public static PreconditionsResult HasInternalAuth(ServiceClientBase? serviceClient) =>
        serviceClient is { HasInternalAuth: true } ? default : Fail("serviceClient has internal auth.", null, []);

    public static PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? serviceClient)
    {
        var checks = new MultiPreconditions();
        // Guards the dereference below: with a null client this is the one failure gathered.
        if (checks.NotNull(serviceClient, "serviceClient"))
        {
            checks.True(serviceClient!.HasUserAuth || serviceClient.HasInternalAuth, "serviceClient has user or internal auth.");
        }

        return checks.AsPreconditionsResult();
    }

    /// <summary>Also: a player acts for himself and names nobody, an internal caller names the player.</summary>
    public static PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? serviceClient, Pid? playerId) =>
        HasAuthFor(serviceClient, playerId);

    /// <inheritdoc cref="HasUserOrInternalAuth(ServiceClientBase?, Pid?)"/>
    public static PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? serviceClient, Qid? qid) =>
        HasAuthFor(serviceClient, qid);

    /// <summary>Every later failure text also goes to the callback, on the thread of the failed check.</summary>
    public static void EnablePreconditionFailCallback(Action<string> callback) => failCallback.Value = callback;

    public static void DisablePreconditionFailCallback() => failCallback.Value = null;

    /// <summary>There is no such dialog.</summary>
    public static void SetEnableModalDialog(bool enable)
    {
    }

    /// <summary>
    /// Serves both id types, so that the rule stands in one place. A client with only user auth
    /// passes with a null id, and one with only internal auth passes with an id. A client that is
    /// null or has neither auth fails before the id is looked at.
    /// </summary>
    private static PreconditionsResult HasAuthFor<TId>(ServiceClientBase? serviceClient, TId? id)
        where TId : struct
    {
        var checks = new MultiPreconditions();
        if (checks.HasUserOrInternalAuth(serviceClient))
        {
            if (serviceClient!.HasUserAuth)
            {
                checks.NullStruct(id);
            }

            if (serviceClient.HasInternalAuth)
            {
                checks.NotNullStruct(id);
            }
        }

        return checks.AsPreconditionsResult();
    }

    /// <summary>
    /// For example, NotNull on a null with the message "item {0}" and the argument 7 yields
    /// "Precondition Failed! Object is null when it's supposed to be not null. item 7". With a null
    /// message the text ends in the space after the default sentence.
    /// </summary>
    private static PreconditionsResult Fail(string defaultText, string? msg, ReadOnlySpan<object?> args)
    {
        var failure = $"Precondition Failed! {defaultText} {(args.IsEmpty ? msg : Format(msg, args))}";
        Log<PreconditionsFail>.Error(failure);
        // Runs after the logging, so the failure is on record even if the callback throws. Such an
        // exception is not caught here and reaches the caller of the check.
        failCallback.Value?.Invoke(failure);
        return new PreconditionsResult(failure);
    }

    // A check must not throw, not even over its own message.
    private static string? Format(string? msg, ReadOnlySpan<object?> args)
    {
        try
        {
            return msg is null ? null : string.Format(CultureInfo.InvariantCulture, msg, args);
        }
        catch (FormatException)
        {
            // Reached for a malformed format or too few arguments, such as "{1}" with a single
            // argument; the raw message is kept so that its wording still gets logged.
            return msg;
        }
    }
}
