using System.Globalization;

namespace Spirefold;

public sealed partial class ModelRoot
{
    public ToDoList OuterToDoList { get; internal set; } = null!;

    public ToDoList InnerToDoList { get; internal set; } = null!;

    public InputDisablerSystem InputDisablerSystem { get; internal set; } = null!;

    public DialogScrimSystem DialogScrimSystem { get; internal set; } = null!;

    public BackButtonStack BackButtonStack { get; internal set; } = null!;

    /// <summary>The last word of most counts: how far the player has come. Empty for what is counted when the game has ended, as a purchase that was still going on.</summary>
    internal string CityScoreText =>
        isDisposed ? "" : BattlePassTaskHelper.CalculateCityScore(ProtoDB, LocalPlayerInfo.Blob).ToString(CultureInfo.InvariantCulture);
}
