/*
 * Makes up random transactions for a city, to be run by a test that wants many of them. Next picks
 * a tile and then either merges there, builds there or calls the constructor of a random
 * transaction type, with arguments that Choose finds by the name and type of each parameter.
 * Tiles, records and the time are read from the world at each call, so the choices follow what
 * earlier transactions have changed. All chance comes from the Random passed in, so the same seed
 * and the same world give the same transactions.
 */
using System.Reflection;
using Game.Tests.LocalServices;

namespace Game.Tests.Transactions;

/// <summary>Tries every transaction of the game with arguments that mostly make sense where the city is now.</summary>
internal sealed class RandomPlayer(OnlineWorld world, Random random)
{
    /// <summary>
    /// "House2" stands here three times, so a third of all builds place it and matching tiles for
    /// merges turn up more often. The empty id clears a tile.
    /// </summary>
    private static readonly string[] Sites = ["House1", "House2", "House2", "House2", "Road", "School1", "Box", "Villa", TileData.EmptyId];

    /// <summary>
    /// Finds the transaction types by reflection, so a new one is tried without an entry here.
    /// MergeTiles and ModifyCity are left out because Merge and Build make them with arguments that
    /// fit together. The longest constructor is taken, as it sets the most. Reflection promises no
    /// order of types, and sorting by name keeps a seed's run repeatable.
    /// </summary>
    private static readonly ConstructorInfo[] Makers =
    [
        .. typeof(Transaction).Assembly.GetTypes()
            .Where(static t => t.IsSubclassOf(typeof(Transaction)) && !t.IsAbstract && !t.Name.StartsWith("Cheat", StringComparison.Ordinal))
            .Where(static t => t != typeof(MergeTiles) && t != typeof(ModifyCity) && t != typeof(CompositeTransaction) && t != typeof(NewPlayer))
            .Select(static t => t.GetConstructors().MaxBy(static c => c.GetParameters().Length)!)
            .OrderBy(static c => c.DeclaringType!.Name, StringComparer.Ordinal),
    ];

    /// <summary>What the names of arguments stand for.</summary>
    private static readonly Dictionary<string, Type> Records = new()
    {
        ["projectScheduleId"] = typeof(ProtoProjectSchedule), ["projectId"] = typeof(ProtoProject), ["critterId"] = typeof(ProtoCritter),
        ["subdivisionId"] = typeof(ProtoSubdivision), ["lootPackId"] = typeof(ProtoLootPack), ["storeEntryId"] = typeof(ProtoStoreEntry),
        ["taskId"] = typeof(ProtoBattlePassTask), ["tierId"] = typeof(ProtoBattlePassTier), ["minigameId"] = typeof(ProtoMinigame),
        ["citizenId"] = typeof(ProtoCitizen), ["heroId"] = typeof(ProtoCitizen), ["actionId"] = typeof(ProtoCitizenAction), ["id"] = typeof(ProtoFTUE),
    };

    private CityData City => world.Blob.Cities[CityWorld.City];

    public Transaction Next()
    {
        var index = ChooseTile();
        // One time in five a merge, or a build when nothing can merge; one in five a build; three
        // in five any other transaction.
        return random.Next(5) switch
        {
            0 => Merge(index) ?? Build(index),
            1 => Build(index),
            _ => Make(Makers[random.Next(Makers.Length)], new TileCoordinates(index)),
        };
    }

    /// <summary>Mostly one that is built on.</summary>
    private int ChooseTile()
    {
        var built = City.TileDict.Where(static t => !t.Value.IsEmpty).Select(static t => t.Key).ToArray();
        // Three times in four a built tile; otherwise, or when nothing is built, any tile of the
        // city, which may be a built one too.
        return built.Length > 0 && random.Next(4) > 0 ? built[random.Next(built.Length)] : City.TileDict.Keys.ElementAt(random.Next(City.TileDict.Count));
    }

