using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A price that rolls to its new value, and says whether the player can pay it.</summary>
public sealed class BuildCostViewModel : ViewModelBase
{
    private const float LongestRoll = 1;

    /// <summary>In coins a second: small changes take less than the longest roll.</summary>
    private const float SlowestRate = 10;
    private const float SecondsOfHighlight = 2;

    private float shown;
    private float target;
    private int level;
    private float highlightTime = SecondsOfHighlight;
    private Routine? rolling;
    private Routine? highlighting;

    public enum CostState
    {
        CANNOT_AFFORD = 0,
        CAN_AFFORD = 1,
        REFUND = 2,
        FREE = 3,
        ZERO = 4,
    }

    /// <summary>How large the pulse is with which a larger refund shows.</summary>
    [Authored]
    public float HighlightSize { get; set; }

    /// <summary>Without a sign: the state tells a refund.</summary>
    public int GetCost => (int)MathF.Abs(shown);

    public float GetLevel => level;

    /// <summary>From 0 to 1.</summary>
    public float GetHighlightTime => highlightTime / SecondsOfHighlight;

    public float GetHighlightSize => HighlightSize;

    public CostState GetCostState => shown switch
    {
        < 0 => CostState.REFUND,
        0 => BuildModeModel.Instance.BuildMode.Value == BuildModeModel.BuildModeType.ROAD ? CostState.FREE : CostState.ZERO,
        _ => shown <= Coins.GetAmount() ? CostState.CAN_AFFORD : CostState.CANNOT_AFFORD,
    };

    private static CurrencyData Coins => GameboardModel.Instance.GetWalletCurrency(PlayerBlob.CurrencyCoinId);

    public void SetCost(float cost, int newLevel)
    {
        SetProperty(ref level, newLevel, nameof(GetLevel));
        highlighting?.Stop();
        if (cost < 0 && cost < target)
        {
            highlighting = StartRoutine(Highlight());
        }
        else if (highlightTime < SecondsOfHighlight)
        {
            SetHighlight(SecondsOfHighlight);
        }

        target = cost;
        rolling?.Stop();
        rolling = StartRoutine(Roll(shown, cost));
    }

    protected override void OnStart()
    {
        Initialize(null, null);
        Coins.Changed += HandleCoinCurrencyChanged;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        Show(shown);
    }

    protected override void OnDisable()
    {
        rolling?.Stop();
        highlighting?.Stop();
        (shown, highlightTime) = (target, SecondsOfHighlight);
        base.OnDisable();
    }

    protected override void OnDestroy()
    {
        Coins.Changed -= HandleCoinCurrencyChanged;
        base.OnDestroy();
    }

    private void HandleCoinCurrencyChanged(CurrencyDataEvent change) => NotifyPropertyChanged(nameof(GetCostState));

    private IEnumerator Roll(float from, float to)
    {
        var seconds = MathF.Min(LongestRoll, MathF.Abs(to - from) / SlowestRate);
        for (var time = 0f; time < seconds; time += Clock.Delta)
        {
            Show(float.Lerp(from, to, time / seconds));
            yield return null;
        }

        Show(to);
    }

    private IEnumerator Highlight()
    {
        for (var time = 0f; time < SecondsOfHighlight; time += Clock.Delta)
        {
            SetHighlight(time);
            yield return null;
        }

        SetHighlight(SecondsOfHighlight);
    }

    private void Show(float cost)
    {
        shown = cost;
        NotifyPropertyChanged(nameof(GetCost));
        NotifyPropertyChanged(nameof(GetCostState));
    }

    private void SetHighlight(float time)
    {
        highlightTime = time;
        NotifyPropertyChanged(nameof(GetHighlightTime));
        NotifyPropertyChanged(nameof(GetHighlightSize));
    }
}
