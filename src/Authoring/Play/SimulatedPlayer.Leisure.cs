namespace Spirefold.Authoring.Play;

// What the player does beside building: he shops, plays, visits the neighbour and sends heroes to work.
internal sealed partial class SimulatedPlayer
{
    private const int BallsWin = 30;
    private const int HeroesAnHour = 2;

    /// <summary>Taps on the button that buys missing points, for which a player has the patience.</summary>
    private const int MostRushes = 40;

    private static readonly TimeSpan BetweenAnimals = TimeSpan.FromMinutes(5);

    /// <summary>In the middle: they come when they like.</summary>
    private static readonly TimeSpan BetweenBalloons = TimeSpan.FromSeconds(225);
    private static readonly TimeSpan Outing = TimeSpan.FromSeconds(15);
    private static readonly TimeSpan DropBalls = TimeSpan.FromSeconds(45);

    /// <summary>A price that matters: so many hours of the city's work.</summary>
    private const float Dear = 0.15f;

    /// <summary>With the street that they stand by.</summary>
    private const int TilesForSmallHouses = 2 * Store.SmallHousesInCrate;

    private readonly HashSet<string> known = [];
    private DateTimeOffset lastAnimal = Start;
    private DateTimeOffset lastBalloon = Start;

    /// <summary>Apart from the choices of the builder, which stay the same whatever is played.</summary>
    private readonly Random luck;

    /// <summary>Writes down what the player sees for the first time, and what he looks forward to.</summary>
    private void Observe(PlaySession session)
    {
        string[] reached =
        [
            .. Blob.DiscoveredIds.Where(static id => id.StartsWith("Building", StringComparison.Ordinal)),
            .. Blob.Cities[Land.HomeCity].UnlockedSubdivisions,
            .. Blob.ProjectScheduleProgress.SelectMany(static p => Enumerable.Range(1, p.Value).Select(n => $"{p.Key}_{n:00}")),
            .. Enumerable.Range(1, Blob.PopulationMilestoneIndex.Value).Select(static n => $"rank_{n:00}"),

            // Seasons take turns, and their rewards come again.
            .. Blob.BattlePassSeasonData.TierFlags.Keys.Select(tier => $"{tier} {(Blob.BattlePassSeasonData.SeasonStartTime.Value - Start).Days}"),
            .. Blob.Citizens.Select(static c => c.Id!.Split('_')[0]),
        ];
        foreach (var news in reached.Where(known.Add))
        {
            session.Add(news, Age);
        }

        session.Close(Age, Blob, city.CityEconomy.Rates.GetValueOrDefault(Currencies.Coin), FindGoal());
    }

    /// <summary>The next project or land, by how the city earns and grew in the last day.</summary>
    private PlayGoal? FindGoal()
    {
        var yesterday = Diary.Entries.Values.LastOrDefault(e => e.After < Age - TimeSpan.FromDays(1));
        var growth = (Blob.CityScore.Value - yesterday.CityScore) / Math.Max(0.5, (Age - yesterday.After).TotalHours);
        double HoursOfGrowth(int score) => Math.Max(0, score - Blob.CityScore.Value) / Math.Max(1, growth);

        var projects = city.ProjectMonitoringSystem.Projects.Values
            .Where(p => p.Project is not null && p.State != ProjectMonitoringSystem.ProjectScheduleState.LOCKED)
            .Select(p =>
            {
                var points = Math.Max(0, p.Project!.Points - p.Current) / Math.Max(0.5, city.CityEconomy.Rates.GetValueOrDefault(p.ItemId!));
                var score = HoursOfGrowth(p.Project.CityScore);
                return new PlayGoal(p.Project.id, Math.Max(points, score), points > score ? "points" : "score");
            });
        var land = database.EnumerateDataByType<ProtoSubdivision>()
            .Where(s => s.LandType == SubdivisionType.LockedCityScore && !Blob.Cities[Land.HomeCity].UnlockedSubdivisions.Contains(s.id))
            .Select(s => new PlayGoal(s.id, HoursOfGrowth(s.UnlockAmount), "score"));
        return projects.Concat(land).MinBy(static g => g.Hours);
    }

    /// <summary>Counts a choice when two dear things can be paid, but not both.</summary>
    private void Weigh(string[] merges)
    {
        var coins = Blob.Wallet.GetCurrency(Currencies.Coin).GetAmount();
        var least = Dear * city.CityEconomy.Rates.GetValueOrDefault(Currencies.Coin);
        var dear = merges.Select(id => (long)MergeTiles.GetMergeCost(database, Blob, id, 2)).Concat(OffersFor(Currencies.Coin).Select(static o => o.CostCurrencyAmount)).Where(p => p >= least && p <= coins).Order().ToArray();
        if (dear.Length >= 2 && dear[0] + dear[^1] > coins)
        {
            Diary.Sessions[^1].Choices++;
        }
    }

