/*
 * Names failure reasons with explicit values; a default value reads as Unknown.
 */
namespace Quarn.Authentication;

public enum ImpersonateError
{
    Unknown = 0,
    InvalidEmailAddress = 1,
    Preconditions = 2,
}
