using Quarn.Qdk.Services.Common;

namespace TransactionSystem;

/// <summary>The two calls of the game server.</summary>
public interface IEndpointCaller
{
    /// <summary>Asks for the player's state as the server holds it. Throws when no answer came.</summary>
    Task<InitEndpointResponse> CallInitEndpointAsync(Pid playerId, long deviceId, string? initLabel);

    /// <summary>Has the server run a batch again. A failed call is a result like any other.</summary>
    Task<BatchEndpointResponse> CallBatchEndpointAsync(Pid playerId, BatchEndpointArgs args);
}
