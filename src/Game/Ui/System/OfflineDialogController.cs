using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the player asked for needs the online services, and there is no way to them.</summary>
public sealed class OfflineDialogController : DialogController
{
    private const string kOnlineStat = "online";
    private const string kOfflineStat = "offline";

    private static readonly RecordName<ProtoPrefab> OfflineDialog = new("OfflineDialog");

    public override ToDoList.Priority Priority => ToDoList.Priority.MAX;

    public override RecordName<ProtoPrefab> ID => OfflineDialog;

    public static bool IsOnline() => ClientPackages.Instance.Net.NetStatus.IsOnline;

    public static string GetOnlineStat() => IsOnline() ? kOnlineStat : kOfflineStat;

    /// <summary>Says so when the device is offline. The caller then leaves what it was about to do.</summary>
    public static bool CheckOpen()
    {
        if (IsOnline())
        {
            return false;
        }

        Show();
        return true;
    }

    public static void Show() => ToDoList.Add(new OfflineDialogController());

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<OfflineDialogViewModel>(go, viewModel => viewModel.Initialize(this));
    }
}
