/*
 * Passes each check on to Preconditions, which logs a failure at once, and records the returned
 * text here. The check methods end in Record, which counts the failure and hands the result back
 * unchanged, so that a caller can make later checks depend on it. AsPreconditionsResult closes the
 * series with one result for all that failed. The text holds at most 16 messages of up to 8192
 * characters, followed by a count of the rest.
 */
using System.Text;
using Quarn.Qdk.Services.Common;

namespace Quarn.Core.ErrorHandling;

/// <summary>Runs several checks and gathers what failed into one bounded text. Keep it in a local variable: a copy gathers on its own.</summary>
public struct MultiPreconditions
{
    private const int maxErrorMessageLength = 8192;
    private const uint maxNumberMessages = 16;

    private uint failCount;
    private StringBuilder? errorMessage;
    /// <summary>
    /// Length of the text up to the end of its last kept message; Record cuts back to it before it
    /// writes the closing count.
    /// </summary>
    private int errorMessageLength;

    public readonly bool IsSuccessful => failCount == 0;

    public readonly string ErrorMessage => errorMessage?.ToString() ?? "";

    /// <summary>
    /// Passes null and not the empty ErrorMessage when nothing failed, because a result counts as
    /// passed only if its text is null.
    /// </summary>
    public readonly PreconditionsResult AsPreconditionsResult() => new(errorMessage?.ToString());

    public PreconditionsResult True(bool b, string? msg = null, params ReadOnlySpan<object?> args) =>
        Record(Preconditions.True(b, msg, args));

    public PreconditionsResult False(bool b, string? msg = null, params ReadOnlySpan<object?> args) =>
        Record(Preconditions.False(b, msg, args));

    public PreconditionsResult Null<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args)
        where T : class => Record(Preconditions.Null(o, msg, args));

    public PreconditionsResult NotNull<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args)
        where T : class => Record(Preconditions.NotNull(o, msg, args));

    public PreconditionsResult NullStruct<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args)
        where T : struct => Record(Preconditions.NullStruct(o, msg, args));

    public PreconditionsResult NotNullStruct<T>(T? o, string? msg = null, params ReadOnlySpan<object?> args)
        where T : struct => Record(Preconditions.NotNullStruct(o, msg, args));

    public PreconditionsResult NullOrEmpty(string? str, string? msg = null, params ReadOnlySpan<object?> args) =>
        Record(Preconditions.NullOrEmpty(str, msg, args));

    public PreconditionsResult NotNullOrEmpty(string? str, string? msg = null, params ReadOnlySpan<object?> args) =>
        Record(Preconditions.NotNullOrEmpty(str, msg, args));

    public PreconditionsResult HasUserAuth(ServiceClientBase? serviceClient) => Record(Preconditions.HasUserAuth(serviceClient));

    public PreconditionsResult HasInternalAuth(ServiceClientBase? serviceClient) => Record(Preconditions.HasInternalAuth(serviceClient));

    public PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? serviceClient) =>
        Record(Preconditions.HasUserOrInternalAuth(serviceClient));

    public PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? serviceClient, Pid? playerId) =>
        Record(Preconditions.HasUserOrInternalAuth(serviceClient, playerId));

    public PreconditionsResult HasUserOrInternalAuth(ServiceClientBase? serviceClient, Qid? qid) =>
        Record(Preconditions.HasUserOrInternalAuth(serviceClient, qid));

    private PreconditionsResult Record(PreconditionsResult result)
    {
        if (result.ErrorMessage is not { } text)
        {
            return result;
        }

        failCount++;
        if (failCount <= maxNumberMessages)
        {
            // The first failure finds no builder and starts one; a later one puts the separator
            // before its own text.
            errorMessage = errorMessage?.Append(";\n") ?? new StringBuilder();
            // A text of 9000 characters is cut to its first 8189 plus three dots, which makes
            // 8192.
            _ = text.Length <= maxErrorMessageLength
                ? errorMessage.Append(text)
                : errorMessage.Append(text, 0, maxErrorMessageLength - 3).Append("...");
            errorMessageLength = errorMessage.Length;
        }
        else
        {
            // Removes the previous count before writing the new one: failure 17 appends a 1,
            // failure 18 replaces it with a 2. The builder exists by now, since sixteen failures
            // have gone through the branch above.
            errorMessage!.Length = errorMessageLength;
            errorMessage.Append('\n').Append(failCount - maxNumberMessages).Append(" additional error messages not included");
        }

        return result;
    }
}
