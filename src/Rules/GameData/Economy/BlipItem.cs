namespace Spirefold;

/// <summary>What flies to the interface as an icon when it is earned.</summary>
public interface BlipItem
{
    string? GetHUDBlipPrefab();

    string? GetBlipPrefab();

    float GetBlipFrequency();
}
