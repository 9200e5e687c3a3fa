/*
 * Says what kind of reward a ProtoGrantEntry gives; an unset value means Grant, not None.
 */
namespace Spirefold;

public enum ProtoGrantItemType
{
    Grant = 0,
    Currency = 1,
    Building = 2,
    LootTableDrop = 3,
    SubDivision = 4,
    Flag = 5,
    LootPack = 6,
    CurrencyPercentWallet = 7,
    HeroCitizen = 8,
    None = 9,
    Feature = 10,
    BuildingXp = 11,
    BuildingOnBoard = 12,
}
