using Quarn.Core.QLogger;
using Quarn.Core.Tasks;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>For developers: drops every ball on a game's board, writes what they bring, and closes. No screen leads here.</summary>
public sealed class MinigameSimulationController : DialogController
{
    private readonly string minigameId;

    private MinigameSimulationController(string minigameId) => this.minigameId = minigameId;

    public override ToDoList.Priority Priority => ToDoList.Priority.MINIGAME;

    public override RecordName<ProtoPrefab> ID => new(minigameId);

    protected override string? PrefabPath => Game?.PrefabPath;

    private ProtoMinigame? Game => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoMinigame>(minigameId);

    public static void Show(string minigameId) => ToDoList.Add(new MinigameSimulationController(minigameId));

    /// <summary>Where the report is written.</summary>
    public static string GetReportPath(string minigameId) => Path.Combine(DataFolder.Path, $"{minigameId}.csv");

    /// <summary>It closes by itself.</summary>
    public override bool OnBackButton() => true;

    public void Collect() => Close();

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<MinigamePachinko>(go, game =>
        {
            var board = game.MakeBoard();

            // Nobody plays here.
            game.DestroyNow();
            Simulate(board).LogExceptions();
        });
    }

    private async Task Simulate(PachinkoBoard board)
    {
        try
        {
            var path = GetReportPath(minigameId);
            await TaskUtil.RunOnWorker(() => File.WriteAllText(path, PachinkoReport.Emit(board, MinigamePachinkoSimulation.Run(board), Game?.MinimumLuckyRewards ?? 0)));
            Log<MinigameSimulationController>.Info("Every drop of {0} stands in {1}.", minigameId, path);
        }
        finally
        {
            Collect();
        }
    }
}
