namespace Spirefold;

public sealed partial class ModelRoot
{
    public InputSystem InputSystem { get; } = new();

    public GameboardInputSystem GameboardInputSystem { get; } = new();

    /// <summary>Made when it is first asked for, with the systems that are there by then.</summary>
    public UIContext UIContext => field ??= new UIContext(ProtoDB, LoadingScreenSystem, SceneTransitionHelper);
}
