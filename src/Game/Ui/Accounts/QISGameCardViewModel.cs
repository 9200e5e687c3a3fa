namespace Spirefold;

/// <summary>One of the maker's games.</summary>
/// <remarks>Offered to templates: the game's own don't have it.</remarks>
public sealed class QISGameCardViewModel : ViewModelBase
{
    private Game game;

    public enum Game
    {
        Brindle,
        Corvale,
        Lumiren,
    }

    public Game GetGame => game;

    /// <summary>With the game, and its place in the list.</summary>
    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (!ValidateArguments<Game, int>(models, out game, out _))
        {
            LogInvalidArguments();
            return;
        }

        base.Initialize(parent, models);
        NotifyAllPropertiesChanged();
    }
}
