namespace Quarn.Authentication;

/// <summary>Whether the player wants an account for an address.</summary>
/// <param name="OptIn">Whether mail about the game is welcome. Null when the player wasn't asked.</param>
public sealed record ConfirmCreateResult(bool Confirmed, bool? OptIn = null);
