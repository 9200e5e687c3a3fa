using Quarn.Core.QLogger;
using Spirefold.Engine;
using TransactionSystem;

namespace Spirefold;

public enum RatingPromptStarCount
{
    OneStar = 0,
    TwoStar = 1,
    ThreeStar = 2,
    FourStar = 3,
    FiveStar = 4,
    NoStar = 5,
}

public enum RatingPromptState
{
    Stars = 0,
    Feedback = 1,
}

/// <summary>First the stars. Who gives all five is led to the market's page, if there is one; others are asked what could be better.</summary>
public sealed class AppRatingViewModel : ViewModelBase
{
    private const string Dialog = "dialog";
    private const string RatingPrompt = "rating_prompt_dialog";
    private const string FeedbackPrompt = "feedback_prompt_dialog";

    private static readonly TextName RatingPromptTitle = new("Dialogs", "Rating_Prompt_Title");
    private static readonly TextName RatingFeedbackTitle = new("Dialogs", "Rating_Feedback_Title");
    private static readonly TextName RatingPromptDesc = new("Dialogs", "Rating_Prompt_Desc");
    private static readonly TextName RatingPromptSubmit = new("Dialogs", "Rating_Prompt_Submit");
    private static readonly TextName RatingPromptCancel = new("Dialogs", "Rating_Prompt_Cancel");
    private static readonly TextName RatingFeedbackDesc = new("Dialogs", "Rating_Feedback_Desc");
    private static readonly TextName RatingFeedbackSubmit = new("Dialogs", "Rating_Feedback_Submit");

    private static readonly TextName[] FeedbackOptions =
    [
        new("Dialogs", "Rating_Feedback_Option1"),
        new("Dialogs", "Rating_Feedback_Option2"),
        new("Dialogs", "Rating_Feedback_Option3"),
        new("Dialogs", "Rating_Feedback_Option4"),
        new("Dialogs", "Rating_Feedback_Option5"),
    ];

    private readonly bool[] selectedFeedbackIds = new bool[FeedbackOptions.Length];
    private ModelRoot? modelRoot;
    private string platformId = "";
    private string buildVersion = "";
    private bool isSending;

    public RatingPromptStarCount CurrentRating { get; private set; } = RatingPromptStarCount.NoStar;

    public RatingPromptState CurrentState { get; private set; }

    public int StarCount => (int)CurrentRating;

    /// <summary>For each of the five, whether it shines.</summary>
    public IReadOnlyList<bool> Stars =>
        [.. Enumerable.Range(0, (int)RatingPromptStarCount.NoStar).Select(i => CurrentRating != RatingPromptStarCount.NoStar && i <= (int)CurrentRating)];

    public bool CanSubmit => CurrentRating != RatingPromptStarCount.NoStar;

    public int RatingScreen => (int)CurrentState;

    public IReadOnlyList<string> FeedbackOptionLocIDs => [.. FeedbackOptions.Select(static o => o.Key)];

    /// <summary>The first page has the title that is named after the second, and the other way round: so the texts are written.</summary>
    public string RatingPromptTitleText => (CurrentState == RatingPromptState.Feedback ? RatingPromptTitle : RatingFeedbackTitle).Key;

    public string RatingPromptDescText => RatingPromptDesc.Key;

    public string RatingPromptSubmitText => RatingPromptSubmit.Key;

    public string RatingPromptCancelText => RatingPromptCancel.Key;

    public string RatingFeedbackDescText => RatingFeedbackDesc.Key;

    public string RatingFeedbackSubmitText => RatingFeedbackSubmit.Key;

    /// <param name="models">The game's systems, and the platform and version to note.</param>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        if (!ValidateArguments(models, out ModelRoot? root, out string? platform, out string? version))
        {
            Log<AppRatingViewModel>.Error("Initialize: invalid model info!");
            return;
        }

        (modelRoot, platformId, buildVersion) = (root, platform!, version!);
        NotifyAllPropertiesChanged();
        Track(RatingPrompt, "rating_prompt_view", 1);
    }

    public void OnTap_Star(int starIndex)
    {
        CurrentRating = (RatingPromptStarCount)starIndex;
        NotifyPropertyChanged(nameof(StarCount));
        NotifyPropertyChanged(nameof(Stars));
        NotifyPropertyChanged(nameof(CanSubmit));
    }

    public async void OnTap_RatingSubmit()
    {
        if (!CanSubmit || isSending || modelRoot is null)
        {
            return;
        }

        isSending = true;
        var rating = (int)CurrentRating + 1;
        var result = await modelRoot.TransactionProcessor.CommitAsync(new AppRating(platformId, buildVersion, modelRoot.TimeContext.UtcNow));
        isSending = false;
        if (result.ResultType == CommitResultType.Success)
        {
            Track(RatingPrompt, "rating_prompt_submit", rating);
        }

        if (this == null)
        {
            return;
        }

        if (CurrentRating == RatingPromptStarCount.FiveStar)
        {
            SendUserToStore();
            Close();
            return;
        }

        CurrentState = RatingPromptState.Feedback;
        NotifyAllPropertiesChanged();
        Track(FeedbackPrompt, "feedback_prompt_view", 1);
    }

    public void OnTap_RatingCancel()
    {
        var (prompt, action) = CurrentState == RatingPromptState.Feedback
            ? (FeedbackPrompt, "feedback_prompt_dismiss")
            : (RatingPrompt, "rating_prompt_dismiss");
        Track(prompt, action, 1);
        Close();
    }

    public void OnTap_FeedbackChoice(int index)
    {
        if (index >= 0 && index < selectedFeedbackIds.Length)
        {
            selectedFeedbackIds[index] ^= true;
        }
    }

    public bool IsFeedbackIndexSelected(int index) => selectedFeedbackIds.ElementAtOrDefault(index);

    public void OnTap_FeedbackSubmit()
    {
        var reasons = string.Join('-', selectedFeedbackIds.Index().Where(static choice => choice.Item).Select(static choice => choice.Index));
        StatManager.TrackCount(Dialog, FeedbackPrompt, "feedback_prompt_submit", reasons, 1);
        Close();
    }

    private static void Track(string prompt, string action, int value) => StatManager.TrackCount(Dialog, prompt, action, value);

    private void SendUserToStore()
    {
        var address = MarketURLHelper.GetPlatformMarketURL(modelRoot!.DeviceInformation.Platform, modelRoot.ProtoDB);
        if (address.Length > 0)
        {
            Browser.Open(address);
        }
        else
        {
            Log<AppRatingViewModel>.Info("There is no store redirect after the apprating for the current platform!");
        }
    }

    private void Close() => DialogBase.Close(SceneObject);
}
