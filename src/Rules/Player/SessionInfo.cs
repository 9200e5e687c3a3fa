/*
 * Keeps a visit count and a time as observables marked Saved, and leaves writing, reading and
 * copying to WriteSavedBody, ReadSaved and CopySaved.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;

namespace Spirefold;

/// <summary>How often the player came, and when last.</summary>
public sealed partial class SessionInfo
{
    [Saved("SessionCount")] public Observable<int> SessionCount { get; } = new();

    [Saved("SessionTimestamp")] public Observable<DateTimeOffset> SessionTimestamp { get; } = new();

    public void Serialize(JsonTextWriter json) => WriteSavedBody(json);

    public void Deserialize(IReadOnlyDictionary<string, object?> json) => ReadSaved(json);

    public void CopyFrom(SessionInfo source) => CopySaved(source);

    /// <summary>
    /// fieldName goes only into the log line, so neither it nor a null log changes the checksum.
    /// </summary>
    public int ComputeChecksum(string fieldName, OperationLog? operationLog)
    {
        var checksum = GetSavedChecksum(null);
        operationLog?.AppendLineFormat(LogLevel.Info, "Checksum: {0}: {1}", fieldName, checksum);
        return checksum;
    }
}
