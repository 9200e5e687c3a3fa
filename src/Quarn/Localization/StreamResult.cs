using Quarn.Core.Util;

namespace Quarn.Content.QLocalization;

/// <summary>An opened file, or why it could not be opened.</summary>
public sealed class StreamResult : Result<LoadError>
{
    public StreamResult(Stream stream) => Stream = stream;

    public StreamResult(LoadError error, string message, Exception? exception = null)
        : base(new ErrorInfo<LoadError>(error, message, exception: exception))
    {
    }

    /// <summary>Null for an error. Whoever asked for it closes it.</summary>
    public Stream? Stream { get; }
}
