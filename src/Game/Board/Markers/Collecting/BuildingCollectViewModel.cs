using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The bubble over a building with an icon for each currency that waits there. They fly off one after the other, and only then is it collected.</summary>
public sealed class BuildingCollectViewModel : ViewModelBase
{
    private static readonly PerHost<Action?> checkAutoCollect = new(static () => null);

    private readonly Dictionary<string, BuildingCollectIconViewModel> icons = [];
    private BuildingCollectDataController? controller;
    private Routine? outro;

    /// <summary>Raised to have everything collected that has a bubble.</summary>
    public static event Action? CheckAutoCollect
    {
        add => checkAutoCollect.Value += value;
        remove => checkAutoCollect.Value -= value;
    }

    /// <summary>An icon with its amount.</summary>
    [Authored] public SceneObject CellPrefab { get; set; } = null!;

    [Authored] public CanvasRect CellAnchor { get; set; } = null!;

    /// <summary>What is left of the bubble for a moment when it bursts.</summary>
    [Authored] public SceneObject? Burst { get; set; }

    [Authored] public float SecondsBetweenFlyoffs { get; set; } = 0.1f;

    public bool IsOneIcon => icons.Count < 2;

    /// <summary>The bubble gives way as soon as everything has left it.</summary>
    public Observable<bool> HasIcons { get; } = new(true);

    public static void RaiseCheckAutoCollect() => checkAutoCollect.Value?.Invoke();

    /// <summary>Pins are used again: what they showed before is forgotten.</summary>
    public void Initialize(BuildingCollectDataController controller)
    {
        Unbind();
        Initialize(null, null);
        this.controller = controller;
        UIHelper.DestroyAllChildrenOf(CellAnchor);
        controller.Bank.CollectionModified += HandleCollectionModified;
        HandleCollectionModified(null, null);
        CheckAutoCollect += HandleCheckAutoCollect;

        // Nobody collects yet: the building only shows what it has.
        HandleCheckAutoCollect();
        controller.DoCollect += Collect;
    }

    protected override void OnDestroy()
    {
        Unbind();
        base.OnDestroy();
    }

    private void Unbind()
    {
        if (controller is not null)
        {
            controller.Bank.CollectionModified -= HandleCollectionModified;
            controller.DoCollect -= Collect;
            CheckAutoCollect -= HandleCheckAutoCollect;
        }

        (controller, outro) = (null, null);
        icons.Clear();
    }

    private void HandleCollectionModified(object? sender, EventArgs? change)
    {
        var bank = controller!.Bank;
        var before = icons.Count;
        foreach (var currencyId in icons.Keys.Where(c => !bank.ContainsKey(c) || icons[c] == null).ToArray())
        {
            icons.Remove(currencyId, out var icon);
            if (icon != null)
            {
                icon.SceneObject.Destroy();
            }
        }

        foreach (var (currencyId, amount) in bank)
        {
            if (!icons.TryGetValue(currencyId, out var icon))
            {
                icons[currencyId] = icon = GameHelper.AddChild<BuildingCollectIconViewModel>(CellAnchor.SceneObject, CellPrefab)!;
                icon.Initialize(currencyId);
            }

            icon.SetAmount(amount);
        }

        HasIcons.Value = icons.Count > 0;
        if (before != icons.Count)
        {
            NotifyPropertyChanged(nameof(IsOneIcon));
        }
    }

    private void HandleCheckAutoCollect()
    {
        if (controller == null || controller.Bank.Count == 0)
        {
            return;
        }

        var building = GameboardModel.Instance.GetBuilding?.Invoke(new TileCoordinates(controller.Index));
        foreach (var (currencyId, amount) in controller.Bank)
        {
            building?.AddBlip(ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(currencyId), amount);
        }

        controller.Collect();
    }

    private bool AnyInBubble() => icons.Values.Any(i => i != null && i.Transform.Parent == CellAnchor);

    private void Collect(Action callback)
    {
        if (outro is not { IsRunning: true } && controller is { Bank.Count: > 0 })
        {
            outro = GameComponent.Instance.StartRoutine(Outro(controller, callback));
        }
    }

    // Ends without the callback when the marker goes before its time.
    private IEnumerator Outro(BuildingCollectDataController collected, Action callback)
    {
        GameHelper.AddChild(UIContext.Instance.DooberRoot, Burst)?.Transform.Position = CellAnchor.Position;
        var left = icons.Count;
        foreach (var icon in icons.Values.ToArray())
        {
            icon.Collect(() => left--);
            HasIcons.Value = AnyInBubble();
            yield return Wait.Seconds(SecondsBetweenFlyoffs);
        }

        while (left > 0 && collected != null)
        {
            HasIcons.Value = AnyInBubble();
            yield return null;
        }

        if (collected != null)
        {
            callback();
        }
    }
}
