namespace Spirefold.Engine;

/// <summary>From where a face is to be seen.</summary>
[Flags]
internal enum FaceUse : byte
{
    /// <summary>It takes light from its neighbours, and is not drawn.</summary>
    Never = 0,
    Near = 1,
    Far = 2,
    Farthest = 4,
    Distant = Far | Farthest,
    Always = Near | Distant,
}
