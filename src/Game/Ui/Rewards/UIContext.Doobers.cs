using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

// Rewards that fly.
public sealed partial class UIContext
{
    /// <summary>How a kind of reward flies, such as that of a currency; null when nothing is known of it.</summary>
    public DooberParams? FindDooberParams(string key) => DooberRoot?.Get<DooberParamContainer>()?.GetDooberParamsByName(key);

    /// <summary>Sends an object off. The callback is told of its landing.</summary>
    public void ControlDoober(DooberParams dooberParams, SceneObject? dooberObject, int dooberIndex, Action<DooberParams, int>? reachTargetCallback)
    {
        if (dooberObject == null)
        {
            return;
        }

        var doober = dooberObject.Get<UIDoober>() ?? dooberObject.Add<UIDoober>();
        doober.Index = dooberIndex;
        dooberObject.Transform.SetParent(DooberRoot?.Transform);
        doober.Collect(dooberParams, reachTargetCallback);
    }

    /// <summary>A routine that sends off as many icons as the parameters say, some at a time, and ends with the last flight.</summary>
    /// <param name="dooberPrefab">By default the parameters' own.</param>
    /// <param name="preSpawnCallback">May change an icon before it flies.</param>
    public IEnumerator SpawnDoobers(
        DooberParams? dooberParams,
        SceneObject? dooberPrefab = null,
        Action<DooberParams, int>? reachTargetCallback = null,
        Action<SceneObject, DooberParams, int>? preSpawnCallback = null)
    {
        if (dooberParams is null || FindTemplate(dooberParams, dooberPrefab) is not { } template)
        {
            yield break;
        }

        for (var spawned = 0; spawned < dooberParams.DooberSpawn.NumDoobersToSpawn;)
        {
            var spawn = dooberParams.DooberSpawn;
            var end = Math.Min(spawn.NumDoobersToSpawn, spawned + spawn.DoobersPerSpawn);
            if (end <= spawned)
            {
                yield break;
            }

            for (; spawned < end; spawned++)
            {
                Spawn(dooberParams, template, spawned, reachTargetCallback, preSpawnCallback);
            }

            yield return Wait.Seconds(spawned < spawn.NumDoobersToSpawn ? spawn.DelayBetweenSpawns : dooberParams.DooberMotion.Duration);
        }
    }

    /// <summary>A routine that sends off that many icons at each step.</summary>
    public IEnumerator SpawnDoobers(
        DooberParams? dooberParams,
        int[] spawnDensityInfo,
        Action<DooberParams, int>? reachTargetCallback = null,
        Action<SceneObject, DooberParams, int>? preSpawnCallback = null)
    {
        if (dooberParams is null || FindTemplate(dooberParams, null) is not { } template)
        {
            yield break;
        }

        var index = 0;
        foreach (var count in spawnDensityInfo)
        {
            for (var i = 0; i < count; i++)
            {
                Spawn(dooberParams, template, index++, reachTargetCallback, preSpawnCallback);
            }

            yield return Wait.Seconds(dooberParams.DooberSpawn.DelayBetweenSpawns);
        }
    }

    /// <summary>A routine that begins one kind after the other, and ends when all have landed.</summary>
    public IEnumerator SpawnDoobers(
        IEnumerable<DooberParams> dooberParamsList,
        float timeBetweenDooberParams,
        SceneObject? dooberPrefab = null,
        Action<DooberParams, int>? reachTargetCallback = null,
        Action<SceneObject, DooberParams, int>? preSpawnCallback = null)
    {
        var running = new List<Routine>();
        foreach (var dooberParams in dooberParamsList)
        {
            if (running.Count > 0 && timeBetweenDooberParams > 0)
            {
                yield return Wait.Seconds(timeBetweenDooberParams);
            }

            running.Add(GameComponent.Instance.StartRoutine(SpawnDoobers(dooberParams, dooberPrefab, reachTargetCallback, preSpawnCallback)));
        }

        foreach (var routine in running)
        {
            yield return routine;
        }
    }

    private static SceneObject? FindTemplate(DooberParams dooberParams, SceneObject? given) =>
        given == null ? KvAssetManager.Load<SceneObject>(dooberParams.PrefabPath) : given;

    private void Spawn(
        DooberParams dooberParams, SceneObject template, int index, Action<DooberParams, int>? reachTargetCallback, Action<SceneObject, DooberParams, int>? preSpawnCallback)
    {
        if (GameHelper.AddChild(DooberRoot, template) is { } icon)
        {
            preSpawnCallback?.Invoke(icon, dooberParams, index);
            ControlDoober(dooberParams, icon, index, reachTargetCallback);
        }
    }
}
