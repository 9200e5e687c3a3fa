using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Waits until a building out of the storage stands in the city, or the time is up.</summary>
public sealed class WaitForBuilding : ProtoActionController
{
    private bool CanCome => GameboardModel.Instance.GetTilesById(GetString(0)!) is not { Count: > 0 }
        && LocalPlayerInfo.Instance.Blob.BuildingStorage.GetEntryCountForBuilding(GetString(0)!) > 0;

    public override void Enter() => StartRoutine(Watch());

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateId<ProtoBuilding>("building"), new ValidateFloat("timeOut")];

    private IEnumerator Watch()
    {
        for (var left = GetFloat(1); left > 0 && CanCome; left -= Clock.Delta)
        {
            yield return null;
        }

        IsComplete = true;
    }
}
