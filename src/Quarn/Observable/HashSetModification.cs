namespace Spirefold;

public enum HashSetModification
{
    Add = 0,
    AddRange = 1,
    Remove = 2,
    RemoveRange = 3,
    Clear = 4,
    ItemModified = 5,
}
