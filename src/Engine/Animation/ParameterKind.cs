namespace Spirefold.Engine;

public enum ParameterKind
{
    Float,
    Int,
    Bool,

    /// <summary>Set until a transition takes it.</summary>
    Trigger,
}
