/*
 * Names failure reasons with explicit values; a default value reads as Unknown.
 */
namespace Quarn.Authentication;

public enum LogoutError
{
    Unknown = 0,
    Preconditions = 1,
    NotLoggedIn = 2,
}
