/*
 * Holds one factory in a static field, which the getter fills on first use and Dispose empties, so
 * that the next read makes a new default one.
 */
namespace Quarn.Core.QLogger;

/// <summary>The process-wide factory. To replace it, set another before the first logger is made.</summary>
public static class LoggerFactory
{
    private const string ReplacedMessage = "Attempting to set new LoggerFactory.Instance while one already exists";

    private static LoggerFactoryBase? instance;

    public static LoggerFactoryBase Instance
    {
        get => instance ??= new LoggerFactoryQLogger();
        set
        {
            if (instance is { } old)
            {
                // Logged through the old factory and the new one, so that both logs tell of the
                // change.
                old.ForType(typeof(LoggerFactory)).Error(ReplacedMessage);
                value.ForType(typeof(LoggerFactory)).Error(ReplacedMessage);
            }

            instance = value;
        }
    }

    public static void Dispose()
    {
        instance?.Dispose();
        instance = null;
    }
}
