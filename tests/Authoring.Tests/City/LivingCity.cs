using Rules.Tests.Transactions;
using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>A city whose streets live, with the game's own content and rules. Nobody sees it.</summary>
internal sealed class LivingCity : ICityHost, IDisposable
{
    private readonly HeadlessHost engine = new();
    private readonly TransactionWorld world;

    public LivingCity(PlayerBlob blob)
    {
        foreach (var bundle in Directory.GetFiles(PackageFolder.Path, "*.bundle", SearchOption.AllDirectories))
        {
            BuiltInAssets.Mount(Bundle.Open(bundle));
        }

        LocalBlob = blob;
        world = new TransactionWorld(blob);
        Systems = new CitySystems(blob.ProtoDB, this);
        Roads = new RoutingSystem(Systems.GameboardModel, blob.ProtoDB);
        Systems.GameboardModel.Start();
        Systems.CityEconomy.RecalculateIfNeeded();
        Sim = new CitySim(blob.ProtoDB, this, Systems, Roads);
        foreach (var building in Systems.GameboardModel.Buildings)
        {
            Sim.Start(new TileCoordinates(building), tapped: false);
        }
    }

    public PlayerBlob LocalBlob { get; }

    public ITimeContext Time => world.Time;

    public CitySystems Systems { get; }

    public RoutingSystem Roads { get; }

    public CitySim Sim { get; }

    public List<Transaction> Committed { get; } = [];

    public static LivingCity OfNeighbour()
    {
        var database = new ProtoDatabase();
        Assert.True(database.LoadStream(new MemoryStream(GameData.Write())));
        var blob = new PlayerBlob(database, null);
        blob.Deserialize(database.GetDataByTypeAndId<ProtoNpcCity>(Neighbours.Elvary)!.Blob, throwIfBadJson: true);
        return new LivingCity(blob);
    }

    public void Run(float seconds, float frame = 1 / 15f)
    {
        for (var time = 0f; time < seconds; time += frame)
        {
            world.Time.Now += TimeSpan.FromSeconds(frame);
            Sim.Update(frame);
        }
    }

    public Task<CommitResult> CommitAsync(Transaction transaction)
    {
        Committed.Add(transaction);
        var result = world.Run(transaction);
        Assert.Equal(TransactionResultType.Success, result.ResultType);
        return Task.FromResult(new CommitResult(CommitResultType.Success, transaction, result));
    }

    public void Dispose()
    {
        Systems.Dispose();
        engine.Dispose();
    }
}
