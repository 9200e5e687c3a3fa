namespace TransactionSystem;

/// <summary>Brings what was saved by earlier versions up to the current game data, in place.</summary>
public interface IPatcher
{
    void PatchBlob(PlayerBlob blob);

    void PatchTransaction(Transaction transaction);
}
