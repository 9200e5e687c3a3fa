namespace Spirefold;

public sealed partial class QTween
{
    private const int MAX_TWEENS_SIZE = 2000;

    private static readonly SimpleList Free = new();
    private static readonly SimpleList Active = new();
    private static int poolGrowthRate = 100;

    /// <summary>Stops every tween where it is, without a callback.</summary>
    public static void ResetAll()
    {
        while (Active.Head is Tween record)
        {
            Recycle(record);
        }
    }

    internal static Tween GetNewTween()
    {
        if (Free.Size == 0)
        {
            Error("Running out of tweens. try to increase initial tween pool size to prevent this.");
            EnsurePoolSize(poolGrowthRate);
        }

        return (Tween)Free.Pop()!;
    }

    internal static void EnsurePoolSize(int size)
    {
        while (Free.Size < size)
        {
            Free.Push(new Tween());
        }
    }

    /// <summary>An active record leaves its list when the next frame comes by: it may be the one at work.</summary>
    private static void Release(Tween record)
    {
        if (Active.Contains(record))
        {
            record.MarkToRemove();
        }
        else
        {
            Recycle(record);
        }
    }

    private static void Recycle(Tween record)
    {
        if (Active.Contains(record))
        {
            Active.Remove(record);
        }

        record.Clean();
        Free.Push(record);
    }
}
