namespace Quarn.Core.Util;

/// <summary>Why stored or received data could not be read.</summary>
public enum DeserializationError
{
    NoError = 1,
    InvalidFormat = -1,
    WrongVersion = -2,
}
