/*
 * Turns a platform's failure text into a WebError, and separately decides whether the failed
 * request is sent again at once. Classify and IsWorthResending both ask CodeOf for a number before
 * the first comma; a text without one is judged by its words. The two answers are independent:
 * "-1001,slow" is a Timeout that isn't re-sent, while "-1003,no host" is NoDns and is.
 */
using Quarn.Core.Util;

namespace Quarn.Core.Net.EngineWebRequestImplementation;

/// <summary>What the failure texts of the platforms mean. Some begin with a code and a comma, the others are known by their words.</summary>
internal static class PlatformFailure
{
    /// <summary>
    /// A text that really begins with "-1," gives this value too, and so is judged by its words.
    /// </summary>
    private const int NoCode = -1;
    private const string ConnectionLost = "The network connection was lost.";

    /// <summary>
    /// Compared in full and by exact case, so a text with anything added falls through to
    /// Beginnings.
    /// </summary>
    private static readonly (string Text, WebError Error)[] WholeTexts =
    [
        ("A server with the specified hostname could not be found.", WebError.NoDns),
        ("No internet connection found.", WebError.NoInternet),
        ("The Internet connection appears to be offline.", WebError.NoInternet),
        ("Network is unreachable", WebError.NoInternet),
        ("Cannot resolve destination host", WebError.NoInternet),
        ("timeout exceeded", WebError.Timeout),
        (ConnectionLost, WebError.NetworkingError),
    ];

    /// <summary>
    /// Compared at the start alone, so whatever follows the colon doesn't matter.
    /// </summary>
    private static readonly (string Text, WebError Error)[] Beginnings =
    [
        ("Could not resolve host:", WebError.NoDns),
        ("Resolving host timed out:", WebError.NoDns),
        ("java.net.UnknownHostException:", WebError.NoDns),
        ("java.net.NoRouteToHostException:", WebError.NoInternet),
        ("java.net.SocketTimeoutException:", WebError.Timeout),
    ];

    /// <summary>Failures of the link itself, after which the same request is sent again at once.</summary>
    public static bool IsWorthResending(string? failure)
    {
        if (string.IsNullOrEmpty(failure))
        {
            return false;
        }

        var code = CodeOf(failure);
        // A code of 0 or more matches nothing here, and its words aren't looked at, unlike in
        // Classify.
        return code == NoCode
            ? failure is ConnectionLost or "An SSL error has occurred and a secure connection to the server cannot be made."
                || failure.StartsWith("javax.net.ssl.SSLHandshakeException:", StringComparison.Ordinal)
                || failure.StartsWith("javax.net.ssl.SSLException: SSL handshake", StringComparison.Ordinal)
            : code is -1013 or -1012 or -1009 or -1008 or (>= -1006 and <= -1003) or (>= -1205 and <= -1200);
    }

    /// <summary>
    /// For a code of 0 or more ClassifyWords gets the whole text, with the number still in front.
    /// </summary>
    public static WebError Classify(string? failure) =>
        string.IsNullOrEmpty(failure)
            ? WebError.None
            : CodeOf(failure) switch
            {
                NoCode or >= 0 => ClassifyWords(failure),
                >= -1205 and <= -1200 => WebError.SslError,
                -1009 or -1005 or -1004 => WebError.NoInternet,
                -1006 or -1003 => WebError.NoDns,
                -1002 or -1000 => WebError.BadRequest,
                -1001 => WebError.Timeout,
                _ => WebError.UnknownError,
            };

    private static WebError ClassifyWords(string failure)
    {
        foreach (var (text, error) in WholeTexts)
        {
            if (failure == text)
            {
                return error;
            }
        }

        foreach (var (text, error) in Beginnings)
        {
            if (failure.StartsWith(text, StringComparison.Ordinal))
            {
                return error;
            }
        }

        return WebError.UnknownError;
    }

    /// <summary>
    /// A comma may also stand in plain words: in "Could not resolve host: a,b" the part before it
    /// is no number, so the result is NoCode.
    /// </summary>
    private static int CodeOf(string failure)
    {
        var comma = failure.IndexOf(',');
        return comma >= 0 && StringUtil.TryParseInvariant(failure[..comma], out int code) ? code : NoCode;
    }
}
