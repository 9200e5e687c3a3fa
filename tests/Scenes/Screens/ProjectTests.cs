using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Engine;
using static Spirefold.ProjectMonitoringSystem;

namespace Spirefold.Scenes;

/// <summary>Projects through the player's hands, in a town of some days.</summary>
public sealed class ProjectTests() : TownTests(PlayedCity.Day4)
{
    [Fact]
    public void ACompletedProjectIsCelebratedAndItsBuildingsWaitInTheStorage()
    {
        var state = FindProject();
        var schedule = state.Schedule;
        Earn(schedule.Currency!, state.Project!.Points - state.Current);
        Host.StepSeconds(0.2);
        Assert.Equal(ProjectScheduleState.COMPLETE, state.State);
        var (completed, stored) = (state.Project, Game.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCount());

        Host.Player.Tap(Eyes.Find($"Project{schedule.Currency}"));
        Host.StepSeconds(1);
        Assert.Equal(schedule.id, Assert.IsType<EnhancementDialogController>(ToDoList.Controller).CurrentFocus);

        Host.Player.Tap(FindOnPage(state, "CompleteProject"));
        Host.StepSeconds(1.5);
        Assert.Equal(completed, Assert.IsType<ProjectCompleteDialogController>(ToDoList.Controller).ProtoData);
        var gifts = completed.RewardGrants!.Where(static g => g.GrantType == ProtoGrantItemType.Building).Sum(static g => g.Amount);
        Assert.Equal(stored + gifts, Game.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCount());
        Assert.NotEqual(completed, state.Project);
        Assert.Equal(0, state.Current);

        UIContext.Instance.DialogRoot1!.GetBelow<ProjectCompleteViewModel>()!.OnButtonPressed();
        Host.StepSeconds(1);
        Assert.IsType<MergeController>(ToDoList.Controller);

        Host.Player.Strike(Key.Escape);
        Host.StepSeconds(1);
        var card = Eyes.Find($"Project{schedule.Currency}");
        Assert.Contains(card.GetAllBelow<Label>(), l => l.Text == card.Get<HUDProjectCardViewModel>()!.ProgressText);
    }

    [Fact]
    public void WhatCanBeCompletedIsShownFullWhileTheGainStillFlies()
    {
        const string House = "BuildingHomeBasic_6";
        PlayedGame.TakeLand(() => Host.StepSeconds(1));
        var state = FindProject();
        var gain = ProtoBuilding.Find(Game.ProtoDB, House)!.CityScore;
        var choice = state.Schedule.CurrentChoice(Game.LocalPlayerInfo.Blob)!;
        (state.Project!.CityScore, choice.CityScore) = (state.CityScore + gain, state.CityScore + gain);
        Earn(state.Schedule.Currency!, state.Project.Points - state.Current - 1);
        Game.GameboardModel.FreezeCityScore();
        var lot = Game.GameboardModel.FindOpenPlacementForBuilding(ProtoBuilding.Find(Game.ProtoDB, House)!, Game.GameboardCameraSystem.FocusPoint.Value);
        Host.Run(() => Authoring.Screens.Gift.Put(lot, new TileData(House, 0) { Spawned = true }));
        Collect(state.Schedule.Currency!, 1);
        Host.StepUntil(() => state.State == ProjectScheduleState.COMPLETE);
        Host.Step();
        var card = Eyes.Find($"Project{state.Schedule.Currency}");
        Assert.Equal(1, card.Get<HUDProjectCardViewModel>()!.SliderProgress);
        Assert.True(Game.GameboardModel.CityScore.Value < state.CityScore);

        // Beside the page the HUD tells the same score, also when the gain arrives.
        Host.Player.Tap(card);
        Host.StepSeconds(1);
        Assert.Equal(state.CityScore, Game.GameboardModel.CityScore.Value);
        Host.StepSeconds(4);
        Assert.Equal(state.CityScore, Game.GameboardModel.CityScore.Value);
        var page = Eyes.Find(state.Schedule.id).Get<EnhancementContentViewModel>()!;
        Assert.True(page.ShowCompleteButton);
        Assert.Equal(page.CityScoreMax, page.CityScoreCurrent);
    }

