namespace Spirefold.Engine;

/// <summary>A value that the transitions of a controller ask for. Each animator has its own.</summary>
public sealed record AnimationParameter(string Name, ParameterKind Kind, float Initial = 0)
{
    /// <summary>Stands for the name where a number is handier; the same in every run.</summary>
    public int NameHash => HashOf(Name);

    public static int HashOf(string name)
    {
        var hash = 2166136261;
        foreach (var letter in name)
        {
            hash = unchecked((hash ^ letter) * 16777619);
        }

        return unchecked((int)hash);
    }
}
