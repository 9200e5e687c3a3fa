/*
 * Gives the game one typed method for each kind of thing it can report about a player, the device
 * or money. A method does no work of its own: it wraps its arguments in a lambda that calls the
 * matching factory method, and hands that to Send with the TrackApi entry that names the call. The
 * derived class decides in Send when the lambda runs and what becomes of the record. The calls
 * about advertising on telephones end in Skip instead and never reach Send. To add a call, keep
 * its TrackApi entry and its factory method in step, since the compiler does not compare them.
 */
using Quarn.Core.Platform;
using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

public abstract partial class TrackServiceBase
{
    /// <summary>
    /// One finished task serves all skipped calls. That works because a completed Task can be
    /// awaited any number of times, and it spares an allocation for each call.
    /// </summary>
    private static readonly Task<Result> NothingToSend = Task.FromResult(Result.Success());

    /// <summary>
    /// The optional values go on as null when left out, so choosing defaults is left to the factory
    /// or beyond. The counter is passed twice: in the lambda for the record, and as detail1 to fill
    /// {0} in the trace text. There is no clientDeviceTs here; the only time a caller can give is
    /// overrideFromTime.
    /// </summary>
    public Task<Result> LogCount(
        string? counter,
        long? value = null,
        Taxonomy? taxonomy = null,
        string? attribute = null,
        bool? sampleByUser = null,
        double? sampleRate = null,
        DateTime? overrideFromTime = null,
        string? overrideAppId = null) =>
        Send(
            TrackApi.LogCount,
            calls => calls.CreateCountTrack(counter, value, taxonomy, attribute, sampleByUser, sampleRate, overrideFromTime, overrideAppId),
            "LogCount called for counter {0}.",
            counter);

    /// <summary>Up to eight texts and eight numbers.</summary>
    public Task<Result> LogCountDetail(
        IReadOnlyList<string?>? stringValues,
        IReadOnlyList<int>? numberValues,
        bool? sampleByUser = null,
        double? sampleRate = null,
        DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogCountDetail, calls => calls.CreateCountDetailTrack(stringValues, numberValues, sampleByUser, sampleRate, clientDeviceTs));

    /// <summary>
    /// Send takes at most two details, so the trace names the metric and the value and leaves out
    /// the rest. The details are read apart from the record: changing one in the lambda does not
    /// change the other.
    /// </summary>
    public Task<Result> LogPerf(
        PerfMetric metric,
        int? value = null,
        Taxonomy? taxonomy = null,
        bool? sampleByUser = null,
        double? sampleRate = null,
        DateTime? clientDeviceTs = null) =>
        Send(
            TrackApi.LogPerf,
            calls => calls.CreatePerfTrack(metric, value, taxonomy, sampleByUser, sampleRate, clientDeviceTs),
            "LogPerf called with metric: {0}, value: {1}.",
            metric,
            value);

    /// <summary>
    /// The two numbers are handed on without a meaning being set here. Only the language is traced,
    /// and a null isChanged stays distinct from false on its way to the factory.
    /// </summary>
    public Task<Result> LogLanguage(
        string? language, int? value1 = null, int? value2 = null, Taxonomy? taxonomy = null, bool? isChanged = null, DateTime? clientDeviceTs = null) =>
        Send(
            TrackApi.LogLanguage,
            calls => calls.CreateLanguageTrack(language, value1, value2, taxonomy, isChanged, clientDeviceTs),
            "LogLanguage called with language {0}.",
            language);

