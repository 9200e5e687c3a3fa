using System.Text.RegularExpressions;
using Spirefold.Engine;

namespace Quarn.Core.QLogger;

public partial class Config
{
    /// <summary>
    /// One rule. Enabled, it switches its appenders on for its level and all above;
    /// disabled, it switches them off for its level and all below.
    /// </summary>
    public class LogConfig
    {
        private const string MatchesNothing = @"[^\s\S]";

        private readonly HashSet<string> _appenders;

        /// <param name="enable">Whether the rule switches its appenders on, or off.</param>
        /// <param name="level">The lowest level that it switches on, or the highest that it switches off.</param>
        /// <param name="pattern">A regular expression, found anywhere in a logger's name.</param>
        /// <param name="appenders">Keys of appenders, in any letter case.</param>
        /// <param name="playerIds">The players that the rule is for; none or an empty set means everybody.</param>
        /// <param name="safeMode">Makes of a bad pattern a rule that matches nothing, instead of throwing.</param>
        public LogConfig(bool enable, LogLevel level, string pattern, IEnumerable<string> appenders, ISet<string>? playerIds, bool safeMode = false)
        {
            try
            {
                Pattern = new Regex(pattern);
                _appenders = Sanitize(appenders);
                (Enable, Level, PlayerIds) = (enable, level, playerIds);
            }
            catch (Exception e) when (safeMode)
            {
                Pattern = new Regex(MatchesNothing);
                _appenders = [];
                PlayerIds = new HashSet<string>();
                EngineConsole.Error($"Error while creating LogConfig instance: {e.Message} Default empty log config was created.");
            }
        }

        public bool Enable { get; set; }

        public LogLevel Level { get; set; }

        public Regex Pattern { get; set; }

        public ISet<string>? PlayerIds { get; set; }

        /// <summary>A copy of the keys, in lower case.</summary>
        public HashSet<string> Appenders => [.. _appenders];

        /// <summary>Whether the rule has a say on this logger's lines of this level, for the current player.</summary>
        internal bool Concerns(string name, LogLevel level, string? playerId) =>
            (PlayerIds is not { Count: > 0 } || (playerId is not null && PlayerIds.Contains(playerId)))
            && (Enable ? level >= Level : level <= Level)
            && Pattern.IsMatch(name);

        internal bool Names(string appenderKey) => _appenders.Contains(appenderKey);

        private static HashSet<string> Sanitize(IEnumerable<string> appenders) => [.. appenders.Select(ToKey)];
    }
}
