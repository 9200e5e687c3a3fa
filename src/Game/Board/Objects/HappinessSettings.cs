/*
 * Answers from three independent switches whether a piece shows at a quality: with only Level1
 * set, ONE gives true, TWO and THREE give false, as does any other value.
 */
using Spirefold.Engine;

namespace Spirefold;

/// <summary>At which quality of its building a piece shows.</summary>
public sealed class HappinessSettings : Component
{
    [Authored] public bool Level1;
    [Authored] public bool Level2;
    [Authored] public bool Level3;

    public bool ShowsAt(BuildingViewModel.QualityLevel quality) => quality switch
    {
        BuildingViewModel.QualityLevel.ONE => Level1,
        BuildingViewModel.QualityLevel.TWO => Level2,
        BuildingViewModel.QualityLevel.THREE => Level3,
        _ => false,
    };
}
