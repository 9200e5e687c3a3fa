using System.Numerics;
using Spirefold.Engine;

namespace AdvancedTweenToolkit;

/// <summary>Moves components of one kind.</summary>
internal abstract class TargetModule<T>(AdvancedTween owner, List<T> targets) : AdvancedTweenModule
    where T : Component
{
    public override int TargetCount => targets.Count;

    protected AdvancedTween Owner => owner;

    protected IReadOnlyList<T> Targets => targets;

    public sealed override bool FindTargets(SceneObject clipObject)
    {
        if (targets.Count == 0 && clipObject.Get<T>() is { } own)
        {
            targets.Add(own);
        }

        return targets.Count > 0 && targets.TrueForAll(static t => t != null) && IsComplete;
    }

    public sealed override Vector4 Read(int index) => Read(targets[index]);

    public sealed override void Write(int index, Vector4 value)
    {
        if (targets[index] != null)
        {
            Write(targets[index], value);
        }
    }

    protected virtual bool IsComplete => true;

    protected abstract Vector4 Read(T target);

    protected abstract void Write(T target, Vector4 value);
}
