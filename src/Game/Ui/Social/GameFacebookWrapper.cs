using Quarn.Authentication;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>
/// What the game learns from the social network: who the player is there, and which friends play too. Nothing is asked before
/// <see cref="Initialize"/>.
/// </summary>
public sealed partial class GameFacebookWrapper : IDisposable
{
    private const string FRIENDS_PERMISSION = "user_friends";
    private const int PictureSize = 64;

    private static readonly Dictionary<string, string> Nothing = [];

    private readonly ISocialGraph graph;
    private bool initialized;
    private bool isDisposed;

    public GameFacebookWrapper(FacebookWrapper quarnFacebookWrapper, ISocialGraph? graph = null)
    {
        ArgumentNullException.ThrowIfNull(quarnFacebookWrapper);
        QuarnFacebookWrapper = quarnFacebookWrapper;
        this.graph = graph ?? new SocialGraphNone();
    }

    /// <summary>The request for a picture has been answered.</summary>
    public event Action? PictureURLLoaded;

    /// <summary>The network's own screen comes.</summary>
    public event Action? FacebookUIOpenDialog;

    public event Action? FacebookUICloseDialog;

    public FacebookWrapper QuarnFacebookWrapper { get; }

    public bool IsInitialized => QuarnFacebookWrapper.IsInitialized;

    public bool IsLoggedIn => QuarnFacebookWrapper.IsLoggedIn;

    public string? FacebookId => QuarnFacebookWrapper.CurrentAccessToken?.UserId;

    public string? FacebookToken => QuarnFacebookWrapper.CurrentAccessToken?.TokenString;

    public string? PlayerName { get; private set; }

    public string? PlayerFirstName { get; private set; }

    public string? PictureURL { get; private set; }

    public string Email { get; private set; } = "";

    public bool IsFriendsPermissionGranted { get; private set; }

    /// <summary>Also when there was no picture.</summary>
    public bool IsPictureURLLoaded { get; private set; }

    /// <summary>Starts the network's library. Who is signed in there is asked for everything.</summary>
    /// <param name="forceRequestFriends">Asks once more.</param>
    public void Initialize(bool forceRequestFriends)
    {
        LoadSnuidToPlayerIdMap();
        InitFacebook(forceRequestFriends).LogExceptions();
    }

    public void HandleFacebookAuthenticated()
    {
        RequestMe(ClientPackages.InstanceOrNull?.ServicesCommon.Client.Session);
        RequestPermissions();
        RequestFriends(MostRetries, null);
    }

    public void RequestMe(ServiceSession? session) => graph.Request(
        "me", WebMethod.Get, new Dictionary<string, string> { ["fields"] = "id,name,first_name,email" }, answer => TakeMe(answer, session));

    public void RequestPermissions()
    {
        if (IsInitialized)
        {
            graph.Request("me/permissions", WebMethod.Get, Nothing, TakePermissions);
        }
    }

    public void RequestPictures()
    {
        if (IsInitialized)
        {
            var size = PictureSize.ToString();
            graph.Request("me/picture", WebMethod.Get, new Dictionary<string, string> { ["width"] = size, ["height"] = size, ["redirect"] = "false" }, TakePicture);
        }
    }

    /// <summary>Forgets the player, and whoever plays.</summary>
    public void Reset()
    {
        (ProcessFriends, PlayerName, PlayerFirstName, PictureURL) = (null, null, null, null);
        Friends.Clear();
        AppFriends.Clear();
        NonAppFriends.Clear();
    }

    public void Dispose()
    {
        if (!isDisposed)
        {
            isDisposed = true;
            Reset();
        }
    }

    /// <summary>Names come with references in place of some characters, as in "J&amp;#x45;an". One that can't be read stays without its sign.</summary>
    public static string? DecodeHtmlChars(string? source)
    {
        if (source?.Split("&#x") is not [var first, .. var pieces])
        {
            return null;
        }

        return first + string.Concat(pieces.Select(static piece =>
            piece.IndexOf(';') is >= 0 and var end && uint.TryParse(piece.AsSpan(0, end), System.Globalization.NumberStyles.HexNumber, null, out var code)
                ? (char)code + piece[(end + 1)..]
                : piece));
    }

    private async Task InitFacebook(bool forceRequestFriends)
    {
        if (initialized && !forceRequestFriends)
        {
            return;
        }

        initialized = true;
        try
        {
            await QuarnFacebookWrapper.Init(QuarnConstants.FacebookAppId.ToString(), null);
        }
        catch (Exception exception)
        {
            Log<GameFacebookWrapper>.Error("Failed to init Facebook plugin, exception: " + exception);
        }

        if (IsLoggedIn)
        {
            HandleFacebookAuthenticated();
        }
    }

    private void TakeMe(SocialAnswer? answer, ServiceSession? session)
    {
        if (!string.IsNullOrEmpty(answer?.Error))
        {
            KvDebugLog.SplunkLog($"Error Getting FB token {answer.Error}", "");
            return;
        }

        if (answer?.Result is not { } me || me.GetString("id") is null)
        {
            return;
        }

        PlayerName = me.GetString("name") is { Length: > 0 } name ? DecodeHtmlChars(name) : PlayerName;
        PlayerFirstName = me.GetString("first_name") is { Length: > 0 } firstName ? DecodeHtmlChars(firstName) : PlayerFirstName;
        if (me.GetString("email") is { Length: > 0 } email)
        {
            Email = email;
            if (session is not null && ClientPackages.Instance.Messaging is { } messaging)
            {
                messaging.Service.SaveEmailContact(email, ClientPackages.Instance.GetCurrentLocale().Code, optedIn: null).LogExceptions();
            }
        }

        RequestPictures();
    }

    private void TakePicture(SocialAnswer? answer)
    {
        if (string.IsNullOrEmpty(answer?.Error))
        {
            PictureURL = answer?.Result?.GetDictionaryOrDefault("data").GetString("url") ?? PictureURL;
        }

        IsPictureURLLoaded = true;
        PictureURLLoaded?.Invoke();
    }

    private void TakePermissions(SocialAnswer? answer)
    {
        IsFriendsPermissionGranted = string.IsNullOrEmpty(answer?.Error) && answer?.Result?.GetListOrDefault<IDictionary<string, object?>>("data")
            .Any(static p => p.GetString("permission") == FRIENDS_PERMISSION && p.GetString("status") == "granted") == true;
        if (!string.IsNullOrEmpty(answer?.Error))
        {
            Log<GameFacebookWrapper>.Error("GameFacebookWrapper.RequestPermissions: Error Getting FB permissions {0}", answer.Error);
        }
        else
        {
            Log<GameFacebookWrapper>.Info("GameFacebookWrapper.RequestPermissions: {0}", IsFriendsPermissionGranted);
        }
    }
}
