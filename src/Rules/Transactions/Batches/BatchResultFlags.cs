/*
 * Each value is its own bit, so both can be combined: 1 and 2 give 3.
 */
namespace TransactionSystem;

[Flags]
public enum BatchResultFlags
{
    None = 0,
    ClientCasValueDiffersFromFetchedBlob = 1,
    CasFailureOccurredWhenSavingBlob = 2,
}
