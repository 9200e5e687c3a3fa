/*
 * Reports friends, social actions and messages, and asks for send keys. The reports go through
 * Send, or through SendForPlayer where a missing player is to be the signed-in one: the sender in
 * LogMessage, the target in LogMessageClick. Those two lambdas must use the player they are
 * handed, not the captured argument, or the one filled in would be lost. The two key methods work
 * otherwise: they write JSON fields for RequestSendKey and wait for a key in its result, which the
 * calls ending in SendKey can then take.
 */
using Quarn.Core.ErrorHandling;
using Quarn.Core.Platform;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

// Friends, messages between players, and the keys by which the tracking service knows a message again.
public abstract partial class TrackServiceBase
{
    /// <summary>
    /// The metric says which count numFriends is, so two different counts need two calls. Both
    /// values are also given as details to fill {0} and {1} of the trace.
    /// </summary>
    public Task<Result> LogNumFriends(NumFriendsMetric metric, int numFriends, string? experimentName = null, DateTime? clientDeviceTs = null) =>
        Send(
            TrackApi.LogNumFriends,
            calls => calls.CreateNumFriendsTrack(metric, numFriends, experimentName, clientDeviceTs),
            "LogNumFriends called with metric {0}, numFriends {1}.",
            metric,
            numFriends);

    /// <summary>
    /// Friends can be named by account in friendQidList or by player in friendPlayerIds, and both
    /// lists go on as given. The first has no default, so a caller who has only player ids passes
    /// null for it and names the last argument. Only the action is traced, not the friends.
    /// </summary>
    public Task<Result> LogAppFriend(
        AppFriendAction action,
        Taxonomy? taxonomy,
        IReadOnlyList<Qid>? friendQidList,
        int? friendGameId = null,
        DateTime? clientDeviceTs = null,
        IReadOnlyList<Pid>? friendPlayerIds = null) =>
        Send(
            TrackApi.LogAppFriend,
            calls => calls.CreateAppFriendTrack(action, taxonomy, friendQidList, friendGameId, clientDeviceTs, friendPlayerIds),
            "LogAppFriend called with action {0}.",
            action);

    /// <summary>
    /// The targets follow the same pattern as in LogAppFriend: accounts near the front, player ids
    /// at the end, neither checked here. The three values targetClientId, targetGameId and
    /// targetSnid are single, so they hold for the whole list; targets that differ in them need
    /// calls of their own.
    /// </summary>
    public Task<Result> LogSocial(
        string? action,
        IReadOnlyList<Qid>? targetQidList,
        Taxonomy? taxonomy = null,
        string? actionObject = null,
        int? amount = null,
        string? attribute1 = null,
        bool? sampleByUser = null,
        double? sampleRate = null,
        ClientId? targetClientId = null,
        int? targetGameId = null,
        Snid? targetSnid = null,
        DateTime? clientDeviceTs = null,
        IReadOnlyList<Pid>? targetPlayerIds = null) =>
        Send(TrackApi.LogSocial, calls => calls.CreateSocialTrack(
            action,
            targetQidList,
            taxonomy,
            actionObject,
            amount,
            attribute1,
            sampleByUser,
            sampleRate,
            targetClientId,
            targetGameId,
            targetSnid,
            clientDeviceTs,
            targetPlayerIds));

