using System.Collections.Concurrent;

namespace Spirefold.Engine;

/// <summary>Class names as bundles keep them: with their assembly, without its version.</summary>
internal static class TypeNames
{
    private static readonly ConcurrentDictionary<string, Type?> Known = new();

    public static string Of(Type type) => $"{type.FullName}, {type.Assembly.GetName().Name}";

    public static Type? Find(string name) => Known.GetOrAdd(name, static n => Type.GetType(n, throwOnError: false));
}
