/*
 * Exposes a Coroutines object, on which callers can begin their routines.
 */
namespace Quarn.Core.CustomCoroutines;

public interface ICoroutinesPackage
{
    Coroutines Coroutines { get; }
}
