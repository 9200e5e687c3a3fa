using Quarn.Core.ProtoBuf;
using Quarn.ProtoExpressions;

namespace Spirefold;

/// <summary>Changes one member of one record for the players in a variant of an experiment.</summary>
[ProtoContract]
[ProtoSkipOverrideCodeGen]
public sealed partial class ProtoDataOverride : ProtoData
{
    [ProtoMember(2)] public string? experimentName;

    /// <summary>When set, the value is the variant's variable of this name, not one of the pairs.</summary>
    [ProtoMember(3)] public string? variableName;

    [ProtoMember(4)] public string? protoObjectId;

    /// <summary>Path of field numbers to the member, from the record's tag on.</summary>
    [ProtoMember(5)] public string? overrideFieldIndex;

    /// <summary>The value for each variant.</summary>
    [ProtoMember(6)] public KeyValuePair<string, string>[]? overrideKeyValuePairs;

    [ProtoMember(7)] public OverrideType overrideType;
    [ProtoMember(9)] public ProtoExpression? validateExpression;

    /// <summary>The same for members that hold bytes.</summary>
    [ProtoMember(10)] public KeyValuePair<string, byte[]>[]? overrideBinaries;

    /// <summary>The value for a variant; the first pair wins.</summary>
    public string? GetValueForString(string? key) => overrideKeyValuePairs?.FirstOrDefault(p => p.Key == key).Value;

    public byte[]? GetBinaryForString(string? key) => overrideBinaries?.FirstOrDefault(p => p.Key == key).Value;
}
