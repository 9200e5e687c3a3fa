using System.Collections.Concurrent;
using System.Reflection;

namespace Spirefold.Engine;

/// <summary>Calls methods by their name, private and inherited ones too: for messages, clip events and authored listeners.</summary>
public static class NamedMethod
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type, string), Candidate[]> Known = new();

    /// <summary>
    /// Each parameter takes the next argument of its type, and arguments that nobody wants are left out.
    /// False when the target has no method of that name whose parameters can all be filled.
    /// </summary>
    /// <remarks>What the method throws reaches the caller as it is.</remarks>
    public static bool TryCall(object target, string name, params ReadOnlySpan<object?> arguments)
    {
        foreach (var candidate in Known.GetOrAdd((target.GetType(), name), static key => Find(key.Item1, key.Item2)))
        {
            if (candidate.TryFill(arguments, out var chosen))
            {
                candidate.Invoker.Invoke(target, chosen);
                return true;
            }
        }

        return false;
    }

    // The richest signature comes first, so that an overload with a parameter wins over one without.
    private static Candidate[] Find(Type type, string name)
    {
        var methods = new List<MethodInfo>();
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
        {
            methods.AddRange(at.GetMethods(Declared).Where(m => m.Name == name && !m.ContainsGenericParameters));
        }

        return [.. methods.Select(m => new Candidate(m)).OrderByDescending(c => c.Parameters.Length)];
    }

    private sealed class Candidate(MethodInfo method)
    {
        public MethodInvoker Invoker { get; } = MethodInvoker.Create(method);

        public Type[] Parameters { get; } = [.. method.GetParameters().Select(p => p.ParameterType)];

        public bool TryFill(ReadOnlySpan<object?> arguments, out Span<object?> chosen)
        {
            var filled = Parameters.Length == 0 ? [] : new object?[Parameters.Length];
            chosen = filled;
            var next = 0;
            for (var i = 0; i < filled.Length; i++)
            {
                while (next < arguments.Length && !Fits(arguments[next], Parameters[i]))
                {
                    next++;
                }

                if (next == arguments.Length)
                {
                    return false;
                }

                filled[i] = arguments[next++];
            }

            return true;
        }

        private static bool Fits(object? argument, Type parameter) =>
            argument is null ? !parameter.IsValueType : parameter.IsInstanceOfType(argument);
    }
}
