using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>The projects that the city works on, bottom left. Upright, and in a small window, they stand above the tools.</summary>
internal static class ProjectPanel
{
    /// <summary>Of the word over the cards.</summary>
    public const float WordHeight = 44;

    /// <summary>Returns where points land, by currency.</summary>
    public static Dictionary<string, SceneObject> AddTo(CanvasRect hud)
    {
        var place = CanvasRect.New("Projects", hud).Over();
        var shape = place.SceneObject.Add<ShapedInset>();
        (shape.Upright, shape.Narrow) = (new Edges(0, 0, 0, HudParts.ToolHeight + Theme.Gap), HudParts.NarrowScreen);
        var panel = place.Row(12).At(Align.BottomLeft, Theme.Margin, Theme.Margin).SlidesAway(nameof(ProjectPanel), HudParts.Down, ProtoFeature.UnlockEPYellow);
        panel.SceneObject.Name = nameof(ProjectPanel);
        panel.SceneObject.Add<Locator>().type = LocatorType.PROJECT_PANEL;
        var line = panel.Row(12).At(Align.TopLeft, 0, -WordHeight - 8);
        line.Require<LayoutSize>().IsOutside = true;
        AddWord(line);
        QuestLine.AddTo(line);
        var signs = new Dictionary<string, SceneObject>();
        AddScrim(panel, [.. Projects.Schedules.Select(s => ProjectCard.AddTo(panel, s, Currencies.Points.Single(p => p.Id == s.Currency), signs))]);
        return signs;
    }

    /// <summary>What all these cards are.</summary>
    private static void AddWord(CanvasRect line)
    {
        var word = line.Group("Word").AsRow(0, new Edges(20, 0), Align.Center).Asking(height: WordHeight);
        word.Plate(Theme.PanelColor, WordHeight / 2).ShadowSoftness = 4;
        word.SceneObject.Add<InputBlocker>();
        word.Line("", Theme.Note with { Color = Theme.Ink }).Says("Projects");
    }

    private static void AddScrim(CanvasRect panel, CanvasRect[] cards)
    {
        var scrim = CanvasRect.New("Scrim", panel).Over();
        scrim.Require<LayoutSize>().IsOutside = true;
        var shade = scrim.SceneObject.Add<ProjectPanelScrim>();
        (shade.Targets, shade.Left, shade.Right) = (cards, Piece(Align.Left), Piece(Align.Right));

        CanvasRect Piece(Align side)
        {
            var piece = CanvasRect.New(side.ToString(), scrim).Along(side, 0);
            piece.Pivot = side.Point();
            var box = piece.SceneObject.Add<Box>();
            (box.Color, box.Radius, box.TakesInput) = (Theme.Scrim, Theme.Radius, false);
            return piece;
        }
    }
}
