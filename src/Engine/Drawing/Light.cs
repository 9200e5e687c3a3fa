using System.Numerics;

namespace Spirefold.Engine;

/// <summary>The sun: light along its object's z axis, everywhere the same.</summary>
public sealed class Light : Component
{
    private static readonly int DirectionId = ShaderProperty.Id("_LightDir");
    private static readonly int ColorId = ShaderProperty.Id("_LightColor");

    [Authored]
    public Color Color { get; set; } = Color.Rgb(0xFFEBC5);

    [Authored]
    public float Intensity { get; set; } = 0.8f;

    protected override void OnLateUpdate()
    {
        ShaderGlobals.SetVector(DirectionId, new Vector4(-Transform.Forward, 0));
        ShaderGlobals.SetVector(ColorId, new Vector4(new Vector3(Color.R * Color.R, Color.G * Color.G, Color.B * Color.B) * Intensity, 1));
    }
}
