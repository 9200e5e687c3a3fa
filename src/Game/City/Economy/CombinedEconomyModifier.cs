namespace Spirefold;

public sealed partial class CityEconomy
{
    /// <summary>What several effects together make of an amount. Bonuses add up; one effect that silences an item outweighs all others.</summary>
    public readonly record struct CombinedEconomyModifier(float BaseAmount, float Bonus, bool Zero)
    {
        public float Multiplier => 1 + Bonus;

        /// <summary>The modifier with one more effect.</summary>
        public CombinedEconomyModifier Combine(ProtoEconomyModifierType type, float x) => type switch
        {
            ProtoEconomyModifierType.BASE => this with { BaseAmount = BaseAmount + x },
            ProtoEconomyModifierType.BONUS => this with { Bonus = Bonus + x },
            ProtoEconomyModifierType.ZERO => this with { Zero = true },
            _ => this,
        };

        public float Evaluate(float x) => Zero ? 0 : EvaluateNoZero(x);

        public float EvaluateNoZero(float x) => (BaseAmount + x) * Multiplier;
    }
}
