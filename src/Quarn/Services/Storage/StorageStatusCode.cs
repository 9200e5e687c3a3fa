namespace Quarn.Qdk.Services.Storage;

public static class StorageStatusCode
{
    /// <summary>The stored version is the one that the caller has.</summary>
    public const string NotModified = "1.1";
}
