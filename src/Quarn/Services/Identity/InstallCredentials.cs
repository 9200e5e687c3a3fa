using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Identity;

/// <summary>What one installation proves itself with. The secret belongs into no log.</summary>
public sealed record InstallCredentials(long Identifier, string Secret)
{
    public static InstallCredentials? Parse(IDictionary<string, object?>? json) =>
        json is null ? null : new InstallCredentials(json.GetLong("id"), json.GetString("secret") ?? "");

    public Dictionary<string, object?> ToJson() => new() { ["id"] = ConvertInvariant.ToString(Identifier), ["secret"] = Secret };

    public override string ToString() => ConvertInvariant.ToString(Identifier);
}
