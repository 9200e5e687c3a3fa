using System.Reflection;
using Rules.Tests.LocalServices;

namespace Rules.Tests.Transactions;

/// <summary>Tries every transaction of the game with arguments that mostly make sense where the city is now.</summary>
/// <param name="sites">Ids of what it builds; the more often one is there, the more of it.</param>
internal sealed class RandomPlayer(OnlineWorld world, Random random, string cityId, string[] sites)
{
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

    private CityData City => world.Blob.Cities[cityId];

    public Transaction Next()
    {
        var index = ChooseTile();
        return random.Next(5) switch
        {
            0 => Merge(index) ?? Build(index),
            1 => Build(index),
            _ => Make(Pick(Makers), new TileCoordinates(index)),
        };
    }

    /// <summary>On the player's own land, and mostly one that is built on.</summary>
    private int ChooseTile()
    {
        var database = world.Blob.ProtoDB;
        var locked = database.GetDataByTypeAndId<ProtoCity>(cityId)!.GetLockedTiles(database, City).ToHashSet();
        var land = City.TileDict.Where(t => !locked.Contains(t.Key)).ToArray();
        var built = Array.FindAll(land, static t => !t.Value.IsEmpty);
        return Pick(built.Length > 0 && random.Next(4) > 0 ? built : land).Key;
    }

    private Transaction? Merge(int index)
    {
        var (id, group) = (City.TileDict[index].Id, new List<int>());
        var others = City.TileDict.Where(t => t.Value.Id == id && t.Key != index).Select(static t => t.Key).ToArray();
        if (others.Length == 0)
        {
            return null;
        }

        var drop = Pick(others);
        MergeTiles.FindMergeTargets(
            world.Blob.ProtoDB, world.Blob, cityId, new(index), new(drop), null, [], group, [], ignoreWallet: random.Next(10) == 0);
        return group.Count > 0 ? new MergeTiles(cityId, id, index, drop, group, world.Time.Now) : null;
    }

    private ModifyCity Build(int index)
    {
        var tile = new TileData(Pick(sites), index) { Rotation = random.Next(4), CreatedAt = world.Time.Now };
        return new ModifyCity(world.Time.Now, cityId, [new() { Coord = new(index), Data = tile }]);
    }

    private Transaction Make(ConstructorInfo maker, TileCoordinates place)
    {
        var arguments = maker.GetParameters().Select(p => Choose(p, place)).ToArray();
        return (Transaction)maker.Invoke(arguments);
    }

    private object? Choose(ParameterInfo parameter, TileCoordinates place) => parameter switch
    {
        { Name: "x" } => place.x,
        { Name: "z" } => place.y,
        { Name: "tileIndex" or "tile" } => place.index,
        { Name: "cityId" } => random.Next(50) == 0 ? "nowhere" : cityId,
        { Name: "buildingId" } => City.TileDict[place.index].Id is var id && id != TileData.EmptyId ? id : Pick(sites),
        { Name: { } name } when Records.TryGetValue(name, out var type) => Pick(type),
        { ParameterType: var type } when type == typeof(DateTimeOffset) => world.Time.Now,
        { ParameterType: var type } when type == typeof(TileCoordinates) => place,
        { ParameterType: var type } when type == typeof(string) => $"{parameter.Name}{random.Next(3)}",
        { ParameterType: var type } when type == typeof(bool) => random.Next(2) == 0,
        { ParameterType: var type } when type == typeof(int) => random.Next(1, 9),
        { ParameterType: var type } when type == typeof(long) => random.NextInt64(1, 4),
        { ParameterType.IsEnum: true } => Enum.ToObject(parameter.ParameterType, random.Next(3)),
        { ParameterType: var type } when type.IsAssignableFrom(typeof(CurrencyPair[])) => Money(),
        { ParameterType: var type } when type == typeof(MinigameResult[]) => Array.ConvertAll(Money(), static p => new MinigameResult { id = p.Id, amount = p.Amount }),
        { ParameterType: var type } when type.IsAssignableFrom(typeof(int[])) => new[] { random.Next(4) },
        { ParameterType: var type } when type.IsAssignableFrom(typeof(ModifyTapToCollectBankAction[])) =>
            new[] { new ModifyTapToCollectBankAction { Coord = place, Payload = Money() } },
        { ParameterType: { IsArray: true } type } => Filled(type.GetElementType()!),
        _ => null,
    };

    private static Array Filled(Type element)
    {
        var array = Array.CreateInstance(element, 1);
        array.SetValue(Activator.CreateInstance(element), 0);
        return array;
    }

    private CurrencyPair[] Money() => [new() { Id = Pick(typeof(ProtoCurrency)), Amount = random.Next(300) }];

    private string? Pick(Type type)
    {
        var ids = ((ProtoDatabase)world.Blob.ProtoDB).Data.Values.Where(r => type.IsInstanceOfType(r)).Select(static r => r!.id).ToArray();
        return ids.Length > 0 ? Pick(ids) : "none";
    }

    private T Pick<T>(T[] choices) => choices[random.Next(choices.Length)];
}
