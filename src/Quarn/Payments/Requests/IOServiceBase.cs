using Quarn.Core.Util;

namespace Quarn.Payments.IAP.Impl;

/// <summary>Keeps texts under ids. Nothing throws: what fails is logged.</summary>
public abstract class IOServiceBase : IDisposable
{
    public virtual void Dispose()
    {
    }

    /// <summary>True when it was written.</summary>
    public abstract bool SaveString(string id, string obj, string extensionName);

    public abstract bool Exists(string id, string extensionName);

    public abstract void Delete(string id, string extensionName);

    public abstract Result<string, ErrorInfo> LoadString(string id, string extensionName);

    /// <summary>Where the text lies.</summary>
    public abstract string GenerateStorageId(string id, string extensionName);

    protected static Result<string, ErrorInfo> Failed(string message, Exception? exception)
    {
        Core.QLogger.Log<IOServiceBase>.Error(exception, message);
        return Result<string, ErrorInfo>.Error(new ErrorInfo(null, message, null, exception), message, null, exception);
    }
}
