/*
 * Checks the deep copies made by the GeneratedClone overloads. The first test finds the overloads
 * by reflection, fills a sample for each return type and uses PartsOf to show that copy and source
 * have no object in common; the second pins down where a copy differs from its source.
 */
using System.Collections;
using Quarn.Core.ProtoBuf;
using Quarn.ProtoExpressions;
using Spirefold;
using TransactionSystem;

namespace Rules.Tests.ProtoBuf;

public class GeneratedCloneTests
{
    [Fact]
    public void ACloneHoldsTheSameAndSharesNothing()
    {
        foreach (var clone in typeof(GeneratedSerializerOverrides).GetMethods().Where(method => method.Name == "GeneratedClone"))
        {
            // Changes of money are not copied, so this one holds nothing but empty entries.
            var type = clone.ReturnType;
            if (type == typeof(TransactionStats))
                continue;

            var source = MessageSamples.Make(type);
            if (source is ProtoData record)
                record.id = "a record";
            var copy = clone.Invoke(null, [source])!;

            // The copy is the expected side: a comparison that is not strict lets the source have
            // members that the copy lacks.
            Assert.Equivalent(copy, source);
            Assert.Empty(PartsOf(copy).Intersect(PartsOf(source), ReferenceEqualityComparer.Instance));
        }
    }

    /// <summary>
    /// A weighted drop comes back as a plain one without its weight and a null entry stays null. An
    /// override record is copied to null, and a null list to an empty one.
    /// </summary>
    [Fact]
    public void WhatTheCopyLeavesOut()
    {
        var outing = new ProtoBuildingOuting { LootDrops = [new ProtoCityLootDropWeighted { ItemId = "coin", Weight = 2 }, null!] };
        var drops = GeneratedSerializerOverrides.GeneratedClone(outing).LootDrops!;
        Assert.Equal("coin", Assert.IsType<ProtoCityLootDrop>(drops[0]).ItemId);
        Assert.Null(drops[1]);

        Assert.Null(GeneratedSerializerOverrides.GeneratedClone((ProtoData)new ProtoDataOverride()));
        Assert.Empty(GeneratedSerializerOverrides.GeneratedClone(new ProtoLootPack { Grants = null! }).Grants);
    }

    /// <summary>The objects in a message that could be changed from outside; expressions never are.</summary>
    private static IEnumerable<object> PartsOf(object? value)
    {
        if (value is null or string or ValueType or ProtoExpression)
            return [];

        var parts = value is IEnumerable items
            ? items.Cast<object>()
            : MessageSamples.MembersOf(value.GetType()).Select(member => MessageSamples.Get(member.Member, value)!);
        // Nothing guards against cycles, so the walk relies on messages forming a tree.
        return parts.SelectMany(PartsOf).Prepend(value);
    }
}
