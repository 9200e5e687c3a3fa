using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The line that says what the player could do next.</summary>
public sealed class QuestTests() : TownTests(PlayedCity.Hour1)
{
    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    private static int Gems => Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount();

    [Fact]
    public void WhoHasDoneAQuestReadsWhatItBroughtAndWhatComesNextWhenHeLooksAtHisCity()
    {
        // What he earned while he was away may have done one.
        Host.StepSeconds(15);
        var line = Engine.Scenes.FindComponents<QuestViewModel>().Single();
        Host.StepUntil(() => line.State == QuestViewModel.QuestState.NEXT);
        var (first, gems) = (Words(), Gems);

        // Nothing changes while he is busy.
        StorePanelController.Show(null, ProtoStoreEntry.SectionType.Coins, StorePanelController.OpenSource.CoinHud);
        Host.StepSeconds(1);
        Host.Run(static () => Gift.Give(static () =>
        {
            ProtoQuest? quest = null;
            QuestHelper.ForceComplete(Blob, Blob.ProtoDB, ref quest, ModelRoot.Instance.TimeContext.UtcNow);
        }));
        Host.StepSeconds(2);
        Assert.Equal((true, QuestViewModel.QuestState.NEXT), (Gems > gems, line.State));

        PlayedGame.CloseAll(() => Host.StepSeconds(1));
        Assert.Equal(QuestViewModel.QuestState.DONE, line.State);
        Assert.StartsWith(first, Words(), StringComparison.Ordinal);
        Assert.Contains($"+{Gems - gems} ", Words(), StringComparison.Ordinal);

        Host.StepSeconds(7);
        Assert.Equal(QuestViewModel.QuestState.NEXT, line.State);
        Assert.DoesNotContain(first, Words(), StringComparison.Ordinal);

        // An advisor knows how.
        line.Ask();
        Host.StepSeconds(1);
        Assert.IsType<AdvisorSceneController>(PlayedGame.Top);

        string Words() => string.Join(' ', line.SceneObject.GetAllBelow<Label>().Select(static l => l.Text).Where(static t => t != "Next"));
    }

    [Fact]
    public void ATitleThatOnlyHasToBeTakenComesBeforeTheQuest()
    {
        UIRootViewModel.Ranks!.Value.Next.Population = 1;
        Host.StepSeconds(15);
        var line = Engine.Scenes.FindComponents<QuestViewModel>().Single();
        Assert.Contains(line.SceneObject.GetAllBelow<Label>(), static l => l.Text == "Take your new title");
        line.Ask();
        Host.StepUntil(static () => PlayedGame.Top is ProjectCompleteDialogController);
        PlayedGame.CloseAll(() => Host.StepSeconds(3));
        Assert.DoesNotContain(line.SceneObject.GetAllBelow<Label>(), static l => l.Text == "Take your new title");
    }

    /// <summary>The words stay the same. Where they lead doesn't.</summary>
    [Fact]
    public void OfTwoProjectsThatAreReadyEachIsShown()
    {
        var projects = Game.ProjectMonitoringSystem.Projects.Values.Where(static p => p is { Project: not null, State: not ProjectMonitoringSystem.ProjectScheduleState.LOCKED }).Take(2).ToArray();
        Host.Run(() => Gift.Give(() =>
        {
            Blob.CompletedQuest.Value = Blob.ProtoDB.EnumerateDataByType<ProtoQuest>().Single(static q => q.nextQuestId is null).id;
            foreach (var project in projects)
            {
                project.Project!.CityScore = 0;
                Blob.Wallet.GetCurrency(project.ItemId!).IncrementFreeAmount(project.Project.Points, null, ignoreMax: true);
            }
        }));
        Host.StepSeconds(15);
        var line = Engine.Scenes.FindComponents<QuestViewModel>().Single();
        foreach (var _ in projects)
        {
            PlayedGame.CloseAll(() => Host.StepSeconds(3));
            Assert.Equal("Complete your project", line.Goal);
            line.Ask();
            Host.StepSeconds(1);
            var shown = Assert.IsType<EnhancementDialogController>(PlayedGame.Top).CurrentFocus;
            Assert.Equal(ProjectMonitoringSystem.ProjectScheduleState.COMPLETE, Game.ProjectMonitoringSystem.Projects[shown!].State);
            Engine.Scenes.FindComponents<EnhancementContentViewModel>().Single(p => p.ProjectScheduleId == shown).TryCompleteProject();
            Host.StepSeconds(3);
        }
    }

