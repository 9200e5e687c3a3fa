using Spirefold.Engine;

namespace Spirefold;

/// <summary>Lets a model come and go softly. Solid and gone cost nothing; only on the way between them it has a look of its own.</summary>
internal sealed class FadingModel(IReadOnlyList<MeshRenderer> renderers)
{
    private const float Seconds = 0.3f;

    private static readonly int Fade = ShaderProperty.Id("_Fade");

    private float amount;
    private bool isFading;

    /// <summary>Nothing of it is seen through.</summary>
    public bool IsSolid => amount == 0;

    /// <summary>Nothing of it is seen.</summary>
    public bool IsGone => amount == 1;

    /// <summary>At once, as for somebody who has just come.</summary>
    public void Hide() => Set(1);

    public void Update(bool isVisible, float dt)
    {
        var next = Math.Clamp(amount + (isVisible ? -dt / Seconds : dt / Seconds), 0, 1);
        if (next != amount)
        {
            Set(next);
        }
    }

    private void Set(float newAmount)
    {
        amount = newAmount;
        var shouldFade = amount is > 0 and < 1;
        if (shouldFade != isFading)
        {
            isFading = shouldFade;
            if (isFading)
            {
                MaterialMapper.RemapMaterials(renderers, MaterialMapper.MaterialMapType.FADE);
            }
            else
            {
                MaterialMapper.RestoreMaterials(renderers, MaterialMapper.MaterialMapType.FADE);
            }
        }

        for (var i = 0; i < renderers.Count; i++)
        {
            renderers[i].Enabled = amount < 1;
            renderers[i].Write(amount, static (block, fade) => block.SetFloat(Fade, fade));
        }
    }
}
