namespace Spirefold.Authoring;

internal static class Needs
{
    public static Need Record<T>(string kind, string name)
        where T : ProtoData => new(kind, name, package => package.Records.GetDataByTypeAndId<T>(name) is not null, Telling(name));

    /// <summary>A screen needs its record and the template that this names.</summary>
    public static Need Screen(string name) =>
        new("screen", name, package => package.Records.GetDataByTypeAndId<ProtoPrefab>(name)?.prefabPath is { } path && package.HasAsset(path), Telling(name));

    public static Need Asset(string kind, string name) => new(kind, name, package => package.HasAsset(name), Telling(name));

    public static Need Movement(string name) => new("movement", name, package => package.HasMovement(name), Telling(name));

    public static Need Text(string? bundle, string key) =>
        new("text", $"{bundle ?? "*"}/{key}", package => package.HasText(bundle, key), Telling(key) is [var word] && bundle is not null ? [bundle, word] : Telling(key));

    /// <summary>The name of a record, which code makes of its id.</summary>
    public static Need TextOf(string bundle, string id, string ending) => new("text", $"{bundle}/{id}{ending}", package => package.HasText(bundle, id + ending), bundle, ending);

    /// <summary>A plain word in the code says nothing: it may stand for anything.</summary>
    private static string[] Telling(string name) => name.Skip(1).Any(static c => c is '_' or '-' or (>= 'A' and <= 'Z') or (>= '0' and <= '9')) ? [name] : [];
}
