namespace Spirefold.Authoring;

/// <summary>What a hero's family works for, and where.</summary>
internal sealed record Calling(CitizenFamily Family, string Reward, int Amount, ZoneType Zone, RoutingTag Tags);
