using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>One currency in a bubble. It flies to its counter; one that is new to the player rises and fades instead, as its own dialog tells of it.</summary>
public sealed class BuildingCollectIconViewModel : MarkerIconViewModel
{
    // Each point flies for itself, as long as they can be told apart.
    private const int MostInFlight = 6;
    private const float SecondsBetween = 0.06f;

    private string currencyId = "";
    private int amount;
    private Routine? outro;

    /// <summary>The amount. It stays behind.</summary>
    [Authored] public SceneObject? LabelParent { get; set; }

    public int GetAmount => amount;

    /// <summary>Empty without a known currency.</summary>
    public string GetIcon => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId)?.Icon ?? "";

    public void Initialize(string currencyId)
    {
        (this.currencyId, amount, outro) = (currencyId, 0, null);
        Reset();
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void SetAmount(int amount)
    {
        if (SetProperty(ref this.amount, amount, nameof(GetAmount)))
        {
            Pop();
        }
    }

    /// <summary>Calls back when it has landed; at once when it is on its way already.</summary>
    public void Collect(Action callback)
    {
        if (outro is { IsRunning: true })
        {
            callback();
            return;
        }

        if (LabelParent != null)
        {
            LabelParent.Active = false;
        }

        outro = GameComponent.Instance.StartRoutine(Outro(BuildingCollectDataController.IsDiscovery(currencyId), callback));
    }

    private IEnumerator Outro(bool isNew, Action callback)
    {
        if (isNew)
        {
            yield return Rise();
        }
        else if (UIContext.Instance.FindDooberParams(currencyId) is { } flight)
        {
            var isFlying = true;
            Fly(flight, () => isFlying = false);
            while (isFlying && this != null)
            {
                yield return null;
            }
        }

        Vanish();
        callback();
    }

    private void Fly(DooberParams flight, Action landed)
    {
        if (currencyId != PlayerBlob.CurrencyCoinId && UIContext.Instance.ProjectPanel == null)
        {
            UIRootViewModel.Instance?.ShowCityPanel();
        }

        flight.ClearTargetingParameterOverrides();
        flight.OverrideTargetingParameters(startTarget: Transform.Parent!.SceneObject);
        var others = flight.Shower(new() { NumDoobersToSpawn = Math.Min(amount, MostInFlight) - 1, DelayBetweenSpawns = SecondsBetween });
        UIContext.Instance.ControlDoober(flight, SceneObject, 0, (_, _) => landed());
        GameComponent.Instance.StartRoutine(Follow(others));
    }

    private static IEnumerator Follow(DooberParams others)
    {
        yield return Engine.Wait.Seconds(SecondsBetween);
        yield return UIContext.Instance.SpawnDoobers(others);
    }
}
