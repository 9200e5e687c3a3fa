using Quarn.Core.ErrorHandling;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Common;

/// <summary>The id of a person as a player of this game; 0 is the empty id, which bad input gives too.</summary>
public readonly struct Pid : IEquatable<Pid>, IComparable<Pid>
{
    public Pid(long pid) => Value = Preconditions.True(pid > 0, "pid > 0") ? pid : 0;

    public Pid(string? text) => Value = IdText.TryParse(text, out var pid) ? new Pid(pid).Value : 0;

    public long Value { get; }

    public static bool operator ==(Pid left, Pid right) => left.Value == right.Value;

    public static bool operator !=(Pid left, Pid right) => left.Value != right.Value;

    public static bool operator <(Pid left, Pid right) => left.Value < right.Value;

    public static bool operator >(Pid left, Pid right) => left.Value > right.Value;

    public static bool operator <=(Pid left, Pid right) => left.Value <= right.Value;

    public static bool operator >=(Pid left, Pid right) => left.Value >= right.Value;

    public static Pid FromQid(Qid qid) => new(qid.Value);

    public Qid ToQid() => new(Value);

    public bool Equals(Pid other) => Value == other.Value;

    public override bool Equals(object? obj) => obj is Pid other && Equals(other);

    public int CompareTo(Pid other) => Value.CompareTo(other.Value);

    public override int GetHashCode() => Value.GetHashCode();

    public override string ToString() => ConvertInvariant.ToString(Value);
}
