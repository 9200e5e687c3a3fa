using System.Reflection;

namespace Spirefold.Engine;

/// <summary>Which hooks a component type overrides, so that the frame visits only those who listen.</summary>
[Flags]
internal enum HookSet
{
    None = 0,
    Awake = 1,
    Enable = 2,
    Start = 4,
    Update = 8,
    LateUpdate = 16,
    Disable = 32,
    Destroy = 64,

    /// <summary>Pause, focus or quit.</summary>
    Application = 128,
}

/// <summary>Its update and late-update hooks run before those of all others, whenever it came to life.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RunsFirstAttribute : Attribute;

internal static class HookSets
{
    private static readonly (string Method, HookSet Hook)[] Methods =
    [
        ("OnAwake", HookSet.Awake),
        ("OnEnable", HookSet.Enable),
        ("OnStart", HookSet.Start),
        ("OnUpdate", HookSet.Update),
        ("OnLateUpdate", HookSet.LateUpdate),
        ("OnDisable", HookSet.Disable),
        ("OnDestroy", HookSet.Destroy),
        ("OnPause", HookSet.Application),
        ("OnFocus", HookSet.Application),
        ("OnQuit", HookSet.Application),
    ];

    private static readonly Dictionary<Type, HookSet> Known = [];

    public static HookSet Of(Type type)
    {
        if (!Known.TryGetValue(type, out var hooks))
        {
            Known[type] = hooks = Methods.Where(m => Overrides(type, m.Method)).Aggregate(HookSet.None, (all, m) => all | m.Hook);
        }

        return hooks;
    }

    private static bool Overrides(Type type, string method)
    {
        for (var t = type; t is not null && t != typeof(Component); t = t.BaseType)
        {
            const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            if (t.GetMember(method, MemberTypes.Method, Own).Any(m => ((MethodInfo)m).GetBaseDefinition().DeclaringType == typeof(Component)))
            {
                return true;
            }
        }

        return false;
    }
}
