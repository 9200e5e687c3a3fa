using System.Collections;
using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// Pays out amounts before the player's eyes: they leave a card coin by coin, and each that lands is added to its counter.
/// What the wallet shows is frozen until all have landed.
/// </summary>
public sealed class DooberWorker
{
    private const int UsualCap = 10000;
    private const float UsualSecondsInFlight = 0.6f;

    // Others follow these.
    private static readonly string[] CurrencyOrder =
    [
        PlayerBlob.CurrencyCoinId, "EPYellow", "EPGreen", "EPViolet", "EPPink", "EPWhite", "Rep",
    ];

    private readonly Dictionary<string, SceneObject> cachedAnchors = [];

    /// <param name="winnings">Amounts by currency.</param>
    /// <param name="hasLimits">What the player has no room for is taken off.</param>
    public DooberWorker(Dictionary<string, int> winnings, bool hasLimits = true)
    {
        Winnings = winnings;
        foreach (var id in CurrencyOrder.Union(winnings.Keys.Order(StringComparer.Ordinal)))
        {
            if (winnings.GetValueOrDefault(id) is > 0 and var amount)
            {
                winnings[id] = hasLimits ? Math.Min(amount, GetItemCap(id)) : amount;
                MaxAmount = Math.Max(MaxAmount, winnings[id]);
                Animations[id] = new Observable<float>(1);
            }
        }
    }

    public Dictionary<string, int> Winnings { get; }

    public int MaxAmount { get; }

    /// <summary>By currency, in the order in which they are shown: the share that has yet to leave.</summary>
    public Dictionary<string, Observable<float>> Animations { get; } = [];

    /// <param name="anchorOf">Where a currency leaves from.</param>
    /// <param name="minSeconds">It takes at least that long.</param>
    /// <param name="prePauseSeconds">Before the first coin leaves.</param>
    /// <param name="postPauseSeconds">After the last one has landed.</param>
    /// <param name="callback">Comes in any case, before the wallet thaws.</param>
    public void Run(Func<string, SceneObject?> anchorOf, float minSeconds, float prePauseSeconds, float postPauseSeconds, Action? callback) =>
        GameComponent.Instance.StartRoutine(PayOut(anchorOf, minSeconds, prePauseSeconds, postPauseSeconds, callback));

    /// <summary>Remembers where each currency leaves from, for a card that goes before all have left. The places go with the pay-out.</summary>
    public Func<string, SceneObject?> CacheDooberAnchors(Func<string, SceneObject?> anchorOf)
    {
        foreach (var id in Animations.Keys)
        {
            if (anchorOf(id) is { } anchor)
            {
                var copy = new SceneObject($"{id} anchor");
                copy.Transform.Position = anchor.Transform.Position;
                cachedAnchors[id] = copy;
            }
        }

        return cachedAnchors.GetValueOrDefault;
    }

    private static int GetItemCap(string id)
    {
        var blob = LocalPlayerInfo.Instance.Blob;
        var database = ModelRoot.Instance.ProtoDB;
        var cap = id == PlayerBlob.CurrencyCoinId
            ? blob.Wallet.GetCurrency(id).GetMaxAmount()
            : database.EnumerateDataByType<ProtoProjectSchedule>().Where(s => s.Currency == id && s.IsUnlocked(blob)).Select(s => s.CurrentChoice(blob)?.Points).FirstOrDefault(static p => p is not null);
        return cap is > 0 ? cap.Value : UsualCap;
    }

    private IEnumerator PayOut(Func<string, SceneObject?> anchorOf, float minSeconds, float prePauseSeconds, float postPauseSeconds, Action? callback)
    {
        var board = ModelRoot.Instance.GameboardModel;
        board.FreezeWallet();
        yield return Engine.Wait.RealSeconds(prePauseSeconds);
        var streams = StartStreams(anchorOf);
        yield return Engine.Wait.RealSeconds(minSeconds);
        foreach (var stream in streams)
        {
            yield return stream;
        }

        yield return Engine.Wait.RealSeconds(postPauseSeconds);
        try
        {
            callback?.Invoke();
        }
        finally
        {
            // The counter will show what is saved, and the streets have earned meanwhile.
            ModelRoot.Instance.CitySim.CollectAccumulatedGold();
            board.ThawWallet();
            foreach (var anchor in cachedAnchors.Values)
            {
                anchor.Destroy();
            }
        }
    }

    // The largest amount streams longest; all at the same rate.
    private List<Routine> StartStreams(Func<string, SceneObject?> anchorOf)
    {
        var database = ModelRoot.Instance.ProtoDB;
        float goldScale = database.GetSetting(Settings.CollectBlipGoldScale), seconds = database.GetSetting(Settings.CollectBlipDuration), rate = database.GetSetting(Settings.CollectBlipRate);
        var weights = Animations.Keys.ToDictionary(static id => id, id => id == PlayerBlob.CurrencyCoinId && goldScale > 0 ? Winnings[id] / goldScale : Winnings[id]);
        var largest = weights.Values.DefaultIfEmpty().Max();
        return
        [
            .. from weight in weights
               orderby weight.Value
               let count = Math.Max(1, (int)MathF.Ceiling(rate * seconds * weight.Value / largest))
               select GameComponent.Instance.StartRoutine(Stream(weight.Key, anchorOf(weight.Key), count, rate)),
        ];
    }

    private IEnumerator Stream(string id, SceneObject? anchor, int count, float rate)
    {
        var flight = UIContext.Instance.FindDooberParams(id);
        var emitter = MakeEmitter(id, anchor, flight?.DooberTargeting.EndTarget);
        var secondsInFlight = emitter?.StartLifetime.Max ?? UsualSecondsInFlight;
        var (left, landed, awarded) = (0, 0, 0);
        for (var time = 0f; landed < count; time += Clock.Delta)
        {
            for (; left < Math.Min(count, (int)(time * rate) + 1); left++)
            {
                emitter?.Emit(1);
                Animations[id].Value = 1 - ((left + 1f) / count);
            }

            landed = Math.Clamp((int)((time - secondsInFlight) * rate) + 1, landed, left);
            var due = (int)((long)Winnings[id] * landed / count);
            if (due > awarded)
            {
                ModelRoot.Instance.GameboardModel.AddCurrency(id, due - awarded);
                flight?.SendTriggerToTarget();
                awarded = due;
            }

            yield return null;
        }

        emitter?.SceneObject.Destroy();
    }

    /// <summary>The coins that are seen. Without a template for them the counters still count.</summary>
    private static ParticleSystem? MakeEmitter(string id, SceneObject? anchor, SceneObject? counter)
    {
        if (anchor == null || ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id)?.HUDBlipPrefab is not { Length: > 0 } path
            || GameHelper.AddChild(UIContext.Instance.DooberRoot, KvAssetManager.Load<SceneObject>(path)) is not { } blip)
        {
            return null;
        }

        blip.Transform.Position = anchor.Transform.Position;
        blip.Transform.EulerAngles = new Vector3(-90, 0, 0);
        if (blip.Get<ParticleSystem>() is not { } emitter)
        {
            blip.Destroy();
            return null;
        }

        emitter.EmitsByItself = false;
        emitter.Target = counter?.Transform;
        return emitter;
    }
}
