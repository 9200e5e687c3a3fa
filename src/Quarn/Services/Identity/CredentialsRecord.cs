using Quarn.Core.JsonUtil;

namespace Quarn.Qdk.Services.Identity;

/// <summary>By which way, as whom, and the proof.</summary>
public abstract record CredentialsRecord<TSelf, TType> : IdentityRecord<TSelf>
    where TSelf : CredentialsRecord<TSelf, TType>, new()
    where TType : struct, Enum
{
    public TType Type { get; protected set; }

    /// <summary>For e-mail the address.</summary>
    public string? Identifier { get; protected set; }

    public string? Secret { get; protected set; }

    /// <summary>As the service calls it.</summary>
    protected abstract string TypeName { get; }

    protected abstract TType TypeOf(string name);

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "type":
                Type = TypeOf(reader.ReadString()?.ToString() ?? "");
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
        json.Put("type", TypeName);
        json.Put("id", Identifier);
        json.Put("secret", Secret);
    }
}
