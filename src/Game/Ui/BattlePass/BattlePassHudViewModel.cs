namespace Spirefold;

/// <summary>The season's part of the HUD.</summary>
public sealed class BattlePassHudViewModel : ViewModelBase
{
    /// <summary>A finished task is being announced. There are no seasons yet.</summary>
    public static bool ToasterShowing => false;
}
