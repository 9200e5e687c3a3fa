using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A part of a building that comes and goes on its own.</summary>
public sealed class AccentPiece : Component
{
    private LocalPose rest;
    private Routine? animation;

    /// <summary>Without it the piece never appears by itself.</summary>
    [Authored]
    public AccentData? SpawnData { get; set; }

    /// <summary>Without it the piece never goes by itself.</summary>
    [Authored]
    public AccentData? DespawnData { get; set; }

    /// <summary>0..10: lower ones come first, and go last.</summary>
    [Authored]
    public int Priority { get; set; } = 1;

    /// <summary>Begins to come or to go. A piece that is still at it jumps to the end that is asked for now.</summary>
    /// <param name="host">Runs it where there is no game around.</param>
    public void ScheduleAnimateInOut(bool spawn, float delay, Component host, bool activeBeforeStart, bool activeAtEnd)
    {
        if ((spawn ? SpawnData : DespawnData) is not { } data)
        {
            return;
        }

        if (animation is { IsRunning: true } running)
        {
            running.Stop();
            animation = null;
            rest.ApplyTo(Transform);
            SceneObject.Active = activeAtEnd;
            return;
        }

        // Pieces grow on while their building is hidden.
        rest = LocalPose.Of(Transform);
        animation = (GameComponent.Instance ?? host).StartRoutine(Animate(data, delay, activeBeforeStart, activeAtEnd));
    }

    /// <summary>Gone at once, whatever it was about to do.</summary>
    internal void Hide()
    {
        if (animation is { IsRunning: true } running)
        {
            running.Stop();
            rest.ApplyTo(Transform);
        }

        SceneObject.Active = false;
    }

    private IEnumerator Animate(AccentData data, float delay, bool activeAtStart, bool activeAtEnd)
    {
        if (activeAtStart)
        {
            Pose(data, 0);
        }

        SceneObject.Active = activeAtStart;
        yield return Wait.Seconds(delay);
        if (IsDestroyed)
        {
            yield break;
        }

        Pose(data, 0);
        SceneObject.Active = true;
        ShowEffect(data.VFXPrefab);
        var duration = data.Duration();
        for (var time = 0f; time < duration; time += Clock.Delta)
        {
            Pose(data, time);
            yield return null;
            if (IsDestroyed)
            {
                yield break;
            }
        }

        rest.ApplyTo(Transform);
        SceneObject.Active = activeAtEnd;
    }

    private void Pose(AccentData data, float time)
    {
        foreach (var curve in data.AnimationCurves)
        {
            curve.Pose(Transform, rest, time);
        }
    }

    private void ShowEffect(SceneObject? template)
    {
        if (template is not null && SceneObject.ActiveInHierarchy)
        {
            BoardEffects.Show(template, Transform.Position);
        }
    }
}
