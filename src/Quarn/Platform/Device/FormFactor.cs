namespace Quarn.Core.Platform;

public enum FormFactor
{
    Unknown = 0,
    Tablet = 1,
    Phone = 2,
    Desktop = 3,

    /// <summary>Not asked yet; callers never see it.</summary>
    NoValue = 4,
}
