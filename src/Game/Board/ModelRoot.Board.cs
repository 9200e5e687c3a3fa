namespace Spirefold;

public sealed partial class ModelRoot
{
    public GameboardCameraSystem GameboardCameraSystem { get; } = new();

    public CameraLockSystem CameraLockSystem { get; } = new();

    public MaterialMapper MaterialMapper { get; } = new();

    public ColorPaletteManager ColorPaletteManager { get; } = new();

    public BuildingGuitarPicks BuildingGuitarPicks { get; } = new();
}
