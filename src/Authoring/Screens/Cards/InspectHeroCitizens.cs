using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>A hero of the streets, over the lower edge of the screen: he himself stands above it.</summary>
internal static class InspectHeroCitizens
{
    private const float Width = 1000;

    public static ScreenContent Action { get; } = new("InspectCitizenAction", BuildAction);

    public static ScreenContent Screen { get; } = new(nameof(InspectHeroCitizens), Build, static () => CitizenInspectController.Show(Samples.HeroInTheStreet));

    private static SceneObject Build()
    {
        var card = DialogCards.New<InspectCitizenViewModel>(Width);
        card.At(Align.Bottom, 0, 40);

        // The city behind answers too, and a tap there ends the look.
        card.SceneObject.Add<InputBlocker>();
        var head = card.Row().Asking(height: 80);
        head.Line("", Theme.Title).ShowsText("Heroes", nameof(InspectCitizenViewModel.GetNameKey));
        head.LevelBadge("", Theme.Good, 72).Shows(nameof(InspectCitizenViewModel.GetLevel));
        head.ProgressBar(0, Theme.Good, 260).Growing().Shows(nameof(InspectCitizenViewModel.GetXpProgress));
        head.RoundFace(Icons.Close).Calls(nameof(InspectCitizenViewModel.Close));
        AddNewLevel(card);
        var waiting = AddRest(card, nameof(InspectCitizenViewModel.DoOthersWait), Icons.Info);
        waiting.Says("Heroes take turns. Now {hero} has time for work.", new LocReplacement { ReplacementKey = "hero", PropertyName = nameof(InspectCitizenViewModel.NameOfWaiting) });
        waiting.RectOf().Parent!.ButtonFace("…", ButtonLook.Soft).Says("Show").Calls(nameof(InspectCitizenViewModel.MeetWaiting));
        AddRest(card, nameof(InspectCitizenViewModel.DoAllRest))
            .Says("Resting. The next hero is ready for work in {time}.", new LocReplacement { ReplacementKey = "time", PropertyName = nameof(InspectCitizenViewModel.RestLeft) });
        AddRest(card, nameof(InspectCitizenViewModel.IsRoomMissing), Icons.Info).Says("You have no room for what heroes bring. Merge or build first, then they have work again.");
        card.Line("", Theme.Note).Says("Choose one of these jobs.").ShownWhen(nameof(InspectCitizenViewModel.HasChoice));
        card.Column(12).Lists(nameof(InspectCitizenViewModel.GetActions), Action);
        return card.SceneObject;
    }

    private static void AddNewLevel(CanvasRect card)
    {
        var news = card.Group("News").AsRow(20, new Edges(28, 16), Align.Center).ShownWhen(nameof(InspectCitizenViewModel.HasNewLevel));
        news.Inlay(24).TakesInput = false;
        news.Picture(Icons.Star, 80);
        news.Line("", Theme.KeyValue).Says("Level {level}! Well done.", new LocReplacement { ReplacementKey = "level", PropertyName = nameof(InspectCitizenViewModel.GetLevel) });
    }

    private static Label AddRest(CanvasRect card, string member, Icon? sign = null)
    {
        var rest = card.Row(16).ShownWhen(member);
        rest.Picture(sign ?? Icons.Clock, 44, Theme.Quiet);
        return rest.Text("", Theme.Note).Growing();
    }

    private static SceneObject BuildAction()
    {
        var row = CanvasRect.New("Action").Fitted().AsRow(20, new Edges(28, 16));
        row.SceneObject.Add<InspectCitizenActionCell>();
        row.SceneObject.Add<CanvasGroup>();
        row.SceneObject.Add<UIAlphaBinder>().BindProperty = nameof(InspectCitizenActionCell.Alpha);

        // Only what can be chosen looks like it.
        var plate = CanvasRect.New("Plate", row).Over();
        plate.Require<LayoutSize>().IsOutside = true;
        plate.Inlay(24).TakesInput = false;
        plate.ShownWhen(nameof(InspectCitizenActionCell.ViewState), InspectCitizenActionCell.State.Offered);
        row.Line("", Theme.Body).Growing().ShowsText("Heroes", nameof(InspectCitizenActionCell.GetNameKey));
        row.Tag("").Says("New").Transform.Parent!.ShownWhen(nameof(InspectCitizenActionCell.IsNew));
        row.Picture(null, 52).Shows(nameof(InspectCitizenActionCell.GetRewardIcon1));
        row.Line("", Theme.Value with { Color = Theme.GoodText }).Shows(nameof(InspectCitizenActionCell.GetRewardAmount1), "+{0:N0}");
        row.Line("", Theme.Note with { Color = Theme.Warning }).Says("Full").ShownWhen(nameof(InspectCitizenActionCell.IsFull));
        var second = row.Row(12, Align.Center).ShownWhen(nameof(InspectCitizenActionCell.HasSecondReward));
        second.Picture(null, 52).Shows(nameof(InspectCitizenActionCell.GetRewardIcon2));
        second.Line("", Theme.Value with { Color = Theme.GoodText }).Shows(nameof(InspectCitizenActionCell.GetRewardAmount2), "+{0:N0}");
        row.ButtonFace("…", ButtonLook.Main).Says("Go").Calls(nameof(InspectCitizenActionCell.OnButtonPressed))
            .ShownWhen(nameof(InspectCitizenActionCell.ViewState), InspectCitizenActionCell.State.Offered);
        var isLocked = row.Row(8, Align.Center).ShownWhen(nameof(InspectCitizenActionCell.ViewState), InspectCitizenActionCell.State.Locked);
        isLocked.Picture(Icons.Lock, 40, Theme.Quiet);
        isLocked.Line("", Theme.Note).Shows(nameof(InspectCitizenActionCell.GetUnlockLevel), "{0:N0}");
        return row.SceneObject;
    }
}
