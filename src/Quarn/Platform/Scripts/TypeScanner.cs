using System.Reflection;

namespace Quarn.Core.EngineScriptHelper;

public static class TypeScanner
{
    /// <summary>Every type that can stand for the base type, without that type itself; abstract ones and interfaces count.</summary>
    public static List<Type> FindInheritedTypes(IEnumerable<Assembly> assemblies, Type baseType) =>
        [.. assemblies.SelectMany(assembly => assembly.GetTypes()).Where(type => type != baseType && baseType.IsAssignableFrom(type))];

    /// <summary>The first type of that short name.</summary>
    public static Type? FindTypeByName(IEnumerable<Assembly> assemblies, string name) =>
        assemblies.SelectMany(assembly => assembly.GetTypes()).FirstOrDefault(type => type.Name == name);
}
