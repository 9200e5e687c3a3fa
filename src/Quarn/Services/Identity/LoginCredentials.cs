using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>How a person signs in: by which way, as whom, and the proof.</summary>
public sealed record LoginCredentials : IdentityRecord<LoginCredentials>
{
    public LoginCredentials()
    {
    }

    public LoginCredentials(AuthenticationMethod type, string? identifier, string? secret) => (Type, Identifier, Secret) = (type, identifier, secret);

    public AuthenticationMethod Type { get; private set; }

    /// <summary>For e-mail the address.</summary>
    public string? Identifier { get; private set; }

    public string? Secret { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "type":
                Type = IdentityServiceUtils.LoginTypes.GetValueOrDefault(reader.ReadString()?.ToString() ?? "");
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
