using System.Collections;
using System.Collections.Concurrent;
using System.ComponentModel;
using System.Runtime.CompilerServices;
using Quarn.Core.QLogger;
using Spirefold.Engine;
using Component = Spirefold.Engine.Component;

namespace Spirefold;

/// <summary>
/// The state of a part of the screen, as public properties and public methods without parameters. It says what is true and announces what changed;
/// the binders on its object and below show it.
/// </summary>
public abstract partial class ViewModelBase : Component, INotifyPropertyChanged
{
    // By the property's name: some change in every frame.
    private static readonly ConcurrentDictionary<string, PropertyChangedEventArgs> Announcements = [];

    private List<ObservableProperty>? observedProperties;
    private readonly List<Routine> observers = [];
    private bool observersActive;
    private bool observingEnabled = true;

    /// <summary>Names the property that changed.</summary>
    public event PropertyChangedEventHandler? PropertyChanged;

    public event Action? OnDestroyed;

    public ViewModelBase? Parent { get; private set; }

    /// <summary>What it was made to show.</summary>
    public object?[]? Models { get; private set; }

    public bool IsInitialized { get; private set; }

    /// <summary>Whether the properties marked with <see cref="ObserveAttribute"/> are looked at.</summary>
    protected bool ObservingEnabled
    {
        get => observingEnabled;
        set
        {
            observingEnabled = value;
            if (value)
            {
                StartObserving();
            }
            else
            {
                observersActive = false;
            }
        }
    }

    /// <summary>
    /// May come again with something else to show. An override takes the models apart with <see cref="ValidateArguments{T1}"/>,
    /// calls this, and ends with <see cref="NotifyAllPropertiesChanged"/>.
    /// </summary>
    public virtual void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (IsDestroyed)
        {
            return;
        }

        (Parent, Models, IsInitialized) = (parent, models, true);
        if (IsActiveAndEnabled)
        {
            StartObserving();
        }
    }

    public virtual void UpdateModels(object?[] models) { }

    public void NotifyPropertyChanged([CallerMemberName] string propertyName = "") =>
        PropertyChanged?.Invoke(this, Announcements.GetOrAdd(propertyName, static name => new PropertyChangedEventArgs(name)));

    /// <summary>Announces it after that much game time, unless the object is gone or inactive by then.</summary>
    public void NotifyPropertyChanged(string propertyName, float delay)
    {
        StartRoutine(Announce());

        IEnumerator Announce()
        {
            yield return Engine.Wait.Seconds(delay);
            NotifyPropertyChanged(propertyName);
        }
    }

    public void NotifyAllPropertiesChanged()
    {
        foreach (var property in ViewModelMethodCache.Of(this).Properties)
        {
            NotifyPropertyChanged(property.Name);
        }
    }

    protected override void OnEnable() => StartObserving();

    protected override void OnDisable() => observersActive = false;

    protected override void OnDestroy()
    {
        observersActive = false;
        OnDestroyed?.Invoke();
    }

    /// <returns>False when the value was there already.</returns>
    protected bool SetProperty<T>(ref T field, T value, [CallerMemberName] string propertyName = "")
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
        {
            return false;
        }

        field = value;
        NotifyPropertyChanged(propertyName);
        return true;
    }

    /// <summary>For view models with marked properties; to be called before the base's <see cref="Initialize"/>.</summary>
    protected void SetupObservableProperties() =>
        observedProperties ??= [.. from member in ViewModelMethodCache.Of(this).Properties where member.Observe is not null select new ObservableProperty(member, member.Observe!)];

    protected void LogInvalidArguments() => Log<ViewModelBase>.Error(GetType().Name + " initialized with invalid arguments!");

    private void StartObserving()
    {
        if (observersActive || !observingEnabled || observedProperties is null or [])
        {
            return;
        }

        observersActive = true;
        observers.ForEach(static o => o.Stop());
        observers.Clear();
        StartObserving(ObserveFrequency.Frame, 0.1f);
        StartObserving(ObserveFrequency.Second, 0.99f);
        StartObserving(ObserveFrequency.Minute, 60);
    }

    private void StartObserving(ObserveFrequency frequency, float interval)
    {
        if (observedProperties!.FindAll(p => p.Frequency == frequency) is [_, ..] properties)
        {
            observers.Add(StartRoutine(Observe(properties, interval)));
        }
    }

    // One property a frame, so that many of them never meet in one.
    private IEnumerator Observe(List<ObservableProperty> properties, float interval)
    {
        do
        {
            yield return Engine.Wait.Seconds(interval);
            foreach (var property in properties)
            {
                if (property.HasNews(this))
                {
                    NotifyPropertyChanged(property.Name);
                }

                yield return null;
            }
        }
        while (observersActive);
    }
}
