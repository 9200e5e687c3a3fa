using Spirefold.Engine;

namespace Spirefold;

/// <summary>A panel beside the city, which stays bright. A touch of the city closes it.</summary>
public abstract class PanelController : ModalController
{
    /// <summary>In a frame. Drags that are wider close the panel.</summary>
    private const float LongestDrag = 2;

    private readonly Subscriptions touches = new();

    protected override SceneObject? Root => UIContext.Instance.PanelRoot;

    public void HandleTileClick(TileCoordinates coord) => Close();

    public void HandleTileDrag(TileCoordinates coord, PointerEvent eventData)
    {
        if (eventData.Delta.Length() > LongestDrag)
        {
            Close();
        }
    }

    public override void Cleanup()
    {
        base.Cleanup();
        touches.Dispose();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        ListenToCity();
        AllowInput([go.Transform, .. Live(UIContext.Instance.CityCamera?.SceneObject)]);
    }

    /// <summary>From here on touches of the city count, as far as it may have input.</summary>
    protected void ListenToCity()
    {
        var city = GameboardInputSystem.Instance;
        touches.Add(() => city.OnClick += HandleTileClick, () => city.OnClick -= HandleTileClick);
        touches.Add(() => city.OnDrag += HandleTileDrag, () => city.OnDrag -= HandleTileDrag);
    }

    protected static IEnumerable<Transform> Live(SceneObject? go) => go == null ? [] : [go.Transform];
}
