/*
 * Sets up a playable city without a host process. The constructor mounts the asset bundles,
 * creates a player and a city through transactions in a TransactionWorld, then builds the model
 * root and the scene objects around that same blob. After that the Clockwork component drives the
 * simulation, timelines and camera frame by frame through the static ModelRoot. Tests change the
 * city with Run, and the game's own systems do so through CommitAsync; both end in the same world.
 */
using Rules.Tests.Transactions;
using Spirefold.Authoring;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The board with a city on it, without the rest of the game: to look at it, and to move about in it.</summary>
internal sealed class CityStage : ICityHost
{
    private readonly TransactionWorld world;

    /// <param name="prepare">Changes the new player's game before it is shown.</param>
    public CityStage(Action<PlayerBlob>? prepare = null)
    {
        foreach (var bundle in Directory.GetFiles(PackageFolder.Path, "*.bundle*", SearchOption.AllDirectories))
        {
            BuiltInAssets.Mount(Bundle.Open(bundle));
        }

        world = new TransactionWorld(new PlayerBlob(LoadData(), null));
        // The player has to exist before the city is added, and prepare sees both, before any
        // system is built on the blob.
        Run(t => new NewPlayer(true, 5, t));
        Run(t => new NewCity(Land.HomeCity, t));
        prepare?.Invoke(LocalBlob);

        new SceneObject("Game").Add<GameComponent>();
        Root = new ModelRoot
        {
            ProtoDB = LocalBlob.ProtoDB,
            TimeContext = world.Time,
            PropertyBlock = new PropertyBlock(),
            PrefabPool = new MultiPoolPrefab(new SceneObject("PrefabPool")),
            RealtimeTimeline = new Timeline(),
            BogTimeline = new Timeline(),
            InnerToDoList = new ToDoList(null!),
            OuterToDoList = new ToDoList(null!),
            InputDisablerSystem = new InputDisablerSystem(),
        };
        // CitySim takes the city and the routing system as arguments, so those two are assigned
        // first.
        ModelRoot.InstanceOrNull = Root;
        Root.City = new CitySystems(LocalBlob.ProtoDB, this);
        Root.RoutingSystem = new RoutingSystem(Root.GameboardModel, LocalBlob.ProtoDB);
        Root.CitySim = new CitySim(LocalBlob.ProtoDB, this, Root.City, Root.RoutingSystem);

        // Nobody plays here.
        Root.MinigameSystem = new MinigameSystem(world.Time, Root.GameboardModel, new ProtoDatabase(), Root.RealtimeTimeline);
        KvAssetManager.Load<SceneObject>("Gameboard")!.Instantiate();
        new SceneObject("Clockwork").Add<Clockwork>();
        new SceneObject("Input").Add<InputModule>().InputSystem = Root.InputSystem;
        Root.GameboardModel.Start();
    }

    public ModelRoot Root { get; }

    public PlayerBlob LocalBlob => world.Blob;

    public ITimeContext Time => world.Time;

    /// <summary>Looks at a place from so far away that this many tiles fit side by side.</summary>
    public void Look(float x, float z, float tilesWide)
    {
        Root.GameboardCameraSystem.SetCameraFocus(new(x, z));
        // The zoom is logarithmic: 57.96 tiles (92 * 0.63) give 0, and about 8.2 tiles give 1.
        // Fewer tiles mean a higher value; tilesWide must be above zero.
        Root.GameboardCameraSystem.Zoom.Value = MathF.Log(92 * 0.63f / tilesWide) / MathF.Log(92 / 13f);
    }

    public void Run(Func<DateTimeOffset, Transaction> make)
    {
        // The clock moves on before the transaction is made, so each one carries a later time than
        // the one before.
        world.Time.Now += TimeSpan.FromSeconds(1);
        Assert.Equal(TransactionResultType.Success, world.Run(make(world.Time.Now)).ResultType);
    }

    Task<CommitResult> ICityHost.CommitAsync(Transaction transaction)
    {
        // Runs at once and leaves the clock alone, so the caller gets a task that is already
        // complete.
        world.Run(transaction);
        return Task.FromResult(new CommitResult(CommitResultType.Success, transaction, new TransactionResult(TransactionResultType.Success)));
    }

    private static ProtoDatabase LoadData()
    {
        var database = new ProtoDatabase();
        Assert.True(database.LoadStream(new MemoryStream(GameData.Write())));
        return database;
    }

    /// <summary>What the boot object does each frame.</summary>
    private sealed class Clockwork : Component
    {
        protected override void OnUpdate()
        {
            ModelRoot.Instance.CitySim.Update(Clock.Delta);
            ModelRoot.Instance.BogTimeline.Update(Clock.Delta);
            // Takes the unscaled delta, so a changed time scale affects the two updates above but
            // not this timeline.
            ModelRoot.Instance.RealtimeTimeline.Update(Clock.UnscaledDelta);
        }

        protected override void OnLateUpdate()
        {
            ModelRoot.Instance.CityEconomy.RecalculateIfNeeded();
            ModelRoot.Instance.GameboardCameraSystem.LateUpdate();
        }
    }
}
