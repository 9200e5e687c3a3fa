using System.Collections.Concurrent;
using System.Reflection;

namespace Spirefold.Engine;

/// <summary>What the scene needs to know of a component class, found out once.</summary>
internal sealed class ComponentType
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly (string Method, Hooks Hook)[] Methods =
    [
        ("OnAwake", Hooks.Awake),
        ("OnEnable", Hooks.Enable),
        ("OnStart", Hooks.Start),
        ("OnUpdate", Hooks.Update),
        ("OnAnimate", Hooks.Animate),
        ("OnLateUpdate", Hooks.LateUpdate),
        ("OnDisable", Hooks.Disable),
        ("OnDestroy", Hooks.Destroy),
        ("OnPause", Hooks.Application),
        ("OnFocus", Hooks.Application),
        ("OnQuit", Hooks.Application),
    ];

    private static readonly ConcurrentDictionary<Type, ComponentType> Known = new();

    private readonly Type type;

    private ComponentType(Type type)
    {
        this.type = type;
        Hooks = Methods.Where(m => Overrides(type, m.Method)).Aggregate(Hooks.None, (all, m) => all | m.Hook);
        RunsFirst = type.IsDefined(typeof(RunsFirstAttribute), true);
        NeedsRect = type.IsDefined(typeof(NeedsRectAttribute), true);
    }

    public Hooks Hooks { get; }

    public bool RunsFirst { get; }

    public bool NeedsRect { get; }

    public AuthoredType Authored => field ??= AuthoredType.Of(type);

    public static ComponentType Of(Type type) => Known.GetOrAdd(type, static t => new ComponentType(t));

    private static bool Overrides(Type type, string method)
    {
        for (var at = type; at is not null && at != typeof(Component); at = at.BaseType)
        {
            if (at.GetMember(method, MemberTypes.Method, Declared).Any(m => ((MethodInfo)m).GetBaseDefinition().DeclaringType == typeof(Component)))
            {
                return true;
            }
        }

        return false;
    }
}
