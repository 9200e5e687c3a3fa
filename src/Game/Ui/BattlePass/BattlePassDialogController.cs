namespace Spirefold;

/// <summary>The season's tasks and rewards. There are no seasons yet.</summary>
public sealed class BattlePassDialogController : ClosedScreenController
{
    /// <param name="fromTutorial">A lesson opens it, whether the player has seen it or not.</param>
    public void ShowIntroDialog(bool fromTutorial)
    {
    }
}
