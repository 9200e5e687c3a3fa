/*
 * Changes a player's state as a list of grant entries tells it to, and reports what was given.
 * ApplyToPlayer sorts each entry by its kind: nested grants and loot tables expand into further
 * entries that come back through ApplyToPlayer, None and Feature are skipped, and the rest goes to
 * Apply, which picks the method for the kind. They write to the player in the context and fill one
 * shared result list, where a null result adds nothing. GetGrantEntriesByGrantType only searches
 * grants, and IsFeatureUnlocked uses it to derive features from the player's progress.
 */
using Quarn.Core.QLogger;
using Result = Spirefold.ProtoGrantResult;

namespace Spirefold;

/// <summary>
/// Gives the player what game data promises. An entry that can't be granted is logged and gives nothing; the others of the
/// same list still count.
/// </summary>
public static class GrantHelper
{
    private static readonly LoggerBase Log = LoggerFactory.Instance.ForType(typeof(GrantHelper));

    /// <summary>
    /// Results stand in the order of the entries. One entry may add none, as after a failure, or
    /// several, when it is a nested grant or a loot table.
    /// </summary>
    public static List<Result> ApplyToPlayer(GrantContext context, IEnumerable<ProtoGrantEntry> grantItems)
    {
        var results = new List<Result>();
        foreach (var item in grantItems)
        {
            ApplyToPlayer(context, item, results);
        }

        return results;
    }

    /// <summary>
    /// The caller's list is handed down through ApplyNested and RollLoot, so whatever nested
    /// entries bring ends up in it too, at any depth.
    /// </summary>
    public static void ApplyToPlayer(GrantContext context, ProtoGrantEntry grant, List<Result> results)
    {
        Log.InfoParams(
            "ApplyingToPlayer {0} {1} [Quantity:{2} IsPaid:{3} IgnoreCap:{4}]",
            [grant.GrantType, grant.Id, grant.Amount, context.PaidCurrency, context.IgnoreCurrencyCap]);
        switch (grant.GrantType)
        {
            case ProtoGrantItemType.Grant:
                ApplyNested(context, grant, results);
                break;
            case ProtoGrantItemType.LootTableDrop:
                RollLoot(context, grant, results);
                break;
            // Nothing is stored for a feature; IsFeatureUnlocked finds it later in the grants of
            // what the player has completed.
            case ProtoGrantItemType.None or ProtoGrantItemType.Feature:
                break;
            default:
                // Null means a logged failure or a subdivision that was open already. Neither adds
                // a result nor marks the player dirty here.
                if (Apply(context, grant) is { } result)
                {
                    results.Add(result);
                    context.Player.IsDirty = true;
                }

                break;
        }
    }

    /// <summary>The entries of one kind, those of nested grants included. Amounts stay as they are written.</summary>
    public static IEnumerable<ProtoGrantEntry> GetGrantEntriesByGrantType(
        IProtoDatabase protoDb, ProtoGrant grant, ProtoGrantItemType grantType) =>
        GetGrantEntriesByGrantType(protoDb, grant.Grants.EmptyIfNull(), grantType);

    /// <summary>
    /// Runs lazily, so a missing nested grant is logged only when the caller enumerates that far. A
    /// nested grant is walked once, whatever its amount: an entry that grants it three times still
    /// yields its inner entries once.
    /// </summary>
    public static IEnumerable<ProtoGrantEntry> GetGrantEntriesByGrantType(
        IProtoDatabase protoDb, IEnumerable<ProtoGrantEntry> grants, ProtoGrantItemType grantType)
    {
        foreach (var entry in grants)
        {
            // This test comes before the descent, so a search for the kind Grant yields the nested
            // entry itself and then those inside it.
            if (entry.GrantType == grantType)
            {
                yield return entry;
            }

            if (entry.GrantType != ProtoGrantItemType.Grant)
            {
                continue;
            }

            if (protoDb.GetDataByTypeAndId<ProtoGrant>(entry.Id!) is not { } nested)
            {
                Log.Error("Cannot find Grant with Id {0}", entry.Id);
                continue;
            }

            foreach (var inner in GetGrantEntriesByGrantType(protoDb, nested, grantType))
            {
                yield return inner;
            }
        }
    }

