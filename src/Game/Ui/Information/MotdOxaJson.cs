namespace Spirefold;

/// <summary>A message of the day, as the setting tells it. What it doesn't say is null.</summary>
public sealed class MotdOxaJson(IReadOnlyDictionary<string, object?> json)
{
    public string? HeaderText { get; } = PlayerBlob.ExtractString(json, "HeaderTextID");

    public string? BodyText { get; } = PlayerBlob.ExtractString(json, "BodyTextID");

    public string? ButtonText { get; } = PlayerBlob.ExtractString(json, "ButtonTextID");

    public DateTimeOffset? StartTime { get; } = PlayerBlob.ExtractDateTimeOffset(json, "StartTime");

    public DateTimeOffset? EndTime { get; } = PlayerBlob.ExtractDateTimeOffset(json, "EndTime");

    public int? MaxViews { get; } = PlayerBlob.ExtractInt(json, "MaxViews");
}
