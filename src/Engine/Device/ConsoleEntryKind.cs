namespace Spirefold.Engine;

public enum ConsoleEntryKind
{
    Error = 0,
    Assertion = 1,
    Warning = 2,
    Plain = 3,
    Exception = 4,
}