    /// <summary>At home, or else at a neighbour's. Who has played everywhere reads what else he can do.</summary>
    [Fact]
    public void AQuestForAGameLeadsToOneThatIsOn()
    {
        Host.Run(static () => Gift.Give(static () =>
        {
            var game = Blob.ProtoDB.EnumerateDataByType<ProtoQuest>().Single(static q => q.goalType == QuestGoalType.MINIGAME).id;
            Blob.CompletedQuest.Value = Blob.ProtoDB.EnumerateDataByType<ProtoQuest>().Single(q => q.nextQuestId == game).id;
        }));
        Host.StepSeconds(15);
        var line = Engine.Scenes.FindComponents<QuestViewModel>().Single();
        line.Ask();
        Host.StepSeconds(1);
        Assert.IsType<SocialPanelController>(PlayedGame.Top);
        Assert.Contains(Engine.Scenes.FindComponents<ChatMessageViewModel>(), static row => row.CanPlay && row.SceneObject.ActiveInHierarchy);
        PlayedGame.CloseAll(() => Host.StepSeconds(1));

        var place = Game.GameboardModel.Empty.First(Game.GameboardModel.Land.IsUnlocked);
        Host.Run(() => Gift.Put(place, new TileData("BuildingStadiumSoccer_1", 0)));
        line.Ask();
        Host.StepSeconds(1);
        Assert.Null(PlayedGame.Top);
        Assert.True(Vector2.Distance(new Vector2(place.x, place.y), Game.GameboardCameraSystem.FocusPoint.Value) < 3);

        foreach (var parcel in Blob.ProtoDB.EnumerateDataByType<ProtoSubdivision>())
        {
            parcel.UnlockAmount = int.MaxValue;
        }

        UIRootViewModel.Ranks!.Value.Next.Population = int.MaxValue;
        var project = Game.ProjectMonitoringSystem.Projects.Values.First().Project!;
        project.CityScore = Blob.CityScore.Value + 100;
        Host.Run(static () => Gift.Give(static () =>
        {
            Blob.BuildingStorage.RemoveAllEntries();
            foreach (var game in Blob.ProtoDB.EnumerateDataByType<ProtoMinigame>())
            {
                Blob.LastMinigameTimes[game.id] = Game.TimeContext.UtcNow - TimeSpan.FromMinutes(30);
            }
        }));
        Host.StepSeconds(3);
        Assert.StartsWith("Merge 2 ", line.Goal, StringComparison.Ordinal);

        // No price was named yet.
        line.Ask();
        Host.StepSeconds(2);
        Assert.True(Assert.IsType<MergeController>(PlayedGame.Top).ShowsPartners);
    }

