/*
 * Collects by reflection the bindable properties and functions of a view model class and keeps
 * them for the life of the process. Both Of overloads lead to one shared dictionary, whose entries
 * the private constructor fills completely. Nothing changes an entry afterwards, so lookups need
 * no lock; an unknown name gives null.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Spirefold;

/// <summary>What can be bound of one class of view models, by name. Found once for each class; any thread may ask.</summary>
public sealed class ViewModelMethodCache
{
    private static readonly ConcurrentDictionary<Type, ViewModelMethodCache> Known = new();

    private readonly Dictionary<string, ViewModelMember> properties;
    private readonly Dictionary<string, ViewModelMember> functions = [];

    private ViewModelMethodCache(Type type)
    {
        const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly;
        var found = new List<ViewModelMember>();
        // Climbs from the class up to and including ViewModelBase, which the type must be or
        // descend from. The most derived member of a name is met first and wins.
        for (var at = type; at != typeof(ViewModelBase).BaseType; at = at.BaseType!)
        {
            found.AddRange(
                from property in at.GetProperties(Own)
                where property.GetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0 && !found.Exists(f => f.Name == property.Name)
                select new ViewModelMember(property.Name, property.GetMethod!, property.GetCustomAttribute<ObserveAttribute>()));
            // Special names include property accessors and operators, which would otherwise count
            // as functions.
            foreach (var method in at.GetMethods(Own).Where(static m => !m.IsSpecialName && !m.ContainsGenericParameters && m.GetParameters().Length == 0))
            {
                functions.TryAdd(method.Name, new ViewModelMember(method.Name, method, null));
            }
        }

        Properties = found;
        properties = found.ToDictionary(static p => p.Name);
    }

    /// <summary>The class's own before those that it inherits.</summary>
    public IReadOnlyList<ViewModelMember> Properties { get; }

    /// <summary>
    /// Threads that race may each build an entry, but all get the one that was stored.
    /// </summary>
    public static ViewModelMethodCache Of(Type type) => Known.GetOrAdd(type, static t => new ViewModelMethodCache(t));

    public static ViewModelMethodCache Of(ViewModelBase viewModel) => Of(viewModel.GetType());

    public ViewModelMember? GetPropertyInfo(string name) => properties.GetValueOrDefault(name);

    public ViewModelMember? GetFunctionInfo(string name) => functions.GetValueOrDefault(name);
}
