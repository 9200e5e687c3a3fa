using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;

namespace Quarn.Core.Util;

/// <summary>Finds types and methods by name, so that the implementation for a platform is picked at run time. Every answer is kept, also a failed one.</summary>
public static class ReflectionHelper
{
    private static readonly AutoCache<string, Type?> TypeCache = new(FindType, int.MaxValue);
    private static readonly AutoCache<string, AutoCache<string, MethodInfo?>> StaticMethodCache = new(
        static typeName => new(methodName => TryResolveType(typeName, out var type) ? type.GetMethod(methodName) : null, int.MaxValue),
        int.MaxValue);

    public static bool TryResolveType(string qualifiedTypeName, [NotNullWhen(true)] out Type? type)
    {
        type = TypeCache[qualifiedTypeName];
        return type is not null;
    }

    /// <summary>Finds a public method; several of that name are an ambiguous match, which throws.</summary>
    public static bool TryResolveStaticMethod(string qualifiedTypeName, string methodName, [NotNullWhen(true)] out MethodInfo? method)
    {
        method = StaticMethodCache[qualifiedTypeName][methodName];
        return method is not null;
    }

    /// <summary>False also when no constructor fits or the constructor throws: what can't be made here counts as absent.</summary>
    public static bool TryResolve<T>(string qualifiedTypeName, [NotNullWhen(true)] out T? result, params object?[] args)
    {
        result = default;
        if (!TryResolveType(qualifiedTypeName, out var type))
        {
            return false;
        }

        try
        {
            result = (T?)Activator.CreateInstance(type, BindingFlags.Public | BindingFlags.Instance, null, args, CultureInfo.CurrentCulture);
        }
        catch (Exception)
        {
            return false;
        }

        return result is not null;
    }

    private static Type? FindType(string qualifiedTypeName) =>
        AppDomain.CurrentDomain.GetAssemblies().Select(assembly => assembly.GetType(qualifiedTypeName)).FirstOrDefault(type => type is not null);
}
