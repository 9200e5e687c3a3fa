using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A building site: it grows as long as the building takes, says when it is done, and goes with a bang.</summary>
public sealed class ConstructionState : Component, IPointerClickHandler, IAllowsDragInput
{
    private AccentSpawner? accentSpawner;
    private SceneObject? readyEffect;
    private Routine? growth;

    /// <summary>Seconds, from <see cref="Construct"/> on.</summary>
    [Authored] public float ConstructionTime { get; set; } = 4;

    /// <summary>The player can open the building.</summary>
    [Authored] public SceneObject? ReadyVFX { get; set; }

    [Authored] public SceneObject? CompleteVFX { get; set; }

    /// <summary>At each corner of what the building covers, when it is opened.</summary>
    [Authored] public SceneObject? CornerVFX { get; set; }

    public bool IsConstructed { get; private set; }

    /// <summary>Begins anew, as a site from the pool does. One that is only hidden for a while goes on growing.</summary>
    public void Empty()
    {
        growth?.Stop();
        RemoveReadyEffect();
        accentSpawner?.HideAccents();
        IsConstructed = false;
    }

    public void Construct()
    {
        if (!IsConstructed)
        {
            accentSpawner?.SpawnAccents(ConstructionTime, keepActive: false);
            growth?.Stop();
            growth = (GameComponent.InstanceOrNull ?? (Component)this).StartRoutine(Finish(ConstructionTime));
        }
    }

    /// <param name="x">Tiles that the building covers along x.</param>
    /// <param name="z">And along z.</param>
    public void Complete(float x, float z)
    {
        RemoveReadyEffect();
        ShowBeside(CompleteVFX, Vector3.Zero);
        foreach (var corner in (Vector3[])[new(-x, 0, -z), new(x, 0, -z), new(x, 0, z), new(-x, 0, z)])
        {
            ShowBeside(CornerVFX, corner / 2);
        }
    }

    void IPointerClickHandler.OnPointerClick(PointerEvent data) => GameboardInputSystem.Instance.PointerClicked(Transform.ToTileCoordinates());

    protected override void OnAwake()
    {
        accentSpawner = SceneObject.Get<AccentSpawner>();
        Empty();
    }

    private IEnumerator Finish(float delay)
    {
        if (delay > 0)
        {
            yield return Wait.RealSeconds(delay);
        }

        if (!IsDestroyed)
        {
            readyEffect = ReadyVFX?.Instantiate(SceneObject);
            readyEffect?.Transform.ResetLocal();
            IsConstructed = true;
        }
    }

    private void RemoveReadyEffect()
    {
        readyEffect?.Destroy();
        readyEffect = null;
    }

    // It stays when the site goes.
    private void ShowBeside(SceneObject? template, Vector3 offset)
    {
        if (template is null)
        {
            return;
        }

        var effect = BoardEffects.Show(template, Vector3.Zero, Transform.Parent?.SceneObject);
        effect.Transform.LocalPosition = Transform.LocalPosition + offset;
        effect.Transform.LocalRotation = Transform.LocalRotation;
        effect.Transform.LocalScale = Transform.LocalScale;
    }
}
