using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;

namespace Quarn.Qdk.Services.Identity;

/// <summary>A player of one game.</summary>
public sealed record GameAccount(bool Active, int AppId, Pid PlayerId)
{
    public static GameAccount? Parse(IDictionary<string, object?>? json) => json is null ? null : new GameAccount(
        json.GetBool("active"), json.GetInt("app_id"), new Pid(json.GetString("player_id")));

    public Dictionary<string, object?> ToJson() => new() { ["app_id"] = AppId, ["player_id"] = PlayerId.ToString(), ["active"] = Active };
}
