/*
 * Builds the JSON behind tracking calls. Each Create method checks its required arguments, fills a
 * JsonFragment member by member and hands it to Call, which joins it with the type name of its
 * TrackApi. A failed check goes through Preconditions and gives null, so callers must expect null
 * from the methods that check. The FromString overloads go the other way and wrap text that was
 * written earlier, with the type and tag given beside it. The methods shown keep no state between
 * calls.
 */
using System.Globalization;
using Quarn.Core.ErrorHandling;
using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>
/// Makes a call of each kind, with the arguments of the operation of that name. Arguments that the tracking service would refuse give none, and a
/// failed check in the log.
/// </summary>
public sealed partial class JsonTrackCallFactory
{
    /// <summary>
    /// Applies to strings and numbers separately, so one count detail call can carry up to 8 of
    /// both, 16 in total.
    /// </summary>
    private const int MaxDetails = 8;
    /// <summary>
    /// The check in CreateDemographicTrack repeats this number as plain text in its message, so
    /// change both together.
    /// </summary>
    private const int MaxEducationLength = 45;

    /// <summary>
    /// The only names that CreateEncryptAssociateTrack accepts in encryptFields, compared with
    /// case. One other name refuses the whole call: ["value", "phylum"] gives null although "value"
    /// is listed. An empty or null list is refused too.
    /// </summary>
    private static readonly string[] EncryptedFields = ["value", "kingdom", "class", "family", "genus", "value4"];

    /// <summary>A call as <see cref="TrackCallBase.SerializeData"/> wrote it. Throws when the text is no JSON.</summary>
    public JsonTrackCall FromString(string source, string? type, TrackCallTag tag) => new(new JsonFragment(source), type, tag);

    /// <summary>
    /// For a call that belongs to a batch: the batch's id and the call's place in it go to the
    /// constructor beside the text and are not written into the JSON here.
    /// </summary>
    public JsonTrackCall FromString(string source, string? type, string? batchUuid, int batchIndex, TrackCallTag tag) =>
        new(new JsonFragment(source), type, batchUuid, batchIndex, tag);

    /// <summary>
    /// Only the counter is required. The optional arguments do not stop the call from being made.
    /// </summary>
    public JsonTrackCall? CreateCountTrack(
        string? counter,
        long? value = null,
        Taxonomy? taxonomy = null,
        string? attribute = null,
        bool? sampleByUser = null,
        double? sampleRate = null,
        DateTime? overrideFromTime = null,
        string? overrideAppId = null)
    {
        // This comes before any JSON is built, so a refused call leaves nothing behind but the
        // failed check.
        if (!IsSet(counter, "counter"))
        {
            return null;
        }

        var json = new JsonFragment().With("counter", counter).At(overrideFromTime);
        // The "value" member is written in both cases, as the number or as an explicit null. Zero
        // is a number here: 0 takes the first branch and only a missing value takes the second.
        if (value is { } number)
        {
            json.Put("value", number);
        }
        else
        {
            json.PutNull("value");
        }

        return Call(TrackApi.LogCount, json
            .Maybe("attribute", attribute)
            .Maybe("sampleByUser", sampleByUser)
            .Maybe("sampleRate", sampleRate)
            .Maybe("overrideAppId", overrideAppId)
            .With(taxonomy));
    }

    /// <summary>
    /// Null lists count as empty, so a call without any details is still made. Only a list that is
    /// too long gives null.
    /// </summary>
    public JsonTrackCall? CreateCountDetailTrack(
        IReadOnlyList<string?>? stringValues, IReadOnlyList<int>? numberValues, bool? sampleByUser, double? sampleRate, DateTime? clientDeviceTs)
    {
        var (texts, numbers) = (stringValues ?? [], numberValues ?? []);
        // Exactly 8 entries pass and 9 are refused. The strings are checked first, and when they
        // fail the numbers are not looked at, so one call reports at most one failure.
        if (!Preconditions.True(texts.Count <= MaxDetails, "stringValues length should not exceed {0} if set", MaxDetails) ||
            !Preconditions.True(numbers.Count <= MaxDetails, "numberValues length should not exceed {0} if set", MaxDetails))
        {
            return null;
        }

        var json = new JsonFragment().At(clientDeviceTs).Maybe("sampleByUser", sampleByUser).Maybe("sampleRate", sampleRate);
        // The place in the list decides the member name, through TrackFields.Numbered. A null text
        // is not skipped, so the entries after it keep their own index.
        for (var i = 0; i < texts.Count; i++)
        {
            json.Put(TrackFields.Numbered("string", i), texts[i]);
        }

        for (var i = 0; i < numbers.Count; i++)
        {
            json.Put(TrackFields.Numbered("number", i), numbers[i]);
        }

        return Call(TrackApi.LogCountDetail, json);
    }

