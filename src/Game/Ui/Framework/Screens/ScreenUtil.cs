/*
 * Answers questions about the screen's density, size and shape, sets its resolution and tells
 * subscribers of the change. The shape names come from a list of tests tried in order, most of
 * which compare width divided by height with a target and a tolerance; some ranges overlap, so the
 * order decides. UIHelper raises the event too, because it calls Screen.SetResolution directly and
 * has to announce the change on its own.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Facts of the screen, and the names that layouts have for its shape.</summary>
public static class ScreenUtil
{
    public const int kValidMinDPI = 25;
    public const int kValidMaxDPI = 1000;
    public const int kDefaultDPI = 150;

    // The first that matches gives the name.
    private static readonly (string Name, Func<float, bool> Matches)[] Shapes =
    [
        ("4_3", IsAspectRatio_4_3), ("3_2", IsAspectRatio_3_2), ("16_9", IsAspectRatio_16_9), ("16_10", IsAspectRatio_16_10),
        ("2_1", IsAspectRatio_2_1), ("3_4", IsAspectRatio_3_4), ("2_3", IsAspectRatio_2_3), ("9_16", IsAspectRatio_9_16),
        ("10_16", IsAspectRatio_10_16), ("9_18", IsAspectRatioLessThan_9_18), ("1_2", IsAspectRatio_1_2), ("4_3", static r => r > 1),
    ];

    private static readonly PerHost<Action?> resolutionChanged = new(static () => null);

    /// <summary>The city's view has another resolution.</summary>
    public static event Action? OnScreenResolutionChanged
    {
        add => resolutionChanged.Value += value;
        remove => resolutionChanged.Value -= value;
    }

    public static void RaiseScreenResolutionChanged() => resolutionChanged.Value?.Invoke();

    /// <summary>
    /// Both limits count as valid, and anything outside them gives 150. A reported density of 0
    /// would otherwise make the size in inches infinite.
    /// </summary>
    public static float GetScreenDPI() => Screen.Density is >= kValidMinDPI and <= kValidMaxDPI ? Screen.Density : kDefaultDPI;

    /// <summary>The diagonal.</summary>
    public static float GetScreenSizeInInches() => Resolution.Current.Diagonal / GetScreenDPI();

    public static bool IsPortrait() => Screen.IsPortrait;

    public static int ActualScreenPixelWidth() => Screen.Width;

    public static int ActualScreenPixelHeight() => Screen.Height;

    /// <summary>In either order: the larger one lies along the longer side.</summary>
    public static void SetResolution(int resolutionA, int resolutionB)
    {
        var (low, high) = (Math.Min(resolutionA, resolutionB), Math.Max(resolutionA, resolutionB));
        // With 1920 and 1080, a portrait screen gets 1080 by 1920 and a landscape one 1920 by
        // 1080.
        var (width, height) = IsPortrait() ? (low, high) : (high, low);
        Screen.SetResolution(width, height);
        RaiseScreenResolutionChanged();
    }

    public static bool IsAspectRatio_4_3(float ratio) => IsNear(ratio, 4 / 3f, 0.01f);

    public static bool IsAspectRatio_3_2(float ratio) => IsNear(ratio, 1.5f, 0.01f);

    public static bool IsAspectRatio_16_9(float ratio) => IsNear(ratio, 16 / 9f, 0.01f);

    public static bool IsAspectRatio_16_10(float ratio) => IsNear(ratio, 1.6f, 0.08f);

    public static bool IsAspectRatio_2_1(float ratio) => IsNear(ratio, 2, 0.17f);

    public static bool IsAspectRatio_3_4(float ratio) => IsNear(ratio, 0.75f, 0.01f);

    public static bool IsAspectRatio_2_3(float ratio) => IsNear(ratio, 2 / 3f, 0.01f);

    public static bool IsAspectRatio_9_16(float ratio) => IsNear(ratio, 0.5625f, 0.01f);

    /// <summary>
    /// Reaches from 0.545 to 0.705 and so covers 2_3 and 9_16 too, which must be tested before it.
    /// </summary>
    public static bool IsAspectRatio_10_16(float ratio) => IsNear(ratio, 0.625f, 0.08f);

    public static bool IsAspectRatio_1_2(float ratio) => IsNear(ratio, 0.5f, 0.04f);

    /// <summary>
    /// Tested before 1_2, so that name is left only for ratios above 0.5 and below 0.54.
    /// </summary>
    public static bool IsAspectRatioLessThan_9_18(float ratio) => ratio <= 0.5f;

    /// <summary>
    /// A ratio of 2.3 passes only the last test and becomes 4_3. Without a match, as for 0.8 or
    /// exactly 1, Find returns an empty tuple whose Name is null, which leads to 3_4.
    /// </summary>
    public static string KeyNameForAspectRatio(float aspectRatio) =>
        Array.Find(Shapes, s => s.Matches(aspectRatio)).Name ?? "3_4";

    private static bool IsNear(float ratio, float target, float tolerance) => MathF.Abs(ratio - target) < tolerance;
}
