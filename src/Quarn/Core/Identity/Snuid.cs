using Quarn.Core.ErrorHandling;

namespace Quarn.Qdk.Services.Common;

/// <summary>A person's id on a social network, as the network gives it. Ids compare ordinally; the empty one sorts first.</summary>
public readonly struct Snuid : IEquatable<Snuid>, IComparable<Snuid>
{
    private readonly string? snuid;

    public Snuid(string? text)
    {
        if (Preconditions.NotNullOrEmpty(text) &&
            Preconditions.True(text != "0", "'0' is invalid Snuid") &&
            Preconditions.True(text != "1", "'1' is invalid Snuid"))
        {
            snuid = text;
        }
    }

    public static bool operator ==(Snuid left, Snuid right) => left.Equals(right);

    public static bool operator !=(Snuid left, Snuid right) => !left.Equals(right);

    public static bool operator <(Snuid left, Snuid right) => left.CompareTo(right) < 0;

    public static bool operator >(Snuid left, Snuid right) => left.CompareTo(right) > 0;

    public static bool operator <=(Snuid left, Snuid right) => left.CompareTo(right) <= 0;

    public static bool operator >=(Snuid left, Snuid right) => left.CompareTo(right) >= 0;

    public bool Equals(Snuid other) => snuid == other.snuid;

    public override bool Equals(object? obj) => obj is Snuid other && Equals(other);

    public int CompareTo(Snuid other) => string.CompareOrdinal(snuid, other.snuid);

    public override int GetHashCode() => snuid?.GetHashCode() ?? 0;

    public override string ToString() => snuid ?? "not set";
}
