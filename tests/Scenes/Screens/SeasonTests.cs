using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

public sealed class SeasonTests : IDisposable
{
    private readonly HeadlessHost host = PlayedGame.Open(PlayedCity.Day4);

    public SeasonTests()
    {
        // What the city earns would finish tasks by chance, and a full purse takes no reward.
        ModelRoot.Instance.CitySim.Pause();
        ModelRoot.Instance.CitySim.CollectAccumulatedGold();
        host.Run(static () => Gift.Give(static () => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).DecrementAmount(Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount(), null)));
    }

    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static BattlePassSeasonData Data => Blob.BattlePassSeasonData;

    private static int Gems => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount();

    public void Dispose() => host.Dispose();

    /// <summary>A task, its points, the reward that they reach, and the pass with the second row.</summary>
    [Fact]
    public void TasksLeadToRewardsAndThePassToMore()
    {
        Samples.ShowSeason(points: 0);
        host.StepSeconds(1);
        var season = Find<BattlePassDialogViewModel>();
        var first = season.Rewards!.Here!.GetAbove<BattlePassTierViewModel>()!;
        Assert.Equal((false, 1), (first.TierRequirementReached, season.SeasonTasksReady));

        season.Daily!.TaskViewModels.First(static t => t.IsReady).Tap();
        host.StepSeconds(2);
        Assert.True(first.FreeReward!.IsCollectable);
        Assert.True(first.PremiumReward!.IsLocked);

        var coins = Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount();
        Assert.NotEmpty(first.FreeReward.GrantQuantity);
        first.FreeReward.Tap();
        host.StepSeconds(4);

        // The purse may grow; what was paid stays.
        Assert.Equal((true, ""), (first.FreeReward.IsCollected, first.FreeReward.GrantQuantity));
        Assert.True(Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount() > coins);

        host.Run(static () => Gift.Give(static () => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).IncrementFreeAmount(500, null, ignoreMax: true)));
        var gems = Gems;
        season.Rewards.ShowUpsellDialog();
        host.StepSeconds(1);
        Find<BattlePassUpsellViewModel>().PurchasePremium();
        host.StepSeconds(1);
        Assert.IsType<BattlePassDialogController>(ToDoList.Controller);
        Assert.True(season.Rewards.IsPremiumPurchased);

        // A second tap may have waited behind the first.
        StoreEntryHelper.Purchase(SeasonPass.Entry);
        host.StepSeconds(1);
        Assert.Equal(gems - 200, Gems);
        Assert.True(first.PremiumReward.IsCollectable);
    }

    /// <summary>Each notch goes on by a step at least, and none springs back.</summary>
    [Fact]
    public void TheWheelMovesTheRewards()
    {
        Samples.ShowSeason(points: 0);
        host.StepSeconds(3);
        var list = Find<BattlePassRewardsViewModel>().Scroll!;
        var middle = HeadlessInput.Find(list.SceneObject);

        // The first notch ends the look at all that there is.
        host.Player.Scroll(middle, -1);
        host.StepSeconds(1);
        Assert.InRange(list.NormalizedPosition.X, 0, 0.1f);
        var before = list.Content!.AnchoredPosition.X;
        for (var notch = 1; notch <= 3; notch++)
        {
            host.Player.Scroll(middle, -1);
            host.StepSeconds(2);
            Assert.Equal(before - (notch * list.Step), list.Content.AnchoredPosition.X, 1f);
        }
    }

    /// <summary>A hero, a crate or a building doesn't just vanish.</summary>
    [Fact]
    public void WhatWasTakenSaysWhereItIs()
    {
        Samples.ShowSeason(BattlePass.PointsFor(10));
        host.StepSeconds(1);
        host.Run(static () => Gift.Give(static () => Blob.Flags[BattlePassSeasonHelper.PremiumBattlePassGrantEntryFlag] = 1));
        host.StepSeconds(1);

        // Those that let the stadium grow lead there.
        var ready = Engine.Scenes.FindComponents<BattlePassTierRewardViewModel>().Where(static r => r is { IsCollectable: true, GrantType: not "BuildingXp" }).ToArray();
        foreach (var reward in ready)
        {
            reward.Tap();
            host.StepSeconds(0.5);
        }

        host.StepSeconds(2);
        string[] places = ["In your city", "In the store", "Ready to build"];
        Assert.All(places, place => Assert.Contains(ready, r => r.SceneObject.GetAllBelow<Label>().Any(l => l.Text == place)));
        Assert.Empty(ScreenCheck.FindMistakes(Find<BattlePassDialogViewModel>().SceneObject));
    }

    /// <summary>A reward that is refused waits as before. A stadium that it lets grow is offered, if it was stored.</summary>
    [Fact]
    public void AStadiumOutOfTheStorageIsAloneOnTheBoard()
    {
        const int Tier = 15;
        PlayedGame.StoreStadium(host);
        host.StepSeconds(0.2);
        Samples.ShowSeason(BattlePass.PointsFor(Tier));
        host.StepSeconds(1);
        var reward = Engine.Scenes.FindComponents<BattlePassTierViewModel>().Single(static t => t.Number == Tier).FreeReward!;
        host.Run(static () => Gift.Give(static () => Data.SeasonStartTime.Value -= TimeSpan.FromDays(30)));
        host.StepSeconds(0.2);
        reward.Tap();
        host.StepSeconds(0.2);
        Assert.True(reward.IsCollectable);

        host.Run(static () => Gift.Give(static () => Data.SeasonStartTime.Value += TimeSpan.FromDays(30)));
        host.StepSeconds(0.2);
        reward.Tap();
        host.StepSeconds(2);

        // A task waits to be taken, too.
        Assert.IsType<BattlePassDialogController>(ToDoList.Controller);
        Find<BattlePassDialogViewModel>().Close();
        host.StepSeconds(2);
        Assert.IsType<MergeController>(ToDoList.Controller);
        Assert.False(ToDoList.HasController<BattlePassDialogController>());
        Assert.False(HUDTween.Showing("BuildButton"));
    }

    /// <summary>What the old day has earned isn't lost, whether the season is open or not.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewDayTakesFinishedTasksFirst(bool isOpen)
    {
        Samples.ShowSeason(points: 0);
        host.StepSeconds(1);
        if (!isOpen)
        {
            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }

        var old = Data.DailyTasks.ToArray();
        host.Run(static () => Gift.Give(static () => Data.DailyTaskStartTime.Value -= TimeSpan.FromDays(1)));
        host.StepSeconds(isOpen ? 65 : 2);
        Assert.Equal(BattlePass.EasyPoints, SeasonStats.Points);
        Assert.Equal(3, Data.DailyTasks.Count);
        Assert.DoesNotContain(Data.DailyTasks, old.Contains);
    }

    [Fact]
    public void ASeasonFollowsAnotherWhileTheGameRuns()
    {
        host.Run(static () => Gift.Give(static () =>
        {
            Samples.BeginSeason(points: 0);
            Data.SeasonStartTime.Value -= BattlePassSeasonHelper.GetSeasonTimeRemaining(Blob, ModelRoot.Instance.TimeContext.UtcNow) - TimeSpan.FromSeconds(20);
        }));
        var old = Data.SeasonId.Value;
        host.StepSeconds(30);
        Assert.NotEqual(old, Data.SeasonId.Value);
    }

    /// <summary>Crates name a hero by his first level, whatever he has risen to.</summary>
    [Fact]
    public void CardsOfRisenHeroesCount()
    {
        host.Run(static () => Gift.Give(static () =>
        {
            Samples.BeginSeason(points: 0);
            Data.SeasonTasks[^1].TaskId = "SeasonHeroCards";
            (Data.SeasonTasks[^1].Progress.Value, Data.SeasonTasks[^1].Requirement) = (0, 100);
            Blob.Citizens.Clear();
            foreach (var hero in Heroes.Ids)
            {
                Blob.Citizens.Add(new CitizenData { Number = CitizenData.NextNumber(Blob), Id = Heroes.IdAt(hero, 3), Level = 2 });
            }

            Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).IncrementFreeAmount(10_000, null, ignoreMax: true);
        }));
        var cards = 0;
        for (var crate = 0; crate < 8; crate++)
        {
            StoreEntryHelper.Purchase(ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>("store_pack_gold")!);
            host.StepSeconds(2);
            cards += Find<GrantResultViewModel>().CardConfigs.Count(static c => c.GrantResult.GrantType == ProtoGrantResult.Type.Hero);
            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }

        Assert.NotEqual(0, cards);
        Assert.Equal(cards, Data.SeasonTasks[^1].Progress.Value);
    }

    /// <summary>A task leads to where it can be done.</summary>
    [Fact]
    public void ATaskShowsTheWay()
    {
        var (season, projects) = OpenTask("SeasonProjects");
        ToDoList.Controller!.OnBackButton();
        Assert.False(season.TaskTooltip!.IsTooltipEnabled);
        projects.Tap();
        host.StepSeconds(0.2);
        host.Player.Tap(new Vector2(Screen.Width / 2, Screen.Height - 8));
        host.StepSeconds(0.2);
        Assert.False(season.TaskTooltip.IsTooltipEnabled);
        Assert.IsType<BattlePassDialogController>(ToDoList.Controller);
        projects.Tap();
        Assert.True(season.TaskTooltip.CanShowTooltipCTA);
        Assert.Equal(projects.GetRewards, $"{season.TaskTooltip.SceneObject.GetBelow<DailyTaskRewardCellViewModel>()!.GetItemString}\n{season.TaskTooltip.Rewards.Single().Amount}");
        season.TaskTooltip.ConfirmTooltip();
        host.StepSeconds(1);
        Assert.IsType<EnhancementDialogController>(ToDoList.Controller);
    }

    /// <summary>Also who looks at the whole island can tell which ones are meant, and merge them.</summary>
    [Fact]
    public void ATaskToMergeTakesUpOneOfThem()
    {
        var camera = GameboardCameraSystem.Instance;
        camera.Zoom.Value = 0;
        OpenTask("SeasonMerge_Shop").Season.TaskTooltip!.ConfirmTooltip();
        host.StepSeconds(2);
        Assert.True(Assert.IsType<MergeController>(ToDoList.Controller).ShowsPartners);
        Assert.Equal("BuildingShop_1", BuildModeModel.Instance.LastTargetBuildingId);
        Assert.Equal(CameraMoves.ZoomToAim, camera.ExtraZoom.Value, 0.01f);
    }

    /// <summary>The pin over it leads to the season; the building itself can be looked into as ever.</summary>
    [Fact]
    public void ABuildingThatATaskAsksForStillOpens()
    {
        host.Run(static () => Gift.Give(static () => Samples.BeginSeason(points: 0)));
        ModelRoot.Instance.CitySim.Pause();
        var board = GameboardModel.Instance;
        var house = new TileCoordinates(board.Buildings.First(i => board.Land.IsUnlocked(i) && board.Get(i) is { IsUnderConstruction: false }));
        board.BattlePassBuildings.Clear();
        board.BattlePassBuildings.Add(house.index);
        board.TapToCollectData.Clear();
        host.StepSeconds(0.5);
        board.GetBuilding!(house)!.OnPointerClick(null!);
        host.StepSeconds(1);
        Assert.IsType<BuildingInspectController>(ToDoList.Controller);
        PlayedGame.CloseAll(() => host.StepSeconds(1));

        var marker = Engine.Scenes.FindComponents<BattlePassBuildingPickDataController>().Single();
        Assert.Equal(house.index, marker.Index);
        marker.OnPointerClick(null!);
        host.StepSeconds(1);
        Assert.IsType<BattlePassDialogController>(ToDoList.Controller);
    }

    /// <summary>Where a finished task is announced, its points can be taken at once.</summary>
    [Fact]
    public void ThePlateGivesWhatItAnnounces()
    {
        host.Run(static () => Gift.Give(static () => Samples.BeginSeason(points: 0)));
        host.StepSeconds(1);
        Assert.True(BattlePassHudViewModel.ToasterShowing);

        // A long one takes two lines, and leaves room for the word that takes it.
        var plate = Find<BattlePassHudViewModel>().Plate!;
        plate.GetAllBelow<Label>().Single(static l => l.Wraps).Text = "A task whose words take two lines is complete!";
        host.Step();
        Assert.Empty(ScreenCheck.FindMistakes(plate));

        // It stays for who has just come to it.
        host.StepSeconds(3.5);
        host.Player.Scroll(HeadlessInput.Find(plate), 0);
        host.StepSeconds(2);
        Assert.True(BattlePassHudViewModel.ToasterShowing);

        Find<BattlePassHudViewModel>().TakeTask();
        host.StepSeconds(1);
        Assert.Equal(BattlePass.EasyPoints, SeasonStats.Points);
        Assert.Null(ToDoList.Controller);
    }

    /// <summary>Beside a panel a click would only close that.</summary>
    [Fact]
    public void ThePlateWaitsUntilItCanBeTapped()
    {
        EnhancementDialogController.Show(Samples.Schedule);
        host.StepSeconds(1);
        host.Run(static () => Gift.Give(static () => Samples.BeginSeason(points: 0)));
        host.StepSeconds(1);
        Assert.False(BattlePassHudViewModel.ToasterShowing);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        host.Player.Tap(Find<BattlePassHudViewModel>().Plate!);
        host.StepSeconds(1);
        Assert.Equal(BattlePass.EasyPoints, SeasonStats.Points);
    }

    [Fact]
    public void AHeroWhoMovesInWaitsUntilTheCityIsSeen()
    {
        Samples.ShowSeason(points: 0);
        host.StepSeconds(1);
        ProjectCompleteDialogController.Show(ProjectCompleteDialogController.AnnouncementType.CitizenDiscovered, Heroes.Ids[0]);
        host.StepSeconds(5);
        Assert.IsType<BattlePassDialogController>(ToDoList.Controller);
        Find<BattlePassDialogViewModel>().Close();
        host.StepUntil(static () => ToDoList.Controller is ProjectCompleteDialogController);
    }

    [Fact]
    public void ThePlateComesBackAfterAScreen()
    {
        host.Run(static () => Gift.Give(static () => Samples.BeginSeason(points: 0)));
        host.StepSeconds(1);
        ProjectCompleteDialogController.Show(ProjectCompleteDialogController.AnnouncementType.CitizenDiscovered, Heroes.Ids[0]);
        host.StepUntil(static () => ToDoList.Controller is ProjectCompleteDialogController);
        host.StepSeconds(6);
        Assert.False(BattlePassHudViewModel.ToasterShowing);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        host.StepSeconds(3);
        Assert.True(BattlePassHudViewModel.ToasterShowing);
        host.StepSeconds(4);
        Assert.False(BattlePassHudViewModel.ToasterShowing);
    }

    /// <summary>Who comes back in the last days hears of it once.</summary>
    [Fact]
    public void RewardsThatWouldBeLostAreAnnounced()
    {
        // A task that was finished during the hours away has its turn first.
        host.StepSeconds(1);
        host.StepUntil(static () => !BattlePassHudViewModel.ToasterShowing);
        host.Run(static () => Gift.Give(static () =>
        {
            Samples.BeginSeason(points: 215);
            Data.SeasonStartTime.Value -= TimeSpan.FromDays(20);
        }));
        host.StepSeconds(1);
        var hud = Find<BattlePassHudViewModel>();
        Assert.Equal((true, true), (BattlePassHudViewModel.ToasterShowing, hud.IsReminding));
        host.StepSeconds(6);
        Assert.False(hud.IsReminding);
        Assert.True(hud.ShouldShowBadge);
    }

    /// <summary>Who was away for long soon sees what can be taken.</summary>
    [Fact]
    public void ManyPointsArriveSoon()
    {
        Samples.ShowSeason(points: 0);
        host.StepSeconds(1);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        host.Run(static () => Gift.Give(static () => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyBPPointId).IncrementFreeAmount(800, null, ignoreMax: true)));
        BattlePassDialogController.Show();
        host.StepSeconds(3.5);
        var rewards = Find<BattlePassRewardsViewModel>();
        Assert.InRange(rewards.Here!.GetAbove<BattlePassTierViewModel>()!.Number, 25, 30);

        // The first of them is in sight.
        Assert.Equal(0, rewards.Scroll!.NormalizedPosition.X, 0.01);
    }

    /// <summary>Not every season asks for it.</summary>
    private (BattlePassDialogViewModel Season, BattlePassTaskViewModel Task) OpenTask(string id)
    {
        host.Run(() => Gift.Give(() =>
        {
            Samples.BeginSeason(points: 0);
            Data.SeasonTasks[^1].TaskId = id;
        }));
        BattlePassDialogController.Show();
        host.StepSeconds(1);
        var season = Find<BattlePassDialogViewModel>();
        season.ShowTasksTab();
        var task = season.Season!.TaskViewModels.First(static t => t.TaskData == Data.SeasonTasks[^1]);
        task.Tap();
        return (season, task);
    }

    private static T Find<T>()
        where T : ViewModelBase => Engine.Scenes.FindComponents<T>().First();
}
