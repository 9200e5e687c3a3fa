/*
 * Checks how a member of a record is changed and read through a path of numbers joined by "~". The
 * first number is the field of the record's subclass, the second the member, and further parts
 * lead into nested messages, list positions, map keys or the subclass of an element. Two tables
 * hold accepted and refused values, and two facts cover the culture and a sweep over the record
 * classes. The tables build their records anew on each access, since the tests change them.
 */
using System.Globalization;
using System.Reflection;
using Quarn.Core.ProtoBuf;
using Spirefold;

namespace Rules.Tests.ProtoBuf;

public class FieldPathTests
{
    /// <summary>
    /// Path parts are trimmed, and surplus parts after a plain member are ignored. Text is
    /// converted to the member's type, with enum names and booleans matched regardless of case;
    /// 25.5 becomes 26 in an int member, and null becomes empty text. In "416~1~0~400~4", 416 is
    /// the loot table, 1 its fixed drops, 0 the first of them, 400 the weighted subclass and 4 the
    /// weight. An unknown number changes nothing and reads back as null.
    /// </summary>
    public static TheoryData<ProtoData, string, object?, object?> Overrides => new()
    {
        { new ProtoBuilding(), "400~12", "25", 25 },
        { new ProtoBuilding(), " 400 ~ 12 ~x~y", 25.5, 26 },
        { new ProtoBuilding(), "400~7", null, "" },
        { new ProtoBuilding { AreaOfEffect = new() }, "400~18~7", "1.5", 1.5f },
        { new ProtoStoreEntry(), "500~9", "5000000000", 5_000_000_000 },
        { new ProtoSound(), "312~3", " TRUE ", true },
        { new ProtoSound(), "312~5", "Fanfare", ProtoSoundGroup.fanfare },
        { new ProtoSound(), "312~5", "7", (ProtoSoundGroup)7 },
        { new ProtoSound(), "312~5", 1, ProtoSoundGroup.fx },
        { new ProtoSound { soundFiles = ["a", "b"] }, "312~2~1", "c", "c" },
        { new ProtoCityScoreThreshold { HeroRewardCoefficients = [] }, "552~3~a key", 1.5f, 1.5f },
        { new ProtoCityLootTable { WeightedDrops = [new()] }, "416~2~0~1", "coin", "coin" },
        { new ProtoCityLootTable { FixedDrops = [new ProtoCityLootDropWeighted()] }, "416~1~0~400~4", "0.5", 0.5f },

        // Numbers that name nothing, and members that no path changes
        { new ProtoBuilding(), "400~99", "1", null },
        { new ProtoBuilding(), "999~1", "1", null },
        { new ProtoBuilding { MysteryBox = new() }, "400~34~1", "1", null },
        { new ProtoDataOverride { overrideFieldIndex = "x" }, "318~5", "1", null },
    };

    /// <summary>
    /// Number 300 belongs to ProtoSetting, so on a building it is a failed cast, whereas 999 in
    /// Overrides belongs to no record and is ignored. Missing nested objects are not created on the
    /// way. Map values are not converted, so "1.5" fails where 1.5f is accepted, and an enum takes
    /// a boxed int but not a long.
    /// </summary>
    public static TheoryData<ProtoData, string, object?, Type> Failures => new()
    {
        { new ProtoBuilding(), "400", "1", typeof(FormatException) },
        { new ProtoBuilding(), "~400~12", "1", typeof(FormatException) },
        { new ProtoBuilding(), "400~99999999999", "1", typeof(OverflowException) },
        { new ProtoBuilding(), "300~2", "1", typeof(InvalidCastException) },
        { new ProtoBuilding(), "400~35", "2.5", typeof(FormatException) },
        { new ProtoBuilding(), "400~18~2", "1", typeof(NullReferenceException) },
        { new ProtoSound(), "312~3", "1", typeof(FormatException) },
        { new ProtoSound(), "312~5", "no such group", typeof(ArgumentException) },
        { new ProtoSound(), "312~5", 1L, typeof(InvalidCastException) },
        { new ProtoSound { soundFiles = ["a"] }, "312~2~-1", "b", typeof(IndexOutOfRangeException) },
        { new ProtoCityScoreThreshold { HeroRewardCoefficients = [] }, "552~3~a", "1.5", typeof(InvalidCastException) },
        { new ProtoCityLootTable { FixedDrops = [new()] }, "416~1~0~400~4", "1", typeof(InvalidCastException) },
    };

    [Theory]
    [MemberData(nameof(Overrides))]
    public void AnOverrideIsReadBackAsTheMembersValue(ProtoData record, string path, object? value, object? expected)
    {
        GeneratedSerializerOverrides.OverrideValue(record, path, value);
        Assert.Equal(expected, GeneratedSerializerOverrides.GetValue(record, path));
    }

    [Theory]
    [MemberData(nameof(Failures))]
    public void AFailedOverrideChangesNothing(ProtoData record, string path, object? value, Type error)
    {
        // The record is changed in place, so its earlier state has to be cloned before the call.
        var before = GeneratedSerializerOverrides.GeneratedClone(record);
        Assert.Throws(error, () => GeneratedSerializerOverrides.OverrideValue(record, path, value));
        Assert.Equivalent(before, record, strict: true);
    }

    [Fact]
    public void NumbersReadTheSameInEveryRegion()
    {
        var culture = CultureInfo.CurrentCulture;
        // German uses a decimal comma: code bound to the culture would read "1.5" as 15 and write
        // 2.5 as "2,5". The old culture is restored because later tests may run on the same
        // thread.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            var car = new ProtoCar();
            GeneratedSerializerOverrides.OverrideValue(car, "426~6", "1.5");
            GeneratedSerializerOverrides.OverrideValue(car, "426~2", 2.5f);
            Assert.Equal((1.5f, "2.5"), (car.Radius, car.Prefab));
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Fact]
    public void EveryPlainMemberOfEveryRecordIsFoundUnderItsNumber()
    {
        // ProtoDataOverride is left out because no path changes its members, as the last row of
        // Overrides shows.
        foreach (var kind in typeof(ProtoData).GetCustomAttributes<ProtoIncludeAttribute>().Where(kind => kind.KnownType != typeof(ProtoDataOverride)))
        {
            var source = (ProtoData)MessageSamples.Make(kind.KnownType);
            var target = (ProtoData)Activator.CreateInstance(kind.KnownType)!;
            foreach (var (member, type) in MessageSamples.MembersOf(kind.KnownType))
            {
                // Nullable members are skipped as well, since Nullable<int> is not itself a
                // primitive type.
                if (!type.IsPrimitive && !type.IsEnum && type != typeof(string))
                    continue;

                var path = $"{kind.Tag}~{member.GetCustomAttribute<ProtoMemberAttribute>()!.Tag}";
                GeneratedSerializerOverrides.OverrideValue(target, path, GeneratedSerializerOverrides.GetValue(source, path));
                // Reflection is used here instead of GetValue, so a path that reads and writes the
                // same wrong member is still caught.
                Assert.Equal(MessageSamples.Get(member, source), MessageSamples.Get(member, target));
            }
        }
    }
}
