/*
 * Builds the calls about friends, social actions and messages, in the same way as the other
 * factory methods: check, write a JsonFragment, pass it to Call. People may be given as Qid list,
 * as Pid list or as both, and two helpers guard this. NameSomebody demands at least one person,
 * while MatchIfSet accepts none and just compares lengths. A failed check gives null in place of a
 * call.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Core.Platform;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

// Friends and messages. A person may be named by account, by player id, or by both: two lists then name the same people.
public sealed partial class JsonTrackCallFactory
{
    /// <summary>
    /// Nothing is checked here, since metric and count cannot be null by their types. A count of
    /// zero is written like any other.
    /// </summary>
    public JsonTrackCall? CreateNumFriendsTrack(NumFriendsMetric metric, int numFriends, string? experimentName, DateTime? clientDeviceTs) =>
        Call(TrackApi.LogNumFriends, new JsonFragment()
            .With("metric", TrackEnums.StringValue(metric))
            .With("numFriends", numFriends)
            .At(clientDeviceTs)
            .Maybe("experimentName", experimentName));

    /// <summary>
    /// One of the two lists is enough. If both are given, they must have the same length, because
    /// entries at the same position stand for the same person.
    /// </summary>
    public JsonTrackCall? CreateAppFriendTrack(
        AppFriendAction action,
        Taxonomy? taxonomy,
        IReadOnlyList<Qid>? friendQidList,
        int? friendGameId,
        DateTime? clientDeviceTs,
        IReadOnlyList<Pid>? friendPlayerIds) =>
        !NameSomebody(friendQidList, "friendQidList", friendPlayerIds, "friendPlayerIds") ? null : Call(TrackApi.LogAppFriend, new JsonFragment()
            .With("action", TrackEnums.StringValue(action))
            .At(clientDeviceTs)
            .Maybe("friendGameId", friendGameId)
            .Maybe("friendPlayerIds", friendPlayerIds)
            .Maybe("friendQidList", friendQidList)
            .With(taxonomy));

    /// <summary>
    /// The action is checked first, and a missing one ends the test there, so the lists are not
    /// looked at and just the first problem is reported.
    /// </summary>
    public JsonTrackCall? CreateSocialTrack(
        string? action,
        IReadOnlyList<Qid>? targetQidList,
        Taxonomy? taxonomy,
        string? actionObject,
        int? amount,
        string? attribute1,
        bool? sampleByUser,
        double? sampleRate,
        ClientId? targetClientId,
        int? targetGameId,
        Snid? targetSnid,
        DateTime? clientDeviceTs,
        IReadOnlyList<Pid>? targetPlayerIds) =>
        !Preconditions.NotNullOrEmpty(action, "NotNullOrEmpty(action)") ||
        !NameSomebody(targetQidList, "targetQidList", targetPlayerIds, "targetPlayerIds")
            ? null
            : Call(TrackApi.LogSocial, new JsonFragment()
                .With("action", action)
                .At(clientDeviceTs)
                .Maybe("amount", amount)
                .Maybe("actionObject", actionObject)
                .Maybe("attribute1", attribute1)
                .Maybe("sampleByUser", sampleByUser)
                .Maybe("sampleRate", sampleRate)
                .Maybe("targetClientId", targetClientId)
                .Maybe("targetGameId", targetGameId)
                .Maybe("targetSnid", targetSnid)
                .Maybe("targetPlayerIds", targetPlayerIds)
                .Maybe("targetQidList", targetQidList)
                .With(taxonomy));

    /// <summary>
    /// A message without any receiver is allowed, which is why MatchIfSet is used and not
    /// NameSomebody. At gets overrideFromTime, as in the install call, and the taxonomy goes
    /// through WithOverride and not With. The five keys are one group for MaybeEach and must be
    /// passed in their order.
    /// </summary>
    public JsonTrackCall? CreateMessageTrack(
        IReadOnlyList<Qid>? toQidList,
        string? channel,
        string? sendKey,
        string? overrideKey1,
        string? overrideKey2,
        string? overrideKey3,
        string? overrideKey4,
        string? overrideKey5,
        DateTime? overrideFromTime,
        int? overrideExternalSendId,
        Taxonomy? overrideTaxonomy,
        ClientId? overrideToClientId,
        int? overrideToGameId,
        Snid? overrideToSnid,
        string? status,
        Pid? fromPlayerId,
        IReadOnlyList<Pid>? targetPlayerIds) =>
        !MatchIfSet(toQidList, targetPlayerIds, "Length of toQidList and targetPlayerIds arrays should be the same")
            ? null
            : Call(TrackApi.LogMessage, new JsonFragment()
                .With("channel", channel)
                .At(overrideFromTime)
                .Maybe("sendKey", sendKey)
                .MaybeEach("overrideKey", overrideKey1, overrideKey2, overrideKey3, overrideKey4, overrideKey5)
                .Maybe("overrideExternalSendId", overrideExternalSendId)
                .Maybe("overrideToClientId", overrideToClientId)
                .Maybe("overrideToGameId", overrideToGameId)
                .Maybe("overrideToSnid", overrideToSnid)
                .Maybe("status", status)
                .Maybe("fromPlayerId", fromPlayerId)
                .Maybe("targetPlayerIds", targetPlayerIds)
                .Maybe("toQidList", toQidList)
                .WithOverride(overrideTaxonomy));

    /// <summary>
    /// The key is required, the receivers are not. The list toPidList is written as
    /// targetPlayerIds, the same member name that CreateMessageTrack uses.
    /// </summary>
    public JsonTrackCall? CreateMessageSendKeyTrack(
        string? sendKey, string? status, IReadOnlyList<Qid>? toQidList, DateTime? clientDeviceTs, IReadOnlyList<Pid>? toPidList) =>
        !Preconditions.NotNullOrEmpty(sendKey, "NotNullOrEmpty(sendKey)") ||
        !MatchIfSet(toQidList, toPidList, "Length of Pid and Qid arrays should be the same")
            ? null
            : Call(TrackApi.LogMessageSendKey, new JsonFragment()
                .With("sendKey", sendKey)
                .With("status", status)
                .At(clientDeviceTs)
                .Maybe("toQidList", toQidList)
                .Maybe("targetPlayerIds", toPidList));

    /// <summary>
    /// Everything is optional, so there is no check before Call. The two Qids go through
    /// MaybeNumber, while the visit call passes its Qid to Maybe; swapping these would change how
    /// they are written. The member sendPrimarySn is shorter than its parameter sendPrimarySnid,
    /// and CreateMessageClickSendKeyTrack uses the same short name.
    /// </summary>
    public JsonTrackCall? CreateMessageClickTrack(
        string? sendKey,
        string? overrideChannel,
        string? overrideKey1,
        string? overrideKey2,
        string? overrideKey3,
        string? overrideKey4,
        string? overrideKey5,
        string? clickType1,
        string? clickType2,
        string? clickType3,
        Taxonomy? overrideTaxonomy,
        int? overrideExternalSendId,
        Snid? overrideFromSnid,
        Qid? overrideFromQid,
        Snid? sendPrimarySnid,
        Qid? sendPrimaryQid,
        DateTime? clientDeviceTs,
        Pid? targetPlayerId,
        Pid? sendPlayerId) =>
        Call(TrackApi.LogMessageClick, new JsonFragment()
            .At(clientDeviceTs)
            .Maybe("sendKey", sendKey)
            .Maybe("overrideChannel", overrideChannel)
            .MaybeEach("overrideKey", overrideKey1, overrideKey2, overrideKey3, overrideKey4, overrideKey5)
            .MaybeEach("clickType", clickType1, clickType2, clickType3)
            .Maybe("overrideExternalSendId", overrideExternalSendId)
            .Maybe("overrideFromSnid", overrideFromSnid)
            .MaybeNumber("overrideFromQid", overrideFromQid)
            .Maybe("sendPrimarySn", sendPrimarySnid)
            .MaybeNumber("sendPrimaryQid", sendPrimaryQid)
            .Maybe("targetPlayerId", targetPlayerId)
            .Maybe("sendPlayerId", sendPlayerId)
            .WithOverride(overrideTaxonomy));

    /// <summary>
    /// The narrow form of the click call: here the key is required, and there are no override
    /// values. Member names shared with CreateMessageClickTrack are the same and should be changed
    /// in both together.
    /// </summary>
    public JsonTrackCall? CreateMessageClickSendKeyTrack(
        string? sendKey,
        string? clickType1,
        string? clickType2,
        string? clickType3,
        Snid? sendPrimarySnid,
        Qid? sendPrimaryQid,
        DateTime? clientDeviceTs) =>
        !IsSet(sendKey, "sendKey") ? null : Call(TrackApi.LogMessageClickSendKey, new JsonFragment()
            .With("sendKey", sendKey)
            .At(clientDeviceTs)
            .MaybeEach("clickType", clickType1, clickType2, clickType3)
            .Maybe("sendPrimarySn", sendPrimarySnid)
            .MaybeNumber("sendPrimaryQid", sendPrimaryQid));

    /// <summary>
    /// Two rules in a row: one list must have an entry, and two lists that are not null must be
    /// equally long. An empty list counts as given for the second rule. So null with 2 players
    /// passes, 2 with 2 passes, but an empty list with 2 players fails, as 0 is not 2.
    /// </summary>
    private static bool NameSomebody(IReadOnlyList<Qid>? accounts, string accountsName, IReadOnlyList<Pid>? players, string playersName) =>
        Preconditions.True(accounts is { Count: > 0 } || players is { Count: > 0 }, $"{accountsName} and {playersName} cannot both be null") &&
        Preconditions.True(
            accounts is null || players is null || accounts.Count == players.Count,
            $"Length of {accountsName} and {playersName} arrays should be the same");

    /// <summary>
    /// Lengths are compared when both lists have entries, so here an empty list counts as not
    /// given. Null with null passes, an empty list with 2 players passes, and 2 with 3 fails. This
    /// is milder than NameSomebody, so the two cannot stand in for each other.
    /// </summary>
    private static bool MatchIfSet(IReadOnlyList<Qid>? accounts, IReadOnlyList<Pid>? players, string rule) =>
        Preconditions.True(accounts is not { Count: > 0 } || players is not { Count: > 0 } || accounts.Count == players.Count, rule);
}
