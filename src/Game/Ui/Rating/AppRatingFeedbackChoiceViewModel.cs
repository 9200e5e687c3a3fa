namespace Spirefold;

/// <summary>A reason that can be ticked.</summary>
public sealed class AppRatingFeedbackChoiceViewModel : ViewModelBase
{
    private AppRatingViewModel? rating;

    public string LocKey { get; private set; } = "";

    /// <summary>From 1.</summary>
    public int Index { get; private set; }

    public bool IsSelected => rating?.IsFeedbackIndexSelected(Index - 1) == true;

    /// <param name="models">The reason's key, and its number from 1.</param>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        if (ValidateArguments(models, out string? key, out int index))
        {
            (LocKey, Index, rating) = (key!, index, parent as AppRatingViewModel);
            NotifyAllPropertiesChanged();
        }
    }

    public void OnTap_FeedbackChoice()
    {
        rating?.OnTap_FeedbackChoice(Index - 1);
        NotifyPropertyChanged(nameof(IsSelected));
    }
}

/// <summary>One of the five stars.</summary>
public sealed class AppRatingStarViewModel : ViewModelBase
{
    private AppRatingViewModel? rating;
    private int number;

    public bool Shines { get; private set; }

    /// <param name="models">Whether it shines, and its number from 1.</param>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        base.Initialize(parent, models);
        if (ValidateArguments(models, out bool shines, out int index))
        {
            (Shines, number, rating) = (shines, index, parent as AppRatingViewModel);
            NotifyAllPropertiesChanged();
        }
    }

    public void OnTap() => rating?.OnTap_Star(number - 1);
}
