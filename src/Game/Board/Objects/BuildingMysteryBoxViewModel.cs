using Spirefold.Engine;

namespace Spirefold;

/// <summary>A mystery box on the board. One can see when it is ready, and it opens with a bang.</summary>
public sealed class BuildingMysteryBoxViewModel : BuildingViewModel
{
    public enum State
    {
        Locked = 0,

        /// <summary>Its time has come, or the player has paid for the rest of it.</summary>
        Ready = 1,
    }

    [Authored] public SceneObject? PrefabOnDestroyVfx { get; set; }

    [Observe(ObserveFrequency.Second)]
    public State CurrentState =>
        BuildingData?.MysteryBox is not null && (CellData!.PaidThrough || MysteryBoxTimerDataController.CalculateTimeLeft(ModelRoot.Instance, CellData) == TimeSpan.Zero)
            ? State.Ready
            : State.Locked;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        SetupObservableProperties();
        base.Initialize(parent, models);
    }

    public override void SetId(string? id, TileData cellData)
    {
        base.SetId(id, cellData);
        NotifyPropertyChanged(nameof(CurrentState));
    }

    /// <summary>The bang stays when the box goes.</summary>
    public void TriggerOnDestroy()
    {
        if (PrefabOnDestroyVfx is not null)
        {
            BoardEffects.Show(PrefabOnDestroyVfx, Transform.Position, Transform.Parent?.SceneObject);
        }
    }
}
