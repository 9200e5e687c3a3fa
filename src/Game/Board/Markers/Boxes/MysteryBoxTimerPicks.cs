namespace Spirefold;

/// <summary>A mystery box, and how long it stays closed.</summary>
internal sealed class MysteryBoxTimerPicks() : BuildingPickType<MysteryBoxTimerDataController>(Pin)
{
    private static readonly RecordName<ProtoPrefab> Pin = new("MysteryBoxTimer");

    public override IEnumerable<int> GetTileIndices() => Board.MysteryBoxBuildings;

    protected override void Update(MysteryBoxTimerDataController data, int tileIndex) => data.SetData(tileIndex, Board.Get(tileIndex));

    protected override void Bind(GuitarPick pick, MysteryBoxTimerDataController data) =>
        pick.SceneObject.Get<MysteryBoxTimerViewModel>()?.Initialize(null, [data]);

    protected override bool HandleClick(MysteryBoxTimerDataController data) => data.HandleClick();
}
