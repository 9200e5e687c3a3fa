/*
 * Reasons why a storage operation failed, all numbered below zero.
 */
namespace Quarn.Qdk.Services.Storage;

public enum StorageError
{
    Unknown = -1,
    InternalError = -2,
    AlreadyExists = -3,
    DoesNotExist = -4,
    CasMismatch = -5,
    NegativeInitialValue = -6,
}
