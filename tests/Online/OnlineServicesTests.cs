/*
 * Tests the local services from outside, with a plain HttpClient against OnlineServices on a free
 * port. SignIn creates an account over HTTP and digs the player id and token out of the answer,
 * and Send attaches a token to a request. With these the tests check that private data opens for
 * its owner's token alone, and that a small packed body which unpacks to a huge one is refused.
 */
using System.IO.Compression;
using System.Net;
using System.Net.Http.Headers;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Rules.Tests.LocalServices;

namespace Spirefold.Online;

public sealed class OnlineServicesTests : IDisposable
{
    private readonly OnlineWorld world = new();
    private readonly OnlineServices online;
    private readonly HttpClient client = new();

    public OnlineServicesTests()
    {
        online = new OnlineServices(world.Services);
        client.BaseAddress = new Uri(online.Url);
    }

    public void Dispose()
    {
        client.Dispose();
        online.Dispose();
    }

    [Fact]
    public async Task EachPlayerGetsWhatIsTheirsAndNobodyElse()
    {
        var (ada, bob) = (await SignIn(), await SignIn());
        // The path names Ada's player id, so in the requests below just the token tells who is
        // asking.
        var secret = $"storage/v1/app/7/privateBlob/diary/user/{ada.Player}";
        Assert.Equal(HttpStatusCode.OK, (await Send(HttpMethod.Post, secret, ada.Token, """{"payload":{"value":"Dear diary"}}""")).StatusCode);
        Assert.Contains("Dear diary", await (await Send(HttpMethod.Get, secret, ada.Token)).Content.ReadAsStringAsync());
        // No header at all, an empty token, an invented one, and a valid one of another player:
        // each has to be refused in the same way.
        foreach (var token in new[] { null, "", "forged", bob.Token })
        {
            var answer = await Send(HttpMethod.Get, secret, token);
            // The token stands in the compared pair so that a failure shows which one got through.
            Assert.Equal((token, HttpStatusCode.Forbidden), (token, answer.StatusCode));
            // "diary" is part of the path too, so the refusal may repeat neither the content nor
            // the name of the blob.
            Assert.DoesNotContain("diary", await answer.Content.ReadAsStringAsync());
        }

        // A valid token doesn't help with a path that the services don't know.
        Assert.Equal(HttpStatusCode.NotFound, (await Send(HttpMethod.Get, "guilds/v3/any", ada.Token)).StatusCode);
    }

    [Fact]
    public async Task ALittlePackedRequestThatBecomesHugeIsRefused()
    {
        using var packed = new MemoryStream();
        // Has to be disposed before the bytes are taken, because the end of the gzip data is
        // written then; leaveOpen keeps the memory stream usable.
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            for (var i = 0; i < 40; i++)
            {
                // Forty times 1 MiB of zeros is 41,943,040 bytes, which pack into a small fraction
                // of that, so a limit on the sent length alone would let them pass.
                zip.Write(new byte[1 << 20]);
            }
        }

        var content = new ByteArrayContent(packed.ToArray());
        content.Headers.ContentEncoding.Add("gzip");
        Assert.Equal(HttpStatusCode.RequestEntityTooLarge, (await client.PostAsync("qis/v2/app/7/account/create", content)).StatusCode);
        // The server must still work after the refusal; without a usable answer this would throw.
        await SignIn();
    }

    private async Task<(string Player, string Token)> SignIn()
    {
        // Each call makes a new account, so two calls give two different players.
        var answer = (Dictionary<string, object?>)Json.Deserialize(await (await Send(HttpMethod.Post, "qis/v2/app/7/account/create", null, "{}")).Content.ReadAsStringAsync())!;
        var account = answer.GetDictionaryOrThrow("data");
        return (Find(account, "player_id")!, Find(account, "token")!);
    }

    /// <summary>Wherever it stands in the account.</summary>
    private static string? Find(IDictionary<string, object?> dict, string key) => dict.GetOrDefault<object>(key) is { } found and not IDictionary<string, object?>
        ? StringUtil.ToStringInvariant(found)
        : dict.Values.OfType<IDictionary<string, object?>>().Select(inner => Find(inner, key)).FirstOrDefault(static text => text is not null);

    private Task<HttpResponseMessage> Send(HttpMethod method, string path, string? token, string? body = null)
    {
        var request = new HttpRequestMessage(method, path) { Content = body is null ? null : new StringContent(body) };
        if (token is not null)
        {
            // Added without validation, so that HttpClient doesn't reject odd values such as an
            // empty token before the server sees them. Null sends no header.
            request.Headers.TryAddWithoutValidation("Authorization", $"token {token}");
        }

        return client.SendAsync(request);
    }
}
