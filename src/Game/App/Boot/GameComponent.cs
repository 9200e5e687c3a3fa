using System.Diagnostics;
using Quarn.Authentication;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Where the program begins: the one object of the first scene. Every call from the engine arrives here, and everything that belongs
/// to the game hangs on it.
/// </summary>
[RunsFirst]
public sealed partial class GameComponent : Component, IBackButtonHandler, IDisposable
{
    private static readonly PerHost<GameComponent?> Current = new(static () => null);

    private readonly Stopwatch timeInForeground = new();

    public GameComponent()
    {
        LoadReport = new LoadingReport(() => (float)timeInForeground.Elapsed.TotalSeconds, StatManager.TrackLoadingTime);
    }

    /// <summary>The running game's; in its last frame still the same, on which nothing begins any more. Ask <see cref="InstanceOrNull"/> where there may be none.</summary>
    public static GameComponent Instance => Current.Value ?? throw new InvalidOperationException("There is no boot object yet.");

    public static GameComponent? InstanceOrNull => Current.Value is { IsDestroyed: false } alive ? alive : null;

    /// <summary>Set in the first scene. Without it, the object only runs what others start on it.</summary>
    [Authored] public bool StartsGame { get; set; }

    [Authored] public string UIPrefabName { get; set; } = "";

    [Authored] public string GameboardPrefabName { get; set; } = "";

    [Authored] public string LogoPrefabName { get; set; } = "";

    [Authored] public float LogoDurationSeconds { get; set; }

    [Authored] public string LoadingPrefabName { get; set; } = "";

    [Authored] public InputModule? InputModule { get; set; }

    [Authored] public BuildInfo? BuildInfo { get; set; }

    /// <summary>The online services. Null after the end.</summary>
    public ClientPackages? ClientPackages { get; private set; }

    public ProtoDatabase BaseProtoDB { get; } = new();

    public IProtoDatabase ProtoDB => BaseProtoDB;

    /// <summary>Holds the game's systems as soon as they are there.</summary>
    public Observable<ModelRoot?> ModelRoot { get; } = new();

    /// <summary>The player can play.</summary>
    public Observable<bool> DLCStartupComplete { get; } = new(false);

    /// <summary>The start ended before the game: the account is suspended, or this version is too old.</summary>
    public Observable<bool> DLCStartupBlocked { get; } = new(false);

    public LoadingReport LoadReport { get; }

    public FacebookWrapper FacebookWrapper { get; } = new();

    public InAppPurchaseManager? InAppPurchaseManager { get; private set; }

    /// <summary>Which content is played.</summary>
    public string GetDLCManifestHash() => ClientPackages?.DLCSystemCoordinator?.GetManifestHash() ?? "";

    /// <summary>Ends what the player is watching, or closes a note over the city. Without either, a guest goes home, and who is there is asked whether to leave.</summary>
    public bool OnBackButton()
    {
        if (!CitizenViewModel.LookAway() && !GuitarPick.All.Any(static p => p.SceneObject.Get<IBackButtonHandler>()?.OnBackButton() == true))
        {
            if (ToDoList.Controller is VisitController visit)
            {
                visit.TryExit();
            }
            else
            {
                ExitGameController.Show();
            }
        }

        return true;
    }
}
