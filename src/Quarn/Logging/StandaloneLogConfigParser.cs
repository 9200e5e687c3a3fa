namespace Quarn.Core.QLogger;

/// <summary>
/// Reads a rule from a text line: a separator of the writer's choice, then, separated by it, "enable" or anything else,
/// a level, a pattern, appender keys and, if the rule is for some players only, their ids; lists are separated by commas.
/// </summary>
public static class StandaloneLogConfigParser
{
    /// <summary>Null for a line that is no rule. A bad level or pattern throws.</summary>
    public static Config.LogConfig? Parse(string? line)
    {
        if (line is not { Length: > 1 } || line[1..].Split(line[0]) is not { Length: >= 4 } fields)
        {
            return null;
        }

        return new Config.LogConfig(
            fields[0].Equals("enable", StringComparison.OrdinalIgnoreCase),
            Enum.Parse<LogLevel>(fields[1], ignoreCase: true),
            fields[2],
            fields[3].Split(','),
            fields.Length > 4 ? fields[4].Split(',').Select(id => id.Trim()).ToHashSet() : null);
    }
}
