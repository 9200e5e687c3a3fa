namespace Spirefold;

/// <summary>The classes that game data names: steps of lessons, and screens.</summary>
public static class ProtoActionHelper
{
    private static readonly Lazy<Type[]> Actions = new(FindConcrete<ProtoActionController>);
    private static readonly Lazy<Type[]> Screens = new(FindConcrete<GameController>);
    private static readonly Lazy<Dictionary<string, Type>> ActionsByName = new(static () => Actions.Value.ToDictionary(static t => t.Name));

    public static IReadOnlyList<Type> GetActionTypes() => Actions.Value;

    public static IReadOnlyList<Type> GetGameControllerTypes() => Screens.Value;

    /// <summary>A new step of that kind. One whose kind is unknown does nothing, and so the lesson goes on.</summary>
    public static ProtoActionController Create(string? actionType) =>
        ActionsByName.Value.TryGetValue(actionType ?? "", out var type) ? (ProtoActionController)Activator.CreateInstance(type)! : new ErrorAction();

    private static Type[] FindConcrete<T>() =>
        [.. typeof(ProtoActionHelper).Assembly.GetTypes().Where(static t => !t.IsAbstract && t.IsSubclassOf(typeof(T))).OrderBy(static t => t.Name, StringComparer.Ordinal)];
}
