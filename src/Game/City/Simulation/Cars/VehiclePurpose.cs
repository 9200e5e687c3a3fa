namespace Spirefold;

/// <summary>Why a car drives.</summary>
public enum VehiclePurpose
{
    /// <summary>Citizens visit a building.</summary>
    GO_ON_OUTING = 0,

    /// <summary>A building's own car serves others.</summary>
    SPECIAL_DELIVERY = 1,

    /// <summary>A moving truck brings new neighbours.</summary>
    TAXI = 2,

    /// <summary>People are only out for a drive, and nobody earns.</summary>
    DRIVE = 3,
}
