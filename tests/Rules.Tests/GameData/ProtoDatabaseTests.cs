using Quarn.Core.ProtoBuf;
using Quarn.ProtoExpressions;
using Spirefold;

namespace Rules.Tests.GameData;

public sealed class ProtoDatabaseTests
{
    [Fact]
    public void LaterFilesReplaceRecordsAndKeepTheirPlaces()
    {
        var database = new ProtoDatabase();
        Assert.True(database.LoadStream(FileOf(("b", Building(1)), ("a", Building(2)), ("s", new ProtoSetting("", "1")))));
        Assert.True(database.LoadStream(FileOf(("c", Building(3)), ("b", new ProtoCurrency()))));

        Assert.Equal(["b", "a", "s", "c"], database.Data.Keys);
        Assert.Equal(["a", "c"], database.GetDataByType<ProtoBuilding>().Keys);
        Assert.Null(database.GetDataByTypeAndId<ProtoBuilding>("b"));
        Assert.Equal("c", database.GetDataByTypeAndId<ProtoBuilding>("c")!.id);
    }

    [Fact]
    public void ADamagedFileLeavesWhatIsThere()
    {
        var database = new ProtoDatabase();
        database.LoadStream(FileOf(("a", Building(1))));
        var whole = FileOf(("b", Building(2))).ToArray();
        var path = Path.GetTempFileName();
        File.WriteAllBytes(path, whole[..^3]);
        Assert.False(database.LoadFile(path));
        Assert.False(database.IsLoaded.Value);
        Assert.False(database.LoadFile(path + ".missing"));
        Assert.Equal(["a"], database.Data.Keys);
        File.Delete(path);
    }

    [Theory]
    [InlineData(" 12 ", 12, 12f, false)]
    [InlineData("1e3", 0, 1000f, false)]
    [InlineData("1", 1, 1f, true)]
    [InlineData("TRUE", 0, 0f, true)]
    [InlineData("yes", 0, 0f, false)]
    [InlineData("", 0, 0f, false)]
    [InlineData(null, 0, 0f, false)]
    public void SettingsReadAsWhatIsAskedFor(string? text, int number, float real, bool truth)
    {
        var setting = new ProtoSetting("s", text);
        Assert.Equal(number, (int)setting);
        Assert.Equal(real, (float)setting);
        Assert.Equal(truth, (bool)setting);
        Assert.Equal(text == "" ? null : text, (string?)setting);
    }

    [Fact]
    public void SettingListsKeepTheirLength() =>
        Assert.Equal([3, 0, 4], new ProtoSetting("s", "3,x,,4").ParseIntArray());

    [Fact]
    public void UpgradeChainsAddUp()
    {
        var database = new ProtoDatabase();
        database.LoadStream(FileOf(
            ("BuildingEmpty", new ProtoBuilding()),
            ("house1", Chain(100, null, "house2")),
            ("house2", Chain(30, "house1", "house3")),
            ("house3", Chain(50, "house2", null))));
        var top = ProtoBuilding.Find(database, "house3")!;
        Assert.Equal(2, top.Level(database));
        Assert.Equal("house1", top.GetBase(database).id);
        Assert.Equal(50 + (2 * 30) + 100, top.GetCost(database));
        Assert.True(top.IsDescendantOf(database, "house1"));
        Assert.Equal("house3", ProtoBuilding.GetCake(database, ZoneType.HOME, 2)!.id);
        Assert.Equal("BuildingEmpty", ProtoBuilding.Find(database, "nothing")!.id);

        ProtoBuilding Chain(int cost, string? from, string? to) => new()
        {
            Common = true,
            ZoneData = new ProtoBuildingZone { Type = ZoneType.HOME },
            ConstructionData = new ProtoBuildingConstruction { Cost = cost, UpgradeFrom = from, UpgradeTo = to },
        };
    }

    [Fact]
    public void SchedulesListTheirProjectsByCityScore()
    {
        var database = new ProtoDatabase();
        database.LoadStream(FileOf(
            ("advisor", new ProtoProjectSchedule()), ("p30", Project(30)), ("p10", Project(10)), ("p20", Project(20))));
        var choices = database.GetDataByTypeAndId<ProtoProjectSchedule>("advisor")!.ProjectChoices;
        Assert.Equal(["p10", "p20", "p30"], choices.Select(c => c.Project));
        Assert.Equal(2, database.GetDataByTypeAndId<ProtoProject>("p30")!.ProjectIndex);

        ProtoProject Project(int score) => new() { FlavorIcons = [], ProjectScheduleId = "advisor", CityScore = score };
    }

