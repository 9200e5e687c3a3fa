namespace Spirefold;

/// <summary>What a building has earned. Points that a full project can't use wait for the next one.</summary>
internal sealed class BuildingCollectPicks() : BuildingPickType<BuildingCollectDataController>(Pin)
{
    private static readonly RecordName<ProtoPrefab> Pin = new("BuildingCollectGuitarPick");

    public override IEnumerable<int> GetTileIndices() =>
        Board.TapToCollectData.Where(static b => b.Value.Count == 0 || !b.Value.Keys.All(ProjectMonitoringSystem.Instance.IsFull)).Select(static b => b.Key);

    protected override void Update(BuildingCollectDataController data, int tileIndex) => data.SetData(tileIndex, Board.GetTapToCollectObservable(tileIndex));

    protected override void Bind(GuitarPick pick, BuildingCollectDataController data)
    {
        if (pick.SceneObject.Get<BuildingCollectViewModel>() is { } bubble)
        {
            bubble.Initialize(data);
            pick.isVisible = bubble.HasIcons;
        }
    }

    protected override bool HandleClick(BuildingCollectDataController data) => data.HandleClick();

    // What is picked up takes nothing along.
    protected override void Dismiss(BuildingCollectDataController data) => data.HandleClick();
}
