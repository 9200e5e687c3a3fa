using Spirefold.Engine;

namespace Spirefold;

/// <summary>Where a bumper will stand. What it pays, and so how it looks, depends on whose city it is.</summary>
public sealed class MinigamePachinkoBumper : Component
{
    public enum BumperType
    {
        A,
        B,
    }

    [Authored] public BumperType Type { get; set; }

    /// <summary>How many times as much as others it pays.</summary>
    [Authored] public int Multiplier { get; set; } = 1;

    [Authored] public BoardPeg Shape { get; set; }

    /// <summary>Puts a bumper of that template in its place, among the pegs in the same order.</summary>
    public MinigameCollisionSphere? Replace(SceneObject? template)
    {
        if (GameHelper.AddChild(Transform.Parent!.SceneObject, template)?.Get<MinigameCollisionSphere>() is not { } peg)
        {
            return null;
        }

        peg.Transform.LocalPosition = Transform.LocalPosition;
        peg.Transform.SiblingIndex = Transform.SiblingIndex;
        peg.Shape = Shape with { Currency = peg.Shape.Currency, Amount = peg.Shape.Amount };
        peg.Multiplier *= Multiplier;
        SceneObject.DestroyNow();
        return peg;
    }
}
