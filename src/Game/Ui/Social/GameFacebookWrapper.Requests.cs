using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.QLogger;

namespace Spirefold;

using FriendRecord = Dictionary<string, string>;

// What players send each other over the network: invitations to the game.
public sealed partial class GameFacebookWrapper
{
    private const string kNormalRequest = "normal_request";
    private const string Invitation = "SendInvite";
    private const float SecondsAfterDialog = 1;

    /// <summary>Null when there was no answer.</summary>
    public void GetRequests(Action<List<object?>?> callback) => GetRequests("me", callback);

    public void GetRequests(string friendID, Action<List<object?>?> callback)
    {
        if (IsInitialized)
        {
            graph.Request(
                friendID + "/apprequests",
                WebMethod.Get,
                Nothing,
                answer => callback(string.IsNullOrEmpty(answer?.Error) && answer?.Result?.TryGetValue("data", out var data) == true ? data as List<object?> : null));
        }
        else
        {
            callback(null);
        }
    }

    public void DeleteRequest(string requestId)
    {
        if (IsInitialized)
        {
            graph.Request(requestId, WebMethod.Delete, Nothing);
        }
    }

    /// <summary>The player chooses whom to invite.</summary>
    public void InviteFriends(SODictionary<FriendRecord> friends, MfsFilterType filter) => SendNormalRequests([.. friends.Keys], Invitation, null, filter.ToString());

    public void InviteNonAppFriends() => InviteFriends(NonAppFriends, MfsFilterType.NON_APP_USERS);

    /// <summary>For developers: those who play already, too.</summary>
    public void DebugInviteAppFriends() => InviteFriends(AppFriends, MfsFilterType.APP_USERS);

    public void DebugInviteAllFriends()
    {
        DebugInviteAppFriends();
        InviteNonAppFriends();
    }

    /// <param name="fbids">Who gets it, unless there is a filter.</param>
    /// <param name="requestKey">Part of the keys of its texts.</param>
    /// <param name="callback">Told whether it was sent, and to whom.</param>
    /// <param name="filter">Whom the player can choose from.</param>
    public void SendNormalRequests(List<string> fbids, string requestKey, Action<bool, List<string>?>? callback, string? filter)
    {
        var data = new Dictionary<string, object?> { ["type"] = kNormalRequest, ["fromPlayerId"] = LocalPlayerInfo.Instance.Pid.Value.ToString() };
        Request(
            fbids,
            QLoc.T("Dialogs", $"MFS_{requestKey}_title"),
            QLoc.T("Dialogs", $"MFS_{requestKey}_subtitle"),
            data,
            filter,
            ids => callback?.Invoke(true, ids),
            () => callback?.Invoke(false, null));
    }

    public void Request(
        List<string>? toSnuids, string title, string body, Dictionary<string, object?> mapOfArgs, string? filter, Action<List<string>>? reqCb, Action? errCb)
    {
        if (string.IsNullOrEmpty(title) || string.IsNullOrEmpty(body))
        {
            Log<GameFacebookWrapper>.Error("Title and body must not be empty");
            errCb?.Invoke();
            return;
        }

        FacebookUIOpenDialog?.Invoke();
        if (!IsInitialized)
        {
            return;
        }

        var recipients = string.IsNullOrEmpty(filter) ? toSnuids : null;
        graph.ShowAppRequest(new SocialAppRequest(body, title, recipients, string.IsNullOrEmpty(filter) ? null : [filter], Json.Serialize(mapOfArgs)), answer =>
        {
            FacebookUICloseDialog?.Invoke();
            GameComponent.Instance.After(SecondsAfterDialog, () =>
            {
                if (answer is { Error: null, Cancelled: false, RawResult: { } text } && Json.Deserialize(text) is not null)
                {
                    reqCb?.Invoke(recipients ?? []);
                }
                else
                {
                    Log<GameFacebookWrapper>.Info("Failing to send requests");
                    errCb?.Invoke();
                }
            });
        });
    }
}
