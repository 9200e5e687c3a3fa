using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>Whose a login is already.</summary>
public sealed record AttachConflictDetails : IdentityRecord<AttachConflictDetails>
{
    public AttachConflictDetails()
    {
    }

    public AttachConflictDetails(Pid remotePlayerId) => RemotePlayerId = remotePlayerId;

    public Pid RemotePlayerId { get; private set; }

    protected override bool ReadMember(string key, JsonReader reader)
    {
        if (key != "game_account_id")
        {
            return false;
        }

        RemotePlayerId = new Pid(reader.ReadString()?.ToString());
        return true;
    }

    protected override void WriteMembers(JsonFragment json) => json.Put("game_account_id", RemotePlayerId.ToString());
}
