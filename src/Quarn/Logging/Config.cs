using Quarn.Core.Util;
using Quarn.Core.Util.Storage.Profiling;
using Spirefold.Engine;

namespace Quarn.Core.QLogger;

/// <summary>The log rules, and the appenders that they name. Later rules win over earlier ones.</summary>
public partial class Config
{
    /// <summary>Loggers keep the appenders of a level as the bits 0 to 30 of a mask.</summary>
    private const int MaxAppenders = 31;

    private const string ConsoleKey = "console";
    private const string EngineConsoleAppenderClass = "Quarn.Core.QLogger.EngineConsoleAppender";

    private const string ConsoleSwappedMessage =
        "NO LONGER SUPPORTED: RegisterAppender() called with ConsoleAppender inside of Engine.  "
        + "ConsoleAppender is now stdout-only; EngineConsoleAppender must be used in Engine.  "
        + "The given appender has been swapped with EngineConsoleAppender instead.  "
        + "Please change all RegisterAppender() calls made within Engine to use EngineConsoleAppender rather than ConsoleAppender.";

    /// <summary>In order of registration: an appender's place is its bit in every mask.</summary>
    private static readonly List<(string Key, IAppender Appender)> AllAppenders = [];

    private static Config? currentConfig;
    private static volatile string? playerId;

    private readonly List<LogConfig> logConfigs = [];

    /// <summary>Rules as text lines; see <see cref="StandaloneLogConfigParser"/>. Lines that are no rules are skipped, a bad rule throws.</summary>
    public Config(IEnumerable<string?>? configLines)
        : this((configLines ?? []).Select(StandaloneLogConfigParser.Parse).OfType<LogConfig>())
    {
    }

    public Config(IEnumerable<LogConfig> logConfigs)
    {
        this.logConfigs.AddRange(logConfigs);
    }

    /// <summary>Raised on the changing thread, after any change that may route a line differently.</summary>
    public static event Action? OnConfigChanged;

    /// <summary>The rules in force; at first, Info and above of everything to the console.</summary>
    public static Config Current
    {
        get
        {
            lock (LockObj)
            {
                if (currentConfig is null)
                {
                    Host.AtEnd(Reset);
                    currentConfig = new Config([new LogConfig(true, LogLevel.Info, ".*", [ConsoleKey], new HashSet<string>(), safeMode: true)]);
                    RegisterDefaultAppender();
                }

                return currentConfig;
            }
        }

        set
        {
            lock (LockObj)
            {
                if (currentConfig is null)
                {
                    Host.AtEnd(Reset);
                }

                currentConfig = value;
                if (AllAppenders.Count == 0)
                {
                    RegisterDefaultAppender();
                }
            }

            RaiseConfigChanged();
        }
    }

    /// <summary>Whom rules with player ids are compared with.</summary>
    public static string? PlayerId
    {
        get => playerId;
        set => SetPlayerId(value);
    }

    /// <summary>Guards all state of this class. Change handlers may run while it is held.</summary>
    internal static Lock LockObj { get; } = new();

    public LogConfig[] LogConfigs
    {
        get
        {
            lock (LockObj)
            {
                return [.. logConfigs];
            }
        }
    }

    public static void SetPlayerId(string? newPlayerId)
    {
        lock (LockObj)
        {
            playerId = newPlayerId;
        }

        RaiseConfigChanged();
    }

    /// <summary>Adds an appender, or replaces that of the same key. False when the registry is full.</summary>
    public static bool RegisterAppender(string? key, IAppender? appender)
    {
        if (key is null || appender is null)
        {
            return false;
        }

        if (appender is ConsoleAppender && CreateEngineConsoleAppenderIfAvailable() is { } engineConsole)
        {
            engineConsole.WriteMessage(LogLevel.Warn, typeof(Config).FullName!, ConsoleSwappedMessage, null);
            appender = engineConsole;
        }

        key = ToKey(key);
        lock (LockObj)
        {
            if (AllAppenders.Count == MaxAppenders)
            {
                return false;
            }

            var index = IndexOf(key);
            if (index >= 0)
            {
                AllAppenders[index] = (key, appender);
                return true;
            }

            AllAppenders.Add((key, appender));
        }

        RaiseConfigChanged();
        return true;
    }

