/*
 * Values for ProtoAreaOfEffect.Type, which its Area and Test ignore.
 */
namespace Spirefold;

public enum ProtoAreaOfEffectType
{
    NORMAL = 0,
    ROADS = 1,
}
