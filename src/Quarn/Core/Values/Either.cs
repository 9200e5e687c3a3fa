/*
 * Stores both alternatives in separate fields, with a flag that tells which one counts. The flag
 * is fixed on construction, and Match, equality, hashing and text all go by it, so the unused
 * field's default is never taken for a value.
 */
using System.Globalization;

namespace Quarn.Core.Util;

/// <summary>A value that is exactly one of two alternatives.</summary>
public class Either<TLeft, TRight> : IEither<TLeft, TRight>, IEquatable<Either<TLeft, TRight>>
{
    private readonly TLeft? left;
    private readonly TRight? right;
    private readonly bool isLeft;

    public Either(TLeft left)
    {
        this.left = left;
        isLeft = true;
    }

    public Either(TRight right) => this.right = right;

    public static implicit operator Either<TLeft, TRight>(TLeft left) => new(left);

    public static implicit operator Either<TLeft, TRight>(TRight right) => new(right);

    /// <summary>
    /// When both types are the same, a constructor call is ambiguous to the compiler; Left and
    /// Right still name the side.
    /// </summary>
    public static Either<TLeft, TRight> Left(TLeft left) => new(left);

    public static Either<TLeft, TRight> Right(TRight right) => new(right);

    public virtual TOut Match<TOut>(Func<TLeft, TOut> funcLeft, Func<TRight, TOut> funcRight) =>
        isLeft ? funcLeft(left!) : funcRight(right!);

    public virtual void Match(Action<TLeft> actionLeft, Action<TRight> actionRight)
    {
        if (isLeft)
        {
            actionLeft(left!);
        }
        else
        {
            actionRight(right!);
        }
    }

    /// <summary>
    /// The side counts as well as the value: with two int alternatives, Left(1) and Right(1)
    /// differ.
    /// </summary>
    public virtual bool Equals(Either<TLeft, TRight>? other) =>
        other is not null && isLeft == other.isLeft &&
        (isLeft ? EqualityComparer<TLeft>.Default.Equals(left, other.left) : EqualityComparer<TRight>.Default.Equals(right, other.right));

    /// <summary>
    /// The runtime types must match exactly, so an instance of a subclass doesn't equal one of this
    /// class here.
    /// </summary>
    public override bool Equals(object? obj) =>
        ReferenceEquals(this, obj) || (obj?.GetType() == GetType() && Equals((Either<TLeft, TRight>)obj));

    /// <summary>
    /// The side is left out, so Left(1) and Right(1) share a hash though they are unequal, which
    /// hashing allows. A held null gives 0.
    /// </summary>
    public override int GetHashCode() => (isLeft ? left?.GetHashCode() : right?.GetHashCode()) ?? 0;

    public override string ToString() => isLeft
        ? string.Create(CultureInfo.InvariantCulture, $"Either(Left({left}))")
        : string.Create(CultureInfo.InvariantCulture, $"Either(Right({right}))");
}