    public static bool UnRegisterAppender(string? key)
    {
        if (key is null)
        {
            return false;
        }

        lock (LockObj)
        {
            var index = IndexOf(ToKey(key));
            if (index < 0)
            {
                return false;
            }

            AllAppenders.RemoveAt(index);
        }

        RaiseConfigChanged();
        return true;
    }

    /// <summary>Silences every logger, until the next change makes them look again.</summary>
    public static void ClearAppenders()
    {
        lock (LockObj)
        {
            AllAppenders.Clear();
        }
    }

    public static IAppender? GetAppender(int index)
    {
        lock (LockObj)
        {
            return index >= 0 && index < AllAppenders.Count ? AllAppenders[index].Appender : null;
        }
    }

    public static void CompileAppenders(List<IAppender> appenderList)
    {
        lock (LockObj)
        {
            appenderList.AddRange(AllAppenders.Select(entry => entry.Appender));
        }
    }

    /// <summary>One bad rule fails all of them.</summary>
    public static LoadConfigResult Load(IEnumerable<string?>? configLines)
    {
        try
        {
            return new LoadConfigResult(new Config(configLines));
        }
        catch (Exception)
        {
            return new LoadConfigResult(QLoggerLoadError.InvalidFormat);
        }
    }

    public static LoadConfigResult LoadFromFile(string filename)
    {
        try
        {
            if (!File.Exists(filename))
            {
                return new LoadConfigResult(QLoggerLoadError.NotFound);
            }

            var lines = File.ReadAllLines(filename);
            StorageProfiler.RegisterStorageInputTransfer(filename, (ulong)new FileInfo(filename).Length);
            return Load(lines);
        }
        catch (Exception)
        {
            return new LoadConfigResult(QLoggerLoadError.Unknown);
        }
    }

    /// <summary>False when this very rule is there already.</summary>
    public bool AddLogConfig(LogConfig? logConfig)
    {
        lock (LockObj)
        {
            if (logConfig is null || logConfigs.Contains(logConfig))
            {
                return false;
            }

            logConfigs.Add(logConfig);
        }

        RaiseConfigChanged();
        return true;
    }

    public bool RemoveLogConfig(LogConfig? logConfig)
    {
        lock (LockObj)
        {
            if (logConfig is null || !logConfigs.Remove(logConfig))
            {
                return false;
            }
        }

        RaiseConfigChanged();
        return true;
    }

    /// <summary>The appenders that get a logger's lines of a level: bit i stands for the appender at index i.</summary>
    public uint GetAppenders(string? name, LogLevel level)
    {
        if (string.IsNullOrEmpty(name))
        {
            return 0;
        }

        lock (LockObj)
        {
            var mask = 0u;
            foreach (var rule in logConfigs.Where(rule => rule.Concerns(name, level, playerId)))
            {
                var named = MaskOf(rule);
                mask = rule.Enable ? mask | named : mask & ~named;
            }

            return mask;
        }
    }

    // What a game has set does not hold for the next one.
    private static void Reset()
    {
        lock (LockObj)
        {
            currentConfig = null;
            playerId = null;
            AllAppenders.Clear();
        }

        RaiseConfigChanged();
    }

    private static uint MaskOf(LogConfig rule)
    {
        var mask = 0u;
        for (var i = 0; i < AllAppenders.Count; i++)
        {
            if (rule.Names(AllAppenders[i].Key))
            {
                mask |= 1u << i;
            }
        }

        return mask;
    }

    private static string ToKey(string key) => key.ToLowerInvariant().Trim();

    private static int IndexOf(string key) => AllAppenders.FindIndex(entry => entry.Key == key);

    private static void RegisterDefaultAppender() =>
        RegisterAppender(ConsoleKey, CreateEngineConsoleAppenderIfAvailable() ?? new ConsoleAppender());

    private static IAppender? CreateEngineConsoleAppenderIfAvailable() =>
        ReflectionHelper.TryResolve<IAppender>(EngineConsoleAppenderClass, out var appender) ? appender : null;

    private static void RaiseConfigChanged()
    {
        try
        {
            OnConfigChanged?.Invoke();
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e, nameof(OnConfigChanged));
        }
    }
}
