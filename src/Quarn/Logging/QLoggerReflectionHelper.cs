using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Reflection;

namespace Quarn.Core.QLogger;

/// <summary>Finds by name the classes that logging uses where they can work, and does without elsewhere.</summary>
public static class QLoggerReflectionHelper
{
    private static readonly Assembly[] Assemblies = AppDomain.CurrentDomain.GetAssemblies();

    public static bool TryResolveTypeInternal(string qualifiedTypeName, [NotNullWhen(true)] out Type? type)
    {
        type = Assemblies.Select(assembly => assembly.GetType(qualifiedTypeName)).FirstOrDefault(found => found is not null);
        return type is not null;
    }

    public static bool TryResolveStaticMethod(Type type, string methodName, Type[] argumentTypes, [NotNullWhen(true)] out MethodInfo? method)
    {
        method = type.GetMethod(methodName, argumentTypes);
        return method is not null;
    }

    /// <summary>False also when the constructor throws: a class that can't work on this thread counts as absent.</summary>
    public static bool TryResolve<T>(string qualifiedTypeName, [NotNullWhen(true)] out T? result, params object[] args)
        where T : class
    {
        result = null;
        try
        {
            if (TryResolveTypeInternal(qualifiedTypeName, out var type))
            {
                result = (T?)Activator.CreateInstance(type, BindingFlags.Public | BindingFlags.Instance, null, args, CultureInfo.CurrentCulture);
            }
        }
        catch (Exception)
        {
            return false;
        }

        return result is not null;
    }
}
