using System.Collections.Concurrent;
using System.Reflection;

namespace Spirefold.Engine;

/// <summary>
/// The way to native classes by their names. On the desktop each is answered by a stand-in: a small class whose members
/// have the native names, in any case. Any thread may call. An unknown class or member throws <see cref="NativeBridgeException"/>.
/// </summary>
public static class NativeBridge
{
    private const BindingFlags Members =
        BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase;

    private static readonly ConcurrentDictionary<string, Type> Classes = new()
    {
        ["com.quarn.core.platform.DeviceInfo"] = typeof(NativeDeviceInfo),
        ["com.google.android.gms.common.GoogleApiAvailability"] = typeof(NativeServiceAvailability),
        ["java.io.File"] = typeof(NativeFile),
        ["java.util.Locale"] = typeof(NativeLocale),
    };

    /// <summary>The object that hosts the game, as native classes ask for it.</summary>
    public static NativeObject Activity { get; } = new(new NativeActivity());

    /// <summary>Names the stand-in of a native class; a later one takes the place of an earlier one.</summary>
    public static void Register<T>(string className) => Classes[className] = typeof(T);

    public static T? CallStatic<T>(string className, string method, params object?[] arguments) =>
        Convert<T>(Call(Find(className), null, method, arguments), method);

    public static T? GetStatic<T>(string className, string field) => Convert<T>(Get(Find(className), null, field), field);

    internal static object Create(string className, object?[] arguments)
    {
        var type = Find(className);
        try
        {
            return Activator.CreateInstance(
                type,
                BindingFlags.Instance | BindingFlags.Public | BindingFlags.DoNotWrapExceptions,
                null,
                Unwrap(arguments),
                null)!;
        }
        catch (MissingMethodException)
        {
            throw new NativeBridgeException($"{className} can't be made from {arguments.Length} such arguments.");
        }
    }

    internal static object? Call(Type type, object? target, string method, object?[] arguments)
    {
        var match = type.GetMember(method, MemberTypes.Method, Members)
            .Cast<MethodInfo>()
            .FirstOrDefault(m => (m.IsStatic || target is not null) && m.GetParameters().Length == arguments.Length);
        return match is null
            ? throw new NativeBridgeException($"{type.Name} has no method {method} with {arguments.Length} arguments.")
            : match.Invoke(target, BindingFlags.DoNotWrapExceptions, null, Unwrap(arguments), null);
    }

    internal static object? Get(Type type, object? target, string field) =>
        type.GetProperty(field, Members) is { } property && (target is not null || property.GetMethod!.IsStatic)
            ? property.GetValue(target)
            : throw new NativeBridgeException($"{type.Name} has no field {field}.");

    internal static T? Convert<T>(object? answer, string member) => answer switch
    {
        null when default(T) is null => default,
        T match => match,
        not null when typeof(T) == typeof(NativeObject) => (T)(object)new NativeObject(answer),
        _ => throw new NativeBridgeException($"{member} answers {answer?.GetType().Name ?? "nothing"}, not {typeof(T).Name}."),
    };

    private static Type Find(string className) =>
        Classes.TryGetValue(className.Replace('/', '.'), out var type)
            ? type
            : throw new NativeBridgeException($"There is no native class {className}.");

    private static object?[] Unwrap(object?[] arguments) =>
        Array.ConvertAll(arguments, static a => a is NativeObject native ? native.Target : a);
}
