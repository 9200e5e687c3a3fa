namespace Quarn.Core.CustomCoroutines;

/// <summary>Makes routines able to wait for values of another system.</summary>
public interface ICoroutineAdapter
{
    /// <summary>Null for a value that is none of its own.</summary>
    ICoroutineWait? Convert(object? obj);
}
