namespace Quarn.Core.QLogger;

/// <summary>Makes loggers, by name or by the class that logs.</summary>
public abstract class LoggerFactoryBase : DisposableBase
{
    public abstract LoggerBase ForName(string name);

    public LoggerBase ForType(Type t) => ForName(t.FullName ?? t.Name);

    public LoggerBase ForType<T>() => ForType(typeof(T));

    protected override void Dispose(bool disposing) { }
}
