namespace Spirefold;

/// <summary>Roads that hang together, and the buildings that touch them at a side or a corner.</summary>
internal sealed class RoadNetwork
{
    private readonly Dictionary<int, int> counts = [];

    public List<EconomySite> Members { get; } = [];

    public void Reset()
    {
        Members.Clear();
        counts.Clear();
    }

    public void Connect(EconomySite site)
    {
        // Networks are filled one after the other, so only the last can be this one.
        if (site.Networks is not [.., var last] || last != this)
        {
            site.Networks.Add(this);
            Members.Add(site);
        }
    }

    /// <summary>Members that have one of the tags.</summary>
    public int Count(int tags)
    {
        if (!counts.TryGetValue(tags, out var count))
        {
            count = Members.Count(m => (m.Building.MyTags & tags) != 0);
            counts.Add(tags, count);
        }

        return count;
    }
}
