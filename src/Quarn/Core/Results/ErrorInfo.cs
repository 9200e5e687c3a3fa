using System.Globalization;

namespace Quarn.Core.Util;

/// <summary>What went wrong: a code, a message and, where there is one, the error or exception behind it.</summary>
public class ErrorInfo(object? error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null)
{
    /// <summary>The error code, as a rule an enumeration member.</summary>
    public object? Error { get; } = error;

    /// <summary>Never null: without a message of its own, that of the code, the inner error or the exception.</summary>
    public string Message { get; } = message ?? error?.ToString() ?? innerError?.Message ?? exception?.Message ?? "";

    public ErrorInfo? InnerError { get; } = innerError;

    public Exception? Exception { get; } = exception;

    public override string ToString()
    {
        var culture = CultureInfo.InvariantCulture;
        return Exception is { } e
            ? string.Create(culture, $"Error={Error}, Message={Message}, Exception Type={e.GetType().FullName}, Exception Message={e.Message}, Stack Trace: {e.StackTrace}")
            : string.Create(culture, $"Error={Error}, Message={Message}.{(InnerError is null ? "" : $"  Inner Error: \n{InnerError}")}");
    }
}
