namespace Spirefold.Authoring;

/// <summary>The points that one advisor's projects cost.</summary>
internal sealed record PointKind(string Id, ProtoFeature Feature, string Color);