    [Fact]
    public void OverridesApplyByVariantAndGoAgain()
    {
        var database = new ProtoDatabase();
        database.LoadStream(FileOf(
            ("house", Building(1)),
            ("first", Override("house", "400~12", ("A", "5"), ("B", "7"))),
            ("second", Override("house", "400~12", ("B", "8"))),
            ("lost", Override("nowhere", "400~12", ("B", "9"))),
            ("wrong", Override("house", "400~12", ("B", "many")))));
        var house = database.GetDataByTypeAndId<ProtoBuilding>("house")!;
        var changes = 0;
        database.Changed += (_, _) => changes++;

        database.ApplyOverrides(new Dictionary<string, object?> { ["E"] = "B" });
        Assert.Equal(8, house.CityScore);
        database.ApplyOverrides(new Dictionary<string, object?> { ["E"] = """{"variant":"A","vars":{}}""" });
        Assert.Equal(5, house.CityScore);
        database.RestoreOriginalOverrideValues();
        Assert.Equal(1, house.CityScore);
        Assert.Equal(3, changes);
    }

    [Fact]
    public void AScheduleForgetsWhatAnExperimentSaidOfItsProjects()
    {
        var broken = Override("cheap", "446~4", ("B", "1"));
        broken.validateExpression = new ProtoExpression { RPNStream = [1] };
        var database = new ProtoDatabase();
        database.LoadStream(FileOf(
            ("cheap", new ProtoProject { ProjectScheduleId = "schedule", CityScore = 10, FlavorIcons = [] }),
            ("dear", new ProtoProject { ProjectScheduleId = "schedule", CityScore = 20, FlavorIcons = [] }),
            ("schedule", new ProtoProjectSchedule()),
            ("project", Override("cheap", "446~4", ("A", "30"))),
            ("advisor", Override("schedule", "445~3", ("A", "somebody"))),
            ("broken", broken)));
        var seen = new List<string>();
        database.Changed += (_, _) => seen.Add(string.Join(' ', database.GetDataByType<ProtoProjectSchedule>()["schedule"].ProjectChoices.Select(c => c.Project)));

        database.ApplyOverrides(new Dictionary<string, object?> { ["E"] = "A" });
        Assert.Throws<InvalidCastException>(() => database.ApplyOverrides(new Dictionary<string, object?> { ["E"] = "B" }));
        Assert.Equal(["dear cheap", "cheap dear"], seen);
    }

    [Fact]
    public void ACopyOnReadLeavesTheDatabaseBelowAlone()
    {
        var below = new ProtoDatabase(enableUsedByMap: true);
        below.LoadStream(FileOf(("house", Building(1)), ("o", Override("house", "400~12", ("A", "5")))));
        var view = new MutateOnReadProtoDatabase("view", below);
        view.ApplyOverrides(new Dictionary<string, object?> { ["E"] = "A" });

        var copy = view.GetDataByTypeAndId<ProtoBuilding>("house")!;
        Assert.Equal((5, "view.1"), (copy.CityScore, copy.CloneId));
        Assert.Same(copy, view.GetDataByType<ProtoBuilding>()["house"]);
        Assert.Equal(1, below.GetDataByTypeAndId<ProtoBuilding>("house")!.CityScore);
    }

    [Fact]
    public void AFailedValidationIsReportedAndAppliedAllTheSame()
    {
        var checkedOverride = Override("house", "400~12", ("A", "12"));
        checkedOverride.validateExpression = new ProtoExpression
        {
            RPNStream = [3, 1, Identifier("validateStringLength"), Call()],
        };
        var database = new ProtoDatabase();
        database.LoadStream(FileOf(("house", Building(1)), ("o", checkedOverride)));
        var failed = new List<string>();
        database.Overrides.ValidationFailed += (_, args) => failed.Add(args.Override.id);
        database.ApplyOverrides(new Dictionary<string, object?> { ["E"] = "A" });
        Assert.Equal(["o"], failed);
        Assert.Equal(12, database.GetDataByTypeAndId<ProtoBuilding>("house")!.CityScore);
    }

    internal static Variant Identifier(string name) => new() { Type = VariantType.Identifier, StringValue = name };

    internal static Variant Call() => new() { Type = VariantType.Operator, LongValue = (long)Operator.Call };

    private static ProtoBuilding Building(int cityScore) => new() { CityScore = cityScore };

    private static ProtoDataOverride Override(string target, string path, params (string Variant, string Value)[] values) => new()
    {
        experimentName = "E",
        protoObjectId = target,
        overrideFieldIndex = path,
        overrideKeyValuePairs = [.. values.Select(v => KeyValuePair.Create(v.Variant, v.Value))],
    };

    private static MemoryStream FileOf(params (string Id, ProtoData Record)[] records)
    {
        var stream = new MemoryStream();
        new GeneratedSerializer().Serialize(stream, new ProtoDatabase { Data = records.ToDictionary(r => r.Id, r => (ProtoData?)r.Record) });
        stream.Position = 0;
        return stream;
    }
}
