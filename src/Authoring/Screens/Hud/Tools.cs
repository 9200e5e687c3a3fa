using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>What the player can do, bottom right. The main button comes last.</summary>
internal static class Tools
{
    /// <returns>Where the points of the season land.</returns>
    public static SceneObject AddTo(CanvasRect bar)
    {
        var row = bar.Row().At(Align.BottomRight, Theme.Margin, Theme.Margin);
        row.SceneObject.Name = nameof(Tools);
        var season = SeasonTool.AddTo(row, bar);
        AddFriends(row);
        AddNeighbour(row);
        AddTool(row, "StoreButton", "Store", Icons.Store, ProtoFeature.Store, nameof(UIRootViewModel.OnStoreButtonPressed))
            .AddBadge(nameof(UIRootViewModel.StoreBadgeCount), nameof(UIRootViewModel.StoreBadgeShow));
        AddTool(row, "RoadButton", "Roads", Icons.Road, ProtoFeature.Roads, nameof(UIRootViewModel.OnBuildRoadsPressed));

        var build = row.ButtonFace("…", ButtonLook.Main, Icons.Build).Says("Build").Asking(height: HudParts.ToolHeight).ComesWith(ProtoFeature.Storage, "BuildButton");
        build.SceneObject.Add<PaleWhileDeaf>();
        build.SceneObject.Add<Locator>().type = LocatorType.BUILD_BUTTON;
        build.Calls(nameof(UIRootViewModel.OnStorageButtonPressed))
            .AddBadge(nameof(UIRootViewModel.BuildingsToPlace), nameof(UIRootViewModel.CallsForBuildings));
        return season;
    }

    // It goes with the friends' button, of which code knows the id.
    private static void AddNeighbour(CanvasRect row)
    {
        var place = row.Group().AsRow().ComesWith(ProtoFeature.Visits, "TeamButton");
        place.SceneObject.Name = "VisitButton";
        place.SceneObject.Add<NpcCityAvailableViewModel>();
        var tool = place.Tool("", Portraits.Elvary, 136).ShownWhen(nameof(NpcCityAvailableViewModel.HasNpcCity));
        tool.Words().Shows(nameof(NpcCityAvailableViewModel.GetHostName));
        tool.Plate(Theme.PanelColor);
        tool.Calls(nameof(NpcCityAvailableViewModel.OnVisitNpcCity));
        ((CanvasRect)tool.Badge("1").Transform.Parent!).ShownWhen(nameof(NpcCityAvailableViewModel.HasMinigameAvailable));
    }

    /// <summary>What is new among friends is followed also while the button is away.</summary>
    private static void AddFriends(CanvasRect row)
    {
        var place = row.Group("Friends").AsRow(0);
        place.SceneObject.Add<SocialButtonViewModel>();
        AddTool(place, "TeamButton", "Friends", Icons.Citizen, ProtoFeature.Social, nameof(SocialButtonViewModel.Press))
            .AddBadge(nameof(SocialButtonViewModel.BadgeText), nameof(SocialButtonViewModel.HasBadge));

        // Nothing to be seen: the lesson about contests looks for it.
        var mark = CanvasRect.New("UnknownContest", place).Sized(0, 0);
        mark.Require<LayoutSize>().IsOutside = true;
        mark.ShownWhen(nameof(SocialButtonViewModel.IsContestUnknown));
    }

    private static CanvasRect AddTool(CanvasRect row, string name, string word, Icon icon, ProtoFeature feature, string method)
    {
        var tool = row.Tool(word, icon, 136).Says(word).ComesWith(feature, name);
        tool.Plate(Theme.PanelColor);
        tool.SceneObject.Add<PaleWhileDeaf>();
        return tool.Calls(method);
    }

    private static void AddBadge(this CanvasRect tool, string count, string isShown) =>
        ((CanvasRect)tool.Badge("").Shows(count).Transform.Parent!).ShownWhen(isShown);
}
