using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Swells and sparkles whenever the city score changes.</summary>
public sealed class CityScoreReaction : Component
{
    private static readonly PerHost<HashSet<CityScoreReaction>> reactions = new(static () => []);

    private float time;
    private Routine? pulseRoutine;

    /// <summary>By seconds; the last key ends the pulse.</summary>
    [Authored] public Curve? ScaleCurve { get; set; }

    [Authored] public ParticleSystem? Particles { get; set; }

    public static void CityScoreChanged()
    {
        foreach (var reaction in reactions.Value)
        {
            reaction.Trigger();
        }
    }

    /// <summary>A pulse that is under way begins again.</summary>
    public void Trigger()
    {
        time = 0;
        if (pulseRoutine is not { IsRunning: true })
        {
            pulseRoutine = GameComponent.Instance.StartRoutine(Work());
        }
    }

    protected override void OnAwake() => reactions.Value.Add(this);

    protected override void OnDestroy()
    {
        reactions.Value.Remove(this);
        pulseRoutine?.Stop();
    }

    private IEnumerator Work()
    {
        Particles?.Play();
        var scale = Transform.LocalScale;
        for (var seconds = ScaleCurve?.Duration ?? 0; time < seconds; time += Clock.Delta)
        {
            Transform.LocalScale = scale * ScaleCurve!.Evaluate(time);
            yield return null;
        }

        Transform.LocalScale = scale;
    }
}
