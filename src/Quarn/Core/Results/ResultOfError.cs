using System.Diagnostics.CodeAnalysis;
using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>A <see cref="Result"/> whose error code has a static type.</summary>
public class Result<TError> : Result
{
    protected Result()
    {
    }

    protected Result(ErrorInfo<TError> errorInfo)
        : base(errorInfo)
    {
    }

    [MemberNotNullWhen(false, nameof(ErrorInfo), nameof(error))]
    public new bool IsSuccessful => base.IsSuccessful;

    public new ErrorInfo<TError>? ErrorInfo
    {
        get
        {
            ErrorChecked = true;
            return error;
        }
    }

    /// <summary>The error code; of a success, the type's default and a failed check in the log.</summary>
    public new TError ErrorValue
    {
        get
        {
            if (!Preconditions.False(PeekSuccessful()))
            {
                return default!;
            }

            ErrorChecked = true;
            return error is null ? default! : error.Error;
        }
    }

    /// <summary>The error without marking it as checked.</summary>
    protected ErrorInfo<TError>? error => (ErrorInfo<TError>?)errorInfo;

    public new static Result<TError> Success() => new();

    public static Result<TError> Error(TError error, string? errorMessage = null, ErrorInfo? innerError = null, Exception? exception = null) =>
        new(new ErrorInfo<TError>(error, errorMessage, innerError, exception));

    public static Result<TError> Error(ErrorInfo<TError> errorInfo) => new(errorInfo);

    public new Result<TError> ResetErrorCheck()
    {
        ErrorChecked = false;
        return this;
    }
}
