using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Short answers of things on the board. The one who shows them runs the routine.</summary>
public static class Animations
{
    /// <summary>Grows at once, lights up, and sinks back.</summary>
    public static IEnumerator ScaleAndFlashReact(Transform transform, IReadOnlyList<Renderer>? renderers, float duration, float scaleMult)
    {
        if (renderers is not { Count: > 0 })
        {
            yield break;
        }

        var rest = transform.LocalScale;
        var peak = rest * scaleMult;
        Flash(renderers, 1);
        transform.LocalScale = peak;
        yield return null;
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Clock.Delta;
            Flash(renderers, 1 - (elapsed / duration));
            transform.LocalScale = Vector3.Lerp(peak, rest, Math.Clamp(elapsed / duration, 0, 1));
            yield return null;
        }

        Flash(renderers, 0);
        transform.LocalScale = rest;
    }

    public static IEnumerator ScaleAndFlashReact(Transform transform, Renderer? renderer, float duration, float scaleMult) =>
        ScaleAndFlashReact(transform, renderer is null ? null : [renderer], duration, scaleMult);

    /// <summary>Lights up.</summary>
    public static IEnumerator FlashReact(IReadOnlyList<Renderer>? renderers, float duration)
    {
        if (renderers is not { Count: > 0 })
        {
            yield break;
        }

        Flash(renderers, 1);
        yield return null;
        for (var elapsed = 0f; elapsed < duration;)
        {
            elapsed += Clock.Delta;
            Flash(renderers, 1 - (elapsed / duration));
            yield return null;
        }

        Flash(renderers, 0);
    }

    /// <summary>Leans from side to side, less and less.</summary>
    public static IEnumerator Shake(Transform transform, float duration)
    {
        const float Degrees = 7;
        const float Swings = 3;
        for (var elapsed = 0f; elapsed < duration; elapsed += Clock.Delta)
        {
            var share = elapsed / duration;
            transform.LocalEulerAngles = transform.LocalEulerAngles with { Z = Degrees * (1 - share) * MathF.Sin(share * Swings * MathF.Tau) };
            yield return null;
        }

        transform.LocalEulerAngles = transform.LocalEulerAngles with { Z = 0 };
    }

    internal static void Flash(IReadOnlyList<Renderer> renderers, float strength)
    {
        foreach (var renderer in renderers)
        {
            renderer.Write(
                new Vector4(1, 1, 1, strength),
                static (block, color) => block.SetVector(GlobalShaderManager.ID_FLASHCOLOR, color),
                onlyInstanced: false);
        }
    }
}
