using Spirefold.Engine;

namespace Spirefold;

/// <summary>The three who lead a contest, each on a step. Without a score nobody stands there.</summary>
public sealed class PodiumViewModel : ViewModelBase
{
    /// <summary>By their places, the first one first.</summary>
    [Authored] public ChatMessageViewModel[] Leaders { get; set; } = [];

    public bool IsEmpty { get; private set; } = true;

    public void Show(ViewModelBase parent, Contest contest)
    {
        Initialize(parent, null);
        long[] leaders = [.. contest.Standings.Take(Leaders.Length)];
        foreach (var (place, view) in Leaders.Index())
        {
            var isTaken = place < leaders.Length;
            if (isTaken)
            {
                view.contest = contest;
                view.Initialize(this, ChatMessage.Of(leaders[place]));
            }

            view.SceneObject.Active = isTaken;
        }

        IsEmpty = leaders.Length == 0;
        NotifyPropertyChanged(nameof(IsEmpty));
    }
}
