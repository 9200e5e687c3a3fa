using Spirefold.Engine;

namespace Spirefold;

/// <summary>A parameter of an animator, and what it is set to.</summary>
public sealed record AnimatorData(Animator? Animator, string ParameterName, AnimatorData.TriggerType Type = AnimatorData.TriggerType.String, float TriggerValue = 0)
{
    public enum TriggerType
    {
        /// <summary>Fires a trigger.</summary>
        String,
        Int,
        Float,
        Bool,
    }

    /// <summary>Does nothing when the animator is gone, or has no such parameter.</summary>
    internal void Apply()
    {
        if (Animator == null || !Animator.HasParameter(ParameterName))
        {
            return;
        }

        switch (Type)
        {
            case TriggerType.String:
                Animator.SetTrigger(ParameterName);
                break;
            case TriggerType.Int:
                Animator.SetInt(ParameterName, (int)TriggerValue);
                break;
            case TriggerType.Float:
                Animator.SetFloat(ParameterName, TriggerValue);
                break;
            case TriggerType.Bool:
                Animator.SetBool(ParameterName, TriggerValue != 0);
                break;
        }
    }
}