    /// <summary>How much of each currency has come.</summary>
    public static Dictionary<string, int> SumCurrencies(IEnumerable<Result> granted) =>
        granted.Where(static g => g.GrantType == Result.Type.Currency).GroupBy(static g => g.Id!).ToDictionary(static a => a.Key, static a => a.Sum(static g => g.Amount));

    /// <summary>Features come with finished tutorials and projects that grant them.</summary>
    public static bool IsFeatureUnlocked(PlayerBlob? blob, ProtoFeature feature)
    {
        // Asking for no feature succeeds for any player, and without a player nothing is unlocked:
        // None with a blob gives true, a null blob gives false.
        if (blob is null || feature == ProtoFeature.None)
        {
            return blob is not null;
        }

        var database = blob.ProtoDB;
        var name = feature.ToString();
        foreach (var id in blob.CompletedFTUEs)
        {
            // A tutorial id without a record yields null grants, which count as granting nothing.
            if (Grants(database.GetDataByTypeAndId<ProtoFTUE>(id)?.RewardGrants))
            {
                return true;
            }
        }

        foreach (var (scheduleId, progress) in blob.ProjectScheduleProgress)
        {
            var choices = database.GetDataByTypeAndId<ProtoProjectSchedule>(scheduleId)?.ProjectChoices ?? [];
            // The progress is used as a count of choices from the start of the schedule: with
            // progress 2 and five choices, the first two projects are checked. A progress of 0
            // checks none.
            if (choices.Take(progress).Any(c => Grants(database.GetDataByTypeAndId<ProtoProject>(c.Project!)?.RewardGrants)))
            {
                return true;
            }
        }

        return false;

        // A feature entry is matched by the enum member's name against the entry's id, so renaming
        // a member of ProtoFeature cuts it off from the game data that names it.
        bool Grants(ProtoGrantEntry[]? grants) =>
            grants is not null && GetGrantEntriesByGrantType(database, grants, ProtoGrantItemType.Feature).Any(g => g.Id == name);
    }

    /// <summary>
    /// The kinds that ApplyToPlayer handles itself don't get here. For a loot pack the record is
    /// looked up first, because RaiseCount would take any id as a key; an unknown pack is logged
    /// and raises nothing.
    /// </summary>
    private static Result? Apply(GrantContext context, ProtoGrantEntry grant) => grant.GrantType switch
    {
        ProtoGrantItemType.Currency => GrantCurrency(context, grant.Id!, grant.Amount),
        ProtoGrantItemType.CurrencyPercentWallet => GrantShareOfWallet(context, grant),
        ProtoGrantItemType.Building => StoreBuildings(context, grant),
        ProtoGrantItemType.SubDivision => UnlockSubdivision(context, grant.Id!),
        ProtoGrantItemType.Flag => RaiseCount(context.Player.Flags, grant, Result.Type.Flag),
        ProtoGrantItemType.LootPack => Find<ProtoLootPack>(context, grant.Id, "Cannot find loot pack {0}") is null
            ? null
            : RaiseCount(context.Player.LootPacks, grant, Result.Type.LootPack),
        ProtoGrantItemType.HeroCitizen => GrantHero(context, grant),
        ProtoGrantItemType.BuildingXp => GrantBuildingXp(context, grant),
        ProtoGrantItemType.BuildingOnBoard => PlaceBuildings(context, grant),
        _ => Fail("Grant type {0} not implemented", grant.GrantType),
    };

