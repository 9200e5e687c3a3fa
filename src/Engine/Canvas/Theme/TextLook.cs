/*
 * Groups size, weight and colour into one immutable value, compared by content.
 */
namespace Spirefold.Engine;

public readonly record struct TextLook(float Size, FontWeight Weight, Color Color);
