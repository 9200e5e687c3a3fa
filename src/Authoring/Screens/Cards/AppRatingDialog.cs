using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Cards;

/// <summary>Five stars, and after fewer of them the question what could be better.</summary>
internal static class AppRatingDialog
{
    public static ScreenContent Screen { get; } = new("app_rating", Build, static () => AppRatingHelper.TryPromptUserForAppRating(ModelRoot.Instance, forceSpawn: true));

    public static ScreenContent Star { get; } = new("AppRatingStar", BuildStar);

    public static ScreenContent Reason { get; } = new("AppRatingReason", BuildReason);

    private static SceneObject Build()
    {
        var card = DialogCards.New<AppRatingViewModel>(800);
        card.Title(nameof(AppRatingViewModel.OnTap_RatingCancel)).ShowsText("Dialogs", nameof(AppRatingViewModel.RatingPromptTitleText));

        var stars = card.Column(24).ShownWhen(nameof(AppRatingViewModel.RatingScreen), (int)RatingPromptState.Stars);
        stars.Centred(Theme.Body with { Color = Theme.Quiet }).ShowsText("Dialogs", nameof(AppRatingViewModel.RatingPromptDescText));
        stars.Group("Stars").AsRow(16, new Edges(0, 16), Align.Center).Lists(nameof(AppRatingViewModel.Stars), Star);
        var answers = stars.Answers();
        answers.ButtonFace("…", ButtonLook.Soft).Calls(nameof(AppRatingViewModel.OnTap_RatingCancel)).Words().ShowsText("Dialogs", nameof(AppRatingViewModel.RatingPromptCancelText));
        answers.ButtonFace("…", ButtonLook.Main).Calls(nameof(AppRatingViewModel.OnTap_RatingSubmit)).ShownWhen(nameof(AppRatingViewModel.CanSubmit))
            .Words().ShowsText("Dialogs", nameof(AppRatingViewModel.RatingPromptSubmitText));

        var feedback = card.Column(16).ShownWhen(nameof(AppRatingViewModel.RatingScreen), (int)RatingPromptState.Feedback);
        feedback.Centred(Theme.Body with { Color = Theme.Quiet }).ShowsText("Dialogs", nameof(AppRatingViewModel.RatingFeedbackDescText));
        feedback.Column(12).Lists(nameof(AppRatingViewModel.FeedbackOptionLocIDs), Reason);
        feedback.Answer(nameof(AppRatingViewModel.OnTap_FeedbackSubmit)).Words().ShowsText("Dialogs", nameof(AppRatingViewModel.RatingFeedbackSubmitText));
        return card.SceneObject;
    }

    private static SceneObject BuildStar()
    {
        var star = CanvasRect.New("Star").Asking(112, 112);
        star.SceneObject.Add<AppRatingStarViewModel>();
        star.SceneObject.Add<PressEffect>();
        star.Inlay(28);
        star.Picture(Icons.Star, 88, Theme.Quiet with { A = 0.25f }).At(Align.Center);
        star.Picture(Icons.Star, 88, Theme.Accent).At(Align.Center).ShownWhen(nameof(AppRatingStarViewModel.Shines));
        return star.Calls(nameof(AppRatingStarViewModel.OnTap)).SceneObject;
    }

    private static SceneObject BuildReason()
    {
        var row = CanvasRect.New("Reason").Fitted().AsRow(20, new Edges(24, 16)).Asking(height: 88);
        row.SceneObject.Add<AppRatingFeedbackChoiceViewModel>();
        row.SceneObject.Add<PressEffect>();
        row.Inlay(24);
        row.Text("", Theme.Value).ShowsText("Dialogs", nameof(AppRatingFeedbackChoiceViewModel.LocKey)).Growing();
        row.Picture(Icons.Check, 44, Theme.GoodText).ShownWhen(nameof(AppRatingFeedbackChoiceViewModel.IsSelected));
        return row.Calls(nameof(AppRatingFeedbackChoiceViewModel.OnTap_FeedbackChoice)).SceneObject;
    }
}
