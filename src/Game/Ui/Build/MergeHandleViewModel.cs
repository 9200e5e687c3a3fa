using Spirefold.Engine;

namespace Spirefold;

/// <summary>Holds one building over the board while the player decides what becomes of it.</summary>
public sealed class MergeHandleViewModel : ViewModelBase
{
    private static readonly PerHost<MergeHandleViewModel?> Active = new(static () => null);

    private MergeModeViewModel? mergeModeViewModel;
    private SceneObject? vfxPrefab;

    /// <summary>The one in use; null while the player holds nothing.</summary>
    public static MergeHandleViewModel? activeHandle => Active.Value is { IsDestroyed: false } handle ? handle : null;

    public TileData? Data { get; private set; }

    /// <summary>The tile that it began on.</summary>
    public int Origin { get; private set; }

    /// <summary>The tile that it is over now.</summary>
    public TileCoordinates TargetCoord => new((int)MathF.Floor(Transform.Position.X), (int)MathF.Floor(Transform.Position.Z));

    /// <param name="mergeModeViewModel">The screen that it belongs to.</param>
    /// <param name="tileData">The building.</param>
    /// <param name="autoApply">It was taken off the board, and settles wherever it is dropped. Others wait for the player's word.</param>
    /// <param name="shouldFade">It fades where it can't stand.</param>
    /// <param name="buildingOriginatesFromStorage">Placing it takes it out of the storage.</param>
    public void Initialize(MergeModeViewModel mergeModeViewModel, TileData tileData, bool autoApply, bool shouldFade, bool buildingOriginatesFromStorage)
    {
        (this.mergeModeViewModel, Data, Origin) = (mergeModeViewModel, tileData, TargetCoord.index);
        Active.Value = this;
        Initialize(mergeModeViewModel, null);
    }

    public void SetVfxPrefab(SceneObject vfx) => vfxPrefab = vfx;
}
