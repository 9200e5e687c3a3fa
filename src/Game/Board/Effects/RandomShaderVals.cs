using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Gives its mesh a random number of its own, for shaders that let things differ.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RandomShaderVals : Component
{
    private static readonly int RandomId = ShaderProperty.Id("_WorldPivotRandomVals");

    /// <summary>The number goes by the place; otherwise all have the same.</summary>
    [Authored]
    public bool UseWorldPositionAsSeed { get; set; } = true;

    protected override void OnStart()
    {
        var random = UseWorldPositionAsSeed ? BoardRandom.At(Transform.Position) : GameboardModel.Instance.GetRNG();
        SceneObject.Get<MeshRenderer>().Write(
            new Vector4(random.Next() / (float)int.MaxValue, 0, 0, 0), static (block, value) => block.SetVector(RandomId, value));
    }
}
