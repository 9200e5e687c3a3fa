namespace Spirefold;

public sealed partial class ModelRoot
{
    public GameboardCameraSystem GameboardCameraSystem { get; } = new();

    public CameraLockSystem CameraLockSystem { get; } = new();

    public MaterialMapper MaterialMapper { get; } = new();

    public ColorPaletteManager ColorPaletteManager { get; } = new();

    /// <summary>Made when it is first asked for, since it follows all others.</summary>
    public BuildingGuitarPicks BuildingGuitarPicks => field ??= new BuildingGuitarPicks(this);
}
