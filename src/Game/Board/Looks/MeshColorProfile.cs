using Spirefold.Engine;

namespace Spirefold;

/// <summary>Gives its mesh one colour of a profile, by the place where it stands.</summary>
public sealed class MeshColorProfile : Component
{
    [Authored]
    public ColorProfile? ColorProfile { get; set; }

    [Authored]
    public bool UseSecondaryColor { get; set; }

    [Authored]
    public TileCoordinates.RandomType RandomType { get; set; }

    /// <summary>How many random numbers to skip.</summary>
    [Authored]
    public int RandomOffset { get; set; }

    /// <summary>Which colour; kept once it is chosen.</summary>
    public int? Variation { get; set; }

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
        if (SceneObject.Get<MeshFilter>() is { } mesh && ColorProfile?.Palette is not null)
        {
            // Without a rule of its own it goes by its place too.
            var rule = RandomType == TileCoordinates.RandomType.RANDOM ? TileCoordinates.RandomType.WORLD_COORD : RandomType;
            Variation ??= BoardRandom.Variation(rule, Transform.Position, RandomOffset);
            ColorProfile.AssignColorsToMesh(Variation, mesh, UseSecondaryColor);
        }
    }
}
