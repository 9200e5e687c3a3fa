/*
 * Ranks devices by number, lowest first, because callers compare and decrement levels;
 * DPL_UnAssigned marks none.
 */
namespace Spirefold;

public static class KvPerformanceManager
{
    public enum DevicePerformanceLevel
    {
        DPL_Lowest = 0,
        DPL_Low = 1,
        DPL_LowMediumHybrid = 2,
        DPL_Medium = 3,
        DPL_High = 4,
        DPL_UnAssigned = 5,
    }
}
