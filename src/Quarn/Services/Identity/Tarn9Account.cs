using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>An account of the system before this one.</summary>
public sealed record Tarn9Account : IdentityRecord<Tarn9Account>
{
    public Tarn9Account()
    {
    }

    public Tarn9Account(string? token, string? userId, Qid id, string? password) => (Token, UserId, Id, Password) = (token, userId, id, password);

    public string? Token { get; private set; }

    public string? UserId { get; private set; }

    public Qid Id { get; private set; }

    public string? Password { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        switch (key)
        {
            case "token":
                Token = reader.ReadString()?.ToString() ?? Token;
                return true;
            case "userId":
                UserId = reader.ReadString()?.ToString() ?? UserId;
                return true;
            case "qid":
                Id = reader.ReadLong() is { } id ? new Qid(id) : Id;
                return true;
            case "password":
                Password = reader.ReadString()?.ToString() ?? Password;
                return true;
            default:
                return false;
        }
    }

    protected override void WriteMembers(JsonFragment json)
    {
        json.Put("token", Token);
        json.Put("userId", UserId);
        json.Put("qid", Id.Value);
        json.Put("password", Password);
    }
}
