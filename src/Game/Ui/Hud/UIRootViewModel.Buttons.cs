namespace Spirefold;

// What the buttons of the HUD do.
public sealed partial class UIRootViewModel
{
    /// <summary>Leaves the visited city.</summary>
    public Action? OnVisitExit { get; set; }

    public void OnStoreButtonPressed()
    {
        StatManager.TrackCount("game_action", "store", "hud", "click", "shop", Score, 1);
        StorePanelController.Show(null, null, StorePanelController.OpenSource.ShopHud);
    }

    /// <summary>The result of a contest comes first. While it waits for scores, the panel is open to the player.</summary>
    public void OnTeamButtonPressed()
    {
        var waits = ContestResultsDialogController.IsComing;
        if (ContestResultsDialogController.AnyCompletedContests())
        {
            ContestResultsDialogController.Show(isAsked: true);
        }

        if ((waits || !ContestResultsDialogController.IsComing) && ToDoList.Controller is not SocialPanelController)
        {
            SocialPanelController.Show();
        }
    }

    public void OnBuildRoadsPressed()
    {
        if (!BuildModeModel.Instance.IsBuildPanel.Value)
        {
            BuildAllController.Show();
        }
    }

    public void OnStorageButtonPressed()
    {
        StatManager.TrackCount("hud_click", "storage", "view", null, null, Score, 1);
        StatManager.TrackCount("hud_click", "build_menu", null, null, null, Score, StorageCountSinceLastSeen);
        if (!BuildModeModel.Instance.IsBuildPanel.Value)
        {
            MergeController.ShowStorage();
        }
    }

    public void OnSettingsPressed() => SettingsDialogController.Show();

    /// <summary>Until there are settings, who has a city on another computer is offered it here.</summary>
    [Observe(ObserveFrequency.Second)]
    public bool OffersOtherCity => SocialLoginViewModel.AreAccountsOffered
        && FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.Settings) is false
        && !SocialLoginViewModel.IsConnectedToEmailOrFacebook();

    public void OnOtherCityPressed() => SettingsDialogController.ShowToFindCity();

    /// <summary>For a build that has one. The HUD has no such button.</summary>
    public void OpenDebugMenu() => DebugMenuController.Show();

    public void ExitGame() => ExitGameController.Show();

    public void ExitVisit() => OnVisitExit?.Invoke();
}