    /// <summary>A building that a project brought comes before common houses, also when only a road is missing.</summary>
    [Fact]
    public void WhileNoProjectIsNearThePlayerReadsWhatHeCanDo()
    {
        for (var i = 0; i < 3; i++)
        {
            PlayedGame.TakeLand(() => Host.StepSeconds(1));
        }

        Host.StepSeconds(15);
        var line = Engine.Scenes.FindComponents<QuestViewModel>().Single();
        Assert.Equal("Finish 3 projects", line.Goal);

        foreach (var parcel in Blob.ProtoDB.EnumerateDataByType<ProtoSubdivision>())
        {
            parcel.UnlockAmount = 1_000_000;
        }

        foreach (var state in Game.ProjectMonitoringSystem.Projects.Values)
        {
            state.Project?.Points = 1_000;
        }

        Host.Run(static () => Gift.Give(static () =>
        {
            Array.ForEach(["BuildingHomeBasic_4", "BuildingHomeBasic_1", "BuildingHomeBasic_1"], static id => Blob.BuildingStorage.AddEntry(new BuildingStorageEntry(id)));
            Blob.BuildingStorage.SetLastSeen();
        }));
        Host.StepSeconds(3);
        Assert.Equal("Build the Townhouse: +88 city score for new land", line.Goal);

        while (Game.GameboardModel.FindFreeLots().Cast<TileCoordinates?>().FirstOrDefault() is { } lot)
        {
            Host.Run(() => Gift.Put(lot, new TileData("BuildingHomeBasic_5", lot.index)));
        }

        Host.StepSeconds(3);
        Assert.Equal("Lay a road on your free land for 3 stored buildings", line.Goal);

        // The season asks for projects, too. That is no way to one.
        Host.Run(static () => Gift.Give(static () =>
        {
            Blob.BuildingStorage.RemoveAllEntries();
            Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).LoadData(0, 0, 0);
            foreach (var game in Blob.ProtoDB.EnumerateDataByType<ProtoMinigame>())
            {
                Blob.LastMinigameTimes[game.id] = Game.TimeContext.UtcNow;
            }

            Blob.BattlePassSeasonData.DailyTasks.Clear();
            Blob.BattlePassSeasonData.SeasonTasks.Clear();
            Blob.BattlePassSeasonData.SeasonTasks.Add(new BattlePassTaskData { TaskId = "SeasonProjectsLarge", Requirement = 40 });
        }));
        foreach (var hero in Game.CitySim.Heroes)
        {
            hero.SetActiveActions(null);
        }

        Assert.DoesNotContain("Finish", CityStep.Find()?.Words ?? "", StringComparison.Ordinal);

