namespace Spirefold;

// What the player can do for a project: complete it, or buy its last points.
public sealed partial class EnhancementContentViewModel
{
    private const float LeastShareOfScore = 0.05f;

    private static readonly TextName NotEnoughCoins = new(Dialogs, "NotEnoughCoinFlyoff");

    // Null until the page asks for them, since a search goes over the whole city.
    private (int Tile, int Gain, int Price)? bestMerge;
    private (ProtoBuilding? Building, int Gain)? bestStored;
    private (int Gain, int Price)? bestCrate;
    private (int Tile, ProtoLootPack? Crate, int Gain, int Price)? dearer;
    private (bool IsFound, CityStep? Step) earner;

    public bool CanRushProject => project is not null && !MeetsEPRequirements && GrantHelper.IsFeatureUnlocked(Blob, ProtoFeature.RushProject);

    /// <summary>Five at most are bought at once.</summary>
    public int RushPoints => schedule.CurrentChoice(Blob) is { } choice ? RushProject.CalculatePoints(Blob, schedule!, choice) : 0;

    public int RushCost => RushProject.CalculateGoldCost(RushPoints);

    private static int Coins => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount();

    /// <summary>Nothing but city score is missing, and a single merge brings a good part of that.</summary>
    public bool CanMergeForScore => DoesHelp(ScoreOfBestMerge) && ScoreOfBestMerge >= ScoreOfStored;

    /// <summary>The same, and a building in the storage brings more than any merge that can be paid.</summary>
    public bool CanBuildForScore => DoesHelp(ScoreOfStored) && !CanMergeForScore;

    /// <summary>A merge that the player can't pay yet brings more than anything that can be done at once.</summary>
    public bool CanSaveForMerge => DoesHelp(ScoreOfDearer) && Dearer.Crate is null;

    /// <summary>The same of a crate.</summary>
    public bool CanSaveForCrate => DoesHelp(ScoreOfDearer) && Dearer.Crate is not null;

    /// <summary>Only coins are missing, and somebody pays some at once.</summary>
    public bool CanEarnCoins => (CanSaveForMerge || CanSaveForCrate) && !CanTakeLand && !CanMergeForScore && !CanBuildForScore && !CanBuyForScore && Earner is not null;

    /// <summary>The player has nothing that would help, but the coins for a crate that does.</summary>
    public bool CanBuyForScore => DoesHelp(ScoreOfCrate) && !CanMergeForScore && !CanBuildForScore;

    /// <summary>New land waits, with something to put on it or no merge to do instead, and nothing that can be done at once brings a good part.</summary>
    public bool CanTakeLand => LacksOnlyScore && !isPreviewing && MostAtOnce < GoodPart
        && (ScoreOfBestMerge == 0 || Blob.BuildingStorage.GetEntryCount() > 0) && GameboardModel.Instance.Land.FindOffer() is not null;

    /// <summary>City score is missing, and nothing is known that would bring it.</summary>
    public bool CanAskForScore => !MeetsCityScoreRequirements && !CanTakeLand && !CanMergeForScore && !CanBuildForScore && !CanSaveForMerge && !CanSaveForCrate && !CanBuyForScore;

    /// <summary>Also where nothing else is left to do.</summary>
    public bool CanSeeCrates => CanBuyForScore || (CanAskForScore && LacksOnlyScore && !isPreviewing);

    /// <summary>0 where it wouldn't help.</summary>
    public int ScoreOfBestMerge => BestMerge.Gain;

    public int PriceOfBestMerge => BestMerge.Price;

    /// <summary>Whom it takes.</summary>
    public string NamesOfBestMerge => NamePair(BestMerge.Tile);

    /// <summary>What to save for: the buildings that merge, or the crate.</summary>
    public string NamesOfDearer => Dearer.Crate is { } crate ? GameHelper.NameOf(crate.Name) : NamePair(Dearer.Tile);

    /// <summary>Without luck.</summary>
    public int ScoreOfDearer => Dearer.Gain;

    public int CoinsToDearer => Math.Max(0, Dearer.Price - Coins);

    /// <summary>In words.</summary>
    public string WaitForDearer => GameHelper.LocalizedDuration(ScoreOutlook.GetWaitFor(Dearer.Price), 2);

    /// <summary>Who pays coins at once, in words.</summary>
    public string WordsOfEarner => Earner is { } step ? GameHelper.T2(step.Goal, "num", GameHelper.FormatNumber(step.Amount)) : "";

    public int ScoreOfStored => BestStored.Gain;

    /// <summary>Without luck.</summary>
    public int ScoreOfCrate => BestCrate.Gain;

    public int PriceOfCrate => BestCrate.Price;

    public string NameOfStored => GameHelper.NameOf(BestStored.Building?.Name);

    private bool LacksOnlyScore => project is not null && MeetsEPRequirements && !MeetsCityScoreRequirements;

    private (int Tile, int Gain, int Price) BestMerge => LacksOnlyScore ? bestMerge ??= ScoreOutlook.FindBestPaidMerge() : default;

    private (ProtoBuilding? Building, int Gain) BestStored =>
        LacksOnlyScore ? bestStored ??= ScoreOutlook.FindBestStored() ?? default : default;

