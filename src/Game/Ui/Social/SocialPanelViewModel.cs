using Spirefold.Engine;

namespace Spirefold;

/// <summary>The panel of friends: chat, games and contests, each on its tab.</summary>
public sealed class SocialPanelViewModel : ViewModelBase
{
    private readonly Subscriptions subscriptions = new();
    private SocialPanelController? controller;
    private ChatModel? chatModel;
    private PanelType selectedPanel;

    public enum PanelType
    {
        CHAT = 0,
        GAMES = 1,
        CONTEST = 2,
    }

    [Authored] public TextField? InputField { get; set; }

    /// <summary>What lies on the tabs. Each is given the conversation.</summary>
    [Authored] public ViewModelBase[] Panels { get; set; } = [];

    public PanelType SelectedPanel
    {
        get => selectedPanel;
        set
        {
            selectedPanel = value;
            News?.LastPanel = value;
            NotifyPropertyChanged();
            NotifyPropertyChanged(nameof(Tab));
        }
    }

    /// <summary>The number of the tab that is shown. The contest comes first, the chat last: there isn't always one.</summary>
    public int Tab => PanelType.CONTEST - SelectedPanel;

    public bool HasChat => chatModel is not null;

    public int GetChatBadge => News?.UnreadMessageCount.Value ?? 0;

    public bool HasChatBadge => GetChatBadge > 0;

    public bool HasGameBadge => News?.NewMinigame.Value == true;

    public bool HasMinigameToPlay => News?.HasMinigameToPlay.Value == true;

    public bool HasContestBadge => News?.NewRank.Value == true;

    public bool IsInputValid => InputField is { Text.Length: > 0 };

    private static SocialButtonViewModel? News => SocialButtonViewModel.Instance;

    /// <param name="chatModel">Null without a conversation.</param>
    public void Initialize(SocialPanelController controller, ChatModel? chatModel)
    {
        (this.controller, this.chatModel) = (controller, chatModel);
        base.Initialize(null, null);
        Array.ForEach(Panels, p => p.Initialize(this, [chatModel]));
        subscriptions.Dispose();
        if (News is { } news)
        {
            subscriptions.Follow(news.UnreadMessageCount, NotifyAllPropertiesChanged);
            subscriptions.Follow(news.NewMinigame, NotifyAllPropertiesChanged);
            subscriptions.Follow(news.NewRank, NotifyAllPropertiesChanged);
            subscriptions.Follow(news.HasMinigameToPlay, NotifyAllPropertiesChanged);
        }

        SelectedPanel = News is null || (News.LastPanel == PanelType.CHAT && !HasChat) ? PanelType.CONTEST : News.LastPanel;

        NotifyAllPropertiesChanged();
    }

    public void SelectChat() => SelectedPanel = PanelType.CHAT;

    public void SelectGames() => SelectedPanel = PanelType.GAMES;

    public void SelectContest() => SelectedPanel = PanelType.CONTEST;

    public void OnInputChanged() => NotifyPropertyChanged(nameof(IsInputValid));

    public void OnChatSubmit()
    {
        if (InputField is null || chatModel is null)
        {
            return;
        }

        var text = InputField.Text;
        InputField.Text = "";
        if (!string.IsNullOrWhiteSpace(text))
        {
            var language = ClientPackages.Instance.Localization.LocaleSelector.CurrentLocale.Culture.TwoLetterISOLanguageName;
            chatModel.SendMessage(text, new Dictionary<string, object?> { ["MessageType"] = (int)ChatMessage.MessageType.Chat }, language).LogExceptions();
        }

        OnInputChanged();
    }

    public void CloseDialog() => controller?.OnBackButton();

    protected override void OnDestroy()
    {
        subscriptions.Dispose();
        base.OnDestroy();
    }
}
