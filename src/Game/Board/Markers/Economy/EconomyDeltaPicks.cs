using Spirefold.Engine;

namespace Spirefold;

/// <summary>How a plan, or a look into a building, changes what its neighbours earn.</summary>
internal sealed class EconomyDeltaPicks() : BuildingPickType<BuildingEffectDataController>(Pin)
{
    private static readonly RecordName<ProtoPrefab> Pin = new("EconomyDeltaGuitarPick");

    /// <summary>By tile: amounts by item, what changes them, and whether that is shown as an effect on the whole building.</summary>
    public ObservableDictionary<int, (Dictionary<string, float> Baseline, CityEconomy.CombinedEconomyModifier Change, bool ShowEffect)> picks { get; } = [];

    public override IEnumerable<int> GetTileIndices() => picks.Keys;

    public override float GetPickHeight(BuildingViewModel building) => 0;

    public void SpawnPick(int index, Dictionary<string, float> baseline, CityEconomy.CombinedEconomyModifier change, bool showEffect) =>
        picks[index] = (baseline, change, showEffect);

    protected override void Update(BuildingEffectDataController data, int tileIndex)
    {
        var (baseline, change, showEffect) = picks[tileIndex];
        data.SetData(tileIndex, baseline, change, showEffect);
    }

    protected override void Bind(GuitarPick pick, BuildingEffectDataController data)
    {
        pick.SetLayer(ToDoList.Controller);

        // The sum over it says how much all of them are worth.
        pick.Spared = MergeHandleViewModel.activeHandle?.SceneObject.Get<BoxCollider>();
        pick.SceneObject.Get<EconomyDeltaViewModel>()?.Initialize(data);
    }
}
