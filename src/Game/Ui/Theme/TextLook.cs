using Spirefold.Engine;

namespace Spirefold;

public readonly record struct TextLook(float Size, FontWeight Weight, Color Color);
