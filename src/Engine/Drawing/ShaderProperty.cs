namespace Spirefold.Engine;

/// <summary>Numbers for the names of shader values, the same for the whole run.</summary>
public static class ShaderProperty
{
    private static readonly Dictionary<string, int> Ids = [];
    private static readonly List<string> Names = [];

    /// <summary>Never negative.</summary>
    public static int Id(string name)
    {
        lock (Names)
        {
            if (!Ids.TryGetValue(name, out var id))
            {
                Ids[name] = id = Names.Count;
                Names.Add(name);
            }

            return id;
        }
    }

    public static string Name(int id)
    {
        lock (Names)
        {
            return Names[id];
        }
    }
}
