namespace Quarn.Qdk.Services.Vantle;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Vantle";
    public const string PackageVersion = "3.0.0";
}

/// <summary>What tells of guilds over the channel.</summary>
public static class GuildsPackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Guilds.Vantle";
    public const string PackageVersion = "1.2.2";
}

/// <summary>What tells of conversations over the channel.</summary>
public static class ConversationPackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Conversation.Vantle";
    public const string PackageVersion = "2.3.2";
}
