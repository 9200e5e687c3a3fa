using Quarn.Content.QLocalization;

namespace Spirefold;

// When the points will be there at the latest, as the cities earn now. Games, heroes and presents bring some, too.
public sealed partial class EnhancementContentViewModel
{
    private const int LongestHours = 48;
    private const float SecondsInHour = 3600;

    private static readonly TextName Minute = new(Dialogs, "Minute");
    private static readonly TextName Hour = new(Dialogs, "Hour");
    private static readonly TextName EstimateMinimum = new(Dialogs, "EPEstimateMinimum");
    private static readonly TextName EstimateMinutes = new(Dialogs, "EPEstimateMinutes");
    private static readonly TextName EstimateHours = new(Dialogs, "EPEstimateHours");
    private static readonly TextName EstimateDays = new(Dialogs, "EPEstimateDays");
    private static readonly TextName EstimateForever = new(Dialogs, "EPEstimateForever");

    /// <summary>In words.</summary>
    public string EPEstimate => EPEstimateKey switch
    {
        var key when key == EstimateHours.Key => GameHelper.T2(EstimateHours, "time", GameHelper.LocalizedDuration(TimeSpan.FromSeconds(EstimatedSeconds), 2)),
        var key when key == EstimateForever.Key && DaysLeft is > 0 and var days => GameHelper.T2(EstimateDays, "num", days, "unit", GameHelper.TK("MainScreen", "TimeSpan_Days", days)),
        var key => GameHelper.T2(new TextName(Dialogs, key), "num", EPEstimateMinutes, "unit", EPEstimateMinuteToken),
    };

    public bool CanHeroHelp => !MeetsEPRequirements && HeroForPoints.Length > 0;

    /// <summary>The name of a hero who offers these points now; empty when none does.</summary>
    public string HeroForPoints => schedule is null ? "" : GameHelper.NameOf(ModelRoot.Instance.CitySim.Heroes.FirstOrDefault(DoesOfferPoints)?.Record.Name);

    public string EPEstimateKey => EstimatedSeconds switch
    {
        <= 60 => EstimateMinimum.Key,
        <= SecondsInHour => EstimateMinutes.Key,
        <= 24 * SecondsInHour => EstimateHours.Key,
        _ => EstimateForever.Key,
    };

    /// <summary>From a quarter of an hour on in steps of five.</summary>
    public int EPEstimateMinutes => EstimatedSeconds is < 900 and var seconds ? Math.Max(1, (int)(seconds / 60)) : Math.Max(1, (int)(EstimatedSeconds / 300)) * 5;

    public int EPEstimateHours => Math.Max(1, (int)(EstimatedSeconds / SecondsInHour));

    public LocalizerToken EPEstimateMinuteToken => GameHelper.TK(Minute.Bundle, Minute.Key, EPEstimateMinutes);

    public LocalizerToken EPEstimateHourToken => GameHelper.TK(Hour.Bundle, Hour.Key, EPEstimateHours);

    private int Income => Blob.Cities.Values.Sum(c => c.AverageCurrencyPerHour.GetValueOrDefault(schedule?.Currency ?? ""));

    /// <summary>Null while nothing earns the points.</summary>
    private int? DaysLeft => Income is > 0 and var income ? (int)Math.Round((EPMax - EPCurrent) / (24d * income)) : null;

    private bool DoesOfferPoints(Citizen hero) =>
        hero.ActiveActions.Any(id => Database.GetDataByTypeAndId<ProtoCitizenAction>(id)?.LootCurrency1 == schedule!.Currency);

    private float EstimatedSeconds
    {
        get
        {
            var income = Income;
            var remaining = EPMax - EPCurrent;
            return income * LongestHours < remaining ? LongestHours * SecondsInHour : remaining == 0 ? 0 : remaining / (float)income * SecondsInHour;
        }
    }
}
