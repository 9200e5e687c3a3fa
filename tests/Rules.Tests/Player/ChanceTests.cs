using Quarn.RandomNumberGeneration;

namespace Rules.Tests.Player;

public sealed class ChanceTests
{
    [Fact]
    public void TheGeneratorsRepeatTheirKnownNumbers()
    {
        var zero = new Xorshift1024Star(0);
        Assert.Equal([0xC0BAFD3327D0D0E5, 0x3D1F2C23844BEAC0, 0x07D4F9A123013040], new[] { zero.NextValue(), zero.NextValue(), zero.NextValue() });
        var one = new Xorshift1024Star(1);
        Assert.Equal([4, 7, 5, 4, 6], Enumerable.Range(0, 5).Select(_ => one.Range(0, 10)));

        var cycle = new FullCycle(5, 100, 0);
        Assert.Equal(64, cycle.PeekInt());
        var round = Enumerable.Range(0, 100).Select(_ => cycle.NextInt()).ToList();
        Assert.Equal([64, 23, 82, 41], round[..4]);
        Assert.Equal(Enumerable.Range(0, 100), round.Order());
        Assert.Equal([67, 28], new[] { cycle.NextInt(), cycle.NextInt() });
    }

    [Fact]
    public void ForcedRollsComeFirstAndSharesFitTheWeights()
    {
        var blob = PlayerTestData.CreateBlob();
        blob.LootTableSeed.Value = 5;
        var table = Table([("a", 37), ("b", 63)], "x", "y");
        Assert.Equal(["x", "y"], LootTableHelper.RollLootTable(table, blob, 3).Take(2).Select(g => g.Id));
        Assert.Equal((3, 1), (blob.LootTableRolls["table"], blob.LootTableDropCounts["table"]));

        var fair = Table([("a", 37), ("b", 63)]);
        var rolls = LootTableHelper.PeekLootTable(fair, 5, 0, 0, 100_000).CountBy(g => g.Id!).ToDictionary();
        Assert.Equal((38_000, 62_000), (rolls["a"], rolls["b"]));
    }

    [Theory]
    [InlineData(1234, 1, 1200)]
    [InlineData(999, 1, 990)]
    [InlineData(5, 1, 5)]
    [InlineData(12345, 0.5, 6100)]
    [InlineData(98765, 1.25, 120000)]
    [InlineData(0, 1, 0)]
    [InlineData(1, 0.3, 0)]
    [InlineData(-123, 1, -123)]
    [InlineData(-25, 0.5, -12)]
    public void ScaledAmountsKeepTwoDigits(int value, float scale, int expected) => Assert.Equal(expected, value.PrettyScale(scale));

    private static ProtoLootTable Table((string Id, int Weight)[] items, params string[] forced) => new()
    {
        id = "table",
        LootItems = [.. items.Select(i => new ProtoLootGrantItem { Weight = i.Weight, Grant = PlayerTestData.Grant(ProtoGrantItemType.Flag, i.Id) })],
        ForcedRolls = [.. forced.Select(f => PlayerTestData.Grant(ProtoGrantItemType.Flag, f))],
    };
}
