using Quarn.Core.Net;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Finder;
using Quarn.Qdk.Services.Leaderboards;
using Quarn.Qdk.Services.Messaging;
using Quarn.Qdk.Services.Oxa;
using Quarn.Qdk.Services.Profile;
using Profile = Quarn.Qdk.Services.Profile.Profile;

namespace Quarn.Tests.Services;

public sealed class DataServicesTests
{
    private static readonly Pid Ada = new(42);
    private static readonly LeaderboardId Board = new("best");

    [Fact]
    public async Task RequestsHaveTheFormThatTheServicesKnow()
    {
        var client = new ScriptedClient();
        var messaging = new MessagingService(client);
        var push = new PushNotificationParameters.Builder(7)
        {
            ExtraData = new Dictionary<string, string> { ["a"] = "b" },
            AndroidOptions = new PnOptionsAndroid { CollapseKey = "k" },
        }.Build();
        var leaderboard = new LeaderboardV2ServiceJson(client, client.Settings);
        var finder = new FinderService(client, client.Settings);
        (string Expected, Func<Task> Call)[] calls =
        [
            ("""POST messaging/v1/app/7/channel/pn/id/5/send {"template_id":7,"extra":{"a":"b"},"android":{"collapse_key":"k"}}""",
                () => messaging.SendPushNotification(new Pid(5), push)),
            ("""POST messaging/v1/app/7/channel/email/batchsend [{"template_id":7,"qid":"5"}]""",
                () => messaging.SendBatchEmail([new Pid(5)], new BasicNotificationParameters.Builder(7).Build())),
            ("PUT messaging/v1/app/7/channel/email/id/42 {\"email\":\"a@b.c\",\"locale\":\"en_US\",\"opt_out\":1}",
                () => messaging.SaveEmailContact("a@b.c", "en_US", optedIn: false)),
            ("POST messaging/v1/app/7/channel/email/address/a%2Fb%3F%40c.d/backoff ", () => messaging.SetConsentBackoff("a/b?@c.d")),
            ("""POST messaging/v1/app/7/channel/email/id/42/optouts {"apps":[{"app_id":"7","opt_out":0}],"global":{"opt_out":0}}""",
                () => messaging.SetOptInStatus(true)),
            ("""POST messaging/v1/app/7/channel/email/id/42/optouts {"apps":[{"app_id":"7","opt_out":1}]}""", () => messaging.SetOptInStatus(false)),
            ("""PUT /leaderboards/v2/app/7/leaderboard/best/id/42 {"score":9,"tier":"gold"}""", () => leaderboard.SetScore(Board, 9, "gold", "", null)),
            ("DELETE /leaderboards/v2/app/7/leaderboard/best/id/5/period_offset/-1 {}", () => leaderboard.DeleteScore(Board, new Pid(5), -1)),
            ("""POST /leaderboards/v2/app/7/leaderboard/best/ids/get {"ids":["5"],"extra":true,"period_offset":"2"}""",
                () => leaderboard.GetScoresFromList([new Pid(5)], Board, extra: true, includeTier: false, 2)),
            ("GET /leaderboards/v2/app/7/id/42?extra=True&with_rank=True ", () => leaderboard.GetPlayerData(Ada, true, false, true, false)),
            ("GET /leaderboards/v2/app/7/leaderboard/best?after=10 ",
                () => leaderboard.GetLeaderboardData(Board, null, -1, 10, "", false, false, null, false)),
            ("""PUT finder/app/7/index/towns/id/a%2Fb?version=3 {"x":1}""", () => finder.UpdateDocument("towns", "a/b", 3, new() { ["x"] = 1 })),
            ("""POST finder/app/7/index/towns/search {"queryId":"near","params":{"x":1}}""", () => finder.FindDocuments("towns", "near", new() { ["x"] = 1 })),
        ];
        foreach (var (expected, call) in calls)
        {
            await call();
            Assert.Equal(expected, client.Request);
        }

        client.Request = "";
        var refused = await messaging.SavePushNotificationContact(PushNotificationPlatform.Unknown, "p", "", "en_US");
        Assert.Equal(SavePushNotificationContactError.PreconditionFailure, refused.ErrorValue);
        Assert.Equal(SaveEmailContactError.PreconditionFailure, (await messaging.SaveEmailContact("a@b.c", "en_US", new Qid(5), null, null)).ErrorValue);
        Assert.Equal("", client.Request);
    }

    [Theory]
    [InlineData("""{"status":0,"data":{"global":{"opt_out":1},"apps":[{"app_id":"7","opt_out":0}]}}""", false, null)]
    [InlineData("""{"status":0,"data":{"global":{"opt_out":0},"apps":[{"app_id":"8","opt_out":1},{"app_id":"7","opt_out":0}]}}""", true, null)]
    [InlineData("""{"status":0,"data":{}}""", null, "unable to parse opt_out inside global")]
    [InlineData("""{"status":0,"data":{"global":{"opt_out":0}}}""", null, "Didn't find app_id : 7 in the response.")]
    public async Task WhetherMailIsWelcomeDependsOnTheGameAndOnAllGames(string answer, bool? optIn, string? message)
    {
        var result = await new MessagingService(new ScriptedClient { Answer = answer }).GetOptInStatus();
        Assert.Equal((optIn, message), (result.GetValueOrDefaultOnError()?.OptIn, result.ErrorInfo?.Message));
    }

