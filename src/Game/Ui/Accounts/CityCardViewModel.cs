namespace Spirefold;

/// <summary>What tells one city from another: its name, people and score, its largest home, and when it was last played.</summary>
public sealed class CityCardViewModel : ViewModelBase
{
    private PlayerBlob? city;

    public string? CityName => city?.PlayerName.Value;

    public bool HasName => !NameText.IsBlank(CityName);

    public int Population => city is null ? 0 : BattlePassTaskHelper.CalculatePopulation(city);

    public int CityScore => city?.CityScore.Value ?? 0;

    /// <summary>It is this one, or may still be open on the other computer.</summary>
    public bool IsPlayedNow => city == LocalPlayerInfo.Instance.Blob || Away < TimeSpan.FromMinutes(1);

    /// <summary>Since it was last played.</summary>
    public string TimeAway => GameHelper.LocalizedDuration(Away, 1);

    private TimeSpan Away => city is null ? default : ModelRoot.Instance.TimeContext.UtcNow - city.MostRecentTransactionMap.Values.Append(city.InstallDate.Value).Max();

    /// <summary>One that this version of the game can show.</summary>
    public string BuildingId => city?.Cities.Values
        .SelectMany(static c => c.TileDict.Values)
        .Where(static t => t is { Offset: TileReference.O, IsUnderConstruction: false, Id: not null })
        .OrderByDescending(static t => t.Population)
        .Select(static t => t.Id!)
        .FirstOrDefault(static id => ProtoBuilding.Find(ModelRoot.Instance.ProtoDB, id)?.ZoneData?.Type == ZoneType.HOME) ?? "";

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments(models, out city))
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }
}
