using Quarn.Core.Platform;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>This version is too old to go on: the player can only get a newer one.</summary>
public sealed class ForceUpgrade : GenericDialogController
{
    private static readonly TextName Title = new("Startup", "Force_Upgrade_Title");
    private static readonly TextName Message = new("Startup", "Force_Upgrade_Message");
    private static readonly TextName UpgradeButton = new("Startup", "Force_Upgrade_Upgrade_Button");
    private static readonly TextName LeaveButton = new("Startup", "Leave");

    private static readonly Dictionary<Platform, SettingName> LeastVersions = new()
    {
        [Platform.iOS] = Settings.ForceUpgradeIosVersion,
        [Platform.Android] = Settings.ForceUpgradeAndroidVersion,
        [Platform.Amazon] = Settings.ForceUpgradeAmazonVersion,
    };

    public override ToDoList.Priority Priority => ToDoList.Priority.MAX;

    public static void Show()
    {
        if (!ToDoList.HasController<ForceUpgrade>())
        {
            ToDoList.Add(new ForceUpgrade());
        }
    }

    public static bool IsForceUpgradeRequired(Platform platform, IProtoDatabase protoDB) =>
        ApplicationInfo.Version < GetMinOXAVersionForPlatform(platform, protoDB);

    /// <summary>0 where every version will do. So it is on a desktop: there is no market to get a newer one from.</summary>
    public static long GetMinOXAVersionForPlatform(Platform platform, IProtoDatabase protoDB) =>
        LeastVersions.TryGetValue(platform, out var setting) ? protoDB.GetSetting(setting) : 0;

    /// <summary>It stays.</summary>
    public override bool OnBackButton() => true;

    /// <summary>Where no market is known, the player can at least leave.</summary>
    protected override void Initialize(GenericDialogViewModel dialog)
    {
        Track("force_upgrade_view");
        var market = MarketURLHelper.GetPlatformMarketURL(ModelRoot.Instance.DeviceInformation.Platform, ModelRoot.Instance.ProtoDB);
        ButtonParams button = market.Length > 0 ? new(UpgradeButton, () => Browser.Open(market)) : new(LeaveButton, BackButtonStack.ExitGame);
        dialog.Initialize(null, Title.Bundle, Title.Key, Message.Key, [button with { Callback = Press }]);

        void Press()
        {
            Track("force_upgrade_click");
            button.Callback!();
        }
    }

    private static void Track(string action) => StatManager.TrackCount(
        "dialog", "force_upgrade_dialog", action, "", Device.ApplicationVersion, ClientPackages.Instance.DLCSystemCoordinator?.GetManifestHash(), 1);
}
