namespace Spirefold;

/// <summary>Something that rewards rise from, one group after the other.</summary>
public interface IBlipQueue
{
    /// <param name="blipItem">What is shown.</param>
    /// <param name="amount">At most five pieces are seen of it.</param>
    /// <param name="callback">When the group is shown.</param>
    /// <param name="perBlipCallback">When each piece has gone.</param>
    void AddBlip(BlipItem? blipItem, int amount, Action? callback = null, Action? perBlipCallback = null);
}
