using Quarn.RandomNumberGeneration;

namespace Spirefold;

/// <remarks>Offered to other programs: the game doesn't use it.</remarks>
public static class DeckOfCards
{
    /// <summary>The index of a kind of card, as likely as there are cards of it; -1 when there is none at all.</summary>
    public static int PickIndex(IRandomNumberGenerator rand, IEnumerable<int> cardsList)
    {
        var counts = cardsList.ToList();
        var card = rand.Range(0, counts.Sum());
        for (var index = 0; index < counts.Count; index++)
        {
            if (card < counts[index])
            {
                return index;
            }

            card -= counts[index];
        }

        return -1;
    }
}
