using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A peg. Hit, it shakes, shines, sounds, and tells what it pays.</summary>
public sealed class MinigameCollisionSphere : ViewModelBase
{
    private static readonly int Tint = ShaderProperty.Id("_Color");

    private readonly PropertyBlock block = new();
    private Vector3? startScale;
    private Vector3 lightScale;
    private Routine? shake;

    [Authored] public BoardPeg Shape { get; set; }

    [Authored] public string SoundId { get; set; } = "";

    /// <summary>How many times its amount it pays.</summary>
    [Authored] public int Multiplier { get; set; } = 1;

    [Authored] public float ShakeDurationSeconds { get; set; } = 1;

    [Authored] public float ShakeScale { get; set; } = 1.2f;

    /// <summary>What shines, and spreads while it fades.</summary>
    [Authored] public Renderer? Light { get; set; }

    public float GetAlpha { get; private set; }

    /// <summary>What a hit pays.</summary>
    public int GetAmount => Shape.Amount * Multiplier;

    public int GetMultiplier => Multiplier;

    public bool HasMultiplier => Multiplier > 1;

    /// <param name="pitch">Of its sound.</param>
    public void Answer(IMinigame minigame, float pitch)
    {
        if (SoundId.Length > 0)
        {
            SoundSystem.RaiseAudio(SoundId, freqMult: pitch);
        }

        if (GameHelper.AddChild(minigame.FlyoffAnchor, minigame.FlyoffPrefab) is { } text)
        {
            text.Transform.Position = Transform.Position with { Z = 0 };
            text.GetBelow<MinigameFlyoffText>(includeInactive: true)?.Initialize(Shape.Currency, GetAmount);
        }

        if (SceneObject.GetBelow<ParticleSystem>(includeInactive: true) is { } sparks)
        {
            sparks.Stop();
            sparks.Play();
        }

        if (startScale is null)
        {
            (startScale, lightScale) = (Transform.LocalScale, Light?.Transform.LocalScale ?? default);
        }

        shake?.Stop();
        shake = GameComponent.Instance.StartRoutine(Shake());
    }

    private IEnumerator Shake()
    {
        for (var time = 0f; time < ShakeDurationSeconds; time += Clock.Delta)
        {
            if (IsDestroyed)
            {
                yield break;
            }

            Show(1 - (time / ShakeDurationSeconds));
            yield return null;
        }

        if (!IsDestroyed)
        {
            Show(0);
        }
    }

    private void Show(float left)
    {
        var strength = left * left;
        Transform.LocalScale = startScale!.Value * (1 + ((ShakeScale - 1) * strength));
        GetAlpha = strength;
        NotifyPropertyChanged(nameof(GetAlpha));
        if (Light != null)
        {
            Light.SceneObject.Active = left > 0;
            Light.Transform.LocalScale = lightScale * (1 + (0.7f * (1 - left)));
            block.SetColor(Tint, Color.White.WithAlpha(strength));
            Light.SetBlock(block);
        }
    }
}
