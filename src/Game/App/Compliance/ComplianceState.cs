namespace Spirefold;

/// <summary>What the services have decided about the player's account. They know these numbers.</summary>
public enum ComplianceState
{
    Clear = 0,
    Suspend = 1,
    PendingDeletion = 2,
    Delete = 3,
    DeleteNow = 4,
}

/// <summary>Privacy laws. The name is the preference in which the state is kept.</summary>
public enum ComplianceCategoryKeys
{
    GDPR = 0,
    COPPA = 1,
    CCPA = 2,
}
