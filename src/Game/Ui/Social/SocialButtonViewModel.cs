using Spirefold.Engine;

namespace Spirefold;

/// <summary>What is new among friends. It outlives the panel that shows it.</summary>
public sealed class SocialButtonViewModel : ViewModelBase
{
    private static readonly PerHost<SocialButtonViewModel?> Current = new(static () => null);

    public static SocialButtonViewModel? Instance => Current.Value is { IsDestroyed: false } alive ? alive : null;

    public Observable<int> UnreadMessageCount { get; } = new();

    public Observable<bool> NewMinigame { get; } = new();

    public Observable<bool> HasMinigameToPlay { get; } = new();

    public Observable<bool> NewRank { get; } = new();

    /// <summary>The tab that was looked at last; its news is none any more.</summary>
    public SocialPanelViewModel.PanelType LastPanel
    {
        get;
        set
        {
            field = value;
            NewMinigame.Value &= value != SocialPanelViewModel.PanelType.GAMES;
            NewRank.Value &= value != SocialPanelViewModel.PanelType.CONTEST;
        }
    }

    protected override void OnAwake() => Current.Value = this;
}
