/*
 * Builds 5,000 building records and puts the same objects into the game's database and a plain
 * dictionary, so that the two look-ups differ in the way to the record and not in the record. The
 * database is also serialized once to bytes, which the load benchmark reads back. A generated
 * expression in reverse Polish notation serves the evaluation.
 */
using BenchmarkDotNet.Attributes;
using Quarn.Core.ProtoBuf;
using Quarn.ProtoExpressions;

namespace Spirefold.Benchmarks.GameData;

/// <summary>Budgets: loading 5,000 records 50 ms; a look-up 30 ns without allocation; an expression of 20 steps 1 µs.</summary>
[MemoryDiagnoser]
public class GameDataBenchmarks
{
    private readonly ProtoDatabase database = new();
    private readonly Dictionary<string, object> plain = [];
    private readonly ProtoExpressionEvalContext context = new(null);
    private byte[] file = [];
    private ProtoExpression expression = new();

    [GlobalSetup]
    public void SetUp()
    {
        for (var i = 0; i < 5000; i++)
        {
            var building = new ProtoBuilding
            {
                Common = true,
                CityScore = i,
                ConstructionData = new() { X = 1, Z = 1, Cost = i, BuildingAssetPath = $"Buildings/house{i}", UpgradeTo = $"house{i + 1}" },
                ZoneData = new() { Type = ZoneType.HOME },
                RoutingData = new() { CarsPerHour = 2, CarCount = 1 },
            };
            database.Data[$"house{i}"] = building;
            plain[$"house{i}"] = building;
        }

        var stream = new MemoryStream();
        new GeneratedSerializer().Serialize(stream, database);
        file = stream.ToArray();

        // Starts with 1 and appends a number and an operator 20 times, adding for even i and
        // multiplying for odd: 1 + 0 = 1, × 1 = 1, + 2 = 3, × 3 = 9. No more than two values wait
        // at once.
        var tokens = new List<Variant> { 1 };
        for (var i = 0; i < 20; i++)
        {
            tokens.AddRange([i, new Variant { Type = VariantType.Operator, LongValue = (long)(i % 2 == 0 ? Operator.Add : Operator.Mul) }]);
        }

        expression = new ProtoExpression { RPNStream = [.. tokens] };
    }

    /// <summary>
    /// Reads into a new database each time, so no records of an earlier load are in the way.
    /// </summary>
    [Benchmark]
    public bool Load() => new ProtoDatabase().LoadStream(new MemoryStream(file));

    [Benchmark]
    public ProtoBuilding? LookUp() => database.GetDataByTypeAndId<ProtoBuilding>("house2500");

    [Benchmark]
    public object LookUpInPlainDictionary() => plain["house2500"];

    [Benchmark]
    public Variant Evaluate() => expression.RPNEvaluate(context);
}
