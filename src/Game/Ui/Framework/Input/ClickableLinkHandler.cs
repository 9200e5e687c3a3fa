using Spirefold.Engine;

namespace Spirefold;

/// <summary>Opens the links in a text.</summary>
public sealed class ClickableLinkHandler : Component, IPointerClickHandler
{
    private Label? _text;
    private Camera? _camera;

    public void OnPointerClick(PointerEvent data)
    {
        if (_text?.LinkAt(data.Position, _camera) is { } link)
        {
            Browser.Open(link);
        }
    }

    protected override void OnAwake()
    {
        _text = SceneObject.Get<Label>();
        _camera = UICamera.mainCamera;
    }
}
