using Quarn.Core.Net;

namespace Spirefold;

/// <summary>What the social network's own library offers beyond signing in. There is none for a desktop.</summary>
public interface ISocialGraph
{
    /// <param name="path">Of what is asked for, or a whole address that an answer gave.</param>
    /// <param name="method">GET, or DELETE.</param>
    /// <param name="parameters">Part of the request.</param>
    /// <param name="callback">Gets the answer, on the main thread; null when there is none.</param>
    void Request(string path, WebMethod method, IReadOnlyDictionary<string, string> parameters, Action<SocialAnswer?>? callback = null);

    /// <summary>Shows the network's own screen, on which the player chooses whom to write to.</summary>
    void ShowAppRequest(SocialAppRequest request, Action<SocialAnswer?> callback);
}

/// <param name="Result">What was asked for, as JSON objects.</param>
/// <param name="RawResult">The same as text.</param>
public sealed record SocialAnswer(IDictionary<string, object?>? Result = null, string? Error = null, string? RawResult = null, bool Cancelled = false);

/// <param name="Recipients">Their ids on the network. Null leaves the choice to the player.</param>
/// <param name="Filters">Whom the player can choose from.</param>
/// <param name="Data">Comes back with the request when it is read.</param>
public sealed record SocialAppRequest(string Message, string Title, IReadOnlyList<string>? Recipients, IReadOnlyList<string>? Filters, string Data);

/// <summary>Says that there is no such network here.</summary>
public sealed class SocialGraphNone : ISocialGraph
{
    public void Request(string path, WebMethod method, IReadOnlyDictionary<string, string> parameters, Action<SocialAnswer?>? callback = null) => callback?.Invoke(null);

    public void ShowAppRequest(SocialAppRequest request, Action<SocialAnswer?> callback) => callback(null);
}
