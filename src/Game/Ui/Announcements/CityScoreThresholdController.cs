using Spirefold.Engine;

namespace Spirefold;

/// <summary>Announces that the city has reached a score, and what that opens.</summary>
public sealed class CityScoreThresholdController : DialogController
{
    private static readonly RecordName<ProtoPrefab> CityScoreThreshold = new("CityScoreThreshold");

    private CityScoreThresholdController()
    {
    }

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => CityScoreThreshold;

    public required string LocPackage { get; init; }

    public required string? LocKey { get; init; }

    public required string CityScoreKey { get; init; }

    /// <summary>A line for each thing that opens.</summary>
    public required IEnumerable<string> GetContents { get; init; }

    public static void Show(string locPackage, string? locKey, string cityScoreKey, IEnumerable<string> contentKeys) =>
        ToDoList.Add(new CityScoreThresholdController { LocPackage = locPackage, LocKey = locKey, CityScoreKey = cityScoreKey, GetContents = contentKeys });

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<CityScoreThresholdViewModel>(go, viewModel => viewModel.Initialize(this));
    }
}
