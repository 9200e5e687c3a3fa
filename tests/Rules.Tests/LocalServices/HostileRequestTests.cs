using Rules.Tests.Transactions;

namespace Rules.Tests.LocalServices;

/// <summary>Whoever has the address of the services can send them anything.</summary>
public sealed class HostileRequestTests
{
    private const string Game = OnlineWorld.Endpoint;
    private const string Storage = "storage/v1/app/7";
    private const string Identity = "qis/v2/app/7";

    private static readonly string Deep = new('[', 200_000);

    /// <summary>Who sends it, what, and the status of the answer.</summary>
    private static readonly (string? Token, string Method, string Path, string Body, int Status)[] Requests =
    [
        (null, "POST", $"{Game}/init", "", 403),
        ("forged", "POST", $"{Game}/batch", "{}", 403),
        ("", "GET", $"{Storage}/blob/PlayerBlob/user/42", "", 403),
        ("own", "POST", "", "", 404),
        ("own", "POST", "../../etc/passwd", "", 404),
        ("own", "POST", $"{Game}/batch", "", 200),
        ("own", "POST", $"{Game}/batch", """{"payload":"AAAA"}""", 200),
        ("own", "POST", $"{Game}/batch", """{"payload":7}""", 200),
        ("own", "POST", $"{Game}/batch", Deep, 200),
        ("own", "PUT", $"{Storage}/blob/%2E%2E%2F%2E%2E/user/42", """{"payload":{"value":"x","create-on-null":"true"}}""", 200),
        ("own", "DELETE", $"{Storage}/blob/{PlayerBlob.kBlobName}/user/42", "", 403),
        ("own", "DELETE", $"{Storage}/blob/{PlayerBlob.kBlobName.ToUpperInvariant()}/user/42", "", 403),
        ("own", "DELETE", $"{Storage}/privateBlob/answered/user/42", "", 403),
        ("own", "GET", $"{Storage}/privateBlob/purchases/user/0", "", 403),
        ("own", "GET", $"{Storage}/privateBlob/user.42/user/{long.MaxValue}", "", 403),
        ("own", "PUT", $"{Storage}/blob/a/user/nobody", "{}", 403),
        ("own", "POST", $"{Storage}/blob/a/user/42", Deep, 200),
        ("own", "POST", $"{Identity}/account/create", "", 400),
        ("own", "POST", $"{Identity}/account/create", Deep, 400),
        ("own", "POST", $"{Identity}/account/recover", """{"login":{"type":"email","id":"a@b.c"}}""", 400),
        ("own", "POST", $"{Identity}/token/refresh", """{"install_credentials":{"id":42,"secret":"x"}}""", 400),
        ("own", "POST", "conversation/join", """{"id":{}}""", 400),
        ("own", "POST", "conversation/message", Deep, 404),
    ];

    [Fact]
    public async Task NoneHarmsWhoPlays()
    {
        var world = await OnlineWorld.WithNewPlayer();
        var wrong = new List<string>();
        foreach (var (token, method, path, body, status) in Requests)
        {
            var answer = await Send(world, token == "own" ? world.Client.Token : token, method, path, body);
            if (answer.Status != status)
            {
                wrong.Add($"{method} {path} {body[..Math.Min(40, body.Length)]}: {answer.Status}");
            }
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong));
        await world.Commit(new SetBlobFlag("after", 1));
        Assert.Equal(PushResultType.PushedAllChanges, (await world.Synchronize()).GetLastPush().ResultType);
        Assert.Equal(world.Blob.ComputeChecksum(), world.ServerBlob.ComputeChecksum());
    }

    /// <summary>One request with the player's own token. Says what it was.</summary>
    /// <param name="world">Whose client may have sent the same before.</param>
    /// <param name="random">Chooses.</param>
    /// <param name="play">What the device doesn't know of.</param>
    internal static async Task<string> Attack(OnlineWorld world, Random random, Transaction play)
    {
        if (random.Next(3) == 0 || world.Client.Requests.Count == 0)
        {
            return $"sends {play}: {(await world.Send(play)).ResultType}";
        }

        var (method, path, _, body) = world.Client.Requests[random.Next(world.Client.Requests.Count)];
        if (random.Next(2) == 0 || body.Length == 0)
        {
            await Send(world, world.Client.Token, method, path, body);
            return $"repeats {path}";
        }

        var letters = body.ToCharArray();
        letters[random.Next(letters.Length)] = (char)random.Next(32, 127);
        await Send(world, world.Client.Token, method, path, new string(letters));
        return $"spoils {path}";
    }

    private static Task<LocalAnswer> Send(OnlineWorld world, string? token, string method, string path, string body) => world.Services.Answer(new LocalRequest(
        method, path, token is null ? new Dictionary<string, string>() : new Dictionary<string, string> { ["Authorization"] = $"token {token}" }, body));
}
