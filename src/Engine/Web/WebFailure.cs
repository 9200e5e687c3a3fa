using System.Net.Sockets;

namespace Spirefold.Engine;

/// <summary>
/// The runtime's network failures in the texts that the request layers above tell apart: some whole, some by their beginning,
/// some by a leading code.
/// </summary>
internal static class WebFailure
{
    public const string BadAddress = "-1000,The address is not valid.";

    private const string Unreachable = "Network is unreachable";
    private const string ConnectionLost = "The network connection was lost.";

    public static string Describe(Exception exception, string target)
    {
        var kind = (exception as HttpRequestException)?.HttpRequestError ?? (exception as HttpIOException)?.HttpRequestError;
        return kind switch
        {
            HttpRequestError.NameResolutionError => $"Could not resolve host: {target}",
            HttpRequestError.SecureConnectionError => $"-1200,{exception.Message}",
            HttpRequestError.ResponseEnded => ConnectionLost,
            _ => SocketFailure(exception) ?? exception.Message,
        };
    }

    private static string? SocketFailure(Exception? exception)
    {
        while (exception is not (null or SocketException))
        {
            exception = exception.InnerException;
        }

        return (exception as SocketException)?.SocketErrorCode switch
        {
            null => null,
            SocketError.NetworkUnreachable or SocketError.NetworkDown or SocketError.HostUnreachable or SocketError.HostDown => Unreachable,
            SocketError.TimedOut => "timeout exceeded",
            _ => ConnectionLost,
        };
    }
}
