namespace Spirefold;

/// <summary>What a task brings of one currency.</summary>
public sealed class DailyTaskRewardCellViewModel : ViewModelBase
{
    private string itemId = "";
    private int amount;

    /// <summary>The currency's sign, to stand among words.</summary>
    public string GetItemString => $"<sprite name=\"{ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoCurrency>(itemId)?.FontSprite}\">";

    public int GetAmount => amount;

    public override void Initialize(ViewModelBase? parent, object?[]? models)
    {
        if (models is [ProtoGrantEntry reward, ..])
        {
            Initialize(reward.Id ?? "", reward.Amount);
        }
    }

    public void Initialize(string itemId, int amount)
    {
        (this.itemId, this.amount) = (itemId, amount);
        base.Initialize(null, null);
        NotifyPropertyChanged(nameof(GetItemString));
        NotifyPropertyChanged(nameof(GetAmount));
    }
}
