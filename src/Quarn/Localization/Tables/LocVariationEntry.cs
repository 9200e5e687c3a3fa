/*
 * Compares one form's attributes with the requested ones by position and sums the distance by
 * which LocString.GetBestVariation ranks the forms.
 */
namespace Quarn.Content.QLocalization;

/// <summary>A form of a text for one combination of inserted values.</summary>
public readonly record struct LocVariationEntry(LocStringAttributes[] Attributes, int StringValue)
{
    /// <summary>
    /// The distance counts only on true. A form vague on article and gender gets 33, then 65 | 8 =
    /// 73.
    /// </summary>
    internal bool Matches(ReadOnlySpan<LocStringAttributes> requested, bool ignoreCase, out int distance)
    {
        distance = 0;
        if (Attributes.Length != requested.Length)
        {
            return false;
        }

        for (var i = 0; i < requested.Length; i++)
        {
            if (!requested[i].Matches(Attributes[i], ignoreCase, ref distance))
            {
                return false;
            }
        }

        return true;
    }
}
