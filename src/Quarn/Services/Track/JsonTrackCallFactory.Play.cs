/*
 * Turns the arguments of one kind of tracking call into a JsonFragment and hands it to Call
 * together with its TrackApi entry. Where a text is required, IsSet is asked first and the method
 * returns null without writing anything; BatchedTrackService.Send answers that null with a
 * refusal. The member names are literals that are independent of the parameter names, so a
 * parameter can be renamed freely while a changed literal changes what is sent.
 */
using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

// Visits, sessions, installs, progress and money.
public sealed partial class JsonTrackCallFactory
{
    /// <summary>
    /// Has no required value, so there is no check before Call. The two times differ:
    /// clientDeviceTs goes through At like in the other calls, fromTs is a named member of its own.
    /// </summary>
    public JsonTrackCall? CreateVisitTrack(
        bool? isActive,
        Taxonomy? taxonomy,
        string? channel,
        Qid? fromQid,
        Snid? fromSnid,
        DateTime? fromTs,
        int? externalSendId,
        DateTime? clientDeviceTs,
        Pid? fromPlayerId) =>
        Call(TrackApi.LogVisit, new JsonFragment()
            .At(clientDeviceTs)
            .Maybe("channel", channel)
            .Maybe("isActive", isActive)
            .Maybe("fromQid", fromQid)
            .Maybe("fromSnid", fromSnid)
            .MaybeTime("fromTs", fromTs)
            .Maybe("externalSendId", externalSendId)
            .Maybe("fromPlayerId", fromPlayerId)
            .With(taxonomy));

    /// <summary>
    /// The key goes through Maybe and is not checked by IsSet, unlike in the install call with a
    /// send key.
    /// </summary>
    public JsonTrackCall? CreateVisitSendKeyTrack(string? sendKey, bool? isActive, string? overrideAppId, DateTime? clientDeviceTs) =>
        Call(TrackApi.LogVisitSendKey, new JsonFragment()
            .At(clientDeviceTs)
            .Maybe("sendKey", sendKey)
            .Maybe("isActive", isActive)
            .Maybe("overrideAppId", overrideAppId));

    /// <summary>
    /// Start and end are not compared here, so the caller has to pass them in the right order.
    /// </summary>
    public JsonTrackCall? CreateSessionTrack(
        DateTime startTs, DateTime endTs, DateTime? activeTime, Taxonomy? taxonomy, string? attribute1, DateTime? clientDeviceTs) =>
        Call(TrackApi.LogSession, new JsonFragment()
            .MaybeTime("startTs", startTs)
            .MaybeTime("endTs", endTs)
            .At(clientDeviceTs)
            .Maybe("attribute1", attribute1)
            .MaybeTime("activeTime", activeTime)
            .With(taxonomy));

    /// <summary>
    /// At gets overrideFromTime here, in the place where the other calls of this group pass
    /// clientDeviceTs. The channel is written by With, while the visit call uses Maybe for it.
    /// </summary>
    public JsonTrackCall? CreateInstallTrack(
        string? channel, string? sendKey, Taxonomy? taxonomy, int? externalSendId, DateTime? overrideFromTime, Pid? fromPlayerId) =>
        Call(TrackApi.LogInstall, new JsonFragment()
            .With("channel", channel)
            .At(overrideFromTime)
            .With(taxonomy)
            .Maybe("externalSendId", externalSendId)
            .Maybe("sendKey", sendKey)
            .Maybe("fromPlayerId", fromPlayerId));

    /// <summary>
    /// The key is what this call is about, so without it there is no call.
    /// </summary>
    public JsonTrackCall? CreateInstallSendKeyTrack(string? sendKey, int? externalSendId, DateTime? clientDeviceTs) =>
        !IsSet(sendKey, "sendKey") ? null : Call(TrackApi.LogInstallSendKey, new JsonFragment()
            .With("sendKey", sendKey)
            .At(clientDeviceTs)
            .Maybe("externalSendId", externalSendId));

    public JsonTrackCall? CreatePreInstallTrack(Taxonomy? taxonomy, DateTime? clientDeviceTs, Pid? fromPlayerId) =>
        Call(TrackApi.LogPreInstall, new JsonFragment().At(clientDeviceTs).Maybe("fromPlayerId", fromPlayerId).With(taxonomy));

    /// <summary>
    /// Takes the same members and the same check as CreateInstallSendKeyTrack; the TrackApi entry
    /// alone tells the two apart.
    /// </summary>
    public JsonTrackCall? CreatePreinstallSendkeyTrack(string? sendKey, int? externalSendId, DateTime? clientDeviceTs) =>
        !IsSet(sendKey, "sendKey") ? null : Call(TrackApi.LogPreinstallSendkey, new JsonFragment()
            .With("sendKey", sendKey)
            .At(clientDeviceTs)
            .Maybe("externalSendId", externalSendId));

    public JsonTrackCall? CreateUninstallTrack(DateTime? clientDeviceTs) => Call(TrackApi.LogUninstall, new JsonFragment().At(clientDeviceTs));

