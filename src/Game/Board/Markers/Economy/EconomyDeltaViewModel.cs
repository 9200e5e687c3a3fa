using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>The bubble over a building whose earnings change: an icon for each item, with how much and which way.</summary>
public sealed class EconomyDeltaViewModel : ViewModelBase
{
    private readonly Dictionary<string, BuildingEffectIconViewModel> icons = [];
    private BuildingEffectDataController? controller;
    private Routine? outro;

    public enum State
    {
        NORMAL = 0,
        COLLECT = 1,
    }

    [Authored] public SceneObject CellPrefab { get; set; } = null!;

    [Authored] public CanvasRect CellAnchor { get; set; } = null!;

    [Authored] public float SecondsBetweenFlyoffs { get; set; } = 0.1f;

    public State GetState => outro is { IsRunning: true } ? State.COLLECT : State.NORMAL;

    public bool IsOneIcon => icons.Count < 2;

    /// <summary>The building earns nothing at all.</summary>
    public bool IsBlight => controller?.Change.Zero == true;

    /// <summary>Pins are used again: what they showed before is forgotten.</summary>
    public void Initialize(BuildingEffectDataController controller)
    {
        Unbind();
        Initialize(null, null);
        this.controller = controller;
        UIHelper.DestroyAllChildrenOf(CellAnchor);
        controller.OnDataChanged += HandleDataModified;
        controller.DoCollect += Collect;
        HandleDataModified();
        NotifyAllPropertiesChanged();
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
            controller.OnDataChanged -= HandleDataModified;
            controller.DoCollect -= Collect;
        }

        outro?.Stop();
        (controller, outro) = (null, null);
        icons.Clear();
    }

    private void HandleDataModified()
    {
        if (controller?.Baseline is not { } baseline)
        {
            return;
        }

        foreach (var itemId in icons.Keys.Where(i => !baseline.ContainsKey(i)).ToArray())
        {
            icons.Remove(itemId, out var icon);
            icon!.SceneObject.Destroy();
        }

        foreach (var (itemId, amount) in baseline)
        {
            if (!icons.TryGetValue(itemId, out var icon))
            {
                icons[itemId] = icon = GameHelper.AddChild<BuildingEffectIconViewModel>(CellAnchor.SceneObject, CellPrefab)!;
                icon.Initialize(itemId);
            }

            icon.SetAmount(amount, controller.Change, controller.ShowEffect);
        }

        NotifyPropertyChanged(nameof(IsOneIcon));
        NotifyPropertyChanged(nameof(IsBlight));
    }

    private void Collect(Action callback)
    {
        if (GetState == State.NORMAL && !IsDestroyed)
        {
            outro = GameComponent.Instance.StartRoutine(Outro(callback));
            NotifyPropertyChanged(nameof(GetState));
        }
    }

    private IEnumerator Outro(Action callback)
    {
        var left = icons.Count;
        foreach (var icon in icons.Values.ToArray())
        {
            icon.Collect(() => left--);
            yield return Wait.Seconds(SecondsBetweenFlyoffs);
        }

        while (left > 0 && this != null)
        {
            yield return null;
        }

        if (this != null)
        {
            outro = null;
            callback();
            NotifyPropertyChanged(nameof(GetState));
        }
    }
}
