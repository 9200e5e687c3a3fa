using System.Diagnostics.CodeAnalysis;

namespace TransactionSystem;

/// <summary>How a rule begins.</summary>
internal static class RuleContext
{
    /// <summary>Ends the run when game data or the saved game is missing.</summary>
    public static (IProtoDatabase Database, PlayerBlob Blob) OpenGame(this OperationContext context)
    {
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        return (context.TransactionContext.ProtoDB, context.BlobContext.GetPrimaryPlayerBlobOrThrow());
    }

    /// <summary>False when the player has no such city.</summary>
    public static bool TryOpenCity(
        this OperationContext context, string? cityId, out IProtoDatabase database, out PlayerBlob blob, [NotNullWhen(true)] out CityData? city)
    {
        (database, blob) = context.OpenGame();
        return blob.Cities.TryGetValue(cityId ?? "", out city);
    }
}
