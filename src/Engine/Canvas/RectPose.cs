using System.Numerics;

namespace Spirefold.Engine;

/// <summary>All that decides size and place of a <see cref="CanvasRect"/>.</summary>
internal readonly record struct RectPose(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 AnchoredPosition, Vector2 SizeDelta);
