using Spirefold.Engine;

namespace Spirefold;

// What the player could build.
internal sealed partial record CityStep
{
    // For fewer buildings and lots it isn't worth the way.
    private const int SomeLots = 6;

    private const float SecondsToMeadow = 0.8f;

    private static readonly TextName PlaceNew = new("Dialogs", "StepNew");
    private static readonly TextName PlaceStored = new("Dialogs", "StepStored");
    private static readonly TextName LayRoad = new("Dialogs", "StepRoad");

    // So many roads there were when the player was led there.
    private static readonly PerHost<int> seenLots = new();
    private static readonly PerHost<int> seenMeadow = new();

    private static int Stored => Blob.BuildingStorage.GetEntryCount();

    /// <summary>Stored homes that find a lot, when that pays.</summary>
    private static CityStep? FindHouses() => StorageOutlook.Find() is { } houses ? new(houses.Words, FromProjects(houses.Place), Way: 1) : null;

    /// <summary>The last that came, until the player has looked at what is there.</summary>
    private static CityStep? FindNew()
    {
        var newest = FindSpecial(Blob.BuildingStorage.GetEntries().OrderByDescending(static e => e.StoreTimeCursor).Take(Blob.BuildingStorage.GetCountSinceLastSeen()));
        return newest is not null && Board.HasFreeLots()
            ? new(GameHelper.T2(PlaceNew, "name", GameHelper.NameOf(newest.Name)), FromProjects(() => MergeController.ShowStored(newest.id)), Way: 1)
            : null;
    }

    /// <summary>
    /// There is room for small buildings, or would be with a road, which a single special one is worth, too. That is said once, since it brings little: who has
    /// looked there and left reads on until he has another road.
    /// </summary>
    private static CityStep? FindRoom()
    {
        if (Stored < SomeLots && (FindSpecial(Blob.BuildingStorage.GetEntries()) is not { } special || Board.HasLotFor(special)))
        {
            return null;
        }

        var roads = Board.Roads.Count;
        if (Stored >= SomeLots && Board.HasFreeLots(SomeLots))
        {
            return roads == seenLots.Value ? null : new(Say(PlaceStored, Stored), FromProjects(ShowStorage), Way: 1);
        }

        return roads == seenMeadow.Value || Board.FindMeadow() is not { } meadow ? null : new(Say(LayRoad, Stored), FromProjects(ShowMeadow), Way: 1);

        void ShowStorage()
        {
            seenLots.Value = roads;
            MergeController.ShowStorage();
        }

        void ShowMeadow()
        {
            seenMeadow.Value = roads;
            CameraMoves.LookAt(new(meadow.x, meadow.y), SecondsToMeadow);
            BuildAllController.Show();
        }
    }

    /// <summary>The first that is more than the small houses that merges leave. Those aren't worth a word.</summary>
    private static ProtoBuilding? FindSpecial(IEnumerable<BuildingStorageEntry> among)
    {
        var smallest = ProtoBuilding.GetCake(Database, ZoneType.HOME, 0)!.CityScore;
        return among.Select(static e => ProtoBuilding.Find(Database, e.BuildingId)).FirstOrDefault(b => b?.CityScore > smallest);
    }
}
