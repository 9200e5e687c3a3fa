using System.Numerics;
using Spirefold;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>A tween of a clip while it plays: its way for each target, and how far it has come.</summary>
internal sealed class ActiveTween(AdvancedTweenClip clip, AdvancedTween tween)
{
    // One for each target, noted when it first moves.
    private readonly List<Way> ways = [];
    private readonly List<Vector4> initialValues = [];
    private AdvancedTweenModule? module;
    private AdvancedTween.Type moduleType;
    private int run;
    private int startedTargets;
    private float previousRatio;

    private AdvancedTweenModule? Module
    {
        get
        {
            if (module is null || moduleType != tween.TweenType)
            {
                (module, moduleType) = (AdvancedTweenModule.For(tween), tween.TweenType);
            }

            return module;
        }
    }

    /// <summary>Adds all runs to the clip's play, if the tween has something to move.</summary>
    public void Init()
    {
        if (tween.Loops < 0 || Module is not { } kind || !kind.FindTargets(clip.SceneObject))
        {
            return;
        }

        Reset();
        if (tween.TransitionDirection == AdvancedTween.ValueTransition.From)
        {
            Show(null, -1);
        }

        for (var i = 0; i <= tween.Loops; i++)
        {
            var delay = tween.Delay + (i * (tween.Duration + tween.LoopDelay));
            clip.JoinGroup().Custom(clip.SceneObject, i, tween.Duration, static (_, _) => default, Update, tween.Ease, delay, Complete);
        }
    }

    /// <summary>The next play notes its ways anew. The first notes the targets' values too, and later ones restore these.</summary>
    public void Reset()
    {
        (run, startedTargets, previousRatio) = (0, 0, 0);
        ways.Clear();
        if (!tween.ReturnToStart || Module is not { } kind)
        {
            return;
        }

        var isNoted = initialValues.Count == kind.TargetCount;
        for (var i = 0; i < kind.TargetCount; i++)
        {
            if (isNoted)
            {
                kind.Write(i, initialValues[i]);
            }
            else
            {
                initialValues.Add(kind.Read(i));
            }
        }
    }

    public void ClearInitialTweenValues()
    {
        Module?.ClearInitialTweenValues();
        initialValues.Clear();
    }

    // The next run's first moment may come in the same frame as the last one's end.
    private void Update(SceneObject target, TweenValue from, TweenValue to, QTween.EaseFunction ease, float ratio)
    {
        if (to.Number == run)
        {
            Show(ease, ratio);
        }
    }

    private void Show(QTween.EaseFunction? ease, float ratio)
    {
        for (var i = 0; i < module!.TargetCount; i++)
        {
            var current = module.Read(i);
            if (i == ways.Count)
            {
                tween.OnPlay.Raise();
                ways.Add(FindWay(i, current));
            }

            if (i == startedTargets)
            {
                startedTargets++;
                ways[i] = Stray(ways[i]);
            }

            module.Write(i, ValueAt(ways[i], ease, ratio));
        }

        if (module.ReportsProgress)
        {
            RaiseTimeEvents(ratio);
        }
    }

    private void Complete(object? param)
    {
        RaiseTimeEvents(1);
        run++;
        (startedTargets, previousRatio) = (0, 0);
    }

    private void RaiseTimeEvents(float ratio)
    {
        if (ratio < previousRatio)
        {
            return;
        }

        var progress = ratio - previousRatio;
        foreach (var timed in tween.TimeEvents)
        {
            timed.InvokeEvent(previousRatio, ratio);
        }

        previousRatio = ratio;
        clip.ClipRatio += progress;
    }

    private Way FindWay(int index, Vector4 current)
    {
        var value = module!.ValueFor(index, current);
        var end = tween.Relative && module.CanBeRelative ? current + value : value;
        return tween.TransitionDirection == AdvancedTween.ValueTransition.From ? new Way(end, current) : new Way(current, end);
    }

    // A run begins where the last one strayed to.
    private Way Stray(Way way)
    {
        if (!tween.Randomize)
        {
            return way;
        }

        var offset = module!.Offset;
        var isUniform = tween.UniformRandomize && tween.TargetValueType is not (AdvancedTween.ValueType.Float or AdvancedTween.ValueType.Color);
        var strayed = isUniform ? new Vector4(Stray(offset.X)) : new Vector4(Stray(offset.X), Stray(offset.Y), Stray(offset.Z), Stray(offset.W));
        return way with { FromOffset = way.ToOffset, ToOffset = strayed };
    }

    private static float Stray(float reach) => SharedRandom.Float(-reach, reach);

    private Vector4 ValueAt(Way way, QTween.EaseFunction? ease, float ratio)
    {
        var (from, to) = (way.From, way.To);
        if (tween.LoopType == AdvancedTween.LoopAttribute.Incremental)
        {
            (from, to) = (from + ((to - from) * run), to + ((to - from) * run));
        }
        else if (tween.LoopType == AdvancedTween.LoopAttribute.Yoyo && run % 2 == 1)
        {
            (from, to) = (to, from);
        }

        from += way.FromOffset;
        to += way.ToOffset;
        var share = tween.UseEaseCurve ? tween.EaseCurve.Evaluate(ratio) : ease?.Invoke(0, 1, ratio) ?? 0;
        return from + ((to - from) * share);
    }

    private readonly record struct Way(Vector4 From, Vector4 To, Vector4 FromOffset = default, Vector4 ToOffset = default);
}
