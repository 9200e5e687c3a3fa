using Spirefold.Engine;

namespace Spirefold;

/// <summary>What the kinds of markers have in common. A kind has a component for its data, and the template of its pin.</summary>
internal abstract class BuildingPickType<T>(RecordName<ProtoPrefab> pin) : IBuildingPickType
    where T : Component, new()
{
    public virtual bool CanSpawn => !Board.Visiting;

    public virtual bool MarksLockedLand => false;

    protected static GameboardModel Board => GameboardModel.Instance;

    public abstract IEnumerable<int> GetTileIndices();

    public void AttachDataController(SceneObject handle) => handle.Add<T>();

    public void UpdatePick(SceneObject handle, int tileIndex) => Update(DataOf(handle), tileIndex);

    public GuitarPick? SpawnPickVisual(SceneObject handle)
    {
        if (KvAssetManager.Load<SceneObject>(UIHelper.GetDialogData(pin)?.prefabPath ?? "") is not { } template)
        {
            return null;
        }

        var pick = GuitarPick.Spawn(template);
        Bind(pick, DataOf(handle));
        return pick;
    }

    /// <summary>On the roof.</summary>
    public virtual float GetPickHeight(BuildingViewModel building) => building.CoinAnchor?.Position.Y ?? 0;

    public bool HandleClick(SceneObject handle) => HandleClick(DataOf(handle));

    public void Dismiss(SceneObject handle) => Dismiss(DataOf(handle));

    protected abstract void Update(T data, int tileIndex);

    /// <summary>Lets a pin show the data. It may have shown something else before.</summary>
    protected virtual void Bind(GuitarPick pick, T data)
    {
    }

    protected virtual bool HandleClick(T data) => false;

    protected virtual void Dismiss(T data)
    {
    }

    private static T DataOf(SceneObject handle) => handle.Get<T>()!;
}
