using System.Collections.Concurrent;
using System.Security.Cryptography;
using Quarn.Core;
using Quarn.Core.Net;
using Quarn.Core.Net.EngineWebRequestImplementation;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Spirefold;

/// <summary>
/// The online services, inside of the program, for a game that has none configured. They answer requests with the texts that real ones
/// would send, and share no object with the game.
/// </summary>
public sealed class LocalServices
{
    private const string TokenScheme = "token ";

    private readonly ConcurrentDictionary<string, (Pid Player, long Install, long Number, DateTimeOffset End)> tokens = [];
    private readonly ILocalEndpoint[] endpoints;
    private readonly SemaphoreSlim turn = new(1);
    private readonly Func<DateTimeOffset> clock;
    private long lastNumber;

    /// <param name="shop">What can be bought for real money; null for nothing.</param>
    public LocalServices(LocalGameServer gameServer, LocalStorage storage, LocalShop? shop = null)
    {
        clock = storage.Clock;
        Channel = new LocalChannel(FindPlayer);
        endpoints =
        [
            new LocalIdentityEndpoint(storage, SignIn, SignOut, () => SendCode, () => HasOnePlayer && SendCode is null),
            new LocalMessagingEndpoint(storage),
            new LocalStorageEndpoint(storage),
            gameServer,
            new LocalConversationEndpoint(storage, Channel),
            new LocalProfanityEndpoint(),
            new LocalReportEndpoint(),
            Tracking,
            .. shop is null ? [] : (ILocalEndpoint[])[new LocalCatalogEndpoint(shop), new LocalPurchaseEndpoint(shop, storage, gameServer)],
        ];
    }

    public LocalTrackingEndpoint Tracking { get; } = new();

    public LocalChannel Channel { get; }

    /// <summary>False while there is no way to the services, as without a network.</summary>
    public bool IsReachable
    {
        get;
        set
        {
            field = value;
            if (!value)
            {
                Channel.CutAll();
            }
        }
    } = true;

    /// <summary>
    /// Takes codes to the people who are to type them: first the address, then the code. No mail can be sent from here, so without it there are
    /// anonymous accounts only. With it, more than one device may come.
    /// </summary>
    public Action<string, string>? SendCode { get; set; }

    /// <summary>Nobody can reach them but the game that they are part of. Who comes without an account then gets back the one that was lost.</summary>
    public bool HasOnePlayer { get; init; }

    /// <summary>Answers on a worker thread. Otherwise they are ready when the request was sent, so that tests need no patience.</summary>
    public bool WorksInBackground { get; init; }

    /// <summary>Puts the services in the place of the network.</summary>
    public void Register(Qdk.Builder qdkBuilder)
    {
        qdkBuilder.SetFactory<WebClientBase>(qdk => new EngineWebClient(qdk.Get<NetSettings>(), qdk.Get<ThreadDispatcherBase>())
        {
            CreateEngineWebRequestProxy = CreateTransfer,
        });
        qdkBuilder.SetFactory<TransportFactoryBase>(_ => new LocalTransportFactory(this));
        qdkBuilder.SetFactory<NetStatusBase>(qdk => new LocalNetStatus(
            this, qdk.Get<WebClientBase>(), qdk.Get<ThreadDispatcherBase>(), qdk.Get<NetSettings>()));
    }

    /// <summary>A new token, which proves who sends a request.</summary>
    /// <param name="player">Whom it names.</param>
    /// <param name="lifetime">By default it ends with the program.</param>
    /// <param name="install">The installation that gets it. Signing out ends all that it has had up to then.</param>
    public string SignIn(Pid player, TimeSpan? lifetime = null, long install = 0)
    {
        var now = clock();
        foreach (var (ended, _) in tokens.Where(t => t.Value.End <= now))
        {
            tokens.TryRemove(ended, out _);
        }

        var token = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        tokens[token] = (player, install, Interlocked.Increment(ref lastNumber), lifetime is { } time ? now + time : DateTimeOffset.MaxValue);
        return token;
    }

    public async Task<LocalAnswer> Answer(LocalRequest request)
    {
        if (endpoints.FirstOrDefault(endpoint => endpoint.Serves(request.Path)) is not { } endpoint)
        {
            return new LocalAnswer(404, "{}");
        }

        if (FindPlayer(GetToken(request)) is not { } player)
        {
            if (!endpoint.IsOpenToAll)
            {
                return new LocalAnswer(403, "{}", "pvx.auth.NetworkTokenInvalid");
            }

            player = default;
        }

        if (endpoint.TakesTurns)
        {
            await turn.WaitAsync();
        }

        try
        {
            return await endpoint.Answer(player, request);
        }
        catch (Exception exception)
        {
            Log<LocalServices>.Error(exception, "No answer to {0}", request.Path);
            return new LocalAnswer(500, "{}");
        }
        finally
        {
            if (endpoint.TakesTurns)
            {
                turn.Release();
            }
        }
    }

    /// <summary>Null for addresses elsewhere, such as files.</summary>
    public IEngineWebRequestProxy? CreateTransfer(string url, string method) =>
        url.StartsWith(ServiceAddress.Url, StringComparison.Ordinal) ? new LocalTransfer(this, method, url[ServiceAddress.Url.Length..]) : null;

    private static string GetToken(LocalRequest request) =>
        request.Headers.GetValueOrDefault("Authorization") is { } authorization && authorization.StartsWith(TokenScheme, StringComparison.Ordinal)
            ? authorization[TokenScheme.Length..]
            : "";

    private Pid? FindPlayer(string token) => tokens.TryGetValue(token, out var found) && found.End > clock() ? found.Player : null;

    // Who signs in again at once may have the next token before this comes.
    private void SignOut(LocalRequest request)
    {
        var ended = tokens.GetValueOrDefault(GetToken(request));
        foreach (var (token, _) in tokens.Where(t => (t.Value.Player, t.Value.Install) == (ended.Player, ended.Install) && t.Value.Number <= ended.Number))
        {
            tokens.TryRemove(token, out _);
        }
    }
}
