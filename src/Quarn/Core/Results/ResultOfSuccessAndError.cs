using System.Globalization;
using Quarn.Core.ErrorHandling;

namespace Quarn.Core.Util;

/// <summary>A <see cref="Result{TError}"/> that carries a value when it succeeds.</summary>
public class Result<TSuccess, TError> : Result<TError>
{
    private readonly TSuccess? value;

    protected Result(ErrorInfo<TError> errorInfo)
        : base(errorInfo)
    {
    }

    protected Result(TSuccess value) => this.value = value;

    /// <summary>The value; of an error, the type's default and a failed check in the log.</summary>
    public TSuccess SuccessValue
    {
        get
        {
            _ = Preconditions.True(PeekSuccessful());
            return value!;
        }
    }

    public static Result<TSuccess, TError> Success(TSuccess value) => new(value);

    public new static Result<TSuccess, TError> Error(TError error, string? errorMessage = null, ErrorInfo? innerError = null, Exception? exception = null) =>
        new(new ErrorInfo<TError>(error, errorMessage, innerError, exception));

    public new static Result<TSuccess, TError> Error(ErrorInfo<TError> errorInfo) => new(errorInfo);

    public TSuccess? GetValueOrDefaultOnError()
    {
        ErrorChecked = true;
        return value;
    }

    public new Result<TSuccess, TError> ResetErrorCheck()
    {
        ErrorChecked = false;
        return this;
    }

    public override string ToString() =>
        PeekSuccessful() ? string.Create(CultureInfo.InvariantCulture, $"Success: {value}") : base.ToString();
}