    /// <summary>A message from one player to others.</summary>
    public Task<Result> LogMessage(
        IReadOnlyList<Qid>? toQidList,
        string? channel,
        string? sendKey = null,
        string? overrideKey1 = null,
        string? overrideKey2 = null,
        string? overrideKey3 = null,
        string? overrideKey4 = null,
        string? overrideKey5 = null,
        DateTime? overrideFromTime = null,
        int? overrideExternalSendId = null,
        Taxonomy? overrideTaxonomy = null,
        ClientId? overrideToClientId = null,
        int? overrideToGameId = null,
        Snid? overrideToSnid = null,
        string? status = null,
        Pid? fromPlayerId = null,
        IReadOnlyList<Pid>? targetPlayerIds = null) =>
        SendForPlayer(TrackApi.LogMessage, fromPlayerId, (calls, sender) => calls.CreateMessageTrack(
            toQidList,
            channel,
            sendKey,
            overrideKey1,
            overrideKey2,
            overrideKey3,
            overrideKey4,
            overrideKey5,
            overrideFromTime,
            overrideExternalSendId,
            overrideTaxonomy,
            overrideToClientId,
            overrideToGameId,
            overrideToSnid,
            status,
            sender,
            targetPlayerIds));

    /// <summary>
    /// For a message whose key is already known: the key takes the place of the channel and the
    /// override values of LogMessage. No sender is asked for, which is why plain Send is enough and
    /// no signed-in player is filled in.
    /// </summary>
    public Task<Result> LogMessageSendKey(
        string? sendKey,
        string? status,
        IReadOnlyList<Qid>? toQidList,
        DateTime? clientDeviceTs = null,
        IReadOnlyList<Pid>? toPidList = null) =>
        Send(TrackApi.LogMessageSendKey, calls => calls.CreateMessageSendKeyTrack(sendKey, status, toQidList, clientDeviceTs, toPidList));

    /// <summary>A player opened a message. Keys and sender, where given, stand for those of the message.</summary>
    public Task<Result> LogMessageClick(
        string? sendKey,
        string? overrideChannel = null,
        string? overrideKey1 = null,
        string? overrideKey2 = null,
        string? overrideKey3 = null,
        string? overrideKey4 = null,
        string? overrideKey5 = null,
        string? clickType1 = null,
        string? clickType2 = null,
        string? clickType3 = null,
        Taxonomy? overrideTaxonomy = null,
        int? overrideExternalSendId = null,
        Snid? overrideFromSnid = null,
        Qid? overrideFromQid = null,
        Snid? sendPrimarySnid = null,
        Qid? sendPrimaryQid = null,
        DateTime? clientDeviceTs = null,
        Pid? targetPlayerId = null,
        Pid? sendPlayerId = null) =>
        SendForPlayer(TrackApi.LogMessageClick, targetPlayerId, (calls, target) => calls.CreateMessageClickTrack(
            sendKey,
            overrideChannel,
            overrideKey1,
            overrideKey2,
            overrideKey3,
            overrideKey4,
            overrideKey5,
            clickType1,
            clickType2,
            clickType3,
            overrideTaxonomy,
            overrideExternalSendId,
            overrideFromSnid,
            overrideFromQid,
            sendPrimarySnid,
            sendPrimaryQid,
            clientDeviceTs,
            target,
            sendPlayerId));

    /// <summary>
    /// The counterpart of LogMessageClick with the key alone. It has no override values and no
    /// player arguments, so a click that must correct something in the message has to use the
    /// longer call.
    /// </summary>
    public Task<Result> LogMessageClickSendKey(
        string? sendKey,
        string? clickType1 = null,
        string? clickType2 = null,
        string? clickType3 = null,
        Snid? sendPrimarySnid = null,
        Qid? sendPrimaryQid = null,
        DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogMessageClickSendKey, calls => calls.CreateMessageClickSendKeyTrack(
            sendKey, clickType1, clickType2, clickType3, sendPrimarySnid, sendPrimaryQid, clientDeviceTs));

