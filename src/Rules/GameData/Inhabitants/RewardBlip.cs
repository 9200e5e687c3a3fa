namespace Spirefold;

public enum RewardBlip
{
    None = 0,
    Self = 1,
    Building = 2,
}
