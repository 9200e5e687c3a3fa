using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Moves, colours and fades things over game time. One component on the boot object drives all tweens, in the frame's updates.
/// Screens keep a <see cref="Sequence"/> for what they animate: reset it, add steps, and the first starts at once.
/// </summary>
public sealed partial class QTween : Component
{
    public const Ease DEFAULT_EASE = Ease.EaseOutExpo;

    private static readonly PerHost<QTween?> Driver = new();

    /// <summary>What drives the tweens, while it is enabled.</summary>
    public static QTween? Instance => Driver.Value == null ? null : Driver.Value;

    /// <summary>Turns an angle by whole rounds, so that the way to it is the shortest.</summary>
    public static float ClosestRot(float from, float to)
    {
        var (plain, raised, lowered) = (MathF.Abs(to - from), MathF.Abs(to + 360 - from), MathF.Abs(to - 360 - from));
        return plain < raised && plain < lowered ? to : lowered < raised ? to - 360 : to + 360;
    }

    /// <summary>The clock of all tweens, in seconds; it stands still within a frame.</summary>
    public static double CurrentTime => Clock.Game;

    /// <summary>A record that awaits its activation.</summary>
    internal static Tween AddTweenInternal(
        SceneObject? target,
        TweenType type,
        TweenValue to,
        float time,
        Ease ease,
        float delay = 0,
        OnTweenEnd? onEnd = null,
        object? onEndParam = null)
    {
        var record = GetNewTween();
        record.Stack = Debug ? GetStackTrace() : null;
        (record.Init, record.Update) = TweenFunctionsSet.All[(int)type];
        record.Ease = EaseFunctionsSet.All[(int)ease];
        (record.Target, record.To, record.Delay) = (target, to, delay);
        record.Start = CurrentTime + delay;
        record.End = record.Start + time;
        record.CallAtEnd(onEnd, onEndParam);
        return record;
    }

    /// <summary>Notes where the tween comes from, and lets its time begin. False when the target is gone, or can't be read.</summary>
    internal static bool ActivateTween(Tween record)
    {
        if (record.Target == null)
        {
            return false;
        }

        try
        {
            record.From = record.Init(record.Target, record.To);
        }
        catch (Exception exception)
        {
            HandleException(exception, record);
            return false;
        }

        var start = CurrentTime + record.Delay;
        (record.Start, record.End) = (start, record.End + (start - record.Start));
        Active.Push(record);
        return true;
    }

    /// <summary>Ends a tween early, and with it the whole sequence or group that it belongs to. Its end callback stays silent.</summary>
    internal static void EndTween(Tween record)
    {
        if (record.Collection is { } collection)
        {
            collection.ProcessOnInterrupt();
        }
        else
        {
            record.MarkToRemove();
        }
    }

    protected override void OnEnable()
    {
        if (Instance is null)
        {
            poolGrowthRate = MAX_TWEENS_SIZE;
            EnsurePoolSize(MAX_TWEENS_SIZE);
            Driver.Value = this;
            Host.AtEnd(ResetAll);
        }
    }

    protected override void OnDisable()
    {
        if (ReferenceEquals(Driver.Value, this))
        {
            Driver.Value = null;
        }
    }

    /// <summary>Newer tweens come first, so the oldest has the last word on a value that several move.</summary>
    protected override void OnUpdate()
    {
        if (!ReferenceEquals(Instance, this))
        {
            return;
        }

        var now = CurrentTime;
        for (var record = (Tween?)Active.Head; record is not null;)
        {
            var next = (Tween?)record.Next;
            Advance(record, now);

            // A callback may have reset everything.
            record = next is null || Active.Contains(next) ? next : null;
        }
    }

    private static void Advance(Tween record, double now)
    {
        if (record.Remove)
        {
            Recycle(record);
        }
        else if (record.Target == null)
        {
            EndTween(record);
        }
        else if (record.Start < now)
        {
            var isFinished = record.End < now;
            var ratio = isFinished ? 1 : (float)((now - record.Start) / (record.End - record.Start));
            try
            {
                record.Update(record.Target, record.From, record.To, record.Ease, ratio);
            }
            catch (Exception exception)
            {
                HandleException(exception, record);
                return;
            }

            if (isFinished)
            {
                Finish(record);
            }
        }
    }

    private static void Finish(Tween record)
    {
        // The callback may have reset what the tween belongs to.
        if (!record.FireOnEnd() || record.Remove || !Active.Contains(record))
        {
            return;
        }

        if (record.Collection is { } collection)
        {
            collection.ProcessFinishedCollectionNode(record);
        }
        else
        {
            record.MarkToRemove();
        }
    }
}
