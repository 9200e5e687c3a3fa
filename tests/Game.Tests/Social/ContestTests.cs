/*
 * Checks the social features one by one: the ranking of a contest, the scores of computer-run
 * residents, the queue that fetches players in groups, the marks around rude words in chat, and
 * the place of the game's own messages in a conversation. The tests share only the clock and are
 * otherwise independent, with expected values that follow from the small inputs given in them.
 */
namespace Game.Tests.Social;

public sealed class ContestTests
{
    private static readonly ITimeContext Time = new DefaultTimeContext();

    [Fact]
    public void EqualScoresShareARank()
    {
        var contest = new Contest(Time);
        var updates = 0;
        contest.OnContestUpdated += () => updates++;
        foreach (var (player, score) in new[] { (4L, 3), (2L, 4), (1L, 10), (3L, 7), (2L, 10), (2L, 10) })
        {
            contest.UpdatePlayer(player, score);
        }

        // The last scores are 10, 10, 7 and 3 for players 1 to 4. Two share rank 1, so the next
        // has 3, and player 5, who has no score, comes after all four.
        Assert.Equal([1, 1, 3, 4, 5], new long[] { 1, 2, 3, 4, 5 }.Select(contest.GetRank));
        Assert.Equal([1, 2, 3, 4], contest.Standings);
        // Six calls but five updates, because the last repeats player 2's score of 10 and changes
        // nothing.
        Assert.Equal(5, updates);
    }

    /// <summary>What somebody has won never gets less, and a contest that is over has one result.</summary>
    [Fact]
    public void ResidentsGoOnWinningUntilTheContestEnds()
    {
        var elvary = new ProtoNpcCity { PlayerId = 200, GamesInContest = 16 };
        var contest = AcknowledgeContest.GetContestNum(Time.UtcNow);
        // The time left minus the whole duration leads back to the beginning of the current
        // contest, and one second more makes sure to be inside it.
        var begin = Time.UtcNow.AddSeconds(AcknowledgeContest.GetSecondsRemaining(Time.UtcNow) - AcknowledgeContest.bucketDuration + 1);
        int[] scores = [.. Enumerable.Range(0, 72).Select(hour => LocalResidents.GetScore(elvary, contest, begin.AddHours(hour)))];
        Assert.Equal(scores.Order(), scores);
        // Sixteen games allow at most 17 different totals, the one before the first win included.
        Assert.InRange(scores.Distinct().Count(), 10, 17);
        var result = LocalResidents.GetScore(elvary, contest, begin.AddDays(3));
        Assert.InRange(result, scores[^1], 16 * 110);
        // Three and twelve days after the beginning give the same score, so time no longer counts
        // once the contest is over.
        Assert.Equal(result, LocalResidents.GetScore(elvary, contest, begin.AddDays(12)));
    }

    /// <summary>One whom the service leaves out holds up nobody, and isn't asked for for ever.</summary>
    [Fact]
    public void PlayersAreFetchedFiveAtATime()
    {
        const long Unknown = 3;
        var queue = new PullQueue();
        Assert.All(Enumerable.Range(1, 12), player => Assert.True(queue.Add(player)));
        Assert.False(queue.Add(7));
        var passes = new List<int>();
        while (!queue.IsEmpty)
        {
            var players = queue.Next();
            passes.Add(players.Length);
            foreach (var player in players)
            {
                if (player == Unknown)
                {
                    queue.Postpone(player);
                }
                else
                {
                    queue.Know(player);
                }
            }
        }

        // The third pass holds the two players left of twelve and the postponed one. Postponed a
        // second time, that one isn't queued again and counts as known, which makes 12 below.
        Assert.Equal([5, 5, 3], passes);
        Assert.Equal(12, queue.CountKnown);
        queue.AddAllAgain(except: 1);
        Assert.Equal((1, 5), (queue.CountKnown, queue.Next().Length));
    }

    [Theory]
    [InlineData("a <profanity>bad</profanity> b", "a bad b", "a *** b")]
    [InlineData("<profanity>x<profanity>bad</profanity>", "<profanity>xbad", "<profanity>x***")]
    [InlineData("</profanity> before <profanity>", "</profanity> before <profanity>", "</profanity> before <profanity>")]
    public void MarksOfRudeWordsGo(string text, string shown, string hidden)
    {
        // A closing mark pairs with the nearest opening one before it, and marks without a partner
        // stay in the text.
        Assert.Equal(shown, ChatManager.ParseConversationProfanity(text, null));
        Assert.Equal(hidden, ChatManager.ParseConversationProfanity(text, null, hides: true));
    }

    [Theory]
    [InlineData(0, "new a b c")]
    [InlineData(5, "a new b c")]
    [InlineData(9, "a b c new")]
    public void AMessageOfTheGameStandsWhereItsTimeBelongs(int minute, string expected)
    {
        var messages = new ObservableList<ChatMessage>([Say("a", 1), Say("b", 6), Say("c", 8)]);
        // Injected twice but expected once, so the repetition must be recognised. With times 1, 6
        // and 8 in the list, minute 5 belongs after the first.
        messages.TryInjectMessage(Say("new", minute));
        messages.TryInjectMessage(Say("new", minute));
        Assert.Equal(expected, string.Join(' ', messages.Select(static m => m.Text)));

        static ChatMessage Say(string text, int minute) =>
            new() { Text = text, CreationTime = DateTimeOffset.UnixEpoch.AddMinutes(minute), Metadata = new Dictionary<string, object?>() };
    }
}
