using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>The account id of a person; 0 is the empty id, which bad input gives too.</summary>
public readonly struct Qid : IEquatable<Qid>, IComparable<Qid>
{
    public Qid(long qid) => Value = Preconditions.True(qid > 0, "qid > 0") ? qid : 0;

    public Qid(string? text) => Value = IdText.TryParse(text, out var qid) ? new Qid(qid).Value : 0;

    public long Value { get; }

    public static bool operator ==(Qid left, Qid right) => left.Value == right.Value;

    public static bool operator !=(Qid left, Qid right) => left.Value != right.Value;

    public static bool operator <(Qid left, Qid right) => left.Value < right.Value;

    public static bool operator >(Qid left, Qid right) => left.Value > right.Value;

    public static bool operator <=(Qid left, Qid right) => left.Value <= right.Value;

    public static bool operator >=(Qid left, Qid right) => left.Value >= right.Value;

    public bool Equals(Qid other) => Value == other.Value;

    public override bool Equals(object? obj) => obj is Qid other && Equals(other);

    public int CompareTo(Qid other) => Value.CompareTo(other.Value);

    public override int GetHashCode() => Value.GetHashCode();

    public override string ToString() => ConvertInvariant.ToString(Value);
}