    private IEnumerable<ProtoStoreEntry> OffersFor(string currency) => database.EnumerateDataByType<ProtoStoreEntry>().Where(e =>
        e.CostCase == ProtoStoreEntry.CostOneofCase.Currency
        && e.CostCurrencyId == currency
        && e.Section != ProtoStoreEntry.SectionType.Coins
        && city.FeatureMonitoringSystem.IsFeatureUnlocked(e.Feature)
        && StoreOffers.FitsPurse(e, Blob)
        && Now >= Blob.StoreEntryCooldowns.GetValueOrDefault(e.id) + e.Cooldown);

    /// <summary>Gems go into the season's pass first, then into the dearest crate; coins into whatever they pay.</summary>
    private bool Shop()
    {
        var pass = OffersFor(Currencies.Cash).FirstOrDefault(static e => e.Section == ProtoStoreEntry.SectionType.None);
        var crates = StoreOffers.ChooseCrates(OffersFor(Currencies.Cash).Where(static e => e.Section == ProtoStoreEntry.SectionType.LootPacks), Blob, city.CityEconomy.Rates.GetValueOrDefault(Currencies.Coin));
        var wantsPass = pass is not null && !BattlePassSeasonHelper.IsPremiumPurchased(Blob);
        var hasSeason = BattlePassSeasonHelper.FindPlayerActiveSeason(database, Now, Blob) is not null;
        var wanted = wantsPass ? (hasSeason ? pass : null) : crates.MaxBy(static e => e.CostCurrencyAmount);
        if (Buy(wanted))
        {
            return true;
        }

        // Who hasn't found a place for the last one buys no more, and merges.
        if (Blob.BuildingStorage.GetEntryGroups().Any(g => database.GetDataByTypeAndId<ProtoBuilding>(g.BuildingId!)!.CityScore >= Balance.CityScore(7)))
        {
            return false;
        }

        // Small houses for land that waits for them; else he saves for the dearest crate that a day's work pays.
        var hasLand = Blob.BuildingStorage.GetEntryCount() == 0 && Board.Empty.Count(Board.Land.IsUnlocked) >= TilesForSmallHouses;
        var daysWork = 24 * city.CityEconomy.Rates.GetValueOrDefault(Currencies.Coin);
        var building = OffersFor(Currencies.Coin)
            .Where(e => e.GetLootPack() == Store.SmallHouses ? hasLand : !hasLand && e.CostCurrencyAmount <= daysWork)
            .MaxBy(static e => e.CostCurrencyAmount);
        if (building is null)
        {
            return false;
        }

        // Grown pairs are merged first; the crate brings the next ones.
        var merges = FindPayableMerges();
        Weigh(merges);
        var dearest = merges is [.., var pair] ? MergeTiles.GetMergeCost(database, Blob, pair, 2) : 0;
        return Blob.Wallet.GetCurrency(Currencies.Coin).GetAmount() - building.CostCurrencyAmount >= dearest && Buy(building);
    }

    private bool CanPay(ProtoStoreEntry offer) => Blob.Wallet.GetCurrency(offer.CostCurrencyId!).CanDeduct(offer.CostCurrencyAmount);

    private bool Buy(ProtoStoreEntry? offer) => offer is not null && CanPay(offer) && device.Do(new PurchaseStoreEntry(Now, offer.id, null));

    private bool RushProject()
    {
        if (!city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.RushProject))
        {
            return false;
        }

        var missing = city.ProjectMonitoringSystem.Projects.Values.FirstOrDefault(p =>
            p is { Project: not null, MeetsCityScoreRequirement: true, MeetsPointsRequirement: false, State: not ProjectMonitoringSystem.ProjectScheduleState.LOCKED });
        for (var i = 0; i < MostRushes && missing is { MeetsPointsRequirement: false }; i++)
        {
            device.Do(new RushProject(missing.Schedule.id, missing.Project!.id, Now));
        }

