/*
 * Keeps the release and time of the last rating request as an immutable value that is read from
 * and written to the player's saved JSON. Read and Serialize share the two key constants, so
 * changing one makes values saved under the old key unreadable.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>When the player was last asked to rate the game, and for which release.</summary>
public readonly record struct AppRatingData(string? ReleaseVersion, DateTimeOffset LastRating) : ISavedRecord
{
    public const string kReleaseVersion = "releaseVersion";
    public const string kLastRatingTimestamp = "lastRatingTimestamp";

    public static AppRatingData Read(object? serializedData)
    {
        var json = PlayerBlob.ToObject(serializedData);
        // A date that can't be extracted becomes the default, the first day of year 1, so
        // LastRating is never null.
        return new AppRatingData(
            PlayerBlob.ExtractString(json, kReleaseVersion),
            PlayerBlob.ExtractDateTimeOffset_LegacyWasUnixMilliseconds(json, kLastRatingTimestamp) ?? default);
    }

    public void Serialize(JsonTextWriter json)
    {
        json.BeginObject();
        json.Key(kReleaseVersion).Value(ReleaseVersion);
        PlayerBlob.WriteDate(json.Key(kLastRatingTimestamp), LastRating);
        json.EndObject();
    }

    public int GetChecksum(string fieldName, OperationLog? operationLog)
    {
        // The parts are computed without a log, so that only the combined checksum is written to
        // it.
        var checksum = ChecksumHelper.GetChecksum(ReleaseVersion, "", null) ^ ChecksumHelper.GetChecksum(LastRating, "", null);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1}", fieldName, checksum);
        return checksum;
    }

    public override string ToString() => $"ReleaseVersion: {ReleaseVersion}, LastRating: {LastRating}";
}
