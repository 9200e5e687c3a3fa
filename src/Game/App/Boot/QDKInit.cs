using Spirefold.Engine;

namespace Spirefold;

/// <summary>Starts the game from a scene that was opened by itself. Where it runs already, this goes without a trace.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class QDKInit : Component
{
    [Authored] public string TemplateName { get; set; } = "";

    protected override void OnAwake()
    {
        if (GameComponent.InstanceOrNull is null)
        {
            KvAssetManager.Load<SceneObject>(TemplateName)?.Instantiate();
        }

        SceneObject.Destroy();
    }
}
