using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>The projects that the city works on, bottom left. Upright they stand above the tools.</summary>
internal static class ProjectPanel
{
    /// <summary>Returns where points land.</summary>
    public static SceneObject AddTo(CanvasRect hud)
    {
        var place = CanvasRect.New("Projects", hud).Over();
        place.SceneObject.Add<ShapedInset>().Upright = new Edges(0, 0, 0, HudParts.ToolHeight + Theme.Gap);
        var panel = place.Row().At(Align.BottomLeft, Theme.Margin, Theme.Margin).SlidesAway(nameof(ProjectPanel), HudParts.Down, ProtoFeature.UnlockEPYellow);
        panel.SceneObject.Name = nameof(ProjectPanel);
        panel.SceneObject.Add<Locator>().type = LocatorType.PROJECT_PANEL;
        return CanvasRect.New("Landing", place).Sized(1, 1).At(Align.BottomLeft, Theme.Margin + 80, Theme.Margin + 80).SceneObject;
    }
}
