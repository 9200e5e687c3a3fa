namespace Spirefold;

/// <summary>How somebody keeps to the roads.</summary>
/// <param name="Shapes">How to turn back.</param>
/// <param name="Lane">How far to the right of the middle of the road.</param>
/// <param name="Length">Of the body: its front and its back follow the way, each by itself.</param>
/// <param name="IsOnFoot">Who walks turns on the spot, and so crosses streets where one should.</param>
public sealed record RouteStyle(RouteShapesAsset Shapes, float Acceleration, float MaxSpeed, float Lane, float Length, bool IsOnFoot);
