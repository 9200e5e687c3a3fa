namespace Spirefold;

/// <summary>What somebody brings to a place, until it is there or the player takes it earlier.</summary>
public sealed class GrantPayload : ITimelineAction
{
    private readonly List<(string ItemId, int Amount)> items = [];
    private CitySim sim = null!;
    private ICityAgent? carrier;
    private int earner;
    private int destination;

    public bool IsEmpty => items.Count == 0;

    /// <summary>It counts, and nothing rises: nobody was seen to bring it.</summary>
    public bool IsSilent { get; set; }

    /// <param name="newSim">Where it counts.</param>
    /// <param name="newEarner">The tile of the building that earns it.</param>
    /// <param name="newDestination">The tile of the building from which it is seen to rise.</param>
    /// <param name="newCarrier">When it rises from somebody on the way, and not from a building.</param>
    public void Begin(CitySim newSim, int newEarner, int newDestination, ICityAgent? newCarrier)
    {
        (sim, earner, destination, carrier, IsSilent) = (newSim, newEarner, newDestination, newCarrier, false);
        items.Clear();
    }

    public void Add(string itemId, int amount)
    {
        if (amount > 0)
        {
            items.Add((itemId, amount));
        }
    }

    public bool Has(string itemId)
    {
        foreach (var item in items)
        {
            if (item.ItemId == itemId)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Takes all of an item out, and tells how much it was.</summary>
    public int RobItem(string itemId)
    {
        var amount = items.Where(i => i.ItemId == itemId).Sum(static i => i.Amount);
        items.RemoveAll(i => i.ItemId == itemId);
        return amount;
    }

    public void TimelineAction()
    {
        var blips = IsSilent ? null : carrier is null ? sim.Stage?.FindBuilding(destination) : carrier.View?.Blips;
        foreach (var (itemId, amount) in items)
        {
            sim.GrantCurrency(earner, blips, itemId, amount);
        }

        items.Clear();
    }
}
