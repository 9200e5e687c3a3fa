namespace Spirefold;

/// <summary>The tasks that last as long as the season.</summary>
public sealed class BattlePassSeasonViewModel : BattlePassTaskListViewModel
{
    protected override bool IsSeason => true;
}
