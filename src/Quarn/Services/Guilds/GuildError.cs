/*
 * Numbers the failures of guild calls, with zero as Unknown.
 */
namespace Quarn.Qdk.Services.Guilds;

public enum GuildError
{
    Unknown = 0,
    Internal = 1,
    Exception = 2,
}
