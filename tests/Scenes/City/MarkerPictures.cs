/*
 * Stages each kind of marker in a saved city and captures the real window as PNG files. The
 * constructor points the game at a temporary city folder, begins it, clears the dialogs, takes
 * land and suspends the simulation's transactions. The tests then pick buildings by their distance
 * from the middle, change them through transactions or directly on the board, let frames pass and
 * capture. The checks are few: the pictures are there to be looked at.
 */
using System.Numerics;
using Spirefold.Authoring;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Draws markers over a grown town, in "pictures" beside the test program.</summary>
[Trait("Needs", "Window")]
public sealed class MarkerPictures : IDisposable
{
    private const float Frame = 1 / 30f;

    private static readonly string Folder = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;

    private readonly CityFolder folder = new(PlayedCity.Day4);
    private readonly WindowHost host;

    public MarkerPictures()
    {
        // Has to come before the game begins, or it would start from other data.
        DataFolder.Use(folder.Path);
        host = new WindowHost("Markers", 1280, 720);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Run(10));
        PlayedGame.TakeLand(() => host.Run(10));

        Game.CitySim.SuspendTransactions();
    }

    private static ModelRoot Game => ModelRoot.Instance;

    private static GameboardModel Board => Game.GameboardModel;

    public void Dispose()
    {
        // The host goes first, while the folder it plays from still exists.
        host.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void EveryMarkerNearAndFar()
    {
        // Both lists begin near the middle, so low indices share one view. Each house gets a
        // different marker.
        var (houses, free) = (FindHouses(), FindFreeLand());
        Bank(houses[0], ("EPYellow", 7));
        Bank(houses[1], ("EPGreen", 12), ("EPViolet", 3));
        Board.VisitData[houses[2]] = [new TileVisit(7, "")];
        var rates = new Dictionary<string, float> { [PlayerBlob.CurrencyCoinId] = 120 };
        // Equal rates for two houses; the modifiers alone differ, 0.25 here and the flag on the
        // next.
        Board.AddEconomyDelta!(houses[3], rates, new CityEconomy.CombinedEconomyModifier(0, 0.25f, false), true);
        Board.AddEconomyDelta!(houses[4], rates, new CityEconomy.CombinedEconomyModifier(0, 0, true), true);
        var now = Game.TimeContext.UtcNow;
        Put(free[0], new TileData(Buildings.MysteryBox, 1) { CreatedAt = now });
        // Same building as the one before but a day older, so the two show different ages.
        Put(free[1], new TileData(Buildings.MysteryBox, 2) { CreatedAt = now - TimeSpan.FromDays(1) });
        // An office without a road on any neighbouring tile. Taking the last match keeps it away
        // from the boxes at the front of the list.
        Put(free.Last(static i => !TileCoordinates.AllNeighbors.Any(step => Board.Roads.Contains(new TileCoordinates(i) + step))), new TileData("BuildingOffice_2", 3));
        // Changes the shared record so that 5 XP are what an upgrade takes; the clone below gets
        // exactly 5.
        var record = ProtoBuilding.Find(Game.ProtoDB, Board.Get(houses[5])!.Id)!.ConstructionData;
        (record.UpgradeXpProgression, record.UpgradeXp) = (BuildingXPProgression.GRANT, 5);
        // A clone, so the tile on the board stays as it is until Put replaces it.
        var grown = Board.Get(houses[5])!.Clone();
        (grown.Xp, grown.Seed) = (5, grown.Seed + 1);
        Put(houses[5], grown);
        LookAt(houses[0]);
        foreach (var (name, zoom) in new[] { ("markers-near", 0.8f), ("markers", 0.45f), ("markers-far", 0.1f) })
        {
            Game.GameboardCameraSystem.Zoom.Value = zoom;
            // Forty frames of at most 1/30 second give the view up to 1.3 seconds to settle.
            Run(40);
            Capture(name);
        }

        // Relies on the city having a complaint; without one, First throws.
        var complaint = GuitarPick.All.Select(static p => p.Owner!.Get<ComplaintDataController>()).First(static c => c is not null)!;
        complaint.Expanded.Value = true;
        LookAt(complaint.TileIndex);
        Game.GameboardCameraSystem.Zoom.Value = 0.8f;
        Run(40);
        Capture("markers-complaint");
    }

    /// <summary>Ten bubbles, one after the other, as quickly as a hand taps.</summary>
    [Fact]
    public void AHarvest()
    {
        var houses = FindHouses().Take(10).ToArray();
        var kinds = new[] { "EPYellow", "EPGreen", "EPViolet" };
        foreach (var (i, house) in houses.Index())
        {
            // The three currencies take turns and the amounts rise: house 0 gets 3 of the first,
            // house 3 gets 6 of it.
            Bank(house, (kinds[i % kinds.Length], 3 + i));
        }

        LookAt(houses[0]);
        Game.GameboardCameraSystem.Zoom.Value = 0.5f;
        Run(30);
        Capture("harvest-0");
        for (var frame = 1; frame <= 60; frame++)
        {
            // Every fourth frame from the first: frame 1 collects house 0, frame 5 house 1, frame
            // 37 house 9. At frame 41 the index reaches 10 and the taps end.
            if (frame % 4 == 1 && frame / 4 < houses.Length)
            {
                Game.BuildingGuitarPicks.HandleClick(new TileCoordinates(houses[frame / 4]));
            }

            Run(1);
            // Dense at the start, while the first bubbles go, and sparse later, up to two seconds
            // in.
            if (frame is 3 or 6 or 14 or 22 or 38 or 60)
            {
                Capture($"harvest-{frame:00}");
            }
        }
    }

    [Fact]
    public void SignsOnLand()
    {
        var next = new TileCoordinates(Game.LandSubdivisionSystem.ActiveSigns.First(Game.LandSubdivisionSystem.IsClosestUnlock));
        LookAt(next.index);
        Game.GameboardCameraSystem.Zoom.Value = 0.3f;
        Run(40);
        Capture("signs-closed");
        // Exactly the amount the sign asks for. The dialogs that follow are closed before the
        // second picture.
        Game.CityScoreMonitoringSystem.CityScore.Value = Game.LandSubdivisionSystem.GetSubdivision(next)!.UnlockAmount;
        host.Run(10);
        PlayedGame.CloseAll(() => host.Run(10));
        host.Run(30);
        Capture("signs-ready");
    }

    private static void LookAt(int index)
    {
        var coord = new TileCoordinates(index);
        Game.GameboardCameraSystem.SetCameraFocus(new Vector2(coord.x, coord.y));
    }

    /// <summary>The nearest to the middle come first.</summary>
    private static int[] FindHouses()
    {
        // Offset O counts a building of several tiles once.
        var houses = Board.Buildings.Where(static i => Board.Get(i) is { IsUnderConstruction: false, Offset: TileReference.O }).ToArray();
        var middle = new Vector2((float)houses.Average(static i => new TileCoordinates(i).x), (float)houses.Average(static i => new TileCoordinates(i).y));
        return [.. houses.OrderBy(i => Vector2.Distance(middle, new Vector2(new TileCoordinates(i).x, new TileCoordinates(i).y)))];
    }

    private static int[] FindFreeLand()
    {
        var middle = new TileCoordinates(FindHouses()[0]);
        // Up to twelve unlocked empty tiles, nearest to the central house first. The tests index
        // into it, so there must be enough.
        return [.. Board.Empty.Where(Game.LandSubdivisionSystem.IsUnlocked).OrderBy(t => Vector2.Distance(new(middle.x, middle.y), new(t.x, t.y))).Select(static t => t.index).Take(12)];
    }

    private static void Bank(int index, params (string Currency, int Amount)[] amounts)
    {
        var payload = amounts.Select(static a => new CurrencyPair { Id = a.Currency, Amount = a.Amount }).ToArray();
        // Isn't awaited: the frames run afterwards give it time, and a failure goes to the log.
        Game.TransactionProcessor.CommitAsync(new BankTapToCollectCurrency(
            Board.CityId.Value, BankTapToCollectCurrency.CollectReason.NORMAL, [new() { Coord = new(index), Payload = payload }], Game.TimeContext.UtcNow)).LogExceptions();
    }

    // However slowly it draws.
    private void Run(int frames)
    {
        for (; frames > 0; frames--)
        {
            // Caps the game time of the coming frame, so a slow capture or draw doesn't make an
            // animation leap ahead.
            Clock.MaxDelta = Frame;
            host.Run(1);
        }
    }

    private void Put(int index, TileData tile)
    {
        var put = Gift.Put(new TileCoordinates(index), tile);
        // The task may need frames to complete, so waiting without running them could hang. After
        // 100 frames it gives up.
        for (var i = 0; !put.IsCompleted && i < 100; i++)
        {
            host.Run(1);
        }
    }

    private void Capture(string name) => Assert.True(host.Capture(Path.Combine(Folder, name + ".png")));
}
