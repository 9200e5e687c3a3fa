namespace Spirefold;

/// <summary>A request as it would reach the online services.</summary>
/// <param name="Method">In capitals.</param>
/// <param name="Path">Relative to the services' address.</param>
/// <param name="Headers">By name, in whatever case.</param>
/// <param name="Body">JSON text; empty without one.</param>
public sealed record LocalRequest(string Method, string Path, IReadOnlyDictionary<string, string> Headers, string Body);
