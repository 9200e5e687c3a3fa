using Spirefold.Engine;

namespace Spirefold;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class AnimatorExtensions
{
    public static bool ParameterExists(this Animator animator, string name) => animator.HasParameter(name);

    public static bool ParameterExists(this Animator animator, int nameHash) => animator.HasParameter(nameHash);
}
