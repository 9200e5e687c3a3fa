using System.Diagnostics;
using Quarn.Core.JsonUtil;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// From the first frame to the last.
public sealed partial class GameComponent
{
    private bool isRunning;
    private DateTimeOffset lastUpdateTime;

    public void Dispose()
    {
        ModelRoot.Value?.Dispose();
        ClientPackages?.Dispose();
        ClientPackages = null;
        dataFolder?.Dispose();
        BaseProtoDB.Changed -= ProtoDBChangedOrLoaded;
        BaseProtoDB.IsLoaded.Changed -= ProtoDBChangedOrLoaded;
        AppDomain.CurrentDomain.UnhandledException -= UnhandledExceptionHandler;
        TaskScheduler.UnobservedTaskException -= UnobservedTaskExceptionHandler;
        if (Host.Current is { } host)
        {
            host.Ending -= FinishWork;
        }
    }

    protected override void OnAwake()
    {
        if (InstanceOrNull is not null)
        {
            SceneObject.Destroy();
            return;
        }

        Current.Value = this;
        SceneObject.SurvivesLoads = true;
        if (!StartsGame)
        {
            return;
        }

        AppDomain.CurrentDomain.UnhandledException += UnhandledExceptionHandler;
        TaskScheduler.UnobservedTaskException += UnobservedTaskExceptionHandler;
        BaseProtoDB.Changed += ProtoDBChangedOrLoaded;
        BaseProtoDB.IsLoaded.Changed += ProtoDBChangedOrLoaded;
        Host.Current!.Ending += FinishWork;
        LogErrorsOnly();
        HUDTween.ForgetAll();
        Screen.IsFull = PlayerSwitch.FullScreen.IsOn;
        timeInForeground.Start();
        LoadReport.RecordAppStartup();

        LoadReport.RecordStart("ClientPackagesInit");
        ClientPackages = new ClientPackages(FacebookWrapper);
        InAppPurchaseManager = new InAppPurchaseManager(ClientPackages.Payments.InAppPurchaser);
        LoadReport.RecordEnd("ClientPackagesInit");
    }

    protected override void OnStart()
    {
        if (StartsGame)
        {
            _ = StartGame();
        }
    }

    protected override void OnUpdate()
    {
        frameBegun = Stopwatch.GetTimestamp();
        if (Input.WentDown(Key.F11) || (Input.WentDown(Key.Enter) && (Input.IsHeld(Key.LeftAlt) || Input.IsHeld(Key.RightAlt))))
        {
            PlayerSwitch.FullScreen.IsOn = !PlayerSwitch.FullScreen.IsOn;
        }

        if (!isRunning || ClientPackages is null)
        {
            return;
        }

        ClientPackages.UpdatePackages();
        if (ModelRoot.Value is not { } game)
        {
            return;
        }

        game.SoundSystem.Update();
        game.SimulationScheduler.Update();
        game.RealtimeScheduler.Update();
        game.FrameRateSystem.Update();
        game.PerformanceSystem.Update();
        game.CitySim.Update(Clock.Delta);
        if (Input.WentDown(Key.Escape))
        {
            game.BackButtonStack.OnBackButton();
        }
    }

    protected override void OnLateUpdate()
    {
        if (ModelRoot.Value is not { } game)
        {
            return;
        }

        var now = game.TimeContext.UtcNow;
        var passed = (float)(now - lastUpdateTime).TotalSeconds;
        lastUpdateTime = now;
        game.CityEconomy.RecalculateIfNeeded();
        game.RealtimeTimeline.Update(passed);
        game.BogTimeline.Update(Clock.Delta);
        game.PerformanceSystem.LateUpdate();
        game.GameboardCameraSystem.LateUpdate();
        game.BuildingGuitarPicks.Update();
    }

    protected override void OnPause(bool paused)
    {
        if (paused)
        {
            timeInForeground.Stop();
        }
        else if (StartsGame)
        {
            timeInForeground.Start();
        }

        KvCrashReportingManager.LeaveBreadcrumb($"App {(paused ? "Paused" : "UnPaused")}, t={Clock.Real:F1}");
        ClientPackages?.PauseChanged(paused);
        ModelRoot.Value?.NotificationManager.OnApplicationPause(paused);
        if (!paused)
        {
            ModelRoot.Value?.GameboardModel.BankGoldOffline();
        }
    }

    protected override void OnQuit()
    {
        KvCrashReportingManager.LeaveBreadcrumb($"App Quit t={Clock.Real:F1}");
        Dispose();
    }

    protected override void OnDestroy() => Dispose();

    /// <summary>Until the game data says otherwise.</summary>
    private static void LogErrorsOnly() => Config.Current = new Config([new Config.LogConfig(true, LogLevel.Error, ".*", ["console"], playerIds: null, safeMode: true)]);

    private void ProtoDBChangedOrLoaded(object? sender, EventArgs? args)
    {
        if (!ProtoDB.IsLoaded.Value)
        {
            return;
        }

        if (ProtoDB.GetSetting(Settings.LoggingConfig)?.stringValue is { } text)
        {
            ConfigureLogging(text);
        }
        else
        {
            Log<GameComponent>.Error("ProtoSetting logging_config is missing and needs to be set up.");
        }
    }

    /// <summary>The rules stay as they are when the text can't be read.</summary>
    private static void ConfigureLogging(string text)
    {
        try
        {
            if (Json.Deserialize(text) is not List<object?> lines)
            {
                Log<GameComponent>.Error("ProtoSetting logging_config is not a json array.");
            }
            else if (Config.Load(lines.OfType<string>()) is { IsSuccessful: true, Config: { } loaded })
            {
                Config.Current = loaded;
            }
            else
            {
                Log<GameComponent>.Error("Failed to parse logging_config.");
            }
        }
        catch (FormatException exception)
        {
            Log<GameComponent>.Error(exception, "Failed to parse logging_config.");
        }
    }

    private void UnhandledExceptionHandler(object sender, UnhandledExceptionEventArgs args) =>
        LogOnMainThread("Unhandled Exception", args.ExceptionObject as Exception);

    private void UnobservedTaskExceptionHandler(object? sender, UnobservedTaskExceptionEventArgs args) =>
        LogOnMainThread("Uncaught UnobservedTaskException", args.Exception);

    private void LogOnMainThread(string message, Exception? exception)
    {
        if (ClientPackages?.ThreadDispatcher is { } dispatcher)
        {
            dispatcher.Invoke(() => Log<GameComponent>.Error(exception, message));
        }
        else
        {
            Log<GameComponent>.Error(exception, message);
        }
    }
}