    [Fact]
    public async Task EachRecipientOfABatchHasAResult()
    {
        var client = new ScriptedClient
        {
            Answer = """{"data":[{"status_code":0},{"status_code":4047,"error":{"code":4047,"message":"slow"}},{"status_code":1,"error":{"code":407,"message":"?"}}]}""",
        };
        var parameters = new PushNotificationParameters.Builder(1).Build();
        var results = (await new MessagingService(client).SendBatchPushNotification([Ada, Ada, Ada], parameters)).SuccessValue;
        Assert.Equal(
            [null, SendPushNotificationError.RequestThrottled, SendPushNotificationError.Unknown],
            results.Select(static r => r.IsSuccessful ? (SendPushNotificationError?)null : r.ErrorValue));
    }

    [Fact]
    public async Task APageOfALeaderboardHasItsPeriod()
    {
        var client = new ScriptedClient
        {
            Answer = """
                {"data":{"best":[{"id":"9","rank":2,"score":80},{"id":"3","rank":1,"score":80}],
                "metadata":{"best":{"is_active":true,"time_left":60,"in_windows":[{"start":1},{"start":1,"end":2}]}}}}
                """,
        };
        var service = new LeaderboardV2ServiceJson(client, client.Settings);
        var page = await service.GetLeaderboardData(Board, null, 0, 0, "gold", false, false, null, false);
        Assert.Equal([3, 9], page.Entries!.Order().Select(static e => e.PlayerId.Value));
        Assert.Equal((TimeSpan.FromMinutes(1), 1), (page.Metadata!.TimeLeft, page.Metadata.InWindows.Count));

        client.Answer = """{"data":{"best":[{"id":"9","rank":2}]}}""";
        Assert.Equal(LeaderboardError.Unknown, (await service.GetLeaderboardData(Board, null, 0, 0, null, false, false, null, false)).ErrorValue);
        (client.Status, client.Headers) = (400, new() { ["error-code"] = "203", ["ERROR-CATEGORY"] = "A", ["ERROR-MESSAGE"] = "B" });
        var failed = (await service.SetScore(Board, 1, null, null, null)).ErrorInfo!;
        Assert.Equal((LeaderboardError.LeaderboardNameTooLong, "A - B"), (failed.Error, failed.Message));
    }

    [Fact]
    public async Task AnUpdatedProfileKeepsWhatWasNotGiven()
    {
        var client = new ScriptedClient
        {
            Answer = """
                {"http_code":200,"data":{"id":"42","profile_name":"Ada","attributes":{"last_name":"Town","age":36,"gender":"female"},"metadata":{"a":1},
                "created_at":"2026-01-01T00:00:00.0000000Z","updated_at":"2026-01-02T00:00:00.0000000Z"}}
                """,
        };
        var service = new ProfileService(client);
        var profile = (await service.Get(Ada)).SuccessValue!;
        Assert.Equal((Ada, 36, Gender.Female, DateTimeKind.Utc), (profile.PlayerId, profile.Attributes.Age, profile.Attributes.Gender, profile.UpdatedAt.Kind));

        var changes = new ProfileParameters { Attributes = new ProfileAttributes.Builder { FirstName = "A." }.Build(), Metadata = null };
        Assert.True((await service.Update(Ada, changes)).IsSuccessful);
        Assert.Equal(
            """PUT playerprofile/v1/app/7/player/42 {"profile_name":"Ada","attributes":{"first_name":"A.","last_name":"Town","gender":"female","age":"36"},"metadata":{"a":1}}""",
            client.Request);

        client.Answer = """{"http_code":404,"error_data":{"code":4,"category":"profile.not_found","message":"None","more":[1]}}""";
        Assert.Equal(ProfileServiceErrorCategory.NotFound, (await service.Update(Ada, new ProfileParameters())).ErrorValue.Category);
        Assert.False((await new ProfileCache(service).Get(Ada)).IsSet);
    }

    [Fact]
    public async Task ExperimentsAndTheirErrorsAreKnownByName()
    {
        var client = new ScriptedClient
        {
            Answer = """
                {"data":[{"experiment":"a","variant":"b","variables":{"x":"1","y":2}},
                {"experiment":"c","error":{"code":"VARIANT_NOT_FOUND","message":"m"}},{"experiment":"d","error":{"code":"NEW_ERROR","message":"m"}}]}
                """,
        };
        var service = new OXAService(client, client.Settings);
        var assignments = (await service.Assignments(["a", "", "c"], null, null, "1.2.3.4")).Assignments!;
        Assert.Contains("""
            "qid":"42","assignments":[{"experiment":"a"},{"experiment":"c"}],"environment":"production","includeGamewideExperiments":false,"attributes":null,"client-ip":"1.2.3.4"
            """.Trim(), client.Request);
        Assert.Equal(("b", "1"), (assignments["a"].Variant, Assert.Single(assignments["a"].Variables!).Value));
        Assert.Equal((AssignmentError.VariantNotFound, AssignmentError.Unknown), (assignments["c"].ErrorValue, assignments["d"].ErrorValue));

        client.Answer = """{"error":{"code":"QID_NOT_FOUND","message":"m"}}""";
        Assert.Equal(OXAServiceError.QidNotFound, (await service.LogEvents([], null, null)).ErrorValue);
        Assert.Equal(OXAServiceError.InternalError, (await service.Assignments([], null, new Qid(5), null)).ErrorValue);
    }
}
