namespace Spirefold;

/// <summary>Whether content covers what the player's state needs. The worst answer counts.</summary>
public enum ManifestSufficiency
{
    ManifestSufficient = 0,
    NewManifestSufficient = 1,
    NeitherSufficient = 2,
}
