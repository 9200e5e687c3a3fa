using Quarn.Core.Util;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// A menu for developers, over the whole game. No build of the game brings one, so that all that would open it does nothing. A build that
/// does sets <see cref="Instance"/>, shows what it has while <see cref="DebugMenuOpen"/> says so, and calls <see cref="HandleKeyInput"/> each frame.
/// </summary>
public sealed partial class DebugMenu
{
    private static readonly PerHost<DebugMenu?> Current = new(static () => null);

    public static DebugMenu? Instance
    {
        get => Current.Value;
        set => Current.Value = value;
    }

    public static bool IsAvailable => Instance is not null;

    public static bool IsOpen => Instance is { DebugMenuOpen.Value: true };

    public Observable<bool> DebugMenuOpen { get; } = new();

    /// <summary>The mark on the interface's camera to which the menu's own objects belong.</summary>
    public static KvDebugMenu? GetKvDebugMenu() => UIContext.Instance.UICamera?.SceneObject.Get<KvDebugMenu>();

    public static void OnDebugButtonClick() => DebugMenuController.Show();
}

/// <summary>Keeps the menu above all screens. It ends when the menu calls <see cref="GameController.Exit"/>.</summary>
public sealed class DebugMenuController : GameController
{
    private readonly DebugMenu menu;

    private DebugMenuController(DebugMenu menu) => this.menu = menu;

    public override string Name => "DebugMenu";

    public override ToDoList.Priority Priority => ToDoList.Priority.SUPERMAX;

    public override IEnumerable<Transform> EnabledUI => [];

    /// <summary>Opens the menu, where there is one that isn't open.</summary>
    public static void Show()
    {
        if (DebugMenu.Instance is { DebugMenuOpen.Value: false } menu)
        {
            menu.DebugMenuOpen.Value = true;
            ToDoList.Add(ToDoList.OuterInstance, new DebugMenuController(menu));
        }
    }

    public override void Enter()
    {
    }

    public override void Cleanup() => menu.DebugMenuOpen.Value = false;

    /// <summary>Nothing below it hears of the key.</summary>
    public override bool OnBackButton() => true;
}

/// <summary>Marks an object as a developer menu's.</summary>
public sealed class KvDebugMenu : Component;

/// <summary>A method that a developer's menu lists.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class DebugMenuCallable(int sortKey, string? friendlyName = null) : Attribute
{
    public DebugMenuCallable(string friendlyName)
        : this(0, friendlyName)
    {
    }

    /// <summary>Null for the method's own.</summary>
    public string? FriendlyName { get; } = friendlyName;

    public int SortKey { get; } = sortKey;
}

/// <summary>For a button that opens the menu. No screen of the game has one.</summary>
public sealed class DebugMenuButtonViewModel : ViewModelBase
{
    public void OnTap_DebugMenu() => DebugMenuController.Show();
}
