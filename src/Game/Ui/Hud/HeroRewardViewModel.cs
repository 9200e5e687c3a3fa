using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Says below the counters who has just brought something from work. Most heroes arrive somewhere else than where the player looks.</summary>
public sealed class HeroRewardViewModel : ViewModelBase
{
    private const string Part = "HeroReward";
    private const float SecondsToRead = 3.5f;
    private const float SecondsToLeave = 0.4f;

    private readonly Queue<(string Name, string Icon, int Amount)> waiting = [];
    private (string Name, string Icon, int Amount) shown = ("", "", 0);
    private CitySim? sim;
    private Routine? showing;

    /// <summary>Key of the hero's name.</summary>
    public string GetName => shown.Name;

    public string GetIcon => shown.Icon;

    public int GetAmount => shown.Amount;

    protected override void OnStart()
    {
        Initialize(null, null);
        HUDTween.Hide(Part);
        sim = ModelRoot.InstanceOrNull?.CitySim;
        sim?.HeroPaid += OnHeroPaid;
    }

    protected override void OnDestroy()
    {
        sim?.HeroPaid -= OnHeroPaid;
        showing?.Stop();
        base.OnDestroy();
    }

    private void OnHeroPaid(Citizen hero, ProtoCurrency currency, int amount)
    {
        if (CitizenViewModel.IsAnyWatched)
        {
            return;
        }

        waiting.Enqueue((hero.Record.id + "_name", currency.Icon ?? "", amount));
        if (showing is not { IsRunning: true })
        {
            showing = GameComponent.Instance.StartRoutine(Show());
        }
    }

    private IEnumerator Show()
    {
        while (waiting.Count > 0)
        {
            while (ToDoList.Busy || sim!.IsRunningAhead)
            {
                yield return null;
            }

            shown = waiting.Dequeue();
            NotifyAllPropertiesChanged();
            HUDTween.Show(Part);
            yield return Wait.Seconds(SecondsToRead);
            HUDTween.Hide(Part);
            yield return Wait.Seconds(SecondsToLeave);
        }
    }
}
