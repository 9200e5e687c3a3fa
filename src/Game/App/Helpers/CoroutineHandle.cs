using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>One routine at a time: a new one ends the one before.</summary>
public sealed class CoroutineHandle
{
    private Routine? routine;

    public bool Running => routine?.IsRunning == true;

    public void Start(IEnumerator steps, Component host)
    {
        Stop();
        routine = host.StartRoutine(steps);
    }

    public void Stop()
    {
        routine?.Stop();
        routine = null;
    }
}
