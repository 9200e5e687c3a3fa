namespace Spirefold.Engine;

public enum ValueTest
{
    Equal,
    NotEqual,
    Greater,
    Less,
}
