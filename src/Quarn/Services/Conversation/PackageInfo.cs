/*
 * Holds the package's name and version as constants, which the compiler copies into assemblies
 * that use them.
 */
namespace Quarn.Qdk.Services.Conversation;

public static class PackageInfo
{
    public const string PackageName = "Quarn.Qdk.Services.Conversation";
    public const string PackageVersion = "3.0.1";
}
