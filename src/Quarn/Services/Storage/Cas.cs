using System.Globalization;

namespace Quarn.Qdk.Services.Storage;

/// <summary>The version of a stored blob: a write names the version that it replaces.</summary>
public readonly partial record struct Cas(long Value)
{
    public long ToLong() => Value;

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
