using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Numbers that the player reads, and what comes of them.</summary>
public sealed class PromiseTests() : TownTests(PlayedCity.Day4)
{
    private static PlayerBlob Blob => Game.LocalPlayerInfo.Blob;

    private static GameboardModel Board => Game.GameboardModel;

    private static float Income => CityEconomy.Instance.Rates[PlayerBlob.CurrencyCoinId];

    [Fact]
    public void AMergeSaysWhatItEarnsWhereThatCounts()
    {
        // Two cottages are next to nothing here, two large shops are much.
        var homes = Board.Buildings.Where(static i => Board.Get(i)!.Id!.StartsWith("BuildingHome", StringComparison.Ordinal) && MergeTests.HasRoad(new TileCoordinates(i)))
            .OrderBy(static i => new TileCoordinates(i).sqrMagnitude).Take(4).ToArray();
        foreach (var (i, home) in homes.Index())
        {
            Host.Run(() => Gift.Put(new TileCoordinates(home), new TileData(i < 2 ? "BuildingHomeBasic_1" : "BuildingShop_9", home)));
        }

        Host.StepSeconds(0.5);
        var pairs = Board.FindMergeableBuildings(long.MaxValue).GroupBy(static i => Board.Get(i)!.Id).Select(static alike => alike.Take(2).ToArray());
        var gains = pairs.Select(MergeOutlook.FindGain).ToArray();
        Assert.Contains(0, gains);
        Assert.Contains(gains, static gain => gain > Income / 100);
        Assert.All(gains.Where(static gain => gain != 0), static gain => Assert.True(Math.Abs(gain) >= (int)(Income / 1_000)));
    }

    [Fact]
    public void ANewTitleSaysWhatItBringsAndThatFliesToItsCounter()
    {
        // A full purse would take no coins.
        Host.Run(static () => Gift.Give(static () =>
        {
            Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).DecrementAmount(Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount(), null);
            Blob.PopulationMilestoneIndex.Value = 6;
        }));
        Host.StepSeconds(0.5);
        var paid = new List<int>();
        Blob.Wallet.Changed += change => paid.AddRange(change.ChangeFields?.SourceType == AdvancePopulation.RewardSource ? [change.AmountAfter - change.AmountBefore] : []);
        UIRootViewModel.Instance!.OnPopulationPressed();
        Host.StepUntil(static () => ToDoList.Controller is ProjectCompleteDialogController { Type: ProjectCompleteDialogController.AnnouncementType.CityPopulationMilestone });
        Host.StepSeconds(1);
        var card = ToDoList.Controller!.EnabledUI!.Single().SceneObject.GetBelow<ProjectCompleteViewModel>()!;
        Assert.Equal(2, paid.Count);
        Assert.All(paid, amount => Assert.Contains($"+{GameHelper.FormatNumber(amount)} ", card.Payment, StringComparison.Ordinal));

        card.OnButtonPressed();
        Host.StepSeconds(0.1);
        Assert.NotEmpty(UIContext.Instance.DooberRoot!.GetAllBelow<UIDoober>());
    }

    /// <summary>A grown city keeps many for later, and only hears of new ones. Few are to be placed, as long as there is a place.</summary>
    [Fact]
    public void TheBadgeCountsWhatIsToBePlaced()
    {
        PlayedGame.TakeLand(() => Host.StepSeconds(1));
        AssertCalls(0);

        Host.Run(static () => Gift.Give(static () => Blob.BuildingStorage.AddEntry(new BuildingStorageEntry("BuildingShop_1"))));
        AssertCalls(1);

        Host.Run(static () => Gift.Give(static () => Array.ForEach(Blob.BuildingStorage.GetEntries()[..^5], static e => Blob.BuildingStorage.RemoveEntry(e))));
        AssertCalls(5);

        foreach (var lot in Board.Empty.Where(static t => Board.Land.IsUnlocked(t)).ToArray())
        {
            Host.Run(() => Gift.Put(lot, new TileData("BuildingHomeBasic_1", 0)));
        }

        AssertCalls(1);

        void AssertCalls(int count)
        {
            Host.StepSeconds(0.5);
            var badges = Eyes.Find("BuildButton").GetAllBelow<Label>().Where(static l => l.Text.All(char.IsAsciiDigit)).Select(static l => l.Text);
            Assert.Equal(count > 0 ? [$"{count}"] : [], badges);
        }
    }

    /// <summary>Both would have the same place.</summary>
    [Fact]
    public void ANewBuildingIsNamedBelowTheWordsOfALesson()
    {
        HUDTween.Show("FTUEToaster");
        Host.StepSeconds(1);
        var advice = UIContext.Instance.AdvisorPopPanel!;
        var middle = HeadlessInput.Find(advice);
        var covered = Board.Buildings.Select(static i => new TileCoordinates(i)).MinBy(t => Vector2.Distance(Eyes.At(t), middle));
        Board.SpawnCityDiscoveryFlyoff!(covered, Board.Get(covered)!);
        Host.StepSeconds(0.5);
        var name = Engine.Scenes.FindComponents<FlyoffTextLocToken>().Single().SceneObject.GetBelow<Box>()!;
        Span<Vector3> corners = stackalloc Vector3[8];
        name.Rect.GetWorldCorners(corners);
        ((CanvasRect)advice.Transform).GetWorldCorners(corners[4..]);
        Assert.True(corners[2].Y < corners[4].Y, $"{corners[2]} {corners[4]}");
    }

    /// <summary>Its own card comes before what else there is to tell.</summary>
    [Fact]
    public void WhatStandsForTheFirstTimeIsSeenBeforeAnyCard()
    {
        PlayedGame.TakeLand(() => Host.StepSeconds(1));
        var place = Board.Empty.First(Board.Land.IsUnlocked);
        Host.Run(() => Gift.Put(place, new TileData("BuildingShop_8", place.index) { Discovered = true }));
        Host.StepSeconds(0.5);
        GenericForcedDialogController.Show(null, "ForcedDialog_SubdivisionReady_Title", "ForcedDialog_SubdivisionReady_Desc");
        Host.StepSeconds(3);
        Assert.Null(ToDoList.Controller);
        Host.StepSeconds(1.5);
        Assert.IsType<ProjectCompleteDialogController>(ToDoList.Controller);
    }

    [Fact]
    public void ARoadIsAskedForWhereOneCouldCome()
    {
        PlayedGame.TakeLand(() => Host.StepSeconds(1));
        var yard = Board.Empty.First(static t => TileCoordinates.AllNeighbors.Append(default).All(step => Board.Empty.Contains(t + step) && Board.Land.IsUnlocked(t + step)));
        Host.Run(() => Gift.Put(yard, new TileData("BuildingOffice_2", 0)));
        Host.StepSeconds(2);
        Assert.True(IsAsked());
        foreach (var step in TileCoordinates.AllNeighbors)
        {
            Host.Run(() => Gift.Put(yard + step, new TileData("BuildingPark_1", 0)));
        }

        Host.StepSeconds(2);
        Assert.False(IsAsked());

        bool IsAsked() => GuitarPick.All.Any(p => p.Owner?.Get<ComplaintDataController>()?.TileIndex == yard.index);
    }

    [Fact]
    public void ABalloonIsWorthSomeMinutesOfIncome()
    {
        Board.CritterSystem.SpawnHotAirBalloon(usePresetColors: false);
        var balloon = Board.CritterSystem.View!.ActiveBalloon!;
        var coins = Enumerable.Range(1, balloon.ProtoData.NumTaps).Sum(balloon.GetGoldForTap);
        Assert.InRange(coins / Income * 60, 1.4, 4.6);
    }
}
