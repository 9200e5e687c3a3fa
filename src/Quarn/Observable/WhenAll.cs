namespace Spirefold;

/// <summary>Calls back once, as soon as all conditions hold together.</summary>
/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public class WhenAll : IDisposable
{
    private readonly DataFlowAndExpression expression;
    private OneShotCallbackWhenTrue? oneShot;

    public WhenAll(params IObservable<bool>[] sources) => expression = new DataFlowAndExpression(sources);

    public WhenAll(params Func<INotifyOnChanged?>[] sourceFuncs) => expression = new DataFlowAndExpression(sourceFuncs);

    /// <summary>Allowed once; at once if the conditions hold already.</summary>
    public WhenAll Call(Action callback)
    {
        if (oneShot is not null)
        {
            throw new InvalidOperationException(
                "You can't chain together multiple 'Call's.  Just call them from the single function you provide here.");
        }

        oneShot = new OneShotCallbackWhenTrue(expression, callback);
        return this;
    }

    public void Dispose()
    {
        expression.Dispose();
        oneShot?.Dispose();
    }
}
