using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

// The one that is shown.
public sealed partial class Tooltip
{
    private static readonly RecordName<ProtoPrefab> GenericTooltip = new("GenericTooltip");
    private static readonly PerHost<SceneObject?> shown = new(static () => null);
    private static readonly PerHost<Action?> hideCallback = new(static () => null);
    private static readonly PerHost<Action?> hidden = new(static () => null);

    /// <summary>After each that goes.</summary>
    public static event Action? OnTooltipHidden
    {
        add => hidden.Value += value;
        remove => hidden.Value -= value;
    }

    public static SceneObject? TooltipGameObject => shown.Value == null ? null : shown.Value;

    public static SceneObject? Root => UIContext.Instance.TooltipRoot;

    /// <summary>The usual bubble's where none is named.</summary>
    public static string? PrefabPath(string? prefabId) => UIHelper.GetDialogData(string.IsNullOrEmpty(prefabId) ? GenericTooltip : prefabId)?.prefabPath;

    /// <summary>A text at something; asked for again, it goes.</summary>
    /// <param name="target">What it points at.</param>
    /// <param name="tooltipOffset">From there.</param>
    /// <param name="prefabId">Null for the usual bubble.</param>
    /// <param name="headerKey">Null for a bubble without a title.</param>
    /// <param name="locKey">Without it nothing is shown.</param>
    public static void Show(Transform target, Vector3 tooltipOffset, string? prefabId, string? headerKey, string? locKey)
    {
        var isShown = TooltipGameObject?.Get<TooltipViewModel>()?.Compare(target, headerKey, locKey) == true;
        Hide();
        if (isShown || string.IsNullOrEmpty(locKey) || Spawn(prefabId) is not { } tooltip)
        {
            return;
        }

        if (tooltip.Get<TooltipViewModel>() is { } viewModel)
        {
            viewModel.Initialize(target, tooltipOffset, headerKey, locKey);
        }
        else
        {
            Hide();
        }
    }

    public static SceneObject? Show<T>(string prefabId, ViewModelBase? parent, params object?[] models)
        where T : ViewModelBase => Show<T>(prefabId, parent, null, models);

    /// <summary>A bubble with a view model of its own; asked for again with the same models, it goes and null is returned.</summary>
    public static SceneObject? Show<T>(string prefabId, ViewModelBase? parent, Action? callbackWhenHidden, object?[] models)
        where T : ViewModelBase
    {
        var isShown = TooltipGameObject?.Get<T>() is { Models: { } last } before && before.Parent == parent && last.SequenceEqual(models);
        Hide();
        if (isShown || Spawn(prefabId) is not { } tooltip)
        {
            return null;
        }

        hideCallback.Value = callbackWhenHidden;
        if (tooltip.Get<T>() is { } viewModel)
        {
            viewModel.Initialize(parent, models);
        }
        else
        {
            Hide();
        }

        return TooltipGameObject;
    }

    /// <returns>Whether there was one.</returns>
    public static bool Hide()
    {
        if (TooltipGameObject is not { } tooltip)
        {
            return false;
        }

        shown.Value = null;
        tooltip.Active = false;
        tooltip.Destroy();
        var callback = hideCallback.Value;
        hideCallback.Value = null;
        callback?.Invoke();
        hidden.Value?.Invoke();
        return true;
    }

    private static SceneObject? Spawn(string? prefabId)
    {
        if (PrefabPath(prefabId) is not { Length: > 0 } path || GameHelper.AddChild(Root, KvAssetManager.Load<SceneObject>(path)) is not { } tooltip)
        {
            return null;
        }

        if (tooltip.Get<Tooltip>() is null)
        {
            tooltip.Add<Tooltip>();
        }

        shown.Value = tooltip;
        return tooltip;
    }
}
