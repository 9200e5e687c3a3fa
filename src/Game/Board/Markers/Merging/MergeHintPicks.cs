using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>For those who have just learnt to merge: a building that could. After each merge it waits a while, and it doesn't interrupt a lesson.</summary>
internal sealed class MergeHintPicks() : BuildingPickType<MergeBuildingHintDataController>(Pin), IDisposable
{
    private static readonly RecordName<ProtoPrefab> Pin = new("ComplaintGuitarPickMerge");

    private Routine? countdown;
    private int countdownCursor;

    /// <summary>The wait is over.</summary>
    public event Action? ShouldRecalculatePicks;

    public override bool CanSpawn => base.CanSpawn
        && ToDoList.OuterController is null
        && FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.MergeHintStart)
        && !FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.MergeHintStop);

    public override IEnumerable<int> GetTileIndices() =>
        countdownCursor > 0 ? [] : Board.FindMergeableBuildings(Board.GetWalletCurrency(PlayerBlob.CurrencyCoinId).GetAmount()).Take(1);

    public void StartHintCountdown()
    {
        // The wait goes on during a lesson: most merges of a beginner are part of one.
        countdownCursor = ModelRoot.Instance.ProtoDB.GetSetting(Settings.MergeHintSpawnPostMerge);
        if (countdown is not { IsRunning: true })
        {
            countdown = GameComponent.Instance.StartRoutine(CountDown());
        }
    }

    public void Dispose() => countdown?.Stop();

    protected override void Update(MergeBuildingHintDataController data, int tileIndex)
    {
    }

    protected override void Bind(GuitarPick pick, MergeBuildingHintDataController data) => pick.SceneObject.Get<MergeBuildingHintViewModel>()?.Initialize(data);

    // A merge in the meantime sets it back.
    private IEnumerator CountDown()
    {
        while (countdownCursor > 0)
        {
            countdownCursor--;
            yield return Wait.Seconds(1);
        }

        ShouldRecalculatePicks?.Invoke();
    }
}