    private Transaction? Merge(int index)
    {
        var (id, group) = (City.TileDict[index].Id, new List<int>());
        var others = City.TileDict.Where(t => t.Value.Id == id && t.Key != index).Select(static t => t.Key).ToArray();
        // A merge needs a second tile with the same id.
        if (others.Length == 0)
        {
            return null;
        }

        var drop = others[random.Next(others.Length)];
        // Fills group with the tiles that would merge. An empty group means no merge, and Next
        // then builds instead. One time in ten the wallet is ignored, so that merges the player
        // can't pay for are tried as well.
        MergeTiles.FindMergeTargets(
            world.Blob.ProtoDB, world.Blob, CityWorld.City, new(index), new(drop), null, [], group, [], ignoreWallet: random.Next(10) == 0);
        return group.Count > 0 ? new MergeTiles(CityWorld.City, id, index, drop, group, world.Time.Now) : null;
    }

    private ModifyCity Build(int index)
    {
        var tile = new TileData(Sites[random.Next(Sites.Length)], index) { Rotation = random.Next(4), CreatedAt = world.Time.Now };
        return new ModifyCity(world.Time.Now, CityWorld.City, [new() { Coord = new(index), Data = tile }]);
    }

    private Transaction Make(ConstructorInfo maker, TileCoordinates place)
    {
        var arguments = maker.GetParameters().Select(p => Choose(p, place)).ToArray();
        // An exception in the constructor arrives here wrapped in a TargetInvocationException.
        return (Transaction)maker.Invoke(arguments);
    }

    /// <summary>
    /// The first arm that fits wins, so names have to stand before types: a string called "cityId"
    /// gets the city, while an unknown string called "note" gets "note0" to "note2". The arms for
    /// known element types likewise stand before the one for arrays in general. IsAssignableFrom
    /// lets them serve interfaces such as IReadOnlyList&lt;int&gt; too. Whatever fits nowhere gets
    /// null, which Invoke turns into the default for a value type. One city in fifty is "nowhere",
    /// to try a refusal.
    /// </summary>
    private object? Choose(ParameterInfo parameter, TileCoordinates place) => parameter switch
    {
        { Name: "x" } => place.x,
        { Name: "z" } => place.y,
        { Name: "tileIndex" or "tile" } => place.index,
        { Name: "cityId" } => random.Next(50) == 0 ? "nowhere" : CityWorld.City,
        { Name: "buildingId" } => City.TileDict[place.index].Id is var id && id != TileData.EmptyId ? id : "Villa",
        { Name: { } name } when Records.TryGetValue(name, out var type) => Pick(type),
        { ParameterType: var type } when type == typeof(DateTimeOffset) => world.Time.Now,
        { ParameterType: var type } when type == typeof(TileCoordinates) => place,
        { ParameterType: var type } when type == typeof(string) => $"{parameter.Name}{random.Next(3)}",
        { ParameterType: var type } when type == typeof(bool) => random.Next(2) == 0,
        { ParameterType: var type } when type == typeof(int) => random.Next(1, 9),
        { ParameterType: var type } when type == typeof(long) => random.NextInt64(1, 4),
        { ParameterType.IsEnum: true } => Enum.ToObject(parameter.ParameterType, random.Next(3)),
        { ParameterType: var type } when type.IsAssignableFrom(typeof(CurrencyPair[])) => Money(),
        { ParameterType: var type } when type.IsAssignableFrom(typeof(int[])) => new[] { random.Next(4) },
        { ParameterType: var type } when type.IsAssignableFrom(typeof(ModifyTapToCollectBankAction[])) =>
            new[] { new ModifyTapToCollectBankAction { Coord = place, Payload = Money() } },
        { ParameterType: { IsArray: true } type } => Filled(type.GetElementType()!),
        _ => null,
    };

    private static Array Filled(Type element)
    {
        // One element with its default values; the element type needs a constructor without
        // parameters.
        var array = Array.CreateInstance(element, 1);
        array.SetValue(Activator.CreateInstance(element), 0);
        return array;
    }

    /// <summary>
    /// From 0 to 299, so an amount of nothing is tried too.
    /// </summary>
    private CurrencyPair[] Money() => [new() { Id = Pick(typeof(ProtoCurrency)), Amount = random.Next(300) }];

    private string? Pick(Type type)
    {
        // IsInstanceOfType is false for null, so empty records drop out before their id is read.
        // Records of derived types count as well.
        var ids = ((ProtoDatabase)world.Blob.ProtoDB).Data.Values.Where(r => type.IsInstanceOfType(r)).Select(static r => r!.id).ToArray();
        return ids.Length > 0 ? ids[random.Next(ids.Length)] : "none";
    }
}
