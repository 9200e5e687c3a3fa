/*
 * Holds either the data of a finder answer or an error, with the service's own error inside of it.
 */
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Finder;

public sealed class FinderQueryResult : Result
{
    public FinderQueryResult(IDictionary<string, object?> results) => Results = results;

    /// <param name="innerError">Holds the <see cref="FinderServiceError"/>.</param>
    public FinderQueryResult(string? message, ErrorInfo? innerError = null, Exception? exception = null)
        : base(new ErrorInfo(null, message, innerError, exception))
    {
    }

    public IDictionary<string, object?>? Results { get; }
}

/// <summary>
/// FinderService uses the member names as error codes, so renaming one changes the code it stands
/// for.
/// </summary>
public enum FinderServiceError
{
    Unknown = 0,
    Internal = 1,
    NotFound = 2,
}
