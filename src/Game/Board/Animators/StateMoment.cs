using Spirefold.Engine;

namespace Spirefold;

/// <summary>When the behaviour of an animator's state acts.</summary>
public enum StateMoment
{
    OnEnter = 0,
    OnExit = 1,
    AfterDelay = 2,
}
