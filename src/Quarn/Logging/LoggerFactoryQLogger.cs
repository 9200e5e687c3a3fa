namespace Quarn.Core.QLogger;

/// <summary>Loggers that follow the log rules. Each call makes a new one.</summary>
public class LoggerFactoryQLogger : LoggerFactoryBase
{
    public override LoggerBase ForName(string name) => new Logger(name);
}
