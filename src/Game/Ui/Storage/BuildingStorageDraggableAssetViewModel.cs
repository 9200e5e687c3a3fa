using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The picture of a stored building. From side to side it scrolls the tray; drawn upwards it comes along, reluctantly at first, until the finger
/// holds the building itself over the board.
/// </summary>
public sealed class BuildingStorageDraggableAssetViewModel : ViewModelBase, IBeginDragHandler, IDragHandler, IEndDragHandler, IPointerClickHandler
{
    // In pixels of the screen.
    private const float RiseToComeAlong = 75;
    private const float RiseToLeave = 150;

    private BuildingStoragePanelViewModel buildingStoragePanel = null!;
    private BuildingStorageModel? entry;
    private ScrollView? scrollRect;
    private Vector3 original;
    private Vector3 originalLpos;
    private Vector3 start;
    private bool isDragged;

    public string? BuildingId => entry?.Building.id;

    /// <summary>The picture shows the same look as the building will have on the board.</summary>
    public int RngSeed => entry?.TileData?.Seed ?? -1;

    private static Camera Canvas => UIContext.Instance.UICamera!;

    public void Initialize(BuildingStoragePanelViewModel panel, BuildingStorageModel storageEntry)
    {
        (buildingStoragePanel, entry, scrollRect) = (panel, storageEntry, SceneObject.GetAbove<ScrollView>());
        base.Initialize(panel, null);
        NotifyAllPropertiesChanged();
    }

    public void OnBeginDrag(PointerEvent data)
    {
        isDragged = true;
        (start, original, originalLpos) = (Canvas.ScreenToWorld(new Vector3(data.PressPosition, 0)), Transform.Position, Transform.LocalPosition);
        scrollRect?.OnBeginDrag(data);
    }

    public void OnDrag(PointerEvent data)
    {
        if (!isDragged)
        {
            return;
        }

        var finger = data.Position;
        var rise = Rise(finger.Y - data.PressPosition.Y);
        if (rise > RiseToLeave)
        {
            Leave(data);
            return;
        }

        Transform.Position = original + Canvas.ScreenToWorld(new Vector3(finger.X, data.PressPosition.Y + rise, 0)) - start;
        var isComing = rise >= RiseToComeAlong;

        // From there on the tray no longer follows.
        data.Position = isComing ? finger - data.Delta : new Vector2(finger.X, data.PressPosition.Y + rise);
        scrollRect?.OnDrag(data);
        data.Position = finger;
        if (!isComing)
        {
            var share = rise / RiseToComeAlong;
            Transform.LocalPosition = Transform.LocalPosition with
            {
                X = originalLpos.X + (share * share * (Transform.LocalPosition.X - originalLpos.X)),
            };
        }
    }

    public void OnEndDrag(PointerEvent data)
    {
        if (isDragged)
        {
            isDragged = false;
            Transform.LocalPosition = originalLpos;
            scrollRect?.OnEndDrag(data);
        }
    }

    public void OnPointerClick(PointerEvent data) => buildingStoragePanel.OfferStorageEntry(entry!);

    /// <summary>A finger that goes up a little may still want to scroll.</summary>
    internal static float Rise(float pixels)
    {
        if (pixels >= RiseToComeAlong)
        {
            return pixels;
        }

        var once = pixels * Math.Clamp(pixels / RiseToComeAlong, 0, 1);
        return once * Math.Clamp(once / RiseToComeAlong, 0, 1);
    }

    private void Leave(PointerEvent data)
    {
        OnEndDrag(data);
        var place = UIContext.Instance.CityCamera!.ScreenRay(data.Position).MeetsPlane(0, out var ground) ? ground : default;
        if (buildingStoragePanel.SelectStorageEntry(entry!, place) is { } handle)
        {
            var input = InputSystem.Instance;
            input.ContinueDrag(handle);
            input.CancelPotentialClicks();
            input.CancelInput();
        }
    }
}
