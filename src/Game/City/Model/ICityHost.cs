using System.Globalization;

namespace Spirefold;

/// <summary>What the model of a city needs of the game around it. Rules need the first three; the rest is for those who watch.</summary>
public interface ICityHost
{
    /// <summary>The player at this device, also while another one's city is shown.</summary>
    PlayerBlob LocalBlob { get; }

    ITimeContext Time { get; }

    Task<CommitResult> CommitAsync(Transaction transaction);

    /// <summary>What is committed now waits, and may find another city than it was made for.</summary>
    bool IsCommitting => false;

    /// <summary>By which counts of what players do are told apart.</summary>
    string CityScoreText => LocalBlob.CityScore.Value.ToString(CultureInfo.InvariantCulture);

    Task SynchronizeAsync() => Task.CompletedTask;

    /// <summary>How many characters of this week's log of visits there are; null when it can't be read.</summary>
    Task<int?> GetVisitLogLengthAsync(string cityId) => Task.FromResult<int?>(null);

    /// <summary>Lets those who share the player's contest know that the score changed.</summary>
    Task TellScoreChangedAsync() => Task.CompletedTask;

    /// <summary>Calls once after that much game time.</summary>
    void After(TimeSpan delay, Action action)
    {
    }

    void ClearRoutes()
    {
    }

    /// <summary>Empties the streets; what was earned and not banked is lost.</summary>
    void ResetSimulation()
    {
    }

    void RestartBuilding(TileCoordinates coord)
    {
    }

    /// <summary>Commits what cars and citizens have earned so far.</summary>
    void CollectAccumulatedGold()
    {
    }

    void SpawnNewHeroes()
    {
    }

    void NewHeroAdded(CitizenData hero)
    {
    }

    void HeroUpdated(CitizenData hero)
    {
    }

    void PlayRegionMusic()
    {
    }

    void PlaySound(RecordName<ProtoSound> sound)
    {
    }

    /// <summary>Sparks over a park that rises.</summary>
    void ShowUpgradeEffect(TileCoordinates origin, Footprint footprint)
    {
    }

    /// <summary>Id of a colouring for a new building of that kind; null for its own colours.</summary>
    string? PickPalette(ZoneType zone, int subType) => null;

    void LookAt(TileCoordinates coord, float seconds)
    {
    }

    /// <summary>Shows what waits for a player who comes home: a message, an invitation, a contest's end.</summary>
    void WelcomePlayer(CityData city)
    {
    }

    /// <summary>Lets what the city earned meanwhile fly to its counters.</summary>
    Task ShowIncomeAsync(Dictionary<string, int> earned) => Task.CompletedTask;

    /// <summary>Lets the player collect what the city earned meanwhile. False when nobody can ask.</summary>
    bool OfferOfflineCoins(string cityId) => false;
}
