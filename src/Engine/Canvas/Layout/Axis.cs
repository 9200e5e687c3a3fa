/*
 * Names the direction a layout step works on; CanvasLayout arranges widths before heights.
 */
namespace Spirefold.Engine;

public enum Axis
{
    Horizontal,
    Vertical,
}
