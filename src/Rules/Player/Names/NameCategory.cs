/*
 * Tells which kind of name ChangeNameHelper.ValidateName was asked about.
 */
namespace Spirefold;

public enum NameCategory
{
    PlayerName = 0,
}
