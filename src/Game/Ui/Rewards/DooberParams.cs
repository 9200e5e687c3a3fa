using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>One kind of reward on its way. All its icons share it; what code overrides stays until it is cleared.</summary>
public sealed class DooberParams
{
    private DooberTargetingParameters? dooberTargetingOverrides;
    private DooberSpawnParameters? dooberSpawnOverrides;

    public DooberTargetingParameters AuthoredTargeting { get; init; } = new();

    public DooberSpawnParameters AuthoredSpawn { get; init; } = new();

    public DooberMotionParameters DooberMotion { get; init; } = new();

    /// <summary>The icon's template, for those who bring none.</summary>
    public string PrefabPath { get; init; } = "";

    /// <summary>What an icon draws behind it.</summary>
    public SceneObject? Tail { get; init; }

    /// <summary>What draws the targets, when it isn't the interface's camera.</summary>
    public Camera? UICamera { get; set; }

    /// <summary>Whether an icon goes when it has landed.</summary>
    public bool KillDoober { get; init; } = true;

    /// <summary>What the icons bring in all, for a counter that grows with each of them (<see cref="ModelRootWalletTotalsHelper"/>).</summary>
    public (string CurrencyId, int Amount)? TempInventoryInfo { get; set; }

    public DooberTargetingParameters DooberTargeting => dooberTargetingOverrides ?? AuthoredTargeting;

    public DooberSpawnParameters DooberSpawn => dooberSpawnOverrides ?? AuthoredSpawn;

    /// <summary>Changes what is given; null leaves the rest as it is.</summary>
    public void OverrideTargetingParameters(SceneObject? startTarget = null, SceneObject? endTarget = null, Animator? endTargetAnimator = null, string? triggerName = null)
    {
        var old = DooberTargeting;
        dooberTargetingOverrides = new DooberTargetingParameters
        {
            StartTarget = startTarget == null ? old.StartTarget : startTarget,
            EndTarget = endTarget == null ? old.EndTarget : endTarget,
            EndTargetAnimator = endTargetAnimator == null ? old.EndTargetAnimator : endTargetAnimator,
            TriggerNameToSendToEndTarget = triggerName ?? old.TriggerNameToSendToEndTarget,
        };
    }

    public void ClearTargetingParameterOverrides() => dooberTargetingOverrides = null;

    public void OverrideSpawnParameters(
        int? numDoobersToSpawn = null, int? doobersPerSpawn = null, float? delayBetweenSpawns = null, DooberSpawnPattern? spawnPattern = null, float? patternParam1 = null)
    {
        var old = DooberSpawn;
        dooberSpawnOverrides = new DooberSpawnParameters
        {
            NumDoobersToSpawn = numDoobersToSpawn ?? old.NumDoobersToSpawn,
            DoobersPerSpawn = doobersPerSpawn ?? old.DoobersPerSpawn,
            DelayBetweenSpawns = delayBetweenSpawns ?? old.DelayBetweenSpawns,
            SpawnPattern = spawnPattern ?? old.SpawnPattern,
            PatternParam1 = patternParam1 ?? old.PatternParam1,
        };
    }

    public void ClearSpawnParameterOverrides() => dooberSpawnOverrides = null;

    public Vector3 GetStartTargetPosition() => PositionOf(DooberTargeting.StartTarget);

    public Vector3 GetEndTargetPosition() => PositionOf(DooberTargeting.EndTarget);

    /// <summary>Icons of the same kind that all leave from where this one does, whoever uses these parameters meanwhile.</summary>
    public DooberParams Shower(DooberSpawnParameters spawn) => new()
    {
        AuthoredTargeting = DooberTargeting,
        AuthoredSpawn = spawn,
        DooberMotion = DooberMotion,
        PrefabPath = PrefabPath,
        Tail = Tail,
        UICamera = UICamera,
    };

    /// <summary>The counter shows that something has arrived, and lets it be heard.</summary>
    public void SendTriggerToTarget()
    {
        var targeting = DooberTargeting;
        var animator = targeting.EndTargetAnimator;
        if (targeting.EndTarget != null)
        {
            targeting.EndTarget.Get<LandingChime>()?.Play();
            animator = animator == null ? targeting.EndTarget.Get<Animator>() : animator;
        }

        if (animator != null && targeting.TriggerNameToSendToEndTarget is { Length: > 0 } trigger && animator.HasParameter(trigger))
        {
            animator.SetTrigger(trigger);
        }
    }

    private Vector3 PositionOf(SceneObject? target)
    {
        if (target == null)
        {
            return Vector3.Zero;
        }

        var position = target.Transform.Position;
        return UICamera != null && UIContext.Instance.UICamera is { } mine ? mine.ViewportToWorld(UICamera.WorldToViewport(position)) : position;
    }
}