    /// <summary>
    /// The amount is a number of repeats, not a factor on the inner amounts: amount 2 on a grant
    /// with three entries makes six calls of ApplyToPlayer. An amount of 0 or less, or a missing
    /// grant, makes none.
    /// </summary>
    private static void ApplyNested(GrantContext context, ProtoGrantEntry grant, List<Result> results)
    {
        var entries = Find<ProtoGrant>(context, grant.Id, "Cannot find grant with id {0}")?.Grants.EmptyIfNull();
        for (var i = 0; i < grant.Amount && entries is not null; i++)
        {
            foreach (var entry in entries)
            {
                ApplyToPlayer(context, entry, results);
            }
        }
    }

    /// <summary>
    /// Each rolled entry goes back through ApplyToPlayer, so a table may hold nested grants or
    /// further tables. Once the table is found, the player is marked dirty even if the roll brings
    /// no result.
    /// </summary>
    private static void RollLoot(GrantContext context, ProtoGrantEntry grant, List<Result> results)
    {
        if (Find<ProtoLootTable>(context, grant.Id, "Cannot find lootTable {0}") is not { } table)
        {
            return;
        }

        foreach (var entry in LootTableHelper.RollLootTable(table, context.Player, grant.Amount))
        {
            ApplyToPlayer(context, entry, results);
        }

        context.Player.IsDirty = true;
    }

    /// <summary>
    /// The result reports the amount passed in; it isn't read back from the wallet. Where the
    /// context has no currency tracking, an empty record takes its place.
    /// </summary>
    private static Result GrantCurrency(GrantContext context, string id, int amount)
    {
        context.Player.Wallet.GetCurrency(id).IncrementAmount(
            context.PaidCurrency, amount, context.TrackChangeFields.Currency ?? new CurrencyChangeFields(), context.IgnoreCurrencyCap);
        return new Result { Amount = amount, GrantType = Result.Type.Currency, Id = id };
    }

    /// <summary>
    /// The entry's amount goes through GetShare, and GrantCurrency gets the converted number. The
    /// result therefore reads as plain currency with that number, not the entry's own. A wallet
    /// without a maximum above 0 has nothing to take a share of, so the entry fails.
    /// </summary>
    private static Result? GrantShareOfWallet(GrantContext context, ProtoGrantEntry grant)
    {
        var currency = context.Player.Wallet.GetCurrency(grant.Id!);
        return currency.GetMaxAmount() > 0
            ? GrantCurrency(context, grant.Id!, currency.GetShare(grant.Amount))
            : Fail("Unable to find max wallet size for {0}", grant.Id);
    }

    /// <summary>
    /// Stores one entry per unit, so amount 3 makes three separate entries but a single result with
    /// amount 3.
    /// </summary>
    private static Result? StoreBuildings(GrantContext context, ProtoGrantEntry grant)
    {
        if (Find<ProtoBuilding>(context, grant.Id, "Cannot find building {0}") is null)
        {
            return null;
        }

        for (var i = 0; i < grant.Amount; i++)
        {
            context.Player.BuildingStorage.AddEntry(new BuildingStorageEntry(grant.Id));
        }

        return ResultOf(grant, Result.Type.Building);
    }

    /// <summary>
    /// The entry names only the subdivision, so its city is found by searching the game data for
    /// the first one that lists it. The player must own that city already.
    /// </summary>
    private static Result? UnlockSubdivision(GrantContext context, string id)
    {
        var cityId = context.Player.ProtoDB.EnumerateDataByType<ProtoCity>()
            .FirstOrDefault(c => c.Subdivisions?.Contains(id) == true)?.id;
        if (cityId is null)
        {
            return Fail("Cannot find city for subdivisionId {0}", id);
        }

        if (!context.Player.Cities.TryGetValue(cityId, out var city))
        {
            Log.Error("Cannot grant subdivisionId {0} for player without city {1}", id, cityId);
            return null;
        }

        // Add returns false when the id is in the set. A repeated grant thus reports nothing, and
        // the player isn't marked dirty for it.
        return city.UnlockedSubdivisions.Add(id) ? new Result { Amount = 1, GrantType = Result.Type.SubDivision, Id = id } : null;
    }

