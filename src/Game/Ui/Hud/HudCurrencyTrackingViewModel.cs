using System.Numerics;
using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>A counter of the HUD. It sparkles while money comes in, and lights up when the city earns more.</summary>
public sealed class HudCurrencyTrackingViewModel : CurrencyTrackingViewModel
{
    private const float BeforeFirst = -1;

    private float coinEffectMaxPerSecond;
    private float effectTime = BeforeFirst;
    private Routine? highlighting;

    public enum SpendState
    {
        CANNOT_AFFORD,
        SPEND,
        GAIN,
    }

    [Authored] public float HighlightDurationSeconds { get; set; } = 2;

    [Authored] public float HighlightParticlesStartSeconds { get; set; } = 0.2f;

    [Authored] public float HighlightParticlesStopSeconds { get; set; } = 1;

    /// <summary>Over the seconds of the highlight.</summary>
    [Authored] public Curve HighlightScale { get; set; } = Curve.Constant(1);

    /// <summary>Heard when the city earns more; empty for none.</summary>
    [Authored] public string HighlightBankSpeedSoundId { get; set; } = "";

    [Authored] public float CoinEffectDurationSeconds { get; set; } = 0.5f;

    /// <summary>Sparks a second when money comes after a while, and at least while more and more comes.</summary>
    [Authored] public float CoinEffectMaxBurstPerSecond { get; set; } = 25;

    [Authored] public float CoinEffectMaxNormalPerSecond { get; set; } = 5;

    /// <summary>Sparks a second now.</summary>
    public float GetCoinParticleRate => Math.Clamp(1 - (effectTime / CoinEffectDurationSeconds), 0, 1) * coinEffectMaxPerSecond;

    /// <summary>Seconds since the income rose.</summary>
    public float GetBankSpeedHighlightTime { get; private set; }

    /// <summary>How large the income is written: it swells when it rises.</summary>
    public float CurrencyRateScale => HighlightScale.Evaluate(GetBankSpeedHighlightTime);

    public bool GetBankSpeedHighlightingParticles =>
        GetBankSpeedHighlightTime >= HighlightParticlesStartSeconds && GetBankSpeedHighlightTime <= HighlightParticlesStopSeconds;

    public SpendState GetSpendState => SpendState.SPEND;

    public float GetPlanningSpendPercent => 0;

    public float GetPlanningGainPercent => 0;

    /// <summary>Tapped, it leads to where more comes from. Before there is a store, it says what it is.</summary>
    public void Ask()
    {
        if (!FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.Store))
        {
            Tooltip.Show(Transform, Vector3.Zero, null, $"Counter{CurrencyId}", $"Counter{CurrencyId}_Tip");
        }
        else if (CurrencyId == PlayerBlob.CurrencyCoinId)
        {
            StorePanelController.Track("game_action", "hud", "click", "coin");
            StorePanelController.Show(null, ProtoStoreEntry.SectionType.Coins, StorePanelController.OpenSource.CoinHud);
        }
        else
        {
            StorePanelController.Track("game_action", "hud", "click", "cash");
            StorePanelController.Show(null, ProtoStoreEntry.SectionType.Cash, StorePanelController.OpenSource.CashHud);
        }
    }

    public void UpdatePlanningCosts()
    {
        NotifyPropertyChanged(nameof(GetSpendState));
        NotifyPropertyChanged(nameof(GetPlanningSpendPercent));
        NotifyPropertyChanged(nameof(GetPlanningGainPercent));
    }

    protected override void OnCurrencyChanged(CurrencyDataEvent currencyEvent)
    {
        base.OnCurrencyChanged(currencyEvent);
        if (currencyEvent.AmountAfter <= currencyEvent.AmountBefore)
        {
            return;
        }

        var isFresh = effectTime < 0 || GetCoinParticleRate <= 0;
        coinEffectMaxPerSecond = isFresh ? CoinEffectMaxBurstPerSecond : Math.Max(GetCoinParticleRate, CoinEffectMaxNormalPerSecond);
        effectTime = 0;
        NotifyPropertyChanged(nameof(GetCoinParticleRate));
        Enabled = true;
    }

    protected override void OnAverageCurrencyPerHourChanged(object? sender, EventArgs? args)
    {
        base.OnAverageCurrencyPerHourChanged(sender, args);
        if (CurrencyRateDelta <= 0)
        {
            return;
        }

        if (HighlightBankSpeedSoundId.Length > 0)
        {
            SoundSystem.RaiseAudio(HighlightBankSpeedSoundId);
        }

        GetBankSpeedHighlightTime = 0;
        if (highlighting is not { IsRunning: true })
        {
            highlighting = GameComponent.Instance.StartRoutine(Highlight());
        }
    }

    protected override void OnUpdate()
    {
        base.OnUpdate();
        effectTime += Clock.Delta;
        NotifyPropertyChanged(nameof(GetCoinParticleRate));
        if (effectTime >= CoinEffectDurationSeconds)
        {
            Enabled = false;
        }
    }

    private IEnumerator Highlight()
    {
        var end = Math.Max(HighlightDurationSeconds, HighlightParticlesStopSeconds);
        for (; !IsDestroyed && GetBankSpeedHighlightTime < end; GetBankSpeedHighlightTime += Clock.Delta)
        {
            NotifyPropertyChanged(nameof(GetBankSpeedHighlightTime));
            NotifyPropertyChanged(nameof(CurrencyRateScale));
            NotifyPropertyChanged(nameof(GetBankSpeedHighlightingParticles));
            yield return null;
        }
    }
}
