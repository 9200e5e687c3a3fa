using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A label that grows, is read, shrinks and goes.</summary>
public sealed class FlyOffText : Component
{
    private const float Step = 0.1f;

    public event EventHandler? AnimationComplete;

    [Authored] public Label? Text { get; set; }

    /// <param name="text">What it says.</param>
    /// <param name="tint">Its colour.</param>
    /// <param name="useScaling">Otherwise it is there at once, and gone at once.</param>
    /// <param name="durationAtFullScale">Seconds to read it.</param>
    public void Show(string text, Color tint, bool useScaling, float durationAtFullScale) =>
        StartRoutine(Animate(text, tint, useScaling, durationAtFullScale));

    private IEnumerator Animate(string text, Color tint, bool useScaling, float durationAtFullScale)
    {
        if (Text != null)
        {
            (Text.Text, Text.Color) = (text, tint);
        }

        for (var scale = 0f; useScaling && scale < 1; scale += Step)
        {
            Transform.LocalScale = new Vector3(scale, scale, 1);
            yield return Wait.EndOfFrame;
        }

        Transform.LocalScale = useScaling ? Vector3.One : Transform.LocalScale;
        yield return Wait.Seconds(durationAtFullScale);
        for (var scale = 1f; useScaling && scale > 0; scale -= Step)
        {
            Transform.LocalScale = new Vector3(scale, scale, 1);
            yield return Wait.EndOfFrame;
        }

        AnimationComplete?.Invoke(this, EventArgs.Empty);
        SceneObject.Destroy();
    }
}