    /// <summary>
    /// The arguments are passed by position, and many neighbours share a type, so a swapped pair
    /// would still compile. Note that ageMax comes before ageMin: for an age between 18 and 25, a
    /// caller who does not name them gives 25 first and then 18. Email, phone and address are not
    /// passed as trace details; Send gets no text for this call and falls back to the operation's
    /// name.
    /// </summary>
    public Task<Result> LogDemographic(
        int age,
        string? firstName,
        string? lastName,
        string? userName,
        Gender gender,
        string? email,
        string? locale,
        string? timezone,
        int? ageMax = null,
        int? ageMin = null,
        DateTime? birthdate = null,
        string? city = null,
        string? state = null,
        string? country = null,
        string? zip = null,
        string? ip = null,
        string? ipCountry = null,
        string? phone = null,
        string? pictureUrl = null,
        bool? emailStatus = null,
        string? education = null,
        DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogDemographic, calls => calls.CreateDemographicTrack(
            age,
            firstName,
            lastName,
            userName,
            gender,
            email,
            locale,
            timezone,
            ageMax,
            ageMin,
            birthdate,
            city,
            state,
            country,
            zip,
            ip,
            ipCountry,
            phone,
            pictureUrl,
            emailStatus,
            education,
            clientDeviceTs));

    /// <summary>
    /// The account that was connected can be given as connectedSnUid, or as connectedSnid and
    /// connectedQid. All three are handed on as they are, and nothing here checks that they agree.
    /// The authTime is when the sign-in took place, apart from clientDeviceTs, which is the time of
    /// the call.
    /// </summary>
    public Task<Result> LogAuth(
        string? authFlow,
        DateTime? authTime = null,
        string? ip = null,
        bool? ssoStatus = null,
        Snuid? connectedSnUid = null,
        Snid? connectedSnid = null,
        Qid? connectedQid = null,
        string? sessionId = null,
        DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogAuth, calls => calls.CreateAuthTrack(
            authFlow, authTime, ip, ssoStatus, connectedSnUid, connectedSnid, connectedQid, sessionId, clientDeviceTs));

    /// <summary>
    /// This uses Send and not SendForPlayer, so a missing fromPlayerId reaches the factory as null
    /// and the signed-in player is not put in its place. The parameter stands last, after the time,
    /// so callers do best to name it.
    /// </summary>
    public Task<Result> LogVisit(
        bool? isActive = null,
        Taxonomy? taxonomy = null,
        string? channel = null,
        Qid? fromQid = null,
        Snid? fromSnid = null,
        DateTime? fromTs = null,
        int? externalSendId = null,
        DateTime? clientDeviceTs = null,
        Pid? fromPlayerId = null) =>
        Send(TrackApi.LogVisit, calls => calls.CreateVisitTrack(
            isActive, taxonomy, channel, fromQid, fromSnid, fromTs, externalSendId, clientDeviceTs, fromPlayerId));

    /// <summary>
    /// The short form of LogVisit for a visit that came through a message: it takes the key in
    /// place of channel, taxonomy and sender. Here overrideAppId comes before the time, so a time
    /// given by position must be the fourth argument.
    /// </summary>
    public Task<Result> LogVisitSendKey(string? sendKey, bool? isActive = null, string? overrideAppId = null, DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogVisitSendKey, calls => calls.CreateVisitSendKeyTrack(sendKey, isActive, overrideAppId, clientDeviceTs));

    /// <summary>
    /// One call carries both ends of the session, so nothing has to be remembered here between its
    /// start and its end. Both are required and go on unchanged; only the time of the call itself
    /// may be left out.
    /// </summary>
    public Task<Result> LogSession(
        DateTime startTs,
        DateTime endTs,
        DateTime? activeTime = null,
        Taxonomy? taxonomy = null,
        string? attribute1 = null,
        DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogSession, calls => calls.CreateSessionTrack(startTs, endTs, activeTime, taxonomy, attribute1, clientDeviceTs));

    /// <summary>
    /// Channel, key and taxonomy have no defaults although they may be null, so a caller must say
    /// outright that one is missing. As with LogVisit, a null fromPlayerId is not replaced by the
    /// signed-in player.
    /// </summary>
    public Task<Result> LogInstall(
        string? channel,
        string? sendKey,
        Taxonomy? taxonomy,
        int? externalSendId = null,
        DateTime? overrideFromTime = null,
        Pid? fromPlayerId = null) =>
        Send(TrackApi.LogInstall, calls => calls.CreateInstallTrack(channel, sendKey, taxonomy, externalSendId, overrideFromTime, fromPlayerId));

