using System.Globalization;

namespace Quarn.Qdk.Services.Guilds;

public readonly record struct GuildId(long Value)
{
    public override string ToString() => Value.ToString(CultureInfo.InvariantCulture);
}
