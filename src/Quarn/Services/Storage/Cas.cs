using System.Globalization;
using Quarn.Core.ErrorHandling;

namespace Quarn.Qdk.Services.Storage;

/// <summary>The version of a stored blob: a write names the version that it replaces.</summary>
public readonly partial record struct Cas(long Value)
{
    /// <summary>0 without a text, and for one that is no number.</summary>
    public Cas(string? text)
        : this(Parse(text))
    {
    }

    public long ToLong() => Value;

    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);

    private static long Parse(string? text)
    {
        var value = 0L;
        return string.IsNullOrEmpty(text)
            || Preconditions.True(
                long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out value), "unable to parse '{0}' as long", text)
            ? value
            : 0;
    }
}
