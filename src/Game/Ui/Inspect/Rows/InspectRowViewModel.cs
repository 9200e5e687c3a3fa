using System.Collections;
using System.Numerics;
using Quarn.Content.QLocalization;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A line with one fact about a building, a car beside it, and a bubble that explains it. The bubble follows when the fact changes.</summary>
public abstract class InspectRowViewModel : ViewModelBase
{
    private const float CarScale = 200;

    private TooltipButton? button;

    /// <summary>The row is as wide as this.</summary>
    [Authored] public CanvasRect? Content { get; set; }

    [Authored] public Transform[] VehicleAnchor { get; set; } = [];

    public string InfoLocKey { get; private set; } = "";

    /// <summary>Makes a small car stand on the anchor.</summary>
    public static void SpawnCar(Transform? anchor, string? carId)
    {
        if (anchor is not null
            && ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCar>(carId ?? "") is { Prefab: { Length: > 0 } path }
            && GameHelper.AddChild(anchor.SceneObject, KvAssetManager.Load<SceneObject>(path)) is { } car)
        {
            anchor.SceneObject.Active = true;
            anchor.LocalScale = new Vector3(CarScale, CarScale, CarScale / 10);
            car.Transform.LocalEulerAngles = new Vector3(0, GameboardHelper.Orientations[0], 0);
            MaterialMapper.RemapMaterials(car, MaterialMapper.MaterialMapType.UI);
        }
    }

    /// <summary>Fills the bubble of this row, if that is open.</summary>
    protected abstract void FillTooltip(SceneObject tooltip);

    protected static LocalizerToken CarName(string? carId, float count) => GameHelper.TK("Dialogs", carId + "_name", (decimal)count);

    protected void Begin(string infoLocKey, string? carId, string headerKey, string tooltipKey, string tooltipId = "")
    {
        InfoLocKey = infoLocKey;
        Initialize(null, null);
        Array.ForEach(VehicleAnchor, a => SpawnCar(a, carId));
        button?.OnClicked -= FillTooltip;
        button = SceneObject.GetBelow<TooltipButton>();
        if (button is not null)
        {
            (button.HeaderKey, button.LocKey, button.PrefabId) = (headerKey, tooltipKey, tooltipId);
            button.OnClicked += FillTooltip;
        }

        GameComponent.Instance.StartRoutine(UpdateSize());
        NotifyAllPropertiesChanged();
    }

    /// <summary>Something of the row changed.</summary>
    protected void Refresh()
    {
        NotifyAllPropertiesChanged();
        if (button is not null && Tooltip.TooltipGameObject?.Get<TooltipViewModel>()?.TargetTransform == button.Transform)
        {
            FillTooltip();
        }
    }

    private void FillTooltip()
    {
        if (Tooltip.TooltipGameObject is { } tooltip)
        {
            FillTooltip(tooltip);
        }
    }

    // The layout has settled by then.
    private IEnumerator UpdateSize()
    {
        yield return null;
        yield return null;
        if (this != null && Content is { IsDestroyed: false } content)
        {
            ((CanvasRect)Transform).Width = content.Width;
        }
    }
}
