namespace Game.Tests.Minigame;

public sealed class MinigameChoiceTests
{
    [Fact]
    public void EachHostOffersAnotherGameEachDayAndAllVisitorsFindTheSame()
    {
        var choices = Enumerable.Range(0, 1200).Select(static day =>
        {
            // The upper half of an id doesn't count.
            var seed = MinigamePachinko.GetSeed(day, 0x5_0000_03E8);
            Assert.Equal(day + 1000, seed);
            return (Game: MinigamePachinko.GetMinigameForPlayer(seed), Currencies: MinigamePachinko.GetCurrenciesForPlayer(seed));
        }).ToArray();

        Assert.All(choices, static choice => Assert.NotEqual(choice.Currencies[0], choice.Currencies[1]));
        Assert.All(choices.CountBy(static choice => choice.Game), static game => Assert.InRange(game.Value, 500, 700));
        Assert.All(choices.CountBy(static choice => (choice.Game, choice.Currencies[0])), static pair => Assert.InRange(pair.Value, 60, 140));

        // Who changed these would send guests of one host to different games.
        Assert.Equal(("PachinkoVisit", "Coin", "EPPink"), (choices[700].Game, choices[700].Currencies[0], choices[700].Currencies[1]));
    }
}
