using System.Collections;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>An amount of a currency that rolls to its new value.</summary>
public sealed class MinigameScore : ViewModelBase
{
    private string id = "";
    private Observable<int>? amount;
    private float rollTime;
    private Routine? roll;
    private bool started;

    public string GetSprite => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(id)?.Icon ?? "";

    public int GetAmount { get; private set; }

    public bool HasAmount => GetAmount > 0;

    /// <param name="amount">What it follows; null stays 0.</param>
    /// <param name="rollTime">0 shows each change at once.</param>
    public void Initialize(string id, Observable<int>? amount, float rollTime)
    {
        Initialize(null, null);
        StopFollowing();
        (this.id, this.amount, this.rollTime) = (id, amount, rollTime);
        NotifyPropertyChanged(nameof(GetSprite));
        if (!started)
        {
            Show(amount?.Value ?? 0);
        }

        amount?.Changed += OnAmountChanged;
    }

    protected override void OnStart() => started = true;

    protected override void OnDestroy()
    {
        StopFollowing();
        roll?.Stop();
        base.OnDestroy();
    }

    private void StopFollowing() => amount?.Changed -= OnAmountChanged;

    private void OnAmountChanged(object? sender, EventArgs? e)
    {
        roll?.Stop();
        roll = GameComponent.Instance.StartRoutine(Roll());
    }

    private IEnumerator Roll()
    {
        var start = GetAmount;
        for (var time = Clock.Delta; time < rollTime; time += Clock.Delta)
        {
            Show(start + (int)((amount!.Value - start) * (double)time / rollTime));
            yield return null;
        }

        Show(amount!.Value);
    }

    private void Show(int value)
    {
        GetAmount = value;
        NotifyPropertyChanged(nameof(GetAmount));
        NotifyPropertyChanged(nameof(HasAmount));
    }
}
