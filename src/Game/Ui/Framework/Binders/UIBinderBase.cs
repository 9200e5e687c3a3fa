using System.Collections;
using System.ComponentModel;
using Spirefold.Engine;
using Component = Spirefold.Engine.Component;

namespace Spirefold;

/// <summary>
/// Carries values of a view model, the host, onto the object that it is on. The host is the nearest one above, or else the one on the same object.
/// A binder says which members it <see cref="Reads"/> and what <see cref="OnBind"/> does with them.
/// </summary>
public abstract class UIBinderBase : Component
{
    private ViewModelBase? hostViewModel;

    [Authored] public BindEvents BindEvents { get; set; } = BindEvents.Start;

    /// <summary>Found when the binder awakes, unless a template names one.</summary>
    [Authored]
    public ViewModelBase? HostViewModel
    {
        get => hostViewModel;
        set => hostViewModel = value;
    }

    private bool HostIsReady => hostViewModel == null || hostViewModel.IsInitialized;

    /// <summary>Binds now, whatever <see cref="BindEvents"/> says.</summary>
    public void ForceBind() => OnBind();

    /// <summary>The button that the binder belongs to was clicked.</summary>
    public virtual void OnGesture() => BindOn(BindEvents.Gesture);

    /// <summary>The member's value; null without a host or such a member.</summary>
    public static object? Invoke(ViewModelBase? viewModel, string name) =>
        viewModel == null ? null : ViewModelMethodCache.Of(viewModel).GetPropertyInfo(name)?.Invoke(viewModel);

    public static void InvokeFunction(ViewModelBase? viewModel, string name)
    {
        if (viewModel != null)
        {
            ViewModelMethodCache.Of(viewModel).GetFunctionInfo(name)?.Invoke(viewModel);
        }
    }

    /// <summary>The host's value, or the element of it that the index names; the default where there is none.</summary>
    /// <exception cref="InvalidCastException">The element is something else.</exception>
    public T? GetPropertyValue<T>(string bindProperty, int bindIndex = -1)
    {
        var value = Invoke(hostViewModel, bindProperty);
        return value is IEnumerable sequence and not string && bindIndex >= 0
            ? ElementOf(sequence, bindIndex) is { } element ? (T)element : default
            : value is T own ? own : default;
    }

    protected override void OnAwake()
    {
        hostViewModel ??= FindHost();
        if (hostViewModel != null)
        {
            hostViewModel.PropertyChanged += HandlePropertyChanged;
        }
    }

    protected override void OnEnable() => BindOn(BindEvents.Visible);

    protected override void OnStart() => BindOn(BindEvents.Start | BindEvents.Visible);

    protected override void OnDestroy()
    {
        if (hostViewModel is not null)
        {
            hostViewModel.PropertyChanged -= HandlePropertyChanged;
        }
    }

    /// <summary>Whether the binder shows the member, and so binds again when it changes.</summary>
    protected abstract bool Reads(string member);

    protected abstract void OnBind();

    protected virtual void HandlePropertyChanged(object? sender, PropertyChangedEventArgs e)
    {
        if (e.PropertyName is { Length: > 0 } name && Reads(name))
        {
            OnBind();
        }
    }

    private void BindOn(BindEvents events)
    {
        if ((BindEvents & events) != 0 && HostIsReady)
        {
            OnBind();
        }
    }

    private ViewModelBase? FindHost() => Transform.Parent?.SceneObject.GetAbove<ViewModelBase>() ?? SceneObject.Get<ViewModelBase>();

    private static object? ElementOf(IEnumerable sequence, int index) =>
        sequence is IList list ? index < list.Count ? list[index] : null : sequence.Cast<object?>().ElementAtOrDefault(index);
}
