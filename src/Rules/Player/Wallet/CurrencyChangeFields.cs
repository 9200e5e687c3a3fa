/*
 * Carries the reason for a change along with a CurrencyDataEvent; its properties are plain texts
 * that may be null, and the constants are values for Action.
 */
namespace Spirefold;

/// <summary>Why a currency changed, as the tracking service wants to know it.</summary>
public sealed class CurrencyChangeFields
{
    public const string ActionGameGrant = "game_grant";
    public const string ActionProjectComplete = "project_complete";
    /// <summary>
    /// The value differs from the constant's name, so look for "points" in the tracked data.
    /// </summary>
    public const string ActionProjectRush = "points";
    public const string ActionMerge = "merge";
    public const string ActionRush = "rush";
    public const string ActionCheatGrant = "cheat_grant";
    public const string ActionStorePurchase = "purchase";
    public const string ActionInAppPurchase = "iap_purchase";
    public const string ActionIncreaseMax = "increase_max";

    public string? Action { get; set; }

    public string? SourceType { get; set; }

    public string? SourceId { get; set; }

    public string? CurrencyCategory { get; set; }
}
