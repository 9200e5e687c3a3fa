using Spirefold.Engine;

namespace Spirefold;

/// <summary>One amount on a collect card. It counts down as the coins leave.</summary>
public sealed class CollectScore : ViewModelBase
{
    private string id = "";
    private int amount;
    private int maxAmount;
    private Observable<float>? percent;

    /// <summary>The size of an emptied row's number, and of the largest amount's.</summary>
    [Authored] public float MinFontScale { get; set; } = 36;

    [Authored] public float MaxFontScale { get; set; } = 36;

    /// <summary>Where the coins leave from.</summary>
    [Authored] public SceneObject? DooberAnchor { get; set; }

    public string GetSprite => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id)?.Icon ?? "";

    public int GetAmount => (int)(amount * Waiting);

    public float GetFontScale => MinFontScale + ((MaxFontScale - MinFontScale) * Math.Clamp((float)amount / maxAmount, 0, 1) * Waiting);

    /// <summary>Its project needs less.</summary>
    public bool IsFull { get; private set; }

    private float Waiting => Math.Clamp(percent?.Value ?? 1, 0, 1);

    /// <param name="id">The currency.</param>
    /// <param name="amount">How much of it.</param>
    /// <param name="maxAmount">The largest amount on the card.</param>
    /// <param name="animation">The share that has yet to leave.</param>
    public void Initialize(string id, int amount, int maxAmount, Observable<float> animation)
    {
        Initialize(null, null);
        StopFollowing();
        (this.id, this.amount, this.maxAmount, percent) = (id, amount, maxAmount, animation);
        percent.Changed += OnPercentChanged;
        IsFull = ProjectMonitoringSystem.Instance.IsTooMuch(id, amount);
        NotifyAllPropertiesChanged();
    }

    protected override void OnDestroy()
    {
        StopFollowing();
        base.OnDestroy();
    }

    private void StopFollowing() => percent?.Changed -= OnPercentChanged;

    private void OnPercentChanged(object? sender, EventArgs? e)
    {
        NotifyPropertyChanged(nameof(GetAmount));
        NotifyPropertyChanged(nameof(GetFontScale));
    }
}
