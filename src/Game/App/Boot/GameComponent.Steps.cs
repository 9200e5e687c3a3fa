using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// The steps of the start, in their order.
public sealed partial class GameComponent
{
    /// <summary>In seconds. The game can be played before the player is signed in.</summary>
    private const float LongestLogin = 5;

    /// <summary>In seconds. Then it goes on while the player plays.</summary>
    private const float LongestSynchronization = 3;

    private static readonly AssetName<ShaderVariants> MainShaders = new("Shaders/MainShaderVariantCollection");

    private SceneObject? logo;
    private LoadingScreenController? loadingScreen;
    private DataFolderClaim? dataFolder;

    private async Task ShowLogo()
    {
        logo = BuiltInAssets.Load<SceneObject>(LogoPrefabName)?.Instantiate();
        if (logo != null)
        {
            await Wait(LogoDurationSeconds);
        }
    }

    private Task ShowLoadingScreen()
    {
        loadingScreen = BuiltInAssets.Load<SceneObject>(LoadingPrefabName)?.Instantiate().Get<LoadingScreenController>();
        logo?.Destroy();
        if (Preferences.Has(SeenOnce.BlackBackground))
        {
            HUDTween.Hide("BlackBackground");
            loadingScreen?.DisableBlackBackground();
        }

        if (Preferences.Has(SeenOnce.Letterbox))
        {
            HUDTween.Hide("Letterbox");
        }

        return Task.CompletedTask;
    }

    private Task ClaimDataFolder()
    {
        dataFolder = new DataFolderClaim();

        // The game that had it until now may have changed them.
        Preferences.Refresh();
        SeenOnce.Remember(SeenOnce.BlackBackground);
        SeenOnce.Remember(SeenOnce.Letterbox);
        return Task.CompletedTask;
    }

    private async Task LoadBaseContent()
    {
        ClientPackages!.StartLogin();
        SceneObject.Add<KvAssetManager>();
        isRunning = true;
        await ClientPackages.Tier0DLCStartup(this, loadingScreen);
    }

    private async Task WarmUpShaders()
    {
        // The board has its haze from the first frame on, and looks without it would be made in vain.
        ShaderGlobals.SetKeyword(GlobalShaderManager.KEYWORD_DISTANCE_CUE, true);
        foreach (var variant in KvAssetManager.Load<ShaderVariants>(MainShaders)?.Variants ?? [])
        {
            variant.WarmUp();
            await Breathe();
        }
    }

    private async Task AwaitFirstLogin()
    {
        loadingScreen?.UpdateProgress(StartupTexts.Authenticating, 0);
        var attempted = new TaskCompletionSource();
        using var watcher = new OneShotCallbackWhenTrue(ClientPackages!.LoginAttempted, attempted.SetResult);
        if (!await Within(attempted.Task, LongestLogin))
        {
            Log<GameComponent>.Warn("Nobody is signed in yet. The game starts without.");
        }
    }

    private async Task BuildGame()
    {
        loadingScreen?.UpdateProgress(StartupTexts.LoadingBlob, 0);
        var tweenHelper = new TweenHelper(SceneObject);
        var loadingScreenSystem = new LoadingScreenSystem(tweenHelper, ProtoDB);
        var sceneTransitionHelper = new SceneTransitionHelper(this, loadingScreenSystem);
        var frameRateSystem = new FrameRateSystem(ProtoDB);
        var game = new ModelRoot(
            LoggerFactory.Instance.ForName("Game"),
            ProtoDB,
            ClientPackages!,
            tweenHelper,
            loadingScreenSystem,
            sceneTransitionHelper,
            new PerformanceSystem(this, ProtoDB, sceneTransitionHelper, loadingScreenSystem, frameRateSystem),
            frameRateSystem,
            LoadReport,
            FacebookWrapper,
            InAppPurchaseManager!);
        ModelRoot.Value = game;
        lastUpdateTime = game.TimeContext.UtcNow;
        game.BackButtonStack.DefaultHandler = this;
        if (InputModule != null)
        {
            InputModule.InputSystem = game.InputSystem;
            InputModule.Enabled = true;
        }

        await Breathe();
        var board = await Show("Gameboard", GameboardPrefabName);
        await Breathe();
        if ((await Show("UI", UIPrefabName))?.Get<UIRootViewModel>() is { } hud)
        {
            hud.Initialize(null, null);
            frameRateSystem.FrameRateLabel = hud.FrameRateLabel;
        }

        await Breathe();
        StartSound(game, board);
        await Breathe();
        await game.PerformStartupBlobCheckAsync(loadingScreen);
        await Within(game.KeepInSync(), LongestSynchronization);
        ComplianceHelper.ClearLocalNotifs();
    }

    private async Task<SceneObject?> Show(string step, string templateName)
    {
        LoadReport.RecordStart(step);
        var template = KvAssetManager.Load<SceneObject>(templateName);
        await Breathe();
        var instance = GameHelper.AddChild(null, template);
        LoadReport.RecordEnd(step);
        return instance;
    }

    private void StartSound(ModelRoot game, SceneObject? board)
    {
        LoadReport.RecordStart("Sound");
        var listener = board?.GetBelow<SoundListener>(includeInactive: true);
        if (listener is null)
        {
            Log<GameComponent>.Error("There is no AudioListener attached to the {0}", GameboardPrefabName);
        }

        SoundSystem.Instance = game.SoundSystem;
        game.SoundSystem.Start(listener, null);
        game.GameSounds.AddGameSounds();
        LoadReport.RecordEnd("Sound");
    }

    /// <summary>The reason is on the screen then.</summary>
    private bool IsBlocked()
    {
        var game = ModelRoot.Value!;
        LoadReport.RecordStart("GDPRCheck");
        var isSuspended = game.ComplianceHelper.CheckGdprFlag();
        LoadReport.RecordEnd("GDPRCheck");
        if (isSuspended)
        {
            return true;
        }

        if (!ForceUpgrade.IsForceUpgradeRequired(game.DeviceInformation.Platform, ProtoDB))
        {
            return false;
        }

        ForceUpgrade.Show();
        return true;
    }

    private Task LoadPlayersContent()
    {
        loadingScreen?.UpdateProgress(StartupTexts.CheckingForNewContent, 0);
        return ClientPackages!.Tier1DLCStartup(this, loadingScreen);
    }

    /// <summary>The screen goes last, so that it can say what went wrong.</summary>
    private void BeginPlay()
    {
        var game = ModelRoot.Value!;
        StatManager.TrackMilestone("finish_boot_sequence", "1", game, isRepeatingMilestone: false).LogExceptions();
        StatManager.TrackCount("ftue", "step_1", "loading_screen", "view", 1);
        GameSounds.HandleGamePause(false);
        game.GameSounds.PlaySurroundings();
        ClientPackages!.Analytics.AnalyticsService.OnStartInteractive();
        game.PerformanceSystem.Initialize();
        game.NotificationManager.HandleGameLoaded();
        DestroyLoadingScreen();
        DLCStartupComplete.Value = true;
    }

    private void DestroyLoadingScreen()
    {
        if (loadingScreen != null)
        {
            loadingScreen.SceneObject.Destroy();
        }
    }
}
