using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>How much more or less of one item a building will earn: an amount, a share, or a chance for each car.</summary>
public sealed class BuildingEffectIconViewModel : MarkerIconViewModel
{
    private const string CarSend = "CarSend";
    private const string CarVisit = "CarVisit";
    private const float NoAmount = 0.001f;

    private static readonly TextName Visits = new("Dialogs", "Visits");

    private string itemId = "";
    private float amount;
    private float delta;
    private float baseAmount;
    private bool showEffect;
    private Routine? outro;

    public enum Sign
    {
        POSITIVE = 0,
        NEGATIVE = 1,

        /// <summary>The icon says it all.</summary>
        ICON_ONLY = 2,
    }

    public enum State
    {
        NORMAL = 0,
        COLLECTING = 1,
    }

    public State GetState => outro is { IsRunning: true } ? State.COLLECTING : State.NORMAL;

    /// <summary>In the package "Dialogs".</summary>
    public string GetLocKey => "CurrencyDelta" + (delta < 0 ? "Negative" : "Positive") + Unit + (showEffect ? "" : "PerThing");

    public string GetPerThing => itemId is CarSend or CarVisit ? "h" : "<sprite name=\"carreceive\">";

    /// <summary>Without its sign, which the text has.</summary>
    public float GetAmount
    {
        get
        {
            var size = MathF.Abs(delta);
            return size >= 1 ? MathF.Round(size) : itemId == CarSend && !IsShare ? MathF.Round(100 * size) / 100 : MathF.Round(100 * size);
        }
    }

    public Sign GetSign => itemId == CarVisit || (itemId == CarSend && amount <= 0) ? Sign.ICON_ONLY : delta < 0 ? Sign.NEGATIVE : Sign.POSITIVE;

    public string FontIcon => Currency?.FontSprite is { Length: > 0 } own ? own : CityItem?.FontSprite ?? "";

    /// <summary>For the middle of a text. A car alone wouldn't say that people go out in it.</summary>
    public string GetSprite => $"<sprite name=\"{FontIcon}\">" + (itemId == CarSend ? $" {GameHelper.T(Visits)}" : "");

    public string GetIcon => Currency?.Icon is { Length: > 0 } own ? own : GetCityItemIcon ?? "";

    public string? GetCityItemIcon => itemId switch
    {
        CarSend when amount < 0 => "ui_nocar",
        CarVisit when amount >= 0 => "location-pin",
        _ => CityItem?.Icon,
    };

    private ProtoCurrency? Currency => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(itemId);

    private ProtoCityItem? CityItem => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCityItem>(itemId);

    private bool IsShare => showEffect && MathF.Abs(baseAmount) < NoAmount;

    // Whole numbers speak for themselves.
    private string Unit => delta is <= -1 or >= 1 || (itemId == CarSend && !IsShare) ? "" : IsShare ? "Percent" : "Chance";

    public void Initialize(string itemId)
    {
        outro?.Stop();
        (this.itemId, amount, delta, baseAmount, outro) = (itemId, 0, 0, 0, null);
        Reset();
        Initialize(null, null);
        NotifyAllPropertiesChanged();
    }

    public void SetAmount(float amount, CityEconomy.CombinedEconomyModifier change, bool showEffect)
    {
        var difference = change.BaseAmount != 0 ? change.BaseAmount
            : !showEffect ? change.Evaluate(amount) - amount
            : change.Zero ? -amount
            : change.Bonus;
        if ((difference, amount, showEffect) == (delta, this.amount, this.showEffect))
        {
            return;
        }

        (this.amount, delta, baseAmount, this.showEffect) = (amount, difference, change.BaseAmount, showEffect);
        Pop();
        NotifyAllPropertiesChanged();
    }

    /// <summary>Calls back in any case: also when it is gone by then, and at once when it is rising already.</summary>
    public void Collect(Action callback)
    {
        if (GetState == State.COLLECTING)
        {
            callback();
            return;
        }

        outro = GameComponent.Instance.StartRoutine(Outro(callback));
        NotifyPropertyChanged(nameof(GetState));
    }

    private IEnumerator Outro(Action callback)
    {
        yield return Rise();
        Vanish();
        outro = null;
        NotifyPropertyChanged(nameof(GetState));
        callback();
    }
}
