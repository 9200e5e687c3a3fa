using Quarn.Core.JsonUtil;
using Quarn.Core.Util;

namespace Quarn.Qdk.Services.Identity;

/// <summary>What one installation proves itself with.</summary>
public sealed record InstallCredentials : IdentityRecord<InstallCredentials>
{
    public InstallCredentials()
    {
    }

    public InstallCredentials(long identifier, string? secret) => (Identifier, Secret) = (identifier, secret);

    public long Identifier { get; private set; }

    public string? Secret { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "id":
                Identifier = reader.ReadLongText() ?? Identifier;
                return true;
            case "secret":
                Secret = reader.ReadString()?.ToString() ?? Secret;
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.Put("id", ConvertInvariant.ToString(Identifier));
        json.Put("secret", Secret);
    }
}
