using Spirefold.Engine;

namespace Spirefold;

/// <summary>What changes the earnings of one building.</summary>
public sealed class BuildingEffectDataController : Component
{
    public event Action? OnDataChanged;

    /// <summary>Somebody wants it played out, and called back at the end.</summary>
    public event Action<Action>? DoCollect;

    public int Index { get; private set; }

    /// <summary>Amounts before the change, by the ids of currencies and city items.</summary>
    public Dictionary<string, float>? Baseline { get; private set; }

    public CityEconomy.CombinedEconomyModifier Change { get; private set; }

    /// <summary>Shown as a share of what the building earns, not for each car or guest.</summary>
    public bool ShowEffect { get; private set; }

    public void SetData(int index, Dictionary<string, float>? baseline, CityEconomy.CombinedEconomyModifier change, bool showEffect)
    {
        var isSame = ReferenceEquals(baseline, Baseline) && change == Change;
        (Index, Baseline, Change, ShowEffect) = (index, baseline, change, showEffect);
        if (!isSame)
        {
            OnDataChanged?.Invoke();
        }
    }

    public bool HandleClick(Action onDoneCollecting)
    {
        DoCollect?.Invoke(onDoneCollecting);
        return true;
    }
}