    private (int Gain, int Price) BestCrate => LacksOnlyScore ? bestCrate ??= ScoreOutlook.FindBestCrate(MissingScore, GoodPart) : default;

    private (int Tile, ProtoLootPack? Crate, int Gain, int Price) Dearer => LacksOnlyScore ? dearer ??= FindDearer() : default;

    private CityStep? Earner => (earner = earner.IsFound ? earner : (true, CityStep.FindCoins())).Step;

    private int MissingScore => CityScoreMax - CityScoreCurrent;

    /// <summary>A cottage is no help where thousands are missing.</summary>
    private int GoodPart => Math.Max(1, (int)MathF.Ceiling(LeastShareOfScore * MissingScore));

    private int MostAtOnce => Math.Max(ScoreOfBestMerge, Math.Max(ScoreOfStored, ScoreOfCrate));

    /// <summary>Where no good part is to be had, now or later, and no land, the best of what can be done now is one.</summary>
    private int LeastHelp =>
        CanTakeLand || Math.Max(MostAtOnce, ScoreOfDearer) >= GoodPart ? GoodPart : Math.Max(1, MostAtOnce);

    /// <summary>Makes the merge that raises the city's score most, at the price that is shown, where the player sees it.</summary>
    public void MakeBestMerge()
    {
        if (BestMerge is { Gain: > 0, Tile: var tile })
        {
            CloseDialog();
            MergeController.MergeTile(tile);
        }
    }

    /// <summary>Offers the building out of the storage that raises the city's score most.</summary>
    public void ShowBestStored()
    {
        if (ScoreOutlook.FindBestStored() is { } stored)
        {
            CloseDialog();
            MergeController.ShowStored(stored.Building.id);
        }
    }

    /// <summary>Leads to the sign of the land that waits.</summary>
    public void ShowLand()
    {
        if (GameboardModel.Instance.Land.FindOffer() is { } sign)
        {
            CloseDialog();
            CameraMoves.ShowSign(sign);
        }
    }

    public void ShowCrates()
    {
        CloseDialog();
        StorePanelController.Show(null, ProtoStoreEntry.SectionType.LootPacks, StorePanelController.OpenSource.ShopHud);
    }

    /// <summary>Leads to whoever pays coins at once.</summary>
    public void EarnCoins() => Earner?.Go();

    public void TryCompleteProject()
    {
        if (MeetsAllRequirements)
        {
            CompleteProject(project!).LogExceptions();
        }
    }

    public void TryRushProject()
    {
        if (RushPoints <= 0)
        {
            return;
        }

        if (RushCost > Coins)
        {
            TempDisabledBuyButtonPressed();
            OutOfCoinDialogController.Show(RushCost - Coins, null);
            return;
        }

        RushPointsOf(project!).LogExceptions();
    }

    /// <summary>Says why nothing happens.</summary>
    public void TempDisabledBuyButtonPressed()
    {
        if (CantAffordFlyOffTransform is { Parent: { } place } anchor && GameHelper.AddChild(place.SceneObject, CantAffordFlyOffPrefab) is { } flyOff)
        {
            flyOff.Transform.Position = anchor.Position;
            flyOff.GetBelow<FlyoffTextSimple>()?.Initialize(NotEnoughCoins.Key, 0);
        }
    }

    private static string NamePair(int tile) =>
        new[] { new ProtoGrantEntry { GrantType = ProtoGrantItemType.Building, Id = GameboardModel.Instance.Get(tile)?.Id, Amount = 2 } }.NameBuildings();

    private bool DoesHelp(int score) => LacksOnlyScore && !isPreviewing && score >= LeastHelp;

    private (int Tile, ProtoLootPack? Crate, int Gain, int Price) FindDearer() =>
        MostAtOnce >= MissingScore ? default
        : ScoreOutlook.FindWorthSaving(MissingScore, Math.Max(GoodPart, MostAtOnce + 1)) is { Gain: > 0 } good ? good
        : ScoreOutlook.FindWorthSaving(MissingScore, MostAtOnce + 1);

    private void ForgetScoreOutlook() => (bestMerge, bestStored, bestCrate, dearer, earner) = (null, null, null, null, default);

    private static void Track(string counter, string kingdom, string phylum, ProtoProject of, int value) =>
        StatManager.TrackCount(counter, kingdom, phylum, of.ProjectScheduleId, of.id, ModelRoot.Instance.CityScoreText, value);

    private async Task CompleteProject(ProtoProject completed)
    {
        using var receipt = new Receipt(ProjectScheduleId);
        var commit = await GameboardModel.Instance.BankThenCommitAsync(now => new CompleteProject(ProjectScheduleId, completed.id, now));
        if (commit.ResultType != CommitResultType.Success)
        {
            return;
        }

        Track("hud_click", "project", "complete", completed, 1);
        if (dialog != null)
        {
            dialog.CloseDialog();
            ProjectCompleteDialogController.Show(completed, receipt.Amounts);
        }
    }

    private async Task RushPointsOf(ProtoProject rushed)
    {
        var commit = await GameboardModel.Instance.BankThenCommitAsync(now => new RushProject(ProjectScheduleId, rushed.id, now));
        if (commit.ResultType == CommitResultType.Success)
        {
            RushVfx?.Play();
            Track("project", "point", "rush", rushed, CityScoreMax);
        }
    }
}
