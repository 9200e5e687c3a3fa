using Spirefold.Engine;

namespace Spirefold;

/// <summary>What a game's winnings are for, and how many still fit. Points that their projects don't need now are paid in coins.</summary>
public sealed class PointsUse : ViewModelBase
{
    private string id = "";
    private int amount;

    public enum Use
    {
        /// <summary>Coins are for everything.</summary>
        ANY = 0,

        PROJECTS = 1,

        /// <summary>The project doesn't take all of them now.</summary>
        PROJECTS_AND_COINS = 2,

        /// <summary>The player doesn't know the advisor yet.</summary>
        COINS = 3,

        /// <summary>The project takes none of them now.</summary>
        FULL = 4,

        /// <summary>The same, but a task of the season counts them.</summary>
        SEASON = 5,
    }

    public string GetSprite => Database.GetDataByTypeAndId<ProtoCurrency>(id)?.Icon ?? "";

    public string GetTopic => GameHelper.T("Dialogs", Database.GetDataByTypeAndId<ProtoAdvisor>(FindSchedule(id)?.Advisor ?? "")?.Job ?? "");

    public Use GetUse =>
        id == PlayerBlob.CurrencyCoinId ? Use.ANY
        : FindSchedule(id) is { } schedule && ProjectMonitoringSystem.Instance.GetProgress(schedule.id) is { State: ProjectMonitoringSystem.ProjectScheduleState.LOCKED } ? Use.COINS
        : (ProjectMonitoringSystem.Instance.CountMissing(id) > 0, ProjectMonitoringSystem.Instance.CountUseless(id, amount) > 0) switch
        {
            (true, false) => Use.PROJECTS,
            (true, true) => Use.PROJECTS_AND_COINS,
            (false, true) => Use.FULL,
            (false, false) => Use.SEASON,
        };

    /// <summary>How many the project still takes.</summary>
    public string GetNeeded => GameHelper.FormatNumber(ProjectMonitoringSystem.Instance.CountMissing(id));

    private static IProtoDatabase Database => ModelRoot.Instance.ProtoDB;

    /// <summary>Adds a row for coins, and for each currency that projects ask for.</summary>
    /// <param name="anchor">Where the rows lie; null for nowhere.</param>
    /// <param name="template">What each is made of.</param>
    /// <param name="amounts">By currency.</param>
    public static void ShowAll(SceneObject? anchor, SceneObject? template, IEnumerable<KeyValuePair<string, int>> amounts)
    {
        foreach (var (id, amount) in amounts.Where(a => anchor != null && (a.Key == PlayerBlob.CurrencyCoinId || FindSchedule(a.Key) is not null)))
        {
            GameHelper.AddChild(anchor, template)?.Get<PointsUse>()?.Initialize(id, amount);
        }
    }

    private static ProtoProjectSchedule? FindSchedule(string currency) => Database.EnumerateDataByType<ProtoProjectSchedule>().FirstOrDefault(s => s.Currency == currency);

    private void Initialize(string id, int amount)
    {
        (this.id, this.amount) = (id, amount);
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }
}
