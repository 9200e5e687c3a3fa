/*
 * Holds the one kind of override that ExperimentOverrides applies.
 */
namespace Spirefold;

public enum OverrideType
{
    OverrideIdWithValue = 0,
}
