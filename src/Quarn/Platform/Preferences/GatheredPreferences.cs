using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Quarn.Core.Util;
using Spirefold.Engine;

namespace Quarn.Core.EngineUtil;

/// <summary>
/// The engine's preferences for those who save often and mustn't hold up a frame: a worker writes what was saved within a second, all together.
/// The end of the program writes the rest.
/// </summary>
public sealed class GatheredPreferences : EnginePreferences
{
    private static readonly TimeSpan Delay = TimeSpan.FromSeconds(1);

    private int isWaiting;

    public override void Save()
    {
        if (Interlocked.Exchange(ref isWaiting, 1) == 0)
        {
            _ = SaveLater();
        }
    }

    private async Task SaveLater()
    {
        await TaskUtil.Delay(Delay);
        Interlocked.Exchange(ref isWaiting, 0);
        await TaskUtil.RunOnWorker(Write);
    }

    private void Write()
    {
        try
        {
            base.Save();
        }
        catch (PreferencesException exception)
        {
            Log<GatheredPreferences>.Error(exception, "Saved preferences were not written. The next save tries again.");
        }
    }
}
