using System.Numerics;

namespace Spirefold.Engine;

/// <param name="First">Its first point; they run clockwise, seen from the front.</param>
/// <param name="Slot">The material that draws it.</param>
internal readonly record struct DraftFace(int First, int Count, Vector3 Normal, Paint Paint, int Slot, byte Joint, FaceUse Use);
