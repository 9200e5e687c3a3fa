using Spirefold.Engine;

namespace Spirefold;

/// <summary>On an animated object: what its clips call to move other animators along, and the props that the object carries.</summary>
public sealed class AnimationEventHelper : Component
{
    private readonly List<(string Name, SceneObject Prop)> props = [];

    /// <summary>The animators that the handlers below drive, beside those on this object and below it.</summary>
    [Authored]
    public List<Animator> TargetAnimators { get; set; } = [];

    public void AddProp(string name, SceneObject? prop)
    {
        if (prop != null && !string.IsNullOrEmpty(name))
        {
            props.Add((name, prop));
        }
    }

    public SceneObject? GetProp(string propName) => props.Find(p => p.Name == propName).Prop;

    public void RemoveProp(string propName, bool destroy)
    {
        var index = props.FindIndex(p => p.Name == propName);
        if (index >= 0)
        {
            if (destroy)
            {
                props[index].Prop.Destroy();
            }

            props.RemoveAt(index);
        }
    }

    public void DestroyAllProps()
    {
        props.ForEach(static p => p.Prop.Destroy());
        props.Clear();
    }

    /// <summary>Forgets the props, which stay where they are.</summary>
    public void ClearPropReferences() => props.Clear();

    // Called by clips, by name.

    /// <summary>Takes over a switch from the first target.</summary>
    public void MatchAnimatorBoolParameter(AnimationEvent animationEvent)
    {
        var name = animationEvent.Text;
        if (name.Length > 0 && TargetAnimators is [var first, ..] && SceneObject.Get<Animator>() is { } own && own.HasParameter(name))
        {
            own.SetBool(name, first.GetBool(name));
        }
    }

    public void SendAnimationSetTrigger(AnimationEvent animationEvent) => Drive(animationEvent, static (a, e) => a.SetTrigger(e.Text));

    public void SendAnimationSetBool(AnimationEvent animationEvent) => Drive(animationEvent, static (a, e) => a.SetBool(e.Text, e.Number != 0));

    public void SendAnimationSetInt(AnimationEvent animationEvent) => Drive(animationEvent, static (a, e) => a.SetInt(e.Text, e.Number));

    public void SendAnimationSetFloat(AnimationEvent animationEvent) => Drive(animationEvent, static (a, e) => a.SetFloat(e.Text, e.Amount));

    private void AnimationHelperEnableAllTargets() => TargetAnimators.ForEach(static a => a.SceneObject.Active = true);

    private void AnimationHelperDisableSelf() => SceneObject.Active = false;

    private void AnimationHelperDestroySelf()
    {
        if (SceneObject.Get<Animator>() is { } own)
        {
            // It may be a target of its own.
            foreach (var target in TargetAnimators.ToArray())
            {
                target.SceneObject.Get<AnimationEventHelper>()?.TargetAnimators.Remove(own);
            }

            SceneObject.Destroy();
        }
    }

    private void Drive(AnimationEvent animationEvent, Action<Animator, AnimationEvent> change)
    {
        TargetAnimators.ForEach(a => change(a, animationEvent));
        SceneObject.GetAllBelow<Animator>().ForEach(a => change(a, animationEvent));
    }
}