        // Nor does he read of thousands of people before what he will have tomorrow.
        Host.Run(static () => Gift.Give(static () => Blob.BattlePassSeasonData.SeasonTasks.Add(new BattlePassTaskData { TaskId = "SeasonPopulationLarge", Requirement = 8_000 })));
        Assert.StartsWith("In ", CityStep.Find()?.Words, StringComparison.Ordinal);
    }

    /// <summary>Land first, then what is stored, then a hero who has time.</summary>
    [Fact]
    public void WhoHasDoneAllQuestsReadsWhatWaitsInHisCity()
    {
        Host.Run(static () => Gift.Give(static () =>
        {
            Blob.CompletedQuest.Value = Blob.ProtoDB.EnumerateDataByType<ProtoQuest>().Single(static q => q.nextQuestId is null).id;
            Blob.BuildingStorage.AddEntry(new BuildingStorageEntry("BuildingHomeBasic_1"));

            // What is done here would be rewarded.
            Blob.BattlePassSeasonData.DailyTasks.Clear();
            Blob.BattlePassSeasonData.SeasonTasks.Clear();
        }));
        var land = Game.GameboardModel.Land;
        var parcel = land.GetActiveSignSubdivisions().First();
        parcel.UnlockAmount = 1;
        Host.StepSeconds(15);
        var line = Engine.Scenes.FindComponents<QuestViewModel>().Single();
        Assert.Contains(Words(), static w => w.StartsWith("Take the new land", StringComparison.Ordinal));

        // The way there isn't hidden by an open page.
        EnhancementDialogController.Show(Game.ProjectMonitoringSystem.Projects.Values.First(static p => p.State != ProjectMonitoringSystem.ProjectScheduleState.LOCKED).Schedule);
        Host.StepSeconds(1);
        line.Ask();
        Host.StepSeconds(2);
        Assert.Null(PlayedGame.Top);

        // Who keeps his windmill isn't asked again and again.
        foreach (var offer in land.FindOffers().ToArray())
        {
            SubdivisionPurchaseDialogController.Show(land.GetSubdivision(offer)!);
            Host.StepSeconds(1);
            Host.Player.Strike(Key.Escape);
            Host.StepSeconds(3);
        }

        Assert.DoesNotContain(Words(), static w => w.StartsWith("Take the new land", StringComparison.Ordinal));

        foreach (var other in Blob.ProtoDB.EnumerateDataByType<ProtoSubdivision>())
        {
            other.UnlockAmount = int.MaxValue;
        }

        // Nothing asks for city score.
        foreach (var state in Game.ProjectMonitoringSystem.Projects.Values)
        {
            state.Project?.CityScore = 0;
        }

        // It is worth the way, and keeps what was promised.
        Host.StepUntil(() => Array.Exists(Words(), static w => w.StartsWith("Place the Cottage: +", StringComparison.Ordinal)));
        var (before, promised) = (Income(), StorageOutlook.Find()!.Gain);
        line.Ask();
        Host.StepSeconds(1);
        Host.Player.Tap(GuitarPick.All.SelectMany(static p => p.SceneObject.GetAllBelow<BasicButton>()).First(static b => b.SceneObject.Name == "Confirm").SceneObject);
        Host.StepSeconds(2);
        PlayedGame.CloseAll(() => Host.StepSeconds(1));
        Assert.InRange(Income() - before, promised * 0.5f, promised * 3);
        Host.Run(static () => Gift.Give(Blob.BuildingStorage.RemoveAllEntries));
        Host.StepUntil(OffersHero);

        // A full project waits for the city to grow, and its page knows how.
        var project = Game.ProjectMonitoringSystem.Projects.Values.First(static p => p is { Project: not null, State: not ProjectMonitoringSystem.ProjectScheduleState.LOCKED });
        project.Project!.CityScore = project.CityScore + 100;
        Host.Run(() => Gift.Give(() => Blob.Wallet.GetCurrency(project.ItemId!).IncrementFreeAmount(project.Project.Points, null, ignoreMax: true)));
        Host.StepUntil(() => Array.Exists(Words(), static w => w.StartsWith("Merge 2 ", StringComparison.Ordinal)));
        line.Ask();
        Host.StepSeconds(1);
        Assert.Equal(project.Schedule.id, Assert.IsType<EnhancementDialogController>(PlayedGame.Top).CurrentFocus);

        // It has grown.
        PlayedGame.CloseAll(() => Host.StepSeconds(1));
        Host.Run(static () => Gift.Give(static () => Blob.ExtraCityScore.Value += 100));
        Host.StepUntil(() => Words().Contains("Complete your project"));
        Host.Run(static () => Gift.Give(static () => Blob.ExtraCityScore.Value -= 100));

        // It comes before a quest that asks for more, so that the page wants what the line says.
        PlayedGame.CloseAll(() => Host.StepSeconds(1));
        var score = Blob.ProtoDB.EnumerateDataByType<ProtoQuest>().Last(static q => q.goalType == QuestGoalType.CITY_SCORE);
        Host.Run(() => Gift.Give(() =>
        {
            Blob.CompletedQuest.Value = Blob.ProtoDB.EnumerateDataByType<ProtoQuest>().Single(q => q.nextQuestId == score.id).id;
        }));
        Host.StepUntil(() => Array.Exists(Words(), static w => w.StartsWith("Merge 2 ", StringComparison.Ordinal)));
        line.Ask();
        Host.StepSeconds(1);
        Assert.Equal(project.Schedule.id, Assert.IsType<EnhancementDialogController>(PlayedGame.Top).CurrentFocus);

        // Far goals make way for what can be done now.
        project.Project.CityScore = int.MaxValue;
        Host.StepUntil(OffersHero);
        score.goalAmount = Blob.CityScore.Value + 50;
        Host.StepUntil(() => Array.Exists(Words(), static w => w.StartsWith("Reach a city score", StringComparison.Ordinal)));

        string[] Words() => [.. line.SceneObject.GetAllBelow<Label>().Select(static l => l.Text)];

        static float Income() => CityEconomy.Instance.Rates[PlayerBlob.CurrencyCoinId];

        bool OffersHero() => Array.Exists(Words(), static w => w.Contains(" has time for work", StringComparison.Ordinal) || w.Contains(" can earn ", StringComparison.Ordinal));
    }
}