        return missing is not null;
    }

    /// <summary>The neighbour's game is a part of the visit.</summary>
    private bool Visit() =>
        city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.Visits)
        && IsReady(Minigames.Neighbour)
        && device.Do(new VisitCity(2, Land.HomeCity, Now))
        && Win(Minigames.Neighbour, host: 2, [.. MinigamePachinkoSimulation.CurrencyOrder.OrderBy(_ => luck.Next()).Take(2)]);

    private bool PlayGame() =>
        Board.Data!.Values.Any(static t => t.Id!.StartsWith("BuildingStadiumSoccer", StringComparison.Ordinal)) && IsReady(Minigames.Home) && Win(Minigames.Home, host: 0, Currencies.Coin, "EPGreen");

    private bool IsReady(string game) =>
        Now >= Blob.LastMinigameTimes.GetValueOrDefault(game) + TimeSpan.FromSeconds(database.GetDataByTypeAndId<ProtoMinigame>(game)!.CooldownSeconds);

    /// <summary>As many as some fair drops win. What no project can use is paid in coins.</summary>
    private bool Win(string game, long host, params string[] kinds)
    {
        var coin = (Blob.Wallet.GetCurrency(Currencies.Coin).GetMaxAmount() ?? 0) / 1000;
        MinigameResult[] results =
        [
            .. kinds.Select(id => city.ProjectMonitoringSystem.CountUseless(id, 1) == 0 ? id : Currencies.Coin).GroupBy(static id => id)
                .Select(g => new MinigameResult { id = g.Key, amount = luck.Next(BallsWin / 3, BallsWin) * (g.Key == Currencies.Coin ? coin * g.Count() : 1) }),
        ];
        return device.Do(new SetMinigameResult(host, Land.HomeCity, game, results))
            && device.Do(new AcknowledgeMinigameResult(Land.HomeCity, game, Now))
            && device.Do(new SetMinigameLastPlayTime(game, Now));
    }

    private bool SendHero()
    {
        if (Blob.Citizens.Count == 0 || !city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.Inspect)
            || Blob.HeroActionTimeList.Count(t => t > Now - TimeSpan.FromHours(1)) >= HeroesAnHour)
        {
            return false;
        }

        var hero = Blob.Citizens[luck.Next(Blob.Citizens.Count)];
        var first = hero.Id!.Split('_')[0];
        var action = Heroes.ActionOf(first, luck.Next(Math.Min(hero.Level + 1, 4)) + 1);

        // Each offer uses up the oldest time of work.
        return (Blob.HeroActionTimeList.Count < HeroesAnHour || device.Do(new ReadyHero(hero.Id)))
            && device.Do(new ExecuteCitizenAction(hero.Id, action, hero.Number, 0, Now))
            && device.Do(new CollectCitizenAction(Blob.CitizenActions[^1].ActionNumber, Now));
    }

    /// <summary>All animals move into the same park.</summary>
    private bool MeetAnimal()
    {
        var parks = database.EnumerateDataByType<ProtoBuilding>().Where(static b => b.Park).Select(b => Board.GetTilesById(b.id)?.FirstOrDefault() ?? 0).Where(static i => i != 0).ToArray();
        if (parks.Length == 0 || !city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.Critters) || Now < lastAnimal + BetweenAnimals)
        {
            return false;
        }

        lastAnimal = Now;
        var animals = database.EnumerateDataByType<ProtoCritter>().Where(static c => c.Xp > 0).ToArray();
        Plan.AddCritterXP(new TileCoordinates(parks[^1]), animals[luck.Next(animals.Length / 2)], updateCritterVisual: false);
        return true;
    }

    private bool TapBalloon()
    {
        if (!city.FeatureMonitoringSystem.IsFeatureUnlocked(ProtoFeature.Balloons) || Now < lastBalloon + BetweenBalloons)
        {
            return false;
        }

        lastBalloon = Now;
        var balloon = database.EnumerateDataByType<ProtoCritter>().Single(static c => c.CritterType == CritterType.Balloon);
        var coins = new CurrencyPair { Id = Currencies.Coin, Amount = (int)HotAirBalloon.DrawLoad(balloon, city.CityEconomy) };
        return device.Do(new CollectCityCurrency(Land.HomeCity, CollectCityCurrency.CollectReason.BALLOON_TAP, [coins], Now));
    }

    /// <summary>Parks and the stadium grow by what they have seen.</summary>
    private bool Grow()
    {
        var (index, grown) = Board.Data!.FirstOrDefault(t => t.Value is { Xp: > 0, Offset: TileReference.O }
            && database.GetDataByTypeAndId<ProtoBuilding>(t.Value.Id!)!.ConstructionData is { UpgradeXp: > 0 and var needed } && t.Value.Xp >= needed);
        var place = new TileCoordinates(index);
        return grown is not null && device.Do(new UpgradeBuilding(Land.HomeCity, place.x, place.y, Now));
    }
}
