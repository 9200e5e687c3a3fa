using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Moves, turns or scales its object at the beginning, by the place where it stands.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class RandomStartingTransform : Component
{
    private const int Steps = 1_000_000;

    public enum TransformType
    {
        POSITION = 0,
        ROTATION = 1,
        SCALE = 2,
    }

    [Authored] public TransformType Type;
    [Authored] public Vector3 Min;
    [Authored] public Vector3 Max;

    /// <summary>Things on one spot differ by it: 1 is the first.</summary>
    [Authored] public int randomOffset;

    protected override void OnStart() => BoardRandom.WhenBoardIsReady(Setup);

    protected override void OnDestroy()
    {
        if (ModelRoot.Instance is not null)
        {
            GameboardModel.Instance.OnGameboardInitialized -= Setup;
        }
    }

    private void Setup()
    {
        GameboardModel.Instance.OnGameboardInitialized -= Setup;
        var random = BoardRandom.At(Transform.Position);
        for (var i = 1; i < randomOffset; i++)
        {
            random.Next();
        }

        var share = new Vector3(random.Next(Steps), random.Next(Steps), random.Next(Steps)) / Steps;
        var (low, high) = (Vector3.Min(Min, Max), Vector3.Max(Min, Max));
        var value = low + ((high - low) * share);
        switch (Type)
        {
            case TransformType.POSITION:
                Transform.LocalPosition = value;
                break;
            case TransformType.ROTATION:
                Transform.LocalEulerAngles = value;
                break;
            case TransformType.SCALE:
                Transform.LocalScale = value;
                break;
        }
    }
}