    /// <summary>
    /// Carries only the key, an external id and the time; for an install with a channel or a
    /// taxonomy there is LogInstall.
    /// </summary>
    public Task<Result> LogInstallSendKey(string? sendKey, int? externalSendId = null, DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogInstallSendKey, calls => calls.CreateInstallSendKeyTrack(sendKey, externalSendId, clientDeviceTs));

    /// <summary>
    /// A null fromPlayerId is passed on as null here too, because the call goes through Send.
    /// </summary>
    public Task<Result> LogPreInstall(Taxonomy? taxonomy, DateTime? clientDeviceTs = null, Pid? fromPlayerId = null) =>
        Send(TrackApi.LogPreInstall, calls => calls.CreatePreInstallTrack(taxonomy, clientDeviceTs, fromPlayerId));

    /// <summary>
    /// The trace text is fixed and takes no detail, so the key itself is not handed over for the
    /// trace.
    /// </summary>
    public Task<Result> LogPreinstallSendkey(string? sendKey, int? externalSendId = null, DateTime? clientDeviceTs = null) =>
        Send(
            TrackApi.LogPreinstallSendkey,
            calls => calls.CreatePreinstallSendkeyTrack(sendKey, externalSendId, clientDeviceTs),
            "LogPreInstallSendkey called.");

    /// <summary>
    /// The time is the only thing a caller can add; all else about the uninstall has to come from
    /// the factory or from Send.
    /// </summary>
    public Task<Result> LogUninstall(DateTime? clientDeviceTs = null) => Send(TrackApi.LogUninstall, calls => calls.CreateUninstallTrack(clientDeviceTs));

    /// <summary>Says something lasting about the player.</summary>
    public Task<Result> LogAssociate(
        string? attribute,
        string? value1,
        Taxonomy? taxonomy = null,
        long? value2 = null,
        long? value3 = null,
        string? value4 = null,
        DateTime? clientDeviceTs = null,
        Snid? overrideSnid = null,
        Qid? qid = null) =>
        Send(TrackApi.LogAssociate, calls => calls.CreateAssociateTrack(
            attribute, value1, taxonomy, value2, value3, value4, clientDeviceTs, overrideSnid, qid));

    /// <inheritdoc cref="JsonTrackCallFactory.CreateEncryptAssociateTrack"/>
    public Task<Result> LogEncryptAssociate(
        IReadOnlyList<string>? encryptFields,
        string? key,
        string? value,
        Taxonomy? taxonomy = null,
        long? value3 = null,
        string? value4 = null,
        DateTime? clientDeviceTs = null,
        Snid? overrideSnid = null,
        Qid? qid = null) =>
        Send(TrackApi.LogEncryptAssociate, calls => calls.CreateEncryptAssociateTrack(
            encryptFields, key, value, taxonomy, value3, value4, clientDeviceTs, overrideSnid, qid));

    /// <summary>
    /// Names only the identity that the player had before, and both halves of it are required. The
    /// new identity is not an argument, so it cannot be given here.
    /// </summary>
    public Task<Result> LogSocialNetworkTransition(Snid priorSnid, Qid priorQid, DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogSocialNetworkTransition, calls => calls.CreateSocialNetworkTransitionTrack(priorSnid, priorQid, clientDeviceTs));

    /// <summary>Something that a player reaches once.</summary>
    public Task<Result> LogMilestone(string? milestone, string? value, DateTime? clientDeviceTs = null) =>
        Send(
            TrackApi.LogMilestone,
            calls => calls.CreateMilestoneTrack(milestone, value, clientDeviceTs),
            "LogMilestone called with milestone: {0}, value: {1}",
            milestone,
            value);

    /// <summary>
    /// The level goes to the factory as a number and once more as detail1, which fills {0}: level
    /// 12 is traced as "LogLevel called with level: 12".
    /// </summary>
    public Task<Result> LogLevel(int level, DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogLevel, calls => calls.CreateLevelTrack(level, clientDeviceTs), "LogLevel called with level: {0}", level);

