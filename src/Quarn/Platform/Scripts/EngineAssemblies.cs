using System.Reflection;
using Spirefold.Engine;

namespace Quarn.Core.EngineScriptHelper;

/// <summary>The loaded assemblies that hold the game's own code: those built on the engine. Each list is made once.</summary>
public static class EngineAssemblies
{
    private static readonly Assembly Engine = typeof(SceneObject).Assembly;

    private static List<Assembly>? scriptAssemblies;
    private static List<Assembly>? scriptAndEngineAssemblies;

    public static List<Assembly> GetScriptAssemblies() => scriptAssemblies ??= Find(IsScript);

    public static List<Assembly> GetScriptAndEngineAssemblies() =>
        scriptAndEngineAssemblies ??= Find(static assembly => assembly == Engine || IsScript(assembly));

    private static List<Assembly> Find(Func<Assembly, bool> isWanted) => [.. AppDomain.CurrentDomain.GetAssemblies().Where(isWanted)];

    private static bool IsScript(Assembly assembly) =>
        assembly.GetReferencedAssemblies().Any(static reference => reference.Name == Engine.GetName().Name);
}
