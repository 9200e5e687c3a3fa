namespace Spirefold.Engine;

/// <summary>What the 3D view may cost. It changes how fine things look, never what is there.</summary>
public static class DrawingQuality
{
    public const int UsualShadowTexels = 2048;

    private const int FewestTexels = 256;
    private const int MostTexels = 8192;

    /// <summary>Along a side of the map of the sun's shadows. A new value waits until the map is drawn anew anyway, so nobody sees it change.</summary>
    public static int ShadowTexels
    {
        get;
        set => field = Math.Clamp(value, FewestTexels, MostTexels);
    } = UsualShadowTexels;

    /// <summary>
    /// How many times larger than usual a model must appear to keep its details. 1 leaves out only what is too small to see; 2 lets go of
    /// window frames at half the distance. Corners of triangles are what the processor takes longest for when there is no graphics card.
    /// </summary>
    public static float DetailThreshold
    {
        get;
        set => field = float.IsFinite(value) ? Math.Clamp(value, 1, 10) : 1;
    } = 1;

    internal static void Restart() => (ShadowTexels, DetailThreshold) = (UsualShadowTexels, 1);
}
