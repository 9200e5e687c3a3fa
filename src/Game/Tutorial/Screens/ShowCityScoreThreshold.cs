namespace Spirefold;

/// <summary>Announces what a city score has opened.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class ShowCityScoreThreshold : PushGameController<CityScoreThresholdController>
{
    private const int FirstFeature = 2;

    protected override void Open() => CityScoreThresholdController.Show(
        "FTUE",
        GetString(0),
        GetString(1) ?? "",
        [.. (Data.args ?? []).Skip(FirstFeature).Where(static a => !string.IsNullOrEmpty(a))]);

    protected override IReadOnlyList<IProtoActionValidator> Validators() =>
        [new ValidateString("locKey"), new ValidateString("cityScoreKey"), new ValidateStrings("featureKeys")];
}
