using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Spirefold.Engine;

namespace Quarn.Core.Util;

/// <summary>The outcome of an operation that can fail in an expected way.</summary>
/// <remarks>Each result remembers whether somebody looked at its outcome (<see cref="IsErrorChecked"/>).</remarks>
public class Result
{
    private static readonly PerHost<EventHandler<ResultEventArgs>?> anyError = new();

    private readonly bool isSuccessful;

    protected Result() => isSuccessful = true;

    protected Result(ErrorInfo errorInfo)
    {
        this.errorInfo = errorInfo;
        anyError.Value?.Invoke(this, new ResultEventArgs(this));
    }

    /// <summary>Raised for every error result while it is being constructed, on the constructing thread.</summary>
    public static event EventHandler<ResultEventArgs>? AnyError
    {
        add => anyError.Value += value;
        remove => anyError.Value -= value;
    }

    /// <summary>Results are not tracked, so this event never comes and the list of tracked results stays empty.</summary>
    public static event EventHandler<UncheckedErrorEventArgs>? UncheckedError
    {
        add { }
        remove { }
    }

    public static bool TrackAllResults { get; set; }

    [MemberNotNullWhen(false, nameof(ErrorInfo), nameof(errorInfo))]
    public bool IsSuccessful
    {
        get
        {
            ErrorChecked = true;
            return isSuccessful;
        }
    }

    public ErrorInfo? ErrorInfo
    {
        get
        {
            ErrorChecked = true;
            return errorInfo;
        }
    }

    /// <summary>The error code; of a success, null and a failed check in the log.</summary>
    public object? ErrorValue
    {
        get
        {
            if (!Preconditions.False(isSuccessful))
            {
                return null;
            }

            ErrorChecked = true;
            return errorInfo?.Error;
        }
    }

    public bool IsErrorChecked => ErrorChecked;

    protected bool ErrorChecked { get; set; }

    /// <summary>The error without marking it as checked.</summary>
    protected ErrorInfo? errorInfo { get; }

    public static Result Success() => new();

    public static Result Error(object? error, string? message = null, ErrorInfo? innerError = null, Exception? e = null) =>
        new(new ErrorInfo(error, message, innerError, e));

    /// <summary>Passes the given error on as it is; the second argument only tells this overload apart.</summary>
    public static Result Error(ErrorInfo errorInfo, bool useErrorInfo = true) => new(errorInfo);

    public static List<Result> DrainTrackedResults() => [];

    public bool PeekSuccessful() => isSuccessful;

    public Result ResetErrorCheck()
    {
        ErrorChecked = false;
        return this;
    }

    public void PreventUncheckedError() => ErrorChecked = true;

    public void DiscardErrors() => ErrorChecked = true;

    public override string ToString() => isSuccessful ? "Success" : string.Create(CultureInfo.InvariantCulture, $"Error: {errorInfo}");
}
