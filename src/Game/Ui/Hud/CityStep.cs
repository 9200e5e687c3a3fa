namespace Spirefold;

/// <summary>What waits in a city, mostly for a player who has done all quests.</summary>
/// <param name="Goal">With {num} and {thing}.</param>
/// <param name="Amount">How many things.</param>
/// <param name="Thing">The key of what they are called.</param>
/// <param name="Way">How much of it is done, up to 1.</param>
/// <param name="Go">Leads there.</param>
internal sealed record CityStep(TextName Goal, int Amount, string Thing, float Way, Action Go)
{
    private const string Building = "Building";
    private const string Person = "Person";

    // Of the way from one title to the next.
    private const float NearTitle = 0.8f;

    // With room for fewer it isn't worth a visit to the storage.
    private const int FewLots = 3;

    private static readonly TextName CompleteProject = new("Dialogs", "StepProject");
    private static readonly TextName TakeLand = new("Dialogs", "StepLand");
    private static readonly TextName TakeTitle = new("Dialogs", "StepNewTitle");
    private static readonly TextName ReachTitle = new("Dialogs", "StepTitle");
    private static readonly TextName PlaceStored = new("Dialogs", "StepStored");
    private static readonly TextName WinScore = new("Dialogs", "StepScore");

    private static GameboardModel Board => GameboardModel.Instance;

    /// <summary>The first that there is; null when nothing waits.</summary>
    public static CityStep? Find() => FindComplete() ?? FindLand() ?? FindNewTitle() ?? FindTitle() ?? FindStored() ?? FindScore();

    /// <summary>Of the full projects that wait for city score, the one that needs least. Its page says what brings that.</summary>
    public static CityStep? FindScore()
    {
        var nearest = ProjectMonitoringSystem.Instance.Projects.Values
            .Where(static p => p is { Project: not null, MeetsPointsRequirement: true, MeetsCityScoreRequirement: false, State: not ProjectMonitoringSystem.ProjectScheduleState.LOCKED })
            .MinBy(static p => p.Project!.CityScore);
        return nearest is { Project.CityScore: var needed, CityScore: var score }
            ? new(WinScore, needed - score, Building, (float)score / needed, () => EnhancementDialogController.Show(nearest.Schedule))
            : null;
    }

    /// <summary>One that only has to be taken.</summary>
    public static CityStep? FindNewTitle() =>
        UIRootViewModel.Instance is { MeetsPopultationThreshold: true } hud ? new(TakeTitle, 1, Person, 1, hud.OnPopulationPressed) : null;

    private static CityStep? FindComplete() =>
        ProjectMonitoringSystem.Instance.Projects.Values.FirstOrDefault(static p => p.State == ProjectMonitoringSystem.ProjectScheduleState.COMPLETE) is { } ready
            ? new(CompleteProject, 1, Building, 1, () => EnhancementDialogController.Show(ready.Schedule))
            : null;

    private static CityStep? FindLand() => Board.Land.FindOffer() is { } sign ? new(TakeLand, 1, Building, 0, () => CameraMoves.ShowSign(sign)) : null;

    private static CityStep? FindTitle()
    {
        if (UIRootViewModel.Ranks is not var (reached, next))
        {
            return null;
        }

        var missing = next.Population - Board.Population.Value;
        var way = 1 - ((float)missing / (next.Population - reached.Population));
        return way >= NearTitle ? new(ReachTitle, missing, Person, way, PopulationInfoDialogController.Show) : null;
    }

    private static CityStep? FindStored() =>
        LocalPlayerInfo.Instance.Blob.BuildingStorage.GetEntryCount() is > 0 and var stored && Board.HasFreeLots(Math.Min(stored, FewLots)) ? new(PlaceStored, stored, Building, 0, MergeController.ShowStorage) : null;
}
