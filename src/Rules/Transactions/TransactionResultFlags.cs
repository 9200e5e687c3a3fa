namespace TransactionSystem;

[Flags]
public enum TransactionResultFlags
{
    None = 0,
    ChecksumAtBeginningFail = 1,
    ChecksumAtEndFail = 2,
    BlobModifiedByUnsuccessfulTransaction = 4,
}