    /// <summary>
    /// The milestone is required, but value is passed to With unchecked.
    /// </summary>
    public JsonTrackCall? CreateMilestoneTrack(string? milestone, string? value, DateTime? clientDeviceTs) =>
        !IsSet(milestone, "milestone") ? null : Call(TrackApi.LogMilestone, new JsonFragment()
            .With("milestone", milestone)
            .With("value", value)
            .At(clientDeviceTs));

    /// <summary>
    /// The level is written as it comes, zero and negative numbers included.
    /// </summary>
    public JsonTrackCall? CreateLevelTrack(int level, DateTime? clientDeviceTs) =>
        Call(TrackApi.LogLevel, new JsonFragment().With("level", level).At(clientDeviceTs));

    /// <summary>
    /// Goods returns null when the name fails its check, and that null is passed on. Otherwise the
    /// two extra members are added to the fragment that Goods has just made. The name image_url is
    /// spelled unlike its neighbours and has to stay so to keep the JSON the same.
    /// </summary>
    public JsonTrackCall? CreateGoodsPurchaseTrack(GoodsRecord goods, string? itemCode, string? imageUrl, DateTime? clientDeviceTs) =>
        Goods(goods, clientDeviceTs) is not { } json
            ? null
            : Call(TrackApi.LogGoodsPurchase, json.Maybe("itemCode", itemCode).Maybe("image_url", imageUrl));

    public JsonTrackCall? CreateGoodsUseTrack(GoodsRecord goods, string? useType, DateTime? clientDeviceTs) =>
        Goods(goods, clientDeviceTs) is not { } json ? null : Call(TrackApi.LogGoodsUse, json.Maybe("useType", useType));

    /// <summary>
    /// Amount and first currency are the minimum: the amount cannot be null by its type, the
    /// currency is checked. Several neighbouring parameters share a type, so two swapped currencies
    /// or amounts would still compile; named arguments help at the call.
    /// </summary>
    public JsonTrackCall? CreateEconomyTrack(
        double amount1,
        string? currency1,
        Taxonomy? taxonomy,
        string? currency2,
        string? currency3,
        string? currency4,
        string? currencyFlow,
        double? amount2,
        double? amount3,
        double? amount4,
        double? totalAmount,
        DateTime? clientDeviceTs) =>
        !IsSet(currency1, "currency1") ? null : Call(TrackApi.LogEconomy, new JsonFragment()
            .With("amount1", amount1)
            .With("currency1", currency1)
            .At(clientDeviceTs)
            .Maybe("totalAmount", totalAmount)
            .Maybe("currency2", currency2)
            .Maybe("currency3", currency3)
            .Maybe("currency4", currency4)
            .Maybe("currencyFlow", currencyFlow)
            .Maybe("amount2", amount2)
            .Maybe("amount3", amount3)
            .Maybe("amount4", amount4)
            .With(taxonomy));

    /// <summary>
    /// Amounts are whole numbers here, unlike the doubles of the economy call, so 4.99 does not fit
    /// and the caller must settle on a unit that has no fractions. The provider is written as the
    /// text that TrackEnums gives for it.
    /// </summary>
    public JsonTrackCall? CreatePaymentTrack(
        int amount1,
        string? currency1,
        Provider provider,
        string? transId,
        string? status,
        string? kingdom,
        string? phylum,
        int? amount2,
        DateTime? clientDeviceTs) =>
        !IsSet(currency1, "currency1") ? null : Call(TrackApi.LogPayment, new JsonFragment()
            .With("amount1", amount1)
            .With("currency1", currency1)
            .With("provider", TrackEnums.StringValue(provider))
            .At(clientDeviceTs)
            .Maybe("transId", transId)
            .Maybe("status", status)
            .Maybe("kingdom", kingdom)
            .Maybe("phylum", phylum)
            .Maybe("amount2", amount2));

    /// <summary>
    /// The part that purchase and use have in common. The record itself must not be null, as its
    /// name is read at once; within BatchedTrackService.Send such an exception becomes an error
    /// result. The fragment is new on each call, so callers may go on adding to it. Currencies are
    /// written as a group under one stem, while value1 to value4 are named one by one.
    /// </summary>
    private static JsonFragment? Goods(GoodsRecord goods, DateTime? clientDeviceTs) =>
        !IsSet(goods.GoodsName, "goodsName") ? null : new JsonFragment()
            .With("goodsName", goods.GoodsName)
            .With("goodsType", TrackEnums.StringValue(goods.GoodsType))
            .With("goodsSubType", TrackEnums.StringValue(goods.GoodsSubtype))
            .At(clientDeviceTs)
            .Maybe("amount1", goods.Amount1)
            .Maybe("totalAmount", goods.TotalAmount)
            .MaybeEach("currency", goods.Currency1, goods.Currency2, goods.Currency3, goods.Currency4)
            .Maybe("currencyFlow", goods.CurrencyFlow)
            .Maybe("sampleRate", goods.SampleRate)
            .Maybe("value1", goods.Value1)
            .Maybe("value2", goods.Value2)
            .Maybe("value3", goods.Value3)
            .Maybe("value4", goods.Value4)
            .Maybe("paidAmount", goods.PaidAmount)
            .Maybe("paidBalance", goods.PaidBalance)
            .Maybe("freeAmount", goods.FreeAmount)
            .Maybe("freeBalance", goods.FreeBalance)
            .With(goods.Taxonomy);
}
