namespace Spirefold;

/// <summary>A binder that takes its time. A queue waits for it.</summary>
public interface IAsynchronousBinder
{
    bool IsBindComplete();
}
