using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>The answer to a <see cref="SecurityChallengeInfo"/>.</summary>
public sealed record SecurityLoginCredentials : IdentityRecord<SecurityLoginCredentials>
{
    public SecurityLoginCredentials()
    {
    }

    public SecurityLoginCredentials(SecurityLoginType type, string? identifier, string? secret) =>
        (Type, Identifier, Secret) = (type, identifier, secret);

    public SecurityLoginType Type { get; private set; }

    public string? Identifier { get; private set; }

    public string? Secret { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "type":
                Type = IdentityServiceUtils.SecurityChallengeLoginTypes.GetValueOrDefault(reader.ReadString()?.ToString() ?? "");
                return true;
            case "id":
                Identifier = reader.ReadString()?.ToString() ?? Identifier;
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
        json.Put("type", IdentityServiceUtils.ToServiceString(Type));
        json.Put("id", Identifier);
        json.Put("secret", Secret);
    }
}