    /// <summary>
    /// Checks nothing, so despite its nullable return type it has no path that gives null. The
    /// metric is sent as the text that TrackEnums gives for it.
    /// </summary>
    public JsonTrackCall? CreatePerfTrack(
        PerfMetric metric, int? value, Taxonomy? taxonomy, bool? sampleByUser, double? sampleRate, DateTime? clientDeviceTs) =>
        Call(TrackApi.LogPerf, new JsonFragment()
            .At(clientDeviceTs)
            .With("metric", TrackEnums.StringValue(metric))
            .Maybe("value", value)
            .Maybe("sampleByUser", sampleByUser)
            .Maybe("sampleRate", sampleRate)
            .With(taxonomy));

    /// <summary>
    /// An empty language is refused like a null one, before the fragment is built.
    /// </summary>
    public JsonTrackCall? CreateLanguageTrack(
        string? language, int? value1, int? value2, Taxonomy? taxonomy, bool? isChanged, DateTime? clientDeviceTs) =>
        !IsSet(language, "language") ? null : Call(TrackApi.LogLanguage, new JsonFragment()
            .With("language", language)
            .At(clientDeviceTs)
            .Maybe("value1", value1)
            .Maybe("value2", value2)
            .Maybe("isChanged", isChanged)
            .With(taxonomy));

