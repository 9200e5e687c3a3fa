namespace Spirefold;

/// <summary>Whose amounts a collect card shows.</summary>
public interface ICollectController
{
    /// <summary>Closes the card; the amounts stay where they are.</summary>
    void CollectClose();

    /// <summary>The amounts have arrived at their counters.</summary>
    void CollectNormal();

    void CollectBonus();
}
