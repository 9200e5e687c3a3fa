using System.Globalization;
using Quarn.Content.QLocalization;

namespace Spirefold;

public sealed class PopulationInfoDialogViewModel : ViewModelBase
{
    private static readonly RecordName<ProtoPopulationMilestones> CityPopulation = new("city1_population");

    private static readonly TextName Person = new(Dialogs, "Person");

    private const string Dialogs = "Dialogs";

    private PopulationInfoDialogController? controller;
    private int nextPopulation;

    public int Population => ModelRoot.Instance.GameboardModel.Population.Value;

    /// <summary>Offered to templates: the game's own shows the way to the next rank.</summary>
    public float FillPercent => nextPopulation > 0 ? Math.Min(1, (float)Population / nextPopulation) : 1;

    /// <summary>From the reached rank to the next, as the ring on the HUD shows it.</summary>
    public float WayToNext => HasNextPopulation && UIRootViewModel.Instance is { } hud ? hud.PopulationMilestoneRatio : 1;

    public string? CityName => ModelRoot.Instance.PlayerNameCache.GetPlayerName(LocalPlayerInfo.Instance.Pid.Value.Value).Value;

    public bool HasCityName => CityNameViewModel.HasName;

    /// <summary>The rank that the city has reached.</summary>
    public string? CurrentCityTitleLocKey { get; private set; }

    /// <summary>The highest that stands in the city.</summary>
    public string? FinestHome
    {
        get
        {
            var (database, board) = (ModelRoot.Instance.ProtoDB, ModelRoot.Instance.GameboardModel);
            return board.GetTilesByType(ZoneType.HOME).Select(i => ProtoBuilding.Find(database, board.Get(i)?.Id)).MaxBy(home => home?.Level(database))?.id;
        }
    }

    public string? NextCityTitle { get; private set; }

    /// <summary>Null at the last rank.</summary>
    public string? NextPopulation { get; private set; }

    public bool HasNextPopulation => NextPopulation is not null;

    /// <summary>How many more the next rank takes.</summary>
    public int MissingPeople => Math.Max(0, nextPopulation - Population);

    /// <summary>What so many are called.</summary>
    public LocalizerToken People => GameHelper.TK(Person.Bundle, Person.Key, MissingPeople);

    public void Initialize(PopulationInfoDialogController controller)
    {
        Initialize(null, null);
        this.controller = controller;
        var reached = ModelRoot.Instance.LocalPlayerInfo.Blob.PopulationMilestoneIndex.Value;
        var milestones = CityPopulation.In(ModelRoot.Instance.ProtoDB)?.Milestones ?? [];
        nextPopulation = milestones.ElementAtOrDefault(reached + 1)?.Population ?? 0;
        NextPopulation = nextPopulation > 0 ? nextPopulation.ToString("N0", CultureInfo.CurrentCulture) : null;
        CurrentCityTitleLocKey = milestones.ElementAtOrDefault(reached)?.CityTitleLocKey;
        NextCityTitle = milestones.ElementAtOrDefault(reached + 1) is { } next ? GameHelper.T(Dialogs, next.CityTitleLocKey) : null;
        NotifyAllPropertiesChanged();
    }

    public void Close() => controller?.OnBackButton();
}
