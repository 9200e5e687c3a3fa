namespace TransactionSystem;

/// <summary>Which checks of a transaction's timestamp are off.</summary>
[Flags]
public enum TimestampCheckingMode
{
    EnableAll = 0,
    DisableUpdateMRT = 1,
    DisableEarliestPossibleTimeCheck = 2,
    DisableAfterGraceWindowCheck = 4,
    DisableNotAfterMostRecentTimestampCheck = 8,
    DisableAll = -1,
}
