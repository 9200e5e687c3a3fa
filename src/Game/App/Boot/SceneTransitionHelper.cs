/*
 * Runs scene changes as routines on the host component, each ending in a completion action that
 * Run chooses. Without a loading screen system the routine starts at once, and completion is the
 * caller's callback. With one, the routine starts when the screen has faded in, completion fades
 * it out, and the callback follows when it has gone. Loading and unloading keep LoadedScenes and
 * AnyScene up to date; a reload touches neither.
 */
using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Loads further scenes beside that of the game, behind a loading screen when there is one.</summary>
/// <remarks>Offered to other programs: the game has one scene, and only lets sound and frame rate listen for more.</remarks>
public sealed class SceneTransitionHelper(Component routineHost, LoadingScreenSystem? loadingScreenSystem)
{
    /// <summary>In the order in which they were loaded. A scene that was loaded twice is in it twice.</summary>
    public List<string> LoadedScenes { get; } = [];

    public Observable<bool> AnyScene { get; } = new(false);

    public void LoadScene(
        string sceneName, bool additive, Action? beforeLoadingScene, Action<Scene?> afterLoadingScene, Action? callback, TransitionArgs? transitionArgs = null)
    {
        Run(complete => Load(sceneName, additive, Before, afterLoadingScene, complete), callback, transitionArgs);

        void Before()
        {
            // The name is listed before the engine starts to load, so beforeLoadingScene already
            // finds it in LoadedScenes and AnyScene true.
            LoadedScenes.Add(sceneName);
            AnyScene.Value = true;
            beforeLoadingScene?.Invoke();
        }
    }

    public void UnloadScene(
        string sceneName, Action? beforeUnloadingScene, Action afterUnloadingScene, Action? callback, TransitionArgs? transitionArgs = null)
    {
        // These checks only leave a breadcrumb; the unload below is started either way.
        if (string.IsNullOrEmpty(sceneName))
        {
            KvCrashReportingManager.LeaveBreadcrumb("UnloadScene, sceneName is null");
        }
        else if (!LoadedScenes.Contains(sceneName))
        {
            KvCrashReportingManager.LeaveBreadcrumb("UnloadScene, sceneName is unknown: " + sceneName);
        }

        Run(complete => Unload(sceneName, beforeUnloadingScene, () => After(complete)), callback, transitionArgs);

        void After(Action? complete)
        {
            // Takes out one entry only: with the same scene listed twice, one unload leaves a
            // count of 1 and AnyScene stays true.
            LoadedScenes.Remove(sceneName);
            afterUnloadingScene();
            complete?.Invoke();
            // Set after complete, so without a loading screen the caller's callback still reads
            // the value from before the unload.
            AnyScene.Value = LoadedScenes.Count > 0;
        }
    }

    public void ReloadScene(
        string sceneName, bool additive, Action? beforeReloadingScene, Action<Scene?> afterReloadingScene, Action? callback, TransitionArgs? transitionArgs = null) =>
        Run(
            complete => Reload(
                sceneName,
                additive,
                beforeReloadingScene,
                scene =>
                {
                    // Reload has no completion parameter, so completion is joined to the end of
                    // this action and follows it directly, where Load lets two more steps pass.
                    afterReloadingScene(scene);
                    complete?.Invoke();
                }),
            callback,
            transitionArgs);

    private static IEnumerator Load(string sceneName, bool additive, Action before, Action<Scene?> after, Action? complete)
    {
        before();
        yield return Scenes.Load(sceneName, additive);
        var scene = Scenes.Get(sceneName);
        yield return null;
        after(scene);
        yield return null;
        yield return null;
        complete?.Invoke();
    }

    private static IEnumerator Unload(string sceneName, Action? before, Action after)
    {
        if (Scenes.Get(sceneName) is null)
        {
            KvCrashReportingManager.LeaveBreadcrumb("USC bad scene " + sceneName);
            yield return null;
        }

        before?.Invoke();
        yield return Scenes.Unload(sceneName);
        after();
        yield return null;
    }

    private static IEnumerator Reload(string sceneName, bool additive, Action? before, Action<Scene?> after)
    {
        before?.Invoke();
        yield return Scenes.Unload(sceneName);
        yield return Scenes.Load(sceneName, additive);
        var scene = Scenes.Get(sceneName);
        yield return null;
        after(scene);
    }

    private void Run(Func<Action?, IEnumerator> work, Action? callback, TransitionArgs? transitionArgs)
    {
        if (loadingScreenSystem is null)
        {
            routineHost.StartRoutine(work(callback));
        }
        else
        {
            // HideLoadingScreen is the completion here and must be reached: until it has run, this
            // transition stays the current one and later ones wait in the queue.
            loadingScreenSystem.ShowLoadingScreen(() => routineHost.StartRoutine(work(loadingScreenSystem.HideLoadingScreen)), callback, transitionArgs);
        }
    }
}
