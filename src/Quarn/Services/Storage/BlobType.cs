/*
 * Kinds of blob; StorageService.BlobTypeToString holds the path word for each.
 */
namespace Quarn.Qdk.Services.Storage;

public enum BlobType
{
    Regular = 0,
    Append = 1,
    Private = 2,
    Increment = 3,
    PrivateIncrement = 4,
}
