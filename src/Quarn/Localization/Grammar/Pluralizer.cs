namespace Quarn.Content.QLocalization;

/// <summary>Which form a language uses for a count. The sign never matters.</summary>
public sealed class Pluralizer(Func<long, Plural> forIntegral, Func<decimal, Plural>? forFractional = null)
{
    public Plural ForDecimal(decimal count)
    {
        var size = Math.Abs(count);
        if (decimal.IsInteger(size))
        {
            // The last digits decide in every language.
            return forIntegral((long)(size > long.MaxValue ? size % 10_000 : size));
        }

        return forFractional is null ? Plural.Plural : forFractional(size);
    }
}
