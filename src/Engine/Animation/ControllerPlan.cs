/*
 * Turns the names in a controller into indexes, so that an animator can follow its ways without
 * looking names up at each step. The constructor copies parameters and states first, because
 * Resolve searches those arrays. Animators read the result and keep their own values beside it, by
 * the same indexes.
 */
namespace Spirefold.Engine;

/// <summary>A controller with its names resolved, made once for all of its animators.</summary>
internal sealed class ControllerPlan
{
    public ControllerPlan(AnimationController controller)
    {
        Parameters = [.. controller.Parameters];
        ParameterHashes = Array.ConvertAll(Parameters, static p => p.NameHash);
        States = [.. controller.States];
        // One plan for the clips of all states gives them common slots, which lets a pose fade
        // from one clip to another.
        Poses = new PosePlan(States.Select(s => s.Clip));
        // False sorts before true, so ways from any state come first; the sort is stable and keeps
        // the order of adding within both groups.
        Ways = Array.ConvertAll(States, s => controller.Transitions
            .Where(t => t.From is null || t.From == s.Name)
            .OrderBy(t => t.From is not null)
            .Select(t => Resolve(controller, t))
            .ToArray());
    }

    public AnimationParameter[] Parameters { get; }

    public int[] ParameterHashes { get; }

    public AnimationState[] States { get; }

    public PosePlan Poses { get; }

    /// <summary>Out of each state, in the order in which they are tried.</summary>
    public Way[][] Ways { get; }

    private Way Resolve(AnimationController controller, AnimationTransition transition)
    {
        // A missing name gives -1 and makes the constructor throw, so the controller keeps no plan
        // and the next use tries again.
        var target = Array.FindIndex(States, s => s.Name == transition.To);
        var parameters = transition.Conditions.Select(c => Array.FindIndex(Parameters, p => p.Name == c.Parameter)).ToArray();
        return target >= 0 && Array.TrueForAll(parameters, p => p >= 0)
            ? new Way(transition, target, parameters, [.. transition.Conditions])
            : throw new InvalidOperationException($"{controller}: the way to {transition.To} names a state or a parameter that there is not.");
    }

    /// <summary>
    /// Parameters[i] is the index of the value that Conditions[i] tests.
    /// </summary>
    public sealed record Way(AnimationTransition Transition, int Target, int[] Parameters, AnimationCondition[] Conditions);
}
