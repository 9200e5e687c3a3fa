using Quarn.Core.Util;

namespace Quarn.Core.Net;

public sealed class TransportReadResult : Result
{
    public TransportReadResult(int bytesRead) => BytesRead = bytesRead;

    public TransportReadResult(ErrorInfo errorInfo)
        : base(errorInfo)
    {
    }

    /// <summary>0 at the end of the stream, and of an error.</summary>
    public int BytesRead { get; }
}
