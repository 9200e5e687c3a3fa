namespace Spirefold;

/// <summary>What the tabs of the storage tray sort by.</summary>
public enum StorageCategory
{
    All = 0,
    Home = 1,
    Shop = 2,
    Factory = 3,
    Office = 4,

    /// <summary>Parks too.</summary>
    Decoration = 5,
    Special = 6,
}
