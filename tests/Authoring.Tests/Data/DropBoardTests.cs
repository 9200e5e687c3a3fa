using Spirefold.Authoring;
using Xunit.Abstractions;

namespace Authoring.Tests.Data;

/// <summary>How balls fall on the boards of the drop game, from every angle and with every bounciness.</summary>
public sealed class DropBoardTests(ITestOutputHelper output)
{
    public static TheoryData<string> Boards => [.. DropBoards.All.Keys];

    [Theory]
    [MemberData(nameof(Boards))]
    public void EveryBallLandsInTimeAndEachZoneHasItsShare(string name)
    {
        var board = DropBoards.All[name];
        var results = DropBoards.Sweep(name);
        var times = results.Select(static r => r.Time).Order().ToArray();
        var zones = board.Zones.Select(zone => (zone.StartMultiplier, Share: Share(r => r.Zone == zone))).ToArray();
        var drums = Enumerable.Range(0, board.Pegs.Count).Where(i => board.Pegs[i].Currency != PlayerBlob.Inventory_Rep_ID)
            .Select(i => Share(r => r.Hits.Contains(i))).ToArray();
        var fewOrMany = Share(static r => r.Hits.Count is < 8 or > 16);
        output.WriteLine($"{name}: {results.Count} drops, {times[times.Length / 2]:0.0} s, at most {times[^1]:0.0} s");
        output.WriteLine($"zones {string.Join(", ", zones.Select(static z => $"x{z.StartMultiplier} {z.Share:P0}"))}");
        output.WriteLine($"drums {string.Join(", ", drums.Select(static d => $"{d:P0}"))}; not 8 to 16 hits {fewOrMany:P0}; given back {Share(static r => r.Mulligan):P1}");

        Assert.DoesNotContain(results, static r => r.Stuck || r.Zone is null);
        Assert.InRange(times[times.Length / 2], 6, 9);
        Assert.InRange(times[^1], 0, 14);
        Assert.InRange(fewOrMany, 0, 0.25);
        Assert.InRange(zones.MaxBy(static z => z.StartMultiplier).Share, 0.05, 0.1);
        Assert.InRange(zones[0].Share + zones[^1].Share, 0.15, 0.4);
        Assert.All(drums, static share => Assert.InRange(share, 0.25, 0.75));
        Assert.InRange(Share(static r => r.Mulligan), 0, 0.03);

        double Share(Func<MinigamePachinkoSimulation.Result, bool> condition) => results.Count(condition) / (double)results.Count;
    }

    /// <summary>A hand is some two frames early or late. Of the moments that it can choose, the best tenth are worth waiting for.</summary>
    [Theory]
    [MemberData(nameof(Boards))]
    public void WhoAimsWinsMore(string name)
    {
        const int Frames = 120;
        var values = DropBoards.Sweep(name).ToLookup(static r => r.Angle, static r => r.BaseMultiplier * r.Total);
        var swing = Enumerable.Range(0, Frames).Select(frame => values[PachinkoPhysics.GetAngle((frame + 0.5f) / 60, PachinkoPhysics.UsualFrequency)].ToArray()).ToArray();
        var best = Enumerable.Range(0, PachinkoPhysics.MaxSeed + 1).Average(seed => Enumerable.Range(0, Frames)
            .Select(frame => Enumerable.Range(frame, 5).Average(near => swing[near % Frames][seed])).OrderDescending().Take(Frames / 10).Average());
        var blind = swing.Average(static drops => drops.Average());
        output.WriteLine($"{name}: {best:0.0} by aiming, {blind:0.0} blindly");
        Assert.True(best > 1.7 * blind);
    }

    [Theory]
    [InlineData(20)]
    [InlineData(60)]
    [InlineData(144)]
    public void TheSameReleaseHitsTheSamePegsAtEveryFrameRate(int framesPerSecond)
    {
        foreach (var (name, board) in DropBoards.All)
        {
            // Each angle, with another bounciness each time.
            foreach (var expected in DropBoards.Sweep(name).Where(static (_, i) => i % (PachinkoPhysics.MaxSeed + 2) == 0))
            {
                var drop = new PachinkoDrop(board);
                for (var frame = 1; frame < 5; frame++)
                {
                    drop.Swing((float)frame / framesPerSecond, expected.Seed);
                }

                drop.Release(expected.Angle, expected.Seed);
                while (!drop.IsDone)
                {
                    drop.Advance(1f / framesPerSecond);
                }

                Assert.Equal(expected.Hits, drop.Hits);
                Assert.Equal((expected.Zone, expected.Time), (drop.Zone, drop.ElapsedTime));
            }
        }
    }

    [Fact]
    public void NoReleaseOfABeginnerEndsBadly()
    {
        foreach (var game in GameData.Read().EnumerateDataByType<ProtoMinigame>())
        {
            var results = DropBoards.Sweep(game.PrefabPath!).ToDictionary(static r => (r.Angle, r.Seed));
            var drops = new UnluckyDrops(game.UnluckyOutcomes!);
            Assert.DoesNotContain(results.Keys, release => results[drops.Fix(release.Angle, release.Seed)].IsBad(game.MinimumLuckyRewards));
        }
    }
}
