using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Puts something into the hands of an animated figure, or beside it, some time after its state began.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class AttachPropBehavior : MomentBehaviour
{
    /// <summary>By which it can be taken away again.</summary>
    public string PropName = "";

    public SceneObject? Prefab;
    public PropAttachParent PropParent;

    /// <summary>The part of the figure; empty for the figure itself.</summary>
    public string PropBone = "gameRoot";

    public Vector3 PositionOffset;
    public Vector3 RotationOffset;

    public AttachPropBehavior() => When = StateMoment.AfterDelay;

    public enum PropAttachParent
    {
        /// <summary>Moves along with the bone.</summary>
        SceneObject = 0,

        /// <summary>Stays where it was put, beside the figure.</summary>
        Parent = 1,
    }

    protected override void Act(Animator animator)
    {
        var host = animator.SceneObject;
        var bone = PropBone.Length == 0 ? host : FindInChildren(host, PropBone);
        if (Prefab is null || bone is null || host.Get<AnimationEventHelper>() is not { } helper)
        {
            return;
        }

        var prop = Prefab.Instantiate(bone);
        helper.AddProp(PropName, prop);
        prop.Transform.LocalPosition = PositionOffset;
        prop.Transform.LocalEulerAngles = RotationOffset;
        if (PropParent == PropAttachParent.Parent && host.Transform.Parent is { } parent)
        {
            prop.Transform.SetParent(parent);
        }

        prop.Transform.LocalScale = Vector3.One;
    }

    /// <summary>A direct child, or a path, comes before what lies deeper.</summary>
    private static SceneObject? FindInChildren(SceneObject above, string name) =>
        above.Find(name) ?? above.Transform.Children.Select(c => FindInChildren(c.SceneObject, name)).FirstOrDefault(static found => found is not null);
}
