using Spirefold.Engine;

namespace Spirefold;

/// <summary>Puts those who move through the city onto the board, below its own object. Their figures are used again and again.</summary>
public sealed class TrafficStage : Component, ICityStage
{
    private const string CarTapFlyoff = "CarTapFlyoff";

    private MultiPoolPrefabPath? pool;

    private static GameboardModel Board => GameboardModel.Instance;

    public ICityAgentView? Show(ICityAgent agent)
    {
        pool ??= new MultiPoolPrefabPath(new SceneObject("CitySimAgentPool", SceneObject));
        if (pool.Get(agent.PrefabPath) is not { } figure)
        {
            return null;
        }

        GameHelper.SetParentAndReset(figure, SceneObject);
        var view = figure.Get<ICityAgentView>();
        view?.Show(agent, Board.GetRNG(agent.HomeCoord));
        return view;
    }

    public void Return(ICityAgentView view)
    {
        if (view.SceneObject != null)
        {
            pool!.Return(view.SceneObject);
        }
    }

    public IBlipQueue? FindBuilding(int tile) => Board.GetBuilding?.Invoke(new TileCoordinates(tile));

    public void ShowInteraction(ICityAgentView car, int tile, string interaction)
    {
        if (Board.GetBuilding?.Invoke(new TileCoordinates(Board.GetOriginIndex(tile)))?.CoinAnchor is { } roof)
        {
            GameHelper.AddChild<CarBuildingInteraction>(roof.SceneObject, KvAssetManager.Load<SceneObject>(interaction))?.Begin(car.SceneObject.Transform);
        }
    }

    public void ShowTappedCoins(ICityAgentView view, int amount) => Board.SpawnCityFlyoff?.Invoke(view.SceneObject, CarTapFlyoff, amount);

    protected override void OnAwake() => ModelRoot.Instance.CitySim.Stage = this;

    protected override void OnDestroy()
    {
        if (ModelRoot.InstanceOrNull?.CitySim is { } sim && ReferenceEquals(sim.Stage, this))
        {
            sim.Stage = null;
        }
    }
}
