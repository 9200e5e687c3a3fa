/*
 * Names the overall outcome of a batch; the numbers are serialized, so existing ones must stay.
 */
namespace TransactionSystem;

public enum BatchResultType
{
    Success = 0,
    Exception = 2,
    TransactionFailure = 3,
    UnknownVariantBlob = 4,
    RemoteBlobRequiresClientUpgrade = 5,
    Desync = 6,
    HandledCasMismatch = 7,
    ChecksumMismatchDueToCasDifference = 8,
}