    /// <summary>
    /// Only the length of education is checked: null and 45 characters pass, 46 give null. The age
    /// goes in as a number, but ageMax and ageMin as invariant text. The birthdate loses its time
    /// of day and is written year first, so 7 March 1990 becomes "1990-03-07" under any culture of
    /// the device.
    /// </summary>
    public JsonTrackCall? CreateDemographicTrack(
        int age,
        string? firstName,
        string? lastName,
        string? userName,
        Gender gender,
        string? email,
        string? locale,
        string? timezone,
        int? ageMax,
        int? ageMin,
        DateTime? birthdate,
        string? city,
        string? state,
        string? country,
        string? zip,
        string? ip,
        string? ipCountry,
        string? phone,
        string? pictureUrl,
        bool? emailStatus,
        string? education,
        DateTime? clientDeviceTs) =>
        !Preconditions.True(education is not { Length: > MaxEducationLength }, "education == null || education.Length <= 45")
            ? null
            : Call(TrackApi.LogDemographic, new JsonFragment()
                .With("age", age)
                .With("firstName", firstName)
                .With("lastName", lastName)
                .With("userName", userName)
                .With("gender", TrackEnums.StringValue(gender))
                .With("email", email)
                .With("locale", locale)
                .With("timezone", timezone)
                .At(clientDeviceTs)
                .Maybe("ageMax", ageMax?.ToString(CultureInfo.InvariantCulture))
                .Maybe("ageMin", ageMin?.ToString(CultureInfo.InvariantCulture))
                .Maybe("city", city)
                .Maybe("state", state)
                .Maybe("country", country)
                .Maybe("zip", zip)
                .Maybe("ip", ip)
                .Maybe("ipCountry", ipCountry)
                .Maybe("phone", phone)
                .Maybe("pictureUrl", pictureUrl)
                .Maybe("emailStatus", emailStatus)
                .Maybe("education", education)
                .Maybe("birthdate", birthdate?.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture)));

    /// <summary>
    /// No argument is required, so this has no path that gives null. ssoStatus is turned into the
    /// lower-case text "true" or "false" instead of a JSON boolean, and stays null when it is not
    /// known.
    /// </summary>
    public JsonTrackCall? CreateAuthTrack(
        string? authFlow,
        DateTime? authTime,
        string? ip,
        bool? ssoStatus,
        Snuid? connectedSnUid,
        Snid? connectedSnid,
        Qid? connectedQid,
        string? sessionId,
        DateTime? clientDeviceTs) =>
        Call(TrackApi.LogAuth, new JsonFragment()
            .At(clientDeviceTs)
            .Maybe("authFlow", authFlow)
            .MaybeTime("authTime", authTime)
            .Maybe("ssoStatus", ssoStatus switch { null => null, true => "true", false => "false" })
            .Maybe("ip", ip)
            .Maybe("connectedSnUid", connectedSnUid?.ToString())
            .Maybe("connectedSnid", connectedSnid)
            .Maybe("connectedQid", connectedQid)
            .Maybe("sessionId", sessionId));

    /// <summary>
    /// Only the attribute must be set; value1 may be null. The network is written as the text of
    /// its number, by Text, while the qid goes through MaybeNumber.
    /// </summary>
    public JsonTrackCall? CreateAssociateTrack(
        string? attribute,
        string? value1,
        Taxonomy? taxonomy,
        long? value2,
        long? value3,
        string? value4,
        DateTime? clientDeviceTs,
        Snid? overrideSnid,
        Qid? qid) =>
        !IsSet(attribute, "attribute") ? null : Call(TrackApi.LogAssociate, new JsonFragment()
            .With("attribute", attribute)
            .With("value1", value1)
            .At(clientDeviceTs)
            .With(taxonomy)
            .Maybe("value2", value2)
            .Maybe("value3", value3)
            .Maybe("value4", value4)
            .Maybe("overrideSnid", Text(overrideSnid))
            .MaybeNumber("qid", qid));

    /// <param name="encryptFields">The members that the service keeps encrypted.</param>
    public JsonTrackCall? CreateEncryptAssociateTrack(
        IReadOnlyList<string>? encryptFields,
        string? key,
        string? value,
        Taxonomy? taxonomy,
        long? value3,
        string? value4,
        DateTime? clientDeviceTs,
        Snid? overrideSnid,
        Qid? qid) =>
        !Preconditions.True(encryptFields is { Count: > 0 } && encryptFields.All(EncryptedFields.Contains), "invalid encryptFields array") ||
        !IsSet(key, "key") ||
        !IsSet(value, "value")
            ? null
            : Call(TrackApi.LogEncryptAssociate, new JsonFragment()
                .Maybe("encryptFields", encryptFields)
                .With("key", key)
                .With("value", value)
                .At(clientDeviceTs)
                .With(taxonomy)
                .Maybe("value3", value3)
                .Maybe("value4", value4)
                .Maybe("overrideSnid", Text(overrideSnid))
                .MaybeNumber("qid", qid));

    /// <summary>
    /// Both arguments are required by their types, so there is nothing to check. The earlier
    /// network travels as a number in "value2" and the earlier account as text in "value3".
    /// </summary>
    public JsonTrackCall? CreateSocialNetworkTransitionTrack(Snid priorSnid, Qid priorQid, DateTime? clientDeviceTs) =>
        Call(TrackApi.LogSocialNetworkTransition, new JsonFragment()
            .At(clientDeviceTs)
            .With("value2", (int)priorSnid)
            .With("value3", priorQid.ToString()));

    /// <summary>
    /// Only userAgent is required. The browser, version and system are taken as given and are not
    /// worked out from it.
    /// </summary>
    public JsonTrackCall? CreateUserAgentTrack(
        string? userAgent, string? browser, string? version, string? os, string? locale, DateTime? clientDeviceTs) =>
        !IsSet(userAgent, "userAgent") ? null : Call(TrackApi.LogUserAgent, new JsonFragment()
            .With("userAgent", userAgent)
            .At(clientDeviceTs)
            .Maybe("browser", browser)
            .Maybe("version", version)
            .Maybe("os", os)
            .Maybe("locale", locale));

    /// <summary>
    /// The Create methods end here. Only the TrackType text goes into the call, not the TrackApi
    /// itself; TrackApi.TrackApiByType finds the kind again from that text.
    /// </summary>
    private static JsonTrackCall Call(TrackApi api, JsonFragment json) => new(json, api.TrackType);

    /// <summary>
    /// For an unset value this relies on Preconditions.True to report the failure and hand back the
    /// false it was given. The message is put together only then, for example
    /// "!string.IsNullOrEmpty(counter)". A value of blanks alone counts as set.
    /// </summary>
    private static bool IsSet(string? value, string name) => !string.IsNullOrEmpty(value) || Preconditions.True(false, $"!string.IsNullOrEmpty({name})");

    /// <summary>
    /// Gives the number of the network and not its name. A null network stays null, while one whose
    /// number is 0 gives "0".
    /// </summary>
    private static string? Text(Snid? snid) => ((int?)snid)?.ToString(CultureInfo.InvariantCulture);
}
