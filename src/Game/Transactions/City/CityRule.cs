using System.Diagnostics.CodeAnalysis;

namespace TransactionSystem;

/// <summary>How a rule about one city begins.</summary>
internal static class CityRule
{
    /// <summary>False when the player has no such city. Ends the run when game data or the saved game is missing.</summary>
    public static bool TryOpenCity(
        this OperationContext context, string? cityId, out IProtoDatabase database, out PlayerBlob blob, [NotNullWhen(true)] out CityData? city)
    {
        context.TransactionContext.EnsureProtoDBIsLoadedOrThrow();
        database = context.TransactionContext.ProtoDB;
        blob = context.BlobContext.GetPrimaryPlayerBlobOrThrow();
        return blob.Cities.TryGetValue(cityId ?? "", out city);
    }
}
