using Quarn.Authentication;
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Qdk.Services.Common;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Against a stand-in of the network, as there is none for a desktop.</summary>
public sealed class SocialNetworkTests : ISocialNetwork, ISocialGraph
{
    private readonly List<string> asked = [];
    private string picture = "";

    public bool IsInitialized => true;

    public bool IsLoggedIn => true;

    public FacebookAccessToken? CurrentAccessToken => null;

    [Fact]
    public void FriendsComeWithTheirPicturesAndThoseWhoPlayWithTheirCity()
    {
        using var host = new HeadlessHost();
        PlayedGame.Begin(() => host.Step());
        Assert.Equal("", ModelRoot.Instance.SocialManager.FirstName());
        picture = Path.Combine(DataFolder.Path, "face.png");
        Assert.True(PictureFile.Write(picture, 2, 2, new Color32[4]));
        Preferences.Set("snuidToPlayerIdMap", """{"100":"42"}""");
        using var wrapper = new GameFacebookWrapper(new FacebookWrapper(this), this);
        using var manager = new SocialManager(wrapper);
        var isReady = false;
        manager.FriendSpritesReadyHandler += () => isReady = true;

        wrapper.Initialize(forceRequestFriends: false);
        host.StepUntil(() => isReady);
        Assert.Equal(("Jean", "Marie", "", true), (manager.FirstName(), manager.LastName(), wrapper.Email, wrapper.IsFriendsPermissionGranted));
        Assert.Equal(["42"], manager.AppUserFriends.Keys);
        Assert.Equal(["200", "300"], manager.NonAppUserFriends.Keys);
        Assert.Equal(("Ada", new Pid(42), "1", "100"), manager.GetFriendByPID("42") is { } ada ? (ada.Name, ada.Pid, ada.SnId, ada.UserId) : default);
        Assert.Equal(new[] { "42", LocalPlayerInfo.Instance.Pid.Value.ToString() }.Order(), manager.PictureSprites.Keys.Order());
        Assert.Equal(1, asked.Count(static path => path == "page 2"));

        // The next start needs no network for them.
        Assert.Equal(2 * new FileInfo(picture).Length, 2 * KvSocialPictureCache.GetDiskSpaceUsed());
    }

    [Theory]
    [InlineData("J&#x45;an", "JEan")]
    [InlineData("A&#xZZ;B", "AZZ;B")]
    [InlineData("A&#x41", "A41")]
    public void NamesAreReadWithoutTheirReferences(string name, string read) => Assert.Equal(read, GameFacebookWrapper.DecodeHtmlChars(name));

    [Fact]
    public void QueriesAreTakenApart()
    {
        var query = new Uri("http://a.example/?a=1&b:c=x=y&d%20e=%41").DecodeQueryParameters();
        Assert.Equal(new Dictionary<string, string> { ["a"] = "1", ["b"] = "", ["c"] = "x=y", ["d e"] = "A" }, query);
    }

    void ISocialNetwork.Init(string? appId, SocialNetworkOptions options, Action onInitComplete) => onInitComplete();

    void ISocialNetwork.LogInWithReadPermissions(IEnumerable<string> permissions, Action<FacebookLoginResult> onResult)
    {
    }

    void ISocialNetwork.LogOut()
    {
    }

    void ISocialGraph.Request(string path, WebMethod method, IReadOnlyDictionary<string, string> parameters, Action<SocialAnswer?>? callback)
    {
        asked.Add(path);
        var face = Json.Serialize(new Dictionary<string, object?> { ["url"] = new Uri(picture).AbsoluteUri });
        var answer = path switch
        {
            "me" => """{"id": "1000", "name": "Jean Marie"}""",
            "me/permissions" => """{"data": [{"permission": "user_friends", "status": "granted"}]}""",
            "me/picture" => $$"""{"data": {{face}}}""",
            "me/friends" => $$$"""
                {"data": [{"id": "100", "name": "Ada", "installed": true, "picture": {"data": {{{face}}}}}, {"id": "200", "name": "Bob"}], "paging": {"next": "page 2"}}
                """,
            _ => """{"data": [{"id": "300"}, {"name": "Nobody"}]}""",
        };
        callback?.Invoke(new SocialAnswer((IDictionary<string, object?>)Json.Deserialize(answer)!));
    }

    void ISocialGraph.ShowAppRequest(SocialAppRequest request, Action<SocialAnswer?> callback) => callback(null);
}