    /// <summary>
    /// A key that isn't there counts as 0, so the first grant creates it: nothing plus 2 gives 2,
    /// and another 3 gives 5.
    /// </summary>
    private static Result RaiseCount(ObservableDictionary<string, int> counts, ProtoGrantEntry grant, Result.Type type)
    {
        counts[grant.Id!] = counts.GetValueOrDefault(grant.Id!) + grant.Amount;
        return ResultOf(grant, type);
    }

    /// <summary>
    /// A hero the player has is trained with the amount as experience; otherwise a new citizen is
    /// added. Both ways report the entry's amount as a Hero result.
    /// </summary>
    private static Result? GrantHero(GrantContext context, ProtoGrantEntry grant)
    {
        var player = context.Player;
        if (Find<ProtoCitizen>(context, grant.Id, "Cannot find proto citizen {0}") is not { } record)
        {
            return null;
        }

        // FindHero gives a position in player.Citizens, and a negative number stands for no such
        // hero.
        if (CitizenData.FindHero(player, record) is >= 0 and var position)
        {
            if (TrainHero(player, position, grant.Amount))
            {
                // TrainHero changes the citizen in place, which replaces no item of the list, so
                // the change is announced by hand. Experience that brings no new level isn't
                // announced.
                player.Citizens.RaiseItemModified(position);
            }
        }
        else
        {
            player.Citizens.Add(new CitizenData
            {
                Number = CitizenData.NextNumber(player),
                Id = grant.Id,
                Name = "",
                // Nothing of the first grant counts as experience; the server has it so.
                Xp = Math.Min(grant.Amount - 1, 0),
                NeglectPoints = int.MaxValue,
                IsActionReady = true,
            });
        }

        return ResultOf(grant, Result.Type.Hero);
    }

    /// <summary>One level at most, however much experience comes. Returns whether the hero rose.</summary>
    internal static bool TrainHero(PlayerBlob player, int position, int xp)
    {
        var hero = player.Citizens[position];
        var level = player.ProtoDB.GetDataByTypeAndId<ProtoCitizen>(hero.Id!)!;
        // The experience is kept even if no level follows. At the last level, where UpgradeTo is
        // empty, it goes on adding up.
        hero.Xp += xp;
        if (hero.Xp < level.LevelExAmount || string.IsNullOrEmpty(level.UpgradeTo))
        {
            return false;
        }

        // What exceeds the level's need is carried over: 90 points plus 250 with a need of 100
        // leaves 240 and one level more. Although 240 may cover the next level too, that one waits
        // for the next call.
        hero.Xp = Math.Max(0, hero.Xp - level.LevelExAmount);
        hero.Level++;
        hero.Id = level.UpgradeTo;
        return true;
    }

    /// <summary>Goes to the first building of the upgrade line on a board, else to a stored one, else the player gets the building.</summary>
    private static Result? GrantBuildingXp(GrantContext context, ProtoGrantEntry grant)
    {
        var player = context.Player;
        if (Find<ProtoBuilding>(context, grant.Id, "Cannot find building {0}") is not { } building)
        {
            return null;
        }

        // The line is collected from its base upwards, so the experience finds the building at
        // whichever level the player has it, not only at the level the entry names.
        var chain = new List<string>();
        for (var level = building.GetBase(player.ProtoDB); level is not null; level = level.GetUpgradeTo(player.ProtoDB))
        {
            chain.Add(level.id);
        }

        foreach (var city in player.Cities.Values)
        {
            foreach (var (index, tile) in city.TileDict)
            {
                // The offset test comes first and lets only tiles at TileReference.O through, so
                // the experience goes to such a tile alone.
                if (tile.Offset == TileReference.O && chain.Contains(tile.Id!))
                {
                    // A changed copy replaces the tile through the indexer, so the dictionary gets
                    // a write instead of a silent change to an object it holds. Returning at once
                    // ends the enumeration of that same dictionary and keeps the experience to one
                    // building.
                    var trained = tile.Clone();
                    trained.Xp += grant.Amount;
                    city.TileDict[index] = trained;
                    return ResultOf(grant, Result.Type.BuildingXp);
                }
            }
        }

        if (player.BuildingStorage.GetEntriesForBuildingIds(chain).FirstOrDefault() is { } stored)
        {
            player.BuildingStorage.AddXp(stored, grant.Amount);
        }
        else
        {
            player.BuildingStorage.AddEntry(new BuildingStorageEntry(grant.Id));
        }

        // The result is BuildingXp with the entry's amount, also when the player got the building
        // itself instead.
        return ResultOf(grant, Result.Type.BuildingXp);
    }

