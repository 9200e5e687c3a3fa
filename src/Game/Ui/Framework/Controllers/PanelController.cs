using Spirefold.Engine;

namespace Spirefold;

/// <summary>A panel beside the city, which stays bright.</summary>
public abstract class PanelController : ModalController
{
    protected override SceneObject? Root => UIContext.Instance.PanelRoot;
}
