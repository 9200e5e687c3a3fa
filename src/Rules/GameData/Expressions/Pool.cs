/*
 * Lends out objects from a stack guarded by a lock: Acquire pops one or creates one when none is
 * left, and Release resets it and puts it back. The initial size is no limit, since the stack
 * grows with what is released.
 */
namespace Quarn.ProtoExpressions;

/// <summary>Keeps returned items for the next who asks. Any thread may use it.</summary>
public sealed class Pool<T>
    where T : class
{
    private readonly Func<T> createFunc;
    private readonly Action<T> resetFunc;
    private readonly Stack<T> list;

    public Pool(int initialSize, Func<T> createFunc, Action<T> resetFunc)
    {
        this.createFunc = createFunc;
        this.resetFunc = resetFunc;
        list = new Stack<T>(initialSize);
        for (var i = 0; i < initialSize; i++)
        {
            list.Push(createFunc());
        }
    }

    public T Acquire()
    {
        lock (list)
        {
            if (list.TryPop(out var item))
            {
                return item;
            }
        }

        return createFunc();
    }

    public void Release(T item)
    {
        // Reset comes before the push, while the item still belongs to the caller; once pushed,
        // another thread may take it.
        resetFunc(item);
        lock (list)
        {
            list.Push(item);
        }
    }
}
