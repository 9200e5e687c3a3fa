/*
 * Starts a routine on the engine and hands back its handle; EngineTaskRunnerComponent implements
 * it.
 */
using System.Collections;
using Spirefold.Engine;

namespace Quarn.Core.Tasks;

public interface IEngineTaskRunner
{
    Routine RunCoroutine(IEnumerator coroutine);
}
