namespace TransactionSystem;

/// <summary>When the server's saved game replaces the local one.</summary>
public enum TakeRemoteBlobMode
{
    OnlyIfChecksumDiffers = 0,
    Always = 1,
    Never = 2,
}