    /// <summary>On the free tiles nearest to the place, those first that leave a way open for roads; what finds none is lost.</summary>
    private static Result? PlaceBuildings(GrantContext context, ProtoGrantEntry grant)
    {
        var player = context.Player;
        if (Find<ProtoBuilding>(context, grant.Id, "Cannot find building {0}") is not { } building)
        {
            return null;
        }

        if (context.Location is not var (cityId, centre))
        {
            return Fail("Cannot grant {0} without a Location", grant.GrantType);
        }

        if (Find<ProtoCity>(context, cityId, "Cannot find city data {0}") is not { } record)
        {
            return null;
        }

        if (!player.Cities.TryGetValue(cityId, out var city))
        {
            return Fail("Cannot find city {0}", cityId);
        }

        // A tile is free when it isn't locked, has an entry in the city's TileDict and is empty.
        // The list keeps the order of the spiral, on which the choice below relies.
        var blocked = record.GetLockedTiles(player.ProtoDB, city).ToHashSet();
        var free = centre.Spiral(record.GetDimensions())
            .Where(t => !blocked.Contains(t.index) && city.TileDict.TryGetValue(t.index, out var tile) && tile.IsEmpty)
            .ToList();
        var reach = new RoadReach(player.ProtoDB, record, city);
        // Tiles that keep the way open come first, then all free ones as a reserve, and Distinct
        // drops the second mention. With A, B and C free and only A closing the way, the order is
        // B, C, A, so amount 2 takes B and C. ToList settles the choice before the first tile is
        // written; otherwise the tests would run between the writes.
        foreach (var place in free.Where(t => reach.StaysOpen([t.index])).Concat(free).Distinct().Take(grant.Amount).ToList())
        {
            var tile = city.TileDict[place.index].Clone();
            tile.Id = grant.Id;
            tile.Spawned = true;
            tile.Population = 0;
            // A mystery box gets its creation time and isn't entered as discovered; other
            // buildings are entered under their id.
            if (building.MysteryBox is not null)
            {
                tile.CreatedAt = context.Now;
            }
            else
            {
                tile.Discovered = player.AddDiscoveredId(player.ProtoDB, grant.Id!, context.TrackChangeFields.Currency!.SourceType);
            }

            city.TileDict[place.index] = tile;
        }

        return ResultOf(grant, Result.Type.BuildingOnBoard);
    }

    /// <summary>
    /// Reports the amount the entry asks for; the callers don't pass in what was really changed.
    /// </summary>
    private static Result ResultOf(ProtoGrantEntry grant, Result.Type type) => new() { Amount = grant.Amount, GrantType = type, Id = grant.Id };

    /// <summary>
    /// Looks up a record of the game data and logs the id if there is none, so callers only need to
    /// stop on null.
    /// </summary>
    private static T? Find<T>(GrantContext context, string? id, string messageIfMissing)
        where T : ProtoData
    {
        var record = context.Player.ProtoDB.GetDataByTypeAndId<T>(id!);
        if (record is null)
        {
            Log.Error(messageIfMissing, id);
        }

        return record;
    }

    /// <summary>
    /// Logs and returns null as a Result, which lets a failure stand as one arm of a switch or
    /// conditional expression.
    /// </summary>
    private static Result? Fail<T>(string message, T detail)
    {
        Log.Error(message, detail);
        return null;
    }
}