    /// <summary>Nothing about it changes until the city has grown.</summary>
    [Fact]
    public void WhatWaitsOnlyForCityScoreIsItsPictureAndTheNumber()
    {
        // Or some could be completed.
        Host.Run(static () => Authoring.Screens.Gift.Give(static () => Game.LocalPlayerInfo.Blob.ExtraCityScore.Value -= 60_000));
        Host.StepSeconds(1);
        var cards = Engine.Scenes.FindComponents<HUDProjectCardViewModel>().ToLookup(static c => c.WaitsForCityScore);
        Assert.All(cards[true], static card => Assert.Equal([card.RequiredCityScore], WordsOn(card)));
        Assert.All(cards[false], static card => Assert.Equal([card.ProgressText, $"+{card.CurrencyRate}/h"], WordsOn(card)));
        Assert.True(cards[true].Max(static c => c.RectOf().Width) < 0.7f * cards[false].Min(static c => c.RectOf().Width));

        Host.Player.Tap(cards[true].First().SceneObject);
        Host.StepSeconds(1);
        Assert.Equal(cards[true].First().ProjectScheduleId, Assert.IsType<EnhancementDialogController>(ToDoList.Controller).CurrentFocus);

        static IEnumerable<string> WordsOn(HUDProjectCardViewModel card) => card.SceneObject.GetAllBelow<Label>().Select(static l => l.Text);
    }

    /// <summary>No single merge for coins that are there is enough.</summary>
    [Fact]
    public void AProjectThatLacksOnlyCityScoreLeadsFromMergeToMerge()
    {
        var (blob, state) = (Game.LocalPlayerInfo.Blob, FindProject());
        var (choice, coins) = (state.Schedule.CurrentChoice(blob)!, blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId));
        Host.Run(() => Authoring.Screens.Gift.Give(() => coins.DecrementAmount(coins.GetAmount() - 100_000, null)));
        (state.Project!.CityScore, choice.CityScore) = (state.CityScore + 150, state.CityScore + 150);
        Earn(state.Schedule.Currency!, state.Project.Points);
        Assert.True(ProjectMonitoringSystem.Instance.IsTooMuch(state.Schedule.Currency!, 1));
        Host.StepSeconds(1);
        var card = Eyes.Find($"Project{state.Schedule.Currency}");
        Assert.Equal(["Merge"], card.GetAllBelow<Label>().Select(static l => l.Text));
        Host.Player.Tap(card);
        Host.StepSeconds(1);

        for (var merges = 0; state.State != ProjectScheduleState.COMPLETE; merges++)
        {
            Assert.True(merges < 10);
            Host.Player.Tap(FindOnPage(state, "MergeForScore"));
            Host.StepUntil(static () => ToDoList.Controller is MergeController);
            Host.StepUntil(static () => ToDoList.Controller is EnhancementDialogController);
            Host.StepSeconds(1);
        }

