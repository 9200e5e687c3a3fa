namespace Quarn.Core.Util;

/// <summary>An <see cref="ErrorInfo"/> whose code has a static type.</summary>
public class ErrorInfo<TError>(TError error, string? message = null, ErrorInfo? innerError = null, Exception? exception = null)
    : ErrorInfo(error, message, innerError, exception)
{
    public new TError Error { get; } = error;
}
