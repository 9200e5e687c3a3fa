using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Hud;

/// <summary>The quest, beside the word over the projects: what comes next, and for a moment what is done.</summary>
internal static class QuestLine
{
    public static void AddTo(CanvasRect line)
    {
        // Its gems are new to a beginner, who has lessons to follow.
        var place = line.Group("Quest").AsRow(0).ComesWith(ProtoFeature.Cash, "Quest");
        place.SceneObject.Add<QuestViewModel>();

        var next = AddPlate(place, QuestViewModel.QuestState.NEXT, Theme.PanelColor);
        next.Dial(0, 30).SceneObject.Add<UIFillBinder>().BindProperty = nameof(QuestViewModel.Way);
        next.Line("", Theme.Note).Says("Next");
        next.Line("", Theme.Note with { Color = Theme.Ink }).Shows(nameof(QuestViewModel.Goal));
        next.Calls(nameof(QuestViewModel.Ask)).SceneObject.Add<PressEffect>();

        var done = AddPlate(place, QuestViewModel.QuestState.DONE, Theme.GoodPlate);
        done.Picture(Icons.Check, 30, Theme.CardColor);
        done.Line("", Theme.Note with { Color = Theme.CardColor }).Shows(nameof(QuestViewModel.Goal));
        done.Line("", Theme.Note with { Weight = FontWeight.Bold, Color = Theme.CardColor }).Shows(nameof(QuestViewModel.Rewards));
    }

    private static CanvasRect AddPlate(CanvasRect place, QuestViewModel.QuestState state, Color color)
    {
        var plate = place.Group(state.ToString()).AsRow(12, new Edges(14, 20, 0, 0)).Asking(height: ProjectPanel.WordHeight);
        plate.Plate(color, ProjectPanel.WordHeight / 2).ShadowSoftness = 4;
        return plate.ShownWhen(nameof(QuestViewModel.State), state);
    }
}
