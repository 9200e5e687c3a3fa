using System.Runtime.CompilerServices;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>Screen facts that never throw: 0 stands for one that can't be had.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class ScreenInfo
{
    public static int Width => Ask(static () => Screen.Width);

    public static int Height => Ask(static () => Screen.Height);

    public static float Dpi => Ask(static () => Screen.Density);

    private static T Ask<T>(Func<T> query, [CallerMemberName] string member = "")
        where T : struct
    {
        try
        {
            return query();
        }
        catch (Exception e)
        {
            Log<ScreenInfoLog>.Error(e, "ScreenInfo.{0} threw an exception.", member);
            return default;
        }
    }
}

/// <summary>Names the logger of <see cref="ScreenInfo"/>.</summary>
public sealed class ScreenInfoLog;
