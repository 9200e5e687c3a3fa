using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>How often the player came, and when last.</summary>
public sealed class SessionInfo
{
    public Observable<int> SessionCount { get; } = new();

    public Observable<DateTimeOffset> SessionTimestamp { get; } = new();

    public void Serialize(JsonTextWriter json)
    {
        json.Key("SessionCount").Value(SessionCount.Value);
        PlayerBlob.WriteDate(json.Key("SessionTimestamp"), SessionTimestamp.Value);
    }

    public void Deserialize(IReadOnlyDictionary<string, object?> json)
    {
        SessionCount.Value = PlayerBlob.ExtractInt(json, "SessionCount") ?? 0;
        SessionTimestamp.Value = PlayerBlob.ExtractDateTimeOffset(json, "SessionTimestamp") ?? default;
    }

    public void CopyFrom(SessionInfo source)
    {
        SessionCount.Value = source.SessionCount.Value;
        SessionTimestamp.Value = source.SessionTimestamp.Value;
    }

    public int ComputeChecksum(string fieldName, OperationLog? operationLog)
    {
        var checksum = SessionCount.Value ^ ChecksumHelper.GetChecksum(SessionTimestamp.Value, "", null);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1}", fieldName, checksum);
        return checksum;
    }
}
