namespace Spirefold;

public enum DictionaryModification
{
    Set = 0,
    Add = 1,
    Remove = 2,
    Clear = 3,
    AddRange = 4,
    ReplaceRange = 5,
    KeyModified = 6,
    ValueModified = 7,
}