        Host.Player.Tap(FindOnPage(state, "CompleteProject"));
        Host.StepUntil(static () => ToDoList.Controller is ProjectCompleteDialogController);
    }

    [Fact]
    public void ABuildingInTheStorageThatBringsTheScoreIsOfferedAndThenItsCopies()
    {
        PlayedGame.TakeLand(() => Host.StepSeconds(1));
        var state = FindProject();
        var choice = state.Schedule.CurrentChoice(Game.LocalPlayerInfo.Blob)!;
        (state.Project!.CityScore, choice.CityScore) = (state.CityScore + 4_000, state.CityScore + 4_000);
        Host.Run(static () => Authoring.Screens.Gift.Give(static () =>
        {
            Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry("BuildingShop_9"));
            Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry("BuildingShop_9"));
        }));
        Earn(state.Schedule.Currency!, state.Project.Points);
        Host.Player.Tap(Eyes.Find($"Project{state.Schedule.Currency}"));
        Host.StepSeconds(1);

        Host.Player.Tap(FindOnPage(state, "BuildForScore"));
        Host.StepSeconds(2);
        Assert.Equal("BuildingShop_9", MergeHandleViewModel.activeHandle!.Data!.Id);

        // The next lot of this town is far away: the tray waits with the other one.
        MergeHandleViewModel.activeHandle.ConfirmButton();
        Host.StepSeconds(3);
        Assert.Equal(1, Game.LocalPlayerInfo.Blob.BuildingStorage.GetEntryCountForBuilding("BuildingShop_9"));
        Assert.IsType<MergeController>(ToDoList.Controller);
    }

    /// <summary>Two of a kind that the city has none of bring more than their own score.</summary>
    [Fact]
    public void StoredBuildingsCountWithTheirMerge()
    {
        const string Palace = "BuildingHomeMediterranean_7";
        Host.Run(static () => Authoring.Screens.Gift.Give(static () =>
        {
            Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry(Palace));
            Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry(Palace));
        }));
        var missing = (2 * ProtoBuilding.Find(Game.ProtoDB, Palace)!.CityScore) + MergeTiles.GetScoreGain(Game.ProtoDB, Palace, 2);
        Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).LoadData(MergeTiles.GetMergeCost(Game.ProtoDB, Game.LocalPlayerInfo.Blob, Palace, 2), 0, 100_000_000);
        var plan = ScoreOutlook.Newest.FindPlan(missing);
        Assert.Equal((true, StepKind.Build), (plan.IsEnough, plan.Steps[0].Kind));
    }

    /// <summary>It changes neither the city's score nor the storage.</summary>
    [Fact]
    public void StoredHousesFindRoomOnNewLand()
    {
        Assert.Null(StorageOutlook.Find());
        var (land, parcels) = (Game.LocalPlayerInfo.Blob.Cities.Values.First().UnlockedSubdivisions, GameboardModel.Instance.Land.GetActiveSignSubdivisions());
        Host.Run(() => Authoring.Screens.Gift.Give(() => land.UnionWith(parcels.Select(static p => p.id))));
        Assert.NotNull(StorageOutlook.Find());
    }

    /// <summary>Far more than anything brings.</summary>
    [Theory]
    [InlineData(true, "Merge for")]
    [InlineData(false, "coins more, in ")]
    public void AProjectThatLacksMuchCityScoreStillHasANextStep(bool canMerge, string step)
    {
        var (blob, board) = (Game.LocalPlayerInfo.Blob, Game.GameboardModel);
        Host.Run(() => Authoring.Screens.Gift.Give(() =>
        {
            blob.BuildingStorage.RemoveAllEntries();

            // Two that he can pay to merge.
            foreach (var place in board.Buildings.Where(i => GameboardHelper.GetFootprint(board.Get(i)!).IsSingleTile).Take(2).ToArray())
            {
                board.City.Value!.TileDict[place] = new TileData("BuildingHomeBasic_7", place);
            }
        }));

        // No crate can be paid yet.
        foreach (var entry in StoreOffers.Of(ProtoStoreEntry.SectionType.LootPacks).Where(static e => e.CostCurrencyId == PlayerBlob.CurrencyCoinId))
        {
            entry.CostCurrencyAmount = ScoreOutlook.MostCoins;
        }

        foreach (var parcel in Game.ProtoDB.EnumerateDataByType<ProtoSubdivision>())
        {
            parcel.UnlockAmount = int.MaxValue;
        }

        foreach (var building in Game.ProtoDB.EnumerateDataByType<ProtoBuilding>().Where(b => !canMerge && b.ConstructionData is not null))
        {
            building.ConstructionData.UpgradeTo = null;
        }

        var state = FindProject();
        var choice = state.Schedule.CurrentChoice(blob)!;
        (state.Project!.CityScore, choice.CityScore) = (1_000_000, 1_000_000);
        Earn(state.Schedule.Currency!, state.Project.Points);
        Host.Player.Tap(Eyes.Find($"Project{state.Schedule.Currency}"));
        Host.StepSeconds(1);
        Assert.Contains(Eyes.Find(state.Schedule.id).GetAllBelow<Label>().Select(static l => l.Text), l => l.Contains(step, StringComparison.Ordinal));
    }

    [Fact]
    public void WhereOnlyCoinsAreMissingAProjectLeadsToWhoPaysSome()
    {
        var blob = Game.LocalPlayerInfo.Blob;
        var coins = blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        foreach (var parcel in Game.ProtoDB.EnumerateDataByType<ProtoSubdivision>())
        {
            parcel.UnlockAmount = int.MaxValue;
        }

        // A few would be enough for a merge.
        Host.StepUntil(static () => !Game.CitySim.IsRunningAhead);
        Game.CitySim.Pause();
        Host.Run(() => Authoring.Screens.Gift.Give(() =>
        {
            blob.BuildingStorage.RemoveAllEntries();
            blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId).LoadData(0, 0, 0);
            coins.DecrementAmount(coins.GetAmount(), null);
        }));
        var state = FindProject();
        var choice = state.Schedule.CurrentChoice(blob)!;
        (state.Project!.CityScore, choice.CityScore) = (state.CityScore + 300, state.CityScore + 300);
        Earn(state.Schedule.Currency!, state.Project.Points);
        var (hero, work) = Game.CitySim.Heroes.Select(static h => (h, h.AllHeroActions.FirstOrDefault(static a => Game.ProtoDB.GetDataByTypeAndId<ProtoCitizenAction>(a)!.LootCurrency1 == PlayerBlob.CurrencyCoinId))).First(static w => w.Item2 is not null);
        hero.SetActiveActions([work!]);
        Host.Player.Tap(Eyes.Find($"Project{state.Schedule.Currency}"));
        Host.StepSeconds(1);
        Host.Player.Tap(FindOnPage(state, "CoinsForScore"));
        Host.StepSeconds(2);
        Assert.IsType<CitizenInspectController>(ToDoList.Controller);
    }

    [Fact]
    public void WhereNothingHelpsMuchAProjectLeadsToLandThatWaits()
    {
        // Only what is for sale: other land would be taken at once.
        foreach (var parcel in Game.ProtoDB.EnumerateDataByType<ProtoSubdivision>().Where(static p => p.LandType == SubdivisionType.LockedCityScore))
        {
            parcel.UnlockAmount = int.MaxValue;
        }

        var sign = Game.GameboardModel.Land.FindOffer()!.Value;
        var coins = Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        Host.Run(() => Authoring.Screens.Gift.Give(() =>
        {
            coins.DecrementAmount(coins.GetAmount(), null);
            Game.LocalPlayerInfo.Blob.BuildingStorage.AddEntry(new BuildingStorageEntry("BuildingHomeBasic_1"));
        }));
        var state = FindProject();
        var choice = state.Schedule.CurrentChoice(Game.LocalPlayerInfo.Blob)!;
        (state.Project!.CityScore, choice.CityScore) = (1_000_000, 1_000_000);
        Earn(state.Schedule.Currency!, state.Project.Points);
        Host.Player.Tap(Eyes.Find($"Project{state.Schedule.Currency}"));
        Host.StepSeconds(1);
        Host.Player.Tap(FindOnPage(state, "LandForScore"));
        Host.StepSeconds(2);
        Host.Player.Tap(Eyes.FindPin(sign));
        Host.StepSeconds(1);
        Assert.IsType<SubdivisionPurchaseDialogController>(ToDoList.Controller);
    }

    [Theory]
    [InlineData(1, "Build now", typeof(MergeController))]
    [InlineData(2, "Meet the new advisor", typeof(EnhancementDialogController))]
    public void TheCelebrationSaysWhereItLeads(int number, string words, Type screen)
    {
        ProjectCompleteDialogController.Show(Game.ProtoDB.GetDataByTypeAndId<ProtoProject>(Projects.IdOf("trade", number)));
        Host.StepSeconds(1);
        var card = UIContext.Instance.DialogRoot1!.GetBelow<ProjectCompleteViewModel>()!;
        Assert.Equal(words, card.ButtonText);
        card.OnButtonPressed();
        Host.StepSeconds(1);
        Assert.IsType(screen, ToDoList.Controller);
    }

    [Fact]
    public void EachCardLeadsToItsPageAndATouchOfTheCityClosesIt()
    {
        foreach (var schedule in Projects.Schedules)
        {
            Host.Player.Tap(Eyes.Find($"Project{schedule.Currency}"));
            Host.StepSeconds(1);
            Assert.Equal(schedule.id, (ToDoList.Controller as EnhancementDialogController)?.CurrentFocus);
        }

        Host.Player.Tap(Game.GameboardModel.Buildings.Select(static i => Eyes.PointOn(new TileCoordinates(i))).First(static p => p is not null)!.Value);
        Host.StepSeconds(1);
        Assert.Null(ToDoList.Controller);
        Assert.True(HUDTween.Showing("RoadButton"));
    }

    [Fact]
    public void EscapeLeadsFromTheNextProjectToItsPageAndThenOut()
    {
        Authoring.Screens.Samples.ShowNextProject();
        Host.StepSeconds(1);
        var page = Eyes.Find(Authoring.Screens.Samples.Schedule.id).Get<EnhancementContentViewModel>()!;
        page.StartPreviewProject();
        Host.Player.Strike(Key.Escape);
        Host.StepSeconds(1);
        Assert.False(page.IsPreviewing);
        Assert.IsType<EnhancementDialogController>(ToDoList.Controller);
        Host.Player.Strike(Key.Escape);
        Host.StepSeconds(1);
        Assert.Null(ToDoList.Controller);
    }

    [Fact]
    public void WhatExplainsThePointsStandsAloneAndLeadsBackToItsPage()
    {
        var schedule = Projects.Schedules.ElementAt(2);
        Host.Player.Tap(Eyes.Find($"Project{schedule.Currency}"));
        Host.StepSeconds(1);
        var page = Eyes.Find(schedule.id);
        Host.Player.Tap(page.GetAllBelow<CanvasRect>().First(static r => r.SceneObject.Name == Icons.Info.Name).SceneObject);
        Host.StepSeconds(1);
        Assert.IsType<EnhancementDialogTooltipController>(ToDoList.Controller);
        Assert.False(page.ActiveInHierarchy);

        // A touch beside it, where the page was.
        Host.Player.Tap(Game.GameboardModel.Buildings.Select(static i => Eyes.PointOn(new TileCoordinates(i))).First(static p => p is { X: < 400 })!.Value);
        Host.StepSeconds(1);
        Assert.IsType<EnhancementDialogTooltipController>(ToDoList.Controller);

        Host.Player.Strike(Key.Escape);
        Host.StepSeconds(1);
        Assert.Equal(schedule.id, Assert.IsType<EnhancementDialogController>(ToDoList.Controller).CurrentFocus);
        Host.Player.Tap(page.GetAllBelow<CanvasRect>().First(static r => r.SceneObject.Name == Icons.Close.Name).SceneObject);
        Host.StepSeconds(1);
        Assert.Null(ToDoList.Controller);
    }

    /// <summary>He earns other things, too, and the player would go to him for nothing.</summary>
    [Fact]
    public void OnlyAHeroWhoBringsThePointsNowIsNamed()
    {
        var heroes = Game.CitySim.Heroes;
        var (hero, card) = heroes.Select(static h => (h, Engine.Scenes.FindComponents<HUDProjectCardViewModel>().FirstOrDefault(c => RewardOf(h.AllHeroActions[0]) == Currency(c)))).First(static p => p.Item2 is not null);
        Host.Player.Tap(card!.SceneObject);
        Host.StepSeconds(1);
        var page = Eyes.Find(card.ProjectScheduleId).Get<EnhancementContentViewModel>()!;
        heroes.ToList().ForEach(static h => h.SetActiveActions(null));
        Assert.Empty(page.HeroForPoints);
        hero.SetActiveActions([hero.AllHeroActions[1]]);
        Assert.Empty(page.HeroForPoints);
        hero.SetActiveActions([.. hero.AllHeroActions.Take(2)]);
        Assert.Equal(GameHelper.NameOf(hero.Record.Name), page.HeroForPoints);

        static string? RewardOf(string action) => Game.ProtoDB.GetDataByTypeAndId<ProtoCitizenAction>(action)!.LootCurrency1;
        static string? Currency(HUDProjectCardViewModel card) => Game.ProtoDB.GetDataByTypeAndId<ProtoProjectSchedule>(card.ProjectScheduleId)!.Currency;
    }

    [Fact]
    public void AProjectThatLetsABuildingGrowLeadsToIt()
    {
        PlayedGame.StoreStadium(Host);
        var project = Game.ProtoDB.EnumerateDataByType<ProtoProject>().First(static p => p.OnComplete == ProtoProjectCompleteAction.FindBuildingUpgrade);
        var grown = project.RewardGrants!.First(static g => g.GrantType == ProtoGrantItemType.BuildingXp).Id;
        ProjectCompleteDialogController.Show(project);
        Host.StepSeconds(1);
        UIContext.Instance.DialogRoot1!.GetBelow<ProjectCompleteViewModel>()!.OnButtonPressed();
        Host.StepSeconds(1);
        Assert.Equal(grown, MergeHandleViewModel.activeHandle?.Data?.Id);
    }

    [Fact]
    public void StarsThatAFullProjectCantUseWaitForTheNext()
    {
        var state = FindProject();
        var (stars, house) = (state.Schedule.Currency!, Game.GameboardModel.Buildings.Last(static i => Game.GameboardModel.Get(i) is { IsUnderConstruction: false }));
        Host.Run(static () => Authoring.Screens.Gift.Give(Game.LocalPlayerInfo.Blob.BattlePassSeasonData.DailyTasks.Clear));
        Host.StepUntil(static () => !Game.CitySim.IsRunningAhead);
        Game.CitySim.Pause();
        Visit();
        Assert.True(IsOffered());

        Earn(stars, state.Project!.Points - state.Current);
        Assert.False(IsOffered());
        var waiting = Waiting();
        Visit();
        Assert.Equal(waiting, Waiting());

        Host.Run(() => Game.TransactionProcessor.CommitAsync(new CompleteProject(state.Schedule.id, state.Project.id, Game.TimeContext.UtcNow)));
        Host.StepSeconds(0.5);
        Assert.True(IsOffered());

        void Visit()
        {
            Game.CitySim.GrantCurrency(house, null, stars, 2);
            Game.CitySim.CollectAccumulatedGold();
            Host.StepSeconds(0.5);
        }

        int Waiting() => Game.GameboardModel.City.Value!.TapToCollect[house].Payload[stars];
        bool IsOffered() => GuitarPick.All.Any(pin => pin.Owner?.Get<BuildingCollectDataController>()?.Index == house);
    }

    [Fact]
    public void ACompletionThatFailsLeavesThePageOpenAndCoinsComingIn()
    {
        var state = FindProject();
        var schedule = state.Schedule;
        Earn(schedule.Currency!, state.Project!.Points - state.Current);
        Host.Player.Tap(Eyes.Find($"Project{schedule.Currency}"));
        Host.StepSeconds(1);
        Game.LocalPlayerInfo.Blob.ProjectScheduleProgress.CollectionModified += Fail;
        Host.Player.Tap(FindOnPage(state, "CompleteProject"));
        Host.StepSeconds(1);
        Game.LocalPlayerInfo.Blob.ProjectScheduleProgress.CollectionModified -= Fail;

        Assert.IsType<EnhancementDialogController>(ToDoList.Controller);
        var coins = Game.GameboardModel.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount();
        Game.GameboardModel.AddCurrency(PlayerBlob.CurrencyCoinId, 5);
        Assert.Equal(coins + 5, Game.GameboardModel.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount());

        static void Fail(object? sender, EventArgs args) => throw new InvalidOperationException("The disk is full.");
    }

    [Fact]
    public void WhatTheCityHasJustEarnedPaysAPrice()
    {
        var state = FindProject();
        var coins = Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId);
        Host.Run(() => Authoring.Screens.Gift.Give(() => coins.DecrementAmount(coins.GetAmount(), null)));
        Game.CitySim.GrantCurrency(CollectCityCurrency.CollectReason.NORMAL, PlayerBlob.CurrencyCoinId, RushProject.CalculateGoldCost(5));
        var commit = Host.Run(() => Game.GameboardModel.BankThenCommitAsync(now => new RushProject(state.Schedule.id, state.Project!.id, now)));
        Assert.Equal(CommitResultType.Success, commit.ResultType);
    }

    /// <summary>One that lacks nothing but points.</summary>
    private static ProjectState FindProject()
    {
        var state = Game.ProjectMonitoringSystem.Projects.Values.First(static p => p is { Project: not null, MeetsPointsRequirement: false, State: not ProjectScheduleState.LOCKED });
        (state.Project!.CityScore, state.Schedule.CurrentChoice(Game.LocalPlayerInfo.Blob)!.CityScore) = (0, 0);
        return state;
    }

    /// <summary>The pages beside it have buttons of the same name.</summary>
    private static SceneObject FindOnPage(ProjectState state, string name) => GameHelper.FindInChildren(Eyes.Find(state.Schedule.id), name)!;

    private void Earn(string currencyId, int amount)
    {
        Collect(currencyId, amount);
        Host.StepSeconds(0.5);
    }

    private void Collect(string currencyId, int amount)
    {
        var board = Game.GameboardModel;
        var house = new TileCoordinates(board.Buildings.First());
        Host.Run(() => Game.TransactionProcessor.CommitAsync(new BankTapToCollectCurrency(
            board.CityId.Value,
            BankTapToCollectCurrency.CollectReason.NORMAL,
            [new ModifyTapToCollectBankAction { Coord = house, Payload = [new CurrencyPair { Id = currencyId, Amount = amount }] }],
            Game.TimeContext.UtcNow)));
        Host.Run(() => Game.TransactionProcessor.CommitAsync(new CollectTapToCollectCurrency(board.CityId.Value, house, Game.TimeContext.UtcNow)));
    }
}
