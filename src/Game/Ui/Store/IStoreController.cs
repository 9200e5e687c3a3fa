using System.Numerics;
using Plugins.Game.GrantHelpers;

namespace Spirefold;

/// <summary>A controller that shows entries of the store. They pass on what the player taps.</summary>
public interface IStoreController
{
    void Purchase(string storeEntryId);

    void Details(string storeEntryId);

    void ShowLootPackDropRate(string storeEntryId);

    bool OnBackButton();

    /// <summary>Says what something is that an entry brings.</summary>
    /// <param name="parent">What was asked about.</param>
    /// <param name="grantPreviewDirect">What it shows.</param>
    /// <param name="tooltipPosition">In the world.</param>
    void ShowPreviewTooltip(ViewModelBase parent, GrantPreviewDirect grantPreviewDirect, Vector3 tooltipPosition);
}
