namespace Spirefold;

public sealed partial class QTween
{
    /// <summary>What a tween moves.</summary>
    public enum TweenType
    {
        None,
        Position,
        LocalPosition,
        Scale,
        Path,
        PathLocal,
        PathX,
        PathZ,
        PositionX,
        PositionY,
        PositionZ,
        LocalPositionX,
        LocalPositionY,
        Rotate,
        LocalRotate,
        AnchoredPosition,
        AnchoredPositionX,
        AnchoredPositionY,
        ImageColor,
        TextColor,
        Alpha,
    }
}
