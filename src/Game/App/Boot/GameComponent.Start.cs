using System.Diagnostics;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

// How the game comes up.
public sealed partial class GameComponent
{
    public const string SceneName = "Spirefold";

    private const double LongWork = 0.008;

    private long frameBegun;

    /// <summary>Begins anew with the first scene, as if the program had just been started. What was played is saved before.</summary>
    public async Task Restart()
    {
        await Within(FinishWork(), (float)Host.LongestFarewell.TotalSeconds);
        SceneObject.Destroy();
        Scenes.Load(SceneName);
    }

    /// <summary>
    /// From the first frame to the playable city. Each step is timed under its name. One that fails ends the start, with a screen that
    /// says why and offers to begin anew.
    /// </summary>
    private async Task StartGame()
    {
        Screen.IsHurried = true;
        try
        {
            await Step("LogoScreen", ShowLogo, 0);
            await Step("LoadingScreen", ShowLoadingScreen, 0);
            await Step("DataFolder", ClaimDataFolder, 0);
            await Step("Tier0DLCStartup", LoadBaseContent, 0.45f);
            await Step("ShaderWarmup", WarmUpShaders, 0.5f);
            await Step("LoginAttempt", AwaitFirstLogin, 0.55f);
            await Step("GameComponentInitialize", BuildGame, 0.8f);
            if (IsBlocked())
            {
                DestroyLoadingScreen();
                DLCStartupBlocked.Value = true;
                return;
            }

            await Step("Tier1DLCStartup", LoadPlayersContent, 0.9f);
            await Step("PrecachePrefabsInPool", FillPools, 0.95f);
            if (!Spirefold.ModelRoot.Instance.LocalPlayerInfo.Blob.CompletedFTUEs.Contains(FirstLesson))
            {
                await Step("BuildModeModel.SwapPlanningMaterials", LightUpMergeTargets, 0.96f);
            }

            await Step("Pre-Loading Merge Related Assets", LoadMergeParts, 0.97f);
            await Step("Warming Up Merge Related Instancing Variant Shaders", WarmUpMergeLooks, 0.98f);
            await Step("Load Prefabs To Warm Up Shaders", WarmUpLooks, 1);
            BeginPlay();
        }
        catch (Exception exception)
        {
            // Whoever ends the program while it starts needs no screen about it.
            if (!IsDestroyed)
            {
                HandleFailure(exception);
            }
        }
        finally
        {
            Screen.IsHurried = false;
        }
    }

    /// <param name="name">In the loading report.</param>
    /// <param name="work">The step.</param>
    /// <param name="end">How full the bar is when it is done.</param>
    private async Task Step(string name, Func<Task> work, float end)
    {
        loadingScreen?.BeginStage(end);
        LoadReport.RecordStart(name);
        await work();
        await Breathe();
        LoadReport.RecordEnd(name);
    }

    private void HandleFailure(Exception exception)
    {
        Log<GameComponent>.Error(exception, "The start ended.");
        if (exception is RestartRequiredException)
        {
            _ = Restart();
            return;
        }

        if (loadingScreen == null)
        {
            // There is no screen yet that could say so, and to begin anew would fail again, a hundred times a second.
            FatalMessage.Show($"Spirefold can't begin. {exception.Message}");
            Host.Current!.Quit();
            return;
        }

        loadingScreen.ButtonClicked += (_, _) => _ = Restart();
        if (ModelRoot.Value is null)
        {
            loadingScreen.HandleException(exception);
        }
        else
        {
            loadingScreen.ShowTryAgain(StartupTexts.TechnicalDifficulties);
        }
    }

    /// <summary>Between two pieces of work: the next one waits for another frame when this one has been long, so that the loading screen moves on.</summary>
    internal async Task Breathe()
    {
        ObjectDisposedException.ThrowIf(IsDestroyed, this);
        if (Stopwatch.GetElapsedTime(frameBegun).TotalSeconds > LongWork)
        {
            await Wait(0);
        }
    }

    /// <summary>Ends after that much game time; never, when the program ends before.</summary>
    private Task Wait(float seconds)
    {
        var end = new TaskCompletionSource();
        After(seconds, end.SetResult);
        return end.Task;
    }

    /// <summary>False when the time was up first. The work goes on even so.</summary>
    private async Task<bool> Within(Task work, float seconds)
    {
        if (await Task.WhenAny(work, Wait(seconds)) != work)
        {
            return false;
        }

        await work;
        return true;
    }
}
