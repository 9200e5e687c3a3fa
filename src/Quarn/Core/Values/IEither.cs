/*
 * Makes callers handle both alternatives by passing a delegate for each.
 */
namespace Quarn.Core.Util;

public interface IEither<out TLeft, out TRight>
{
    TOut Match<TOut>(Func<TLeft, TOut> funcLeft, Func<TRight, TOut> funcRight);

    void Match(Action<TLeft> actionLeft, Action<TRight> actionRight);
}
