using Quarn.Core.QLogger;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Track;

/// <summary>Without a tracking service, what would be counted goes to the log.</summary>
public sealed class TrackPackageLogged : TrackPackageBase
{
    public override TrackServiceBase Service { get; } = new LoggedService();

    private sealed class LoggedService : TrackServiceBase
    {
        public override Task<Result> LogCount(
            string? counter, long? value, Taxonomy? taxonomy, string? attribute, bool? sampleByUser, double? sampleRate, DateTime? overrideFromTime, string? overrideAppId) =>
            Report("count {0} {1} {2}", counter, value, taxonomy);

        public override Task<Result> LogEvent(TrackEventBase trackEvent) => Report("event {0}", trackEvent);

        public override Task<Result> LogMessage(
            IReadOnlyList<Qid> toQidList,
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
            Core.Platform.ClientId? overrideToClientId,
            int? overrideToGameId,
            Snid? overrideToSnid,
            string? status) => Report("message on {0}: {1}", channel, status);

        public override Task<Result> LogMilestone(string milestone, string value, DateTime? clientDeviceTs) => Report("milestone {0} {1}", milestone, value);

        private static Task<Result> Report(string message, params object?[] details)
        {
            Log<TrackPackageLogged>.DebugParams(message, details);
            return Task.FromResult(Result.Success());
        }
    }
}
