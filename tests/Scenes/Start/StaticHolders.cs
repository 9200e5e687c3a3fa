using System.Reflection;

namespace Scenes.Start;

/// <summary>Finds out which static fields keep something alive, and on what way.</summary>
internal static class StaticHolders
{
    private const BindingFlags Declared = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>The shortest way to each live object of that class, from a field of the game's own assemblies.</summary>
    public static List<string> Of(Type wanted)
    {
        var ways = new List<string>();
        var seen = new HashSet<object>(ReferenceEqualityComparer.Instance);
        var queue = new Queue<(object Thing, string Way)>();
        foreach (var type in new[] { "Spirefold.Engine", "Quarn", "Spirefold.Rules", "Spirefold.Game" }.SelectMany(static a => Assembly.Load(a).GetTypes()))
        {
            AddFields(type, null, type.FullName!);
        }

        while (queue.TryDequeue(out var next))
        {
            if (wanted.IsInstanceOfType(next.Thing))
            {
                ways.Add(next.Way);
            }
            else if (next.Thing is Array array)
            {
                foreach (var element in array)
                {
                    Add(element, next.Way + "[]");
                }
            }
            else if (next.Thing is not (string or MemberInfo or Module or Assembly or WeakReference))
            {
                for (var type = next.Thing.GetType(); type is not null; type = type.BaseType)
                {
                    AddFields(type, next.Thing, next.Way);
                }
            }
        }

        return ways;

        void AddFields(Type type, object? owner, string way)
        {
            var fields = type.ContainsGenericParameters ? [] : type.GetFields(Declared | (owner is null ? BindingFlags.Static : BindingFlags.Instance));
            foreach (var field in fields.Where(static f => !f.IsLiteral && f.FieldType is { IsPrimitive: false, IsEnum: false, IsPointer: false, IsByRefLike: false }))
            {
                Add(field.GetValue(owner), $"{way}.{field.Name}");
            }
        }

        void Add(object? thing, string way)
        {
            if (thing is not null && !thing.GetType().IsPrimitive && (thing.GetType().IsValueType || seen.Add(thing)))
            {
                queue.Enqueue((thing, way));
            }
        }
    }
}
