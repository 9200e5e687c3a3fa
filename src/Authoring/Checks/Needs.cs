namespace Spirefold.Authoring;

internal static class Needs
{
    public static Need Record<T>(string kind, string name)
        where T : ProtoData => new(kind, name, package => package.Records.GetDataByTypeAndId<T>(name) is not null);

    /// <summary>A screen needs its record and the template that this names.</summary>
    public static Need Screen(string name) =>
        new("screen", name, package => package.Records.GetDataByTypeAndId<ProtoPrefab>(name)?.prefabPath is { } path && package.HasAsset(path));

    public static Need Asset(string kind, string name) => new(kind, name, package => package.HasAsset(name));

    public static Need Movement(string name) => new("movement", name, package => package.HasMovement(name));

    /// <param name="bundle">Null when any will do.</param>
    public static Need Text(string? bundle, string key) => new("text", $"{bundle ?? "*"}/{key}", package => package.HasText(bundle, key));
}