    /// <summary>
    /// Unlike the reports, this is called for its answer, so the caller should await the result and
    /// read the key from it. The operation's name comes from nameof, so renaming the method changes
    /// the text that RequestSendKey gets.
    /// </summary>
    public Task<SendKeyResult> BuildSendKey(
        string? channel,
        Taxonomy? taxonomy = null,
        int? externalSendId = null,
        ClientId? fromClientId = null,
        ClientId? toClientId = null,
        int? toGameId = null,
        Snid? toSnid = null,
        Qid? toQid = null,
        Pid? fromPlayerId = null,
        Pid? targetPlayerId = null,
        Pid? sendPlayerId = null) =>
        RequestSendKey(nameof(BuildSendKey), json =>
        {
            // The field names are literals and do not follow when a parameter is renamed. The
            // channel and the taxonomy are written with With, the optional values with the Maybe
            // calls. An account id such as toQid needs MaybeNumber, while player ids go through
            // Maybe; keep to that when adding a field.
            json.With("channel", channel)
                .With(taxonomy)
                .Maybe("externalSendId", externalSendId)
                .Maybe("fromClientId", fromClientId)
                .Maybe("toClientId", toClientId)
                .Maybe("toGameId", toGameId)
                .Maybe("toSnid", toSnid)
                .MaybeNumber("toQid", toQid)
                .Maybe("fromPlayerId", fromPlayerId)
                .Maybe("targetPlayerId", targetPlayerId)
                .Maybe("sendPlayerId", sendPlayerId);
            // No argument is refused here, not even a null channel, so the request is not stopped
            // on this side.
            return true;
        });

    /// <summary>A new key out of an old one, with other values where they are given.</summary>
    public Task<SendKeyResult> RebuildSendKey(
        string? sendKeyOld,
        string? overrideChannel = null,
        Taxonomy? overrideTaxonomy = null,
        int? overrideExternalSendId = null,
        string? overrideKey1 = null,
        string? overrideKey2 = null,
        string? overrideKey3 = null,
        string? overrideKey4 = null,
        string? overrideKey5 = null,
        bool? setNewSendTime = null,
        ClientId? overrideFromClientId = null,
        ClientId? overrideToClientId = null,
        int? overrideToGameId = null,
        Snid? overrideToSnid = null,
        Qid? overrideToQid = null,
        Pid? overrideFromPlayerId = null,
        Pid? overrideTargetPlayerId = null,
        Pid? overrideSendPlayerId = null) =>
        RequestSendKey(nameof(RebuildSendKey), json =>
        {
            // The old key is the one argument that a rebuild cannot do without, so it is tested
            // before any field is written. The text repeats the condition by hand and must be
            // changed along with it.
            if (!Preconditions.NotNullOrEmpty(sendKeyOld, "!string.IsNullOrEmpty(sendKeyOld)"))
            {
                // False tells RequestSendKey that the arguments would be refused. For a sendKeyOld
                // of null or "" the JSON is left untouched and no exception is thrown from here.
                return false;
            }

            // Apart from the old key and setNewSendTime, the fields written here carry
            // replacements, so they bear override names and the taxonomy goes through WithOverride
            // instead of With. The five keys share one stem in MaybeEach, and only their order
            // tells them apart: to replace just the third, the call passes null, null, the new
            // value, null, null.
            json.With("sendKeyOld", sendKeyOld)
                .WithOverride(overrideTaxonomy)
                .Maybe("overrideChannel", overrideChannel)
                .Maybe("overrideExternalSendId", overrideExternalSendId)
                .Maybe("setNewSendTime", setNewSendTime)
                .MaybeEach("overrideKey", overrideKey1, overrideKey2, overrideKey3, overrideKey4, overrideKey5)
                .Maybe("overrideFromClientId", overrideFromClientId)
                .Maybe("overrideToClientId", overrideToClientId)
                .Maybe("overrideToGameId", overrideToGameId)
                .Maybe("overrideToSnid", overrideToSnid)
                .MaybeNumber("overrideToQid", overrideToQid)
                .Maybe("overrideFromPlayerId", overrideFromPlayerId)
                .Maybe("overrideTargetPlayerId", overrideTargetPlayerId)
                .Maybe("overrideSendPlayerId", overrideSendPlayerId);
            // Reached only with an old key that is neither null nor empty. The overrides
            // themselves are not checked, so a rebuild with none of them given is accepted too.
            return true;
        });
}