    /// <summary>
    /// What was bought travels as one GoodsRecord; the item code and the picture are extras that
    /// belong to a purchase and have no place in LogGoodsUse.
    /// </summary>
    public Task<Result> LogGoodsPurchase(GoodsRecord goods, string? itemCode = null, string? imageUrl = null, DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogGoodsPurchase, calls => calls.CreateGoodsPurchaseTrack(goods, itemCode, imageUrl, clientDeviceTs));

    /// <summary>
    /// Takes the same GoodsRecord as a purchase, so that one description of the goods can serve
    /// both calls.
    /// </summary>
    public Task<Result> LogGoodsUse(GoodsRecord goods, string? useType = null, DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogGoodsUse, calls => calls.CreateGoodsUseTrack(goods, useType, clientDeviceTs));

    /// <summary>A change of the player's money.</summary>
    public Task<Result> LogEconomy(
        double amount1,
        string? currency1,
        Taxonomy? taxonomy,
        string? currency2 = null,
        string? currency3 = null,
        string? currency4 = null,
        string? currencyFlow = null,
        double? amount2 = null,
        double? amount3 = null,
        double? amount4 = null,
        double? totalAmount = null,
        DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogEconomy, calls => calls.CreateEconomyTrack(
            amount1,
            currency1,
            taxonomy,
            currency2,
            currency3,
            currency4,
            currencyFlow,
            amount2,
            amount3,
            amount4,
            totalAmount,
            clientDeviceTs));

    /// <summary>
    /// Amounts are whole numbers here, while LogEconomy takes doubles. A sum with a fraction, such
    /// as 4.99, must be turned into a whole number by the caller; the unit is not set here.
    /// </summary>
    public Task<Result> LogPayment(
        int amount1,
        string? currency1,
        Provider provider,
        string? transId = null,
        string? status = null,
        string? kingdom = null,
        string? phylum = null,
        int? amount2 = null,
        DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogPayment, calls => calls.CreatePaymentTrack(
            amount1, currency1, provider, transId, status, kingdom, phylum, amount2, clientDeviceTs));

    /// <summary>
    /// Browser, version and system are separate arguments, and nothing here reads them out of the
    /// userAgent text. A caller who leaves them out sends nulls to the factory.
    /// </summary>
    public Task<Result> LogUserAgent(
        string? userAgent, string? browser = null, string? version = null, string? os = null, string? locale = null, DateTime? clientDeviceTs = null) =>
        Send(TrackApi.LogUserAgent, calls => calls.CreateUserAgentTrack(userAgent, browser, version, os, locale, clientDeviceTs));

    // Advertisers on telephones ask for the following. There is nobody to tell here.

    public Task<Result> LogConversionValue(int value) => Skip(nameof(LogConversionValue));

    /// <summary>
    /// Told apart from the overload below by the number of arguments alone. Neither has a default
    /// value, so a call with one text cannot end up here.
    /// </summary>
    public Task<Result> LogIosAppTrackingTransparencyConsent(string? attAuthStatus, string? attSurface) =>
        Skip(nameof(LogIosAppTrackingTransparencyConsent));

    /// <summary>
    /// The nameof gives the same text as for the overload above, so the log does not show which of
    /// the two was called.
    /// </summary>
    public Task<Result> LogIosAppTrackingTransparencyConsent(string? attSurface) => Skip(nameof(LogIosAppTrackingTransparencyConsent));

    /// <summary>
    /// Needs no arguments and reports success like the other skipped calls, so shared game code can
    /// call it without asking which platform it runs on.
    /// </summary>
    public Task<Result> LogIosAdNetworkAttributionRegistration() => Skip(nameof(LogIosAdNetworkAttributionRegistration));

    /// <summary>
    /// Leaves a trace line and returns the shared success, so a caller cannot tell from the result
    /// that nothing was sent. The arguments of the skipped calls are not passed in and so are not
    /// logged.
    /// </summary>
    private static Task<Result> Skip(string operation)
    {
        Log<TrackServiceBase>.Trace("{0} called", operation);
        return NothingToSend;
    }
}
