using System.Globalization;

namespace Spirefold.Authoring.Play;

/// <summary>What a session was like for the player: a session without anything new, or with a full purse at its end, is a dull one.</summary>
internal sealed class PlaySession(TimeSpan begin)
{
    public const string Header = "session      minutes  new  longest wait  choices  coins left   of purse   coins/h  gems  stored    score  next goal";

    private TimeSpan lastNews = begin;

    public TimeSpan Begin { get; } = begin;

    public TimeSpan End { get; private set; } = begin;

    /// <summary>What the player had never seen or reached before.</summary>
    public List<string> News { get; } = [];

    /// <summary>The longest time without anything new.</summary>
    public TimeSpan LongestWait { get; private set; }

    /// <summary>Purchases that had a rival: the purse would have paid the one or the other, not both.</summary>
    public int Choices { get; set; }

    public int CoinsLeft { get; private set; }

    public int Purse { get; private set; }

    public int CoinsPerHour { get; private set; }

    public int GemsLeft { get; private set; }

    /// <summary>Buildings that wait for a place.</summary>
    public int Stored { get; private set; }

    public int CityScore { get; private set; }

    /// <summary>Completed so far.</summary>
    public int Projects { get; private set; }

    public int Parcels { get; private set; }

    /// <summary>What the player will reach next, and what it takes.</summary>
    public PlayGoal? Goal { get; private set; }

    public void Add(string news, TimeSpan now)
    {
        News.Add(news);
        Wait(now);
        lastNews = now;
    }

    public void Close(TimeSpan now, PlayerBlob blob, float coinsPerHour, PlayGoal? goal)
    {
        Wait(now);
        var coins = blob.Wallet.GetCurrency(Currencies.Coin);
        (End, CoinsLeft, Purse) = (now, coins.GetAmount(), coins.GetMaxAmount() ?? 0);
        (CoinsPerHour, GemsLeft, CityScore, Goal) = ((int)coinsPerHour, blob.Wallet.GetCurrency(Currencies.Cash).GetAmount(), blob.CityScore.Value, goal);
        Stored = blob.BuildingStorage.GetEntryCount();
        (Projects, Parcels) = (blob.ProjectScheduleProgress.Values.Sum(), blob.Cities[Land.HomeCity].UnlockedSubdivisions.Count);
    }

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{Begin,-12:d\\.hh\\:mm} {(End - Begin).TotalMinutes,6:0} {News.Count,5} {LongestWait.TotalMinutes,10:0.0}    {Choices,6} {CoinsLeft,12:N0} {(float)CoinsLeft / Math.Max(1, Purse),8:P0} {CoinsPerHour,11:N0} {GemsLeft,5} {Stored,7} {CityScore,8:N0}  {Goal}: {string.Join(", ", News)}");

    private void Wait(TimeSpan now) => LongestWait = now - lastNews > LongestWait ? now - lastNews : LongestWait;
}

/// <summary>Something to look forward to.</summary>
/// <param name="Needs">What it still takes: points or score.</param>
internal sealed record PlayGoal(string What, double Hours, string Needs)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{What} in {Hours:0.0} h ({Needs})");
}
