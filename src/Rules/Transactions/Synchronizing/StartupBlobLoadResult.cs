namespace TransactionSystem;

/// <param name="LoadedLocalBlob">A saved game is in place, out of the file or out of the server's copy. Without one there is a new player.</param>
/// <param name="BlobRecoveryResult">Of the last try.</param>
public sealed record StartupBlobLoadResult(bool LoadedLocalBlob, BlobRecoveryResult BlobRecoveryResult);
