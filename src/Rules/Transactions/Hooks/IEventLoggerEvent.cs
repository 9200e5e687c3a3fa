namespace TransactionSystem.Hooks;

/// <summary>Something that is logged as JSON, for programs to read.</summary>
public interface IEventLoggerEvent
{
    object GetEventLogData();

    string GetEventLogType();
}
