using Quarn.Game.CrashReporting;
using Spirefold.Engine;

namespace Game.Tests.Ui.Framework;

/// <summary>What screens lean on: the boot object, the lists of controllers, input, tweens and a canvas. A test may put a board before the camera.</summary>
internal sealed class ScreenStage : IDisposable
{
    public ScreenStage()
    {
        var boot = new SceneObject("boot");
        boot.Add<GameComponent>();
        boot.Add<QTween>();
        Root.OuterToDoList = new ToDoList(new CrashReporterNoOp());
        Root.InnerToDoList = new ToDoList(new CrashReporterNoOp());
        Root.InputDisablerSystem = new InputDisablerSystem();
        Root.BackButtonStack = new BackButtonStack(Root.InputDisablerSystem);
        ModelRoot.InstanceOrNull = Root;
        ToDoList.Instance.Enable();
        ToDoList.OuterInstance.Enable();
        boot.Add<InputModule>().InputSystem = Root.InputSystem;
        Canvas = Canvas.Create();
        Root.UIContext.UICamera = Canvas.Camera;
    }

    public HeadlessHost Host { get; } = new();

    public ModelRoot Root { get; } = new() { PrefabPool = new MultiPoolPrefab(new SceneObject("pool")) };

    public Canvas Canvas { get; }

    public CanvasRect Screen => Canvas.Rect;

    public void Dispose()
    {
        ModelRoot.InstanceOrNull = null;
        Host.Dispose();
    }
}
