using Spirefold.Engine;

namespace Spirefold;

/// <summary>The sign of a special parcel, which opens in a dialog of its own. Where one stands, the city's score is high enough.</summary>
public sealed class TapShowSubdivisionPurchaseDialog : Component, IBuildingAction
{
    [Authored] public SubdivisionSign? Sign { get; set; }

    public void StartForGameboard() => Sign?.StartForGameboard(isReady: true);

    public void LeaveGameboard() => Sign?.Leave();

    public bool HandleTap(TileCoordinates coord)
    {
        if (LandSubdivisionSystem.Instance.GetSubdivision(coord) is not { } parcel)
        {
            return false;
        }

        SubdivisionPurchaseDialogController.Show(parcel);
        return true;
    }
}
