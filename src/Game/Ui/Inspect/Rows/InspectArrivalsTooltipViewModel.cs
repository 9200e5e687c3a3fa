using Spirefold.Engine;

namespace Spirefold;

/// <summary>Who comes to the building.</summary>
public sealed class InspectArrivalsTooltipViewModel : InspectTooltipViewModel
{
    [Authored] public Transform[] VehicleAnchor { get; set; } = [];

    public float GetAmount { get; private set; }

    public void Initialize(float amount)
    {
        GetAmount = amount;
        var car = ProtoCar.GetRandomCar(ModelRoot.Instance.ProtoDB, CarType.HOME, 0)?.id;
        Array.ForEach(VehicleAnchor, a => InspectRowViewModel.SpawnCar(a, car));
        NotifyAllPropertiesChanged();
    }
}
