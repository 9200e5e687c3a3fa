using System.Globalization;
using Quarn.Core.QLogger;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Asks the player for one to five stars: once for each version, and not again too soon. Nothing in the game asks yet.</summary>
public sealed class AppRatingHelper(string buildVersion, string platformName) : DialogController
{
    private const string On = "ON";

    private static readonly RecordName<ProtoPrefab> AppRating = new("app_rating");

    public override RecordName<ProtoPrefab> ID => AppRating;

    public override ToDoList.Priority Priority => (ToDoList.Priority)1;

    /// <param name="forceSpawn">Asks in any case.</param>
    public static void TryPromptUserForAppRating(ModelRoot modelRoot, bool forceSpawn = false)
    {
        var (version, platform) = (Device.ApplicationVersion, modelRoot.DeviceInformation.Platform.ToString());
        if (forceSpawn || AreRatingPromptRequirementsMet(modelRoot, version, platform))
        {
            ShowRatingDialog(modelRoot, version, platform);
        }
    }

    public static bool AreRatingPromptRequirementsMet(ModelRoot modelRoot, string buildVersion, string platformID) =>
        IsRatingPromptEnabled(modelRoot) && IsPlayerEligibleToRateOnDevice(modelRoot, buildVersion, platformID);

    public static void ShowRatingDialog(ModelRoot modelRoot, string buildVersion, string platformName) =>
        ToDoList.Add(new AppRatingHelper(buildVersion, platformName));

    public static bool IsRatingPromptEnabled(ModelRoot modelRoot) => modelRoot.ProtoDB.GetSetting(Settings.RatingPromptONOFF)?.stringValue == On;

    public static bool IsPlayerEligibleToRateOnDevice(ModelRoot modelRoot, string buildVersion, string platformID)
    {
        var setting = modelRoot.ProtoDB.GetSetting(Settings.RatingAutopopCooldown)?.stringValue;
        if (!int.TryParse(setting, CultureInfo.InvariantCulture, out var hours))
        {
            Log<AppRatingHelper>.Error("Unable to convert ratingAutopopCooldown={0} to integer", setting);
            return false;
        }

        return !modelRoot.LocalPlayerInfo.Blob.AppRatingHistory.TryGetValue(platformID, out var last)
            || (last.ReleaseVersion != buildVersion && last.LastRating + TimeSpan.FromHours(hours) <= modelRoot.TimeContext.UtcNow);
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<AppRatingViewModel>(go, viewModel => viewModel.Initialize(null, [ModelRoot.Instance, platformName, buildVersion]));
    }
}
