namespace Spirefold;

// How many people live in the city, and the rank that they are on the way to.
public sealed partial class UIRootViewModel
{
    private static readonly RecordName<ProtoPopulationMilestones> CityPopulation = new("city1_population");

    // Up to that number: what it is divided by, how it is written, and the text around it.
    private static readonly (long Limit, float Unit, string Format, TextName Text)[] PopulationFormats =
    [
        (10_000, 1, "N0", new("Dialogs", "Num")),
        (100_000, 1_000, "N1", new("Dialogs", "NumThousands")),
        (1_000_000, 1_000, "N0", new("Dialogs", "NumThousands")),
        (10_000_000, 1_000_000, "N2", new("Dialogs", "NumMillions")),
        (100_000_000, 1_000_000, "N1", new("Dialogs", "NumMillions")),
        (1_000_000_000, 1_000_000, "N0", new("Dialogs", "NumMillions")),
        (long.MaxValue, 1_000_000_000, "N2", new("Dialogs", "NumBillions")),
    ];

    private bool _busyPopTransaction;

    public int GetPopulation => Board?.Population.Value ?? 0;

    /// <summary>Short, as in 12.5K.</summary>
    public string PopulationString => ToText(GetPopulation);

    /// <summary>The way from the reached rank to the next, up to 1; below 0 when people have left since.</summary>
    public float PopulationMilestoneRatio =>
        Ranks is var (reached, next) ? Math.Min(1, (float)(GetPopulation - reached.Population) / (next.Population - reached.Population)) : 0;

    /// <summary>The next rank only waits for a tap. A neighbour's people don't count for it.</summary>
    public bool MeetsPopultationThreshold => Board?.Visiting == false && Ranks is var (_, next) && GetPopulation >= next.Population;

    /// <summary>The reached one and the next; null at the last.</summary>
    internal static (ProtoPopulationMilestoneData Reached, ProtoPopulationMilestoneData Next)? Ranks
    {
        get
        {
            var index = Blob.PopulationMilestoneIndex.Value;
            return CityPopulation.In(ModelRoot.Instance.ProtoDB)?.Milestones is { } all && index + 1 < all.Length ? (all[index], all[index + 1]) : null;
        }
    }

    public void OnPopulationPressed()
    {
        if (_busyPopTransaction)
        {
            return;
        }

        StatManager.TrackCount("hud_click", "population", "view", null, null, Score, 1);
        if (MeetsPopultationThreshold)
        {
            AdvancePopulation().LogExceptions();
        }
        else
        {
            PopulationInfoDialogController.Show();
        }
    }

    internal static string ToText(int population)
    {
        var (_, unit, format, text) = Array.Find(PopulationFormats, f => population < f.Limit);
        var number = (population / unit).ToString(format, ClientPackages.Instance.Localization.LocaleSelector.CurrentLocale.Culture);
        return GameHelper.T2(text, "num", number);
    }

    private void FollowPopulation(GameboardModel board)
    {
        subscriptions.Follow(board.Population, OnPopulationChanged);
        subscriptions.Add(() => Blob.Citizens.CollectionModified += OnCitizensChanged, () => Blob.Citizens.CollectionModified -= OnCitizensChanged);
    }

    private void OnPopulationChanged() =>
        Notify([nameof(GetPopulation), nameof(MeetsPopultationThreshold), nameof(PopulationMilestoneRatio), nameof(PopulationString)]);

    private async Task AdvancePopulation()
    {
        _busyPopTransaction = true;
        try
        {
            var board = GameboardModel.Instance;
            using var receipt = new Receipt(TransactionSystem.AdvancePopulation.RewardSource);
            var commit = await board.BankThenCommitAsync(now => new AdvancePopulation(board.CityId.Value, now));
            if (commit.ResultType == CommitResultType.Success)
            {
                Notify([nameof(MeetsPopultationThreshold), nameof(PopulationMilestoneRatio)]);
                ProjectCompleteDialogController.ShowTitle(receipt.Amounts);
            }
        }
        finally
        {
            _busyPopTransaction = false;
        }
    }

    /// <summary>Introduces a hero who has just come, once.</summary>
    private void OnCitizensChanged(object? sender, ObservableList<CitizenData>.ModifiedEventArgs change)
    {
        if (LocalPlayerInfo.Instance.IsLoaded.Value
            && change.SingleItem is { Level: 0, Xp: 0, Id: var id }
            && !ToDoList.HasController<ProjectCompleteDialogController>(c => c.DiscoveryId == id))
        {
            ProjectCompleteDialogController.Show(ProjectCompleteDialogController.AnnouncementType.CitizenDiscovered, id);
        }
    }
}
