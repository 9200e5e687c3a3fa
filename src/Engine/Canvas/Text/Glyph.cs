/*
 * Joins a glyph's number and advance in ems to its shape.
 */
namespace Spirefold.Engine;

internal sealed record Glyph(int Index, float Advance, AtlasShape Shape);
