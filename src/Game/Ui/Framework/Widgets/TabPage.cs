using Spirefold.Engine;

namespace Spirefold;

/// <summary>A page, and the button that opens it.</summary>
public sealed class TabPage
{
    public Button Tab = null!;
    public SceneObject Page = null!;
}
