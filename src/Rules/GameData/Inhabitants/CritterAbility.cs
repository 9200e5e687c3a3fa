namespace Spirefold;

[Flags]
public enum CritterAbility
{
    CanFly = 1,
}
