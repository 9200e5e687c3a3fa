namespace Spirefold;

public enum ListModification
{
    Set = 0,
    Add = 1,
    AddRange = 2,
    Insert = 3,
    Remove = 4,
    Clear = 5,
    ItemModified = 6,
}
