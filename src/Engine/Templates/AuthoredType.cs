using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Spirefold.Engine;

/// <summary>
/// The authored members of a class, with compiled code that makes and copies its objects.
/// Of an engine object these are the marked members; a plain class or struct is authored whole.
/// </summary>
internal sealed class AuthoredType
{
    private const BindingFlags Declared =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, AuthoredType> Known = new();
    private static readonly Lock Fixing = new();
    private static readonly HashSet<AuthoredType> Asked = [];

    private readonly Lazy<Func<object>> maker;
    private readonly Lazy<Action<object, object>> copier;
    // Boxed: several threads may ask at once, and a nullable isn't written in one go.
    private object? isFixed;

    private AuthoredType(Type type)
    {
        Type = type;
        Members = [.. Lineage(type).SelectMany(FindMembers)];
        maker = new Lazy<Func<object>>(CompileMaker);
        copier = new Lazy<Action<object, object>>(CompileCopier);
    }

    public Type Type { get; }

    /// <summary>Those of base classes first.</summary>
    public AuthoredMember[] Members { get; }

    /// <summary>What others can set, and no template would keep. The engine's own classes see to themselves.</summary>
    public IEnumerable<FieldInfo> UnkeptFields => Lineage(Type)
        .Where(t => t.Assembly != typeof(AuthoredType).Assembly)
        .SelectMany(t => t.GetFields(Declared))
        .Where(f => f.IsPublic || FindProperty(f)?.SetMethod is { IsPublic: true })
        .Where(f => !Array.Exists(Members, m => m.Field == f || m.Name == FindProperty(f)?.Name));

    /// <summary>Nothing can change its objects, so copies of their owner share them.</summary>
    public bool IsFixed => (bool)(isFixed ?? FindWhetherFixed());

    public static AuthoredType Of(Type type) => Known.GetOrAdd(type, static t => new AuthoredType(t));

    /// <summary>Compiles what makes and copies its objects. Any thread may do that before they are needed.</summary>
    public void Prepare()
    {
        RuntimeHelpers.PrepareDelegate(maker.Value);
        if (typeof(Component).IsAssignableFrom(Type) || !typeof(EngineObject).IsAssignableFrom(Type))
        {
            RuntimeHelpers.PrepareDelegate(copier.Value);
        }
    }

    public object New() => maker.Value();

    /// <summary>Copies every member; arrays and plain objects deeply, references to their twins.</summary>
    public void Copy(object source, object target) => copier.Value(source, target);

    public AuthoredMember? Find(string name) => Array.Find(Members, m => m.Name == name);

    /// <summary>The property that the compiler made the field for, if any.</summary>
    public static PropertyInfo? FindProperty(FieldInfo field) =>
        field.Name.StartsWith('<') ? field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], Declared) : null;

    private object FindWhetherFixed()
    {
        lock (Fixing)
        {
            // Asked while it is being asked, it holds objects of its own class.
            if (!Asked.Add(this))
            {
                return false;
            }

            isFixed = Members.All(m => m.Field is { IsInitOnly: true } && IsFixedContent(m.Type));
            Asked.Remove(this);
            return isFixed;
        }
    }

    // An array that only a fixed class can reach is as good as fixed.
    private static bool IsFixedContent(Type type) =>
        !ValueKind.Of(type).NeedsCopy || (type.IsArray && !ValueKind.Of(type.GetElementType()!).NeedsCopy);

    private static IEnumerable<Type> Lineage(Type type)
    {
        var lineage = new Stack<Type>();
        for (var at = type; at is not null && at != typeof(object) && at != typeof(ValueType); at = at.BaseType)
        {
            lineage.Push(at);
        }

        return lineage;
    }

    private static IEnumerable<AuthoredMember> FindMembers(Type type) =>
        typeof(EngineObject).IsAssignableFrom(type)
            ? type.GetMembers(Declared).Where(m => m.IsDefined(typeof(AuthoredAttribute))).Select(m => new AuthoredMember(m))
            : type.GetFields(Declared).Where(f => !typeof(Delegate).IsAssignableFrom(f.FieldType)).Select(f => new AuthoredMember(f));

    private Func<object> CompileMaker()
    {
        var constructor = Type.GetConstructor(Declared & ~BindingFlags.DeclaredOnly, []);
        if (constructor is null || Type.IsAbstract)
        {
            return typeof(Component).IsAssignableFrom(Type)
                ? throw new InvalidOperationException($"{Type} can't be made: it needs a constructor without parameters.")
                : () => RuntimeHelpers.GetUninitializedObject(Type);
        }

        var method = new DynamicMethod("New", typeof(object), [], Type, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Newobj, constructor);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Func<object>>();
    }

    private Action<object, object> CompileCopier()
    {
        var method = new DynamicMethod("Copy", null, [typeof(object), typeof(object)], Type, skipVisibility: true);
        var code = method.GetILGenerator();
        var source = Unpack(code, OpCodes.Ldarg_0);
        var target = Unpack(code, OpCodes.Ldarg_1);
        foreach (var member in Members)
        {
            code.Emit(OpCodes.Ldloc, target);
            code.Emit(OpCodes.Ldloc, source);
            EmitGet(code, member);
            if (member.Kind.NeedsCopy)
            {
                code.Emit(OpCodes.Call, typeof(ValueKind).GetMethod(nameof(ValueKind.Copy))!.MakeGenericMethod(member.Type));
            }

            EmitSet(code, member);
        }

        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<object, object>>();
    }

    private static void EmitGet(ILGenerator code, AuthoredMember member)
    {
        if (member.Getter is null)
        {
            code.Emit(OpCodes.Ldfld, member.Field!);
        }
        else
        {
            code.Emit(member.Getter.IsVirtual ? OpCodes.Callvirt : OpCodes.Call, member.Getter);
        }
    }

    private static void EmitSet(ILGenerator code, AuthoredMember member)
    {
        if (member.Setter is null)
        {
            code.Emit(OpCodes.Stfld, member.Field!);
        }
        else
        {
            code.Emit(member.Setter.IsVirtual ? OpCodes.Callvirt : OpCodes.Call, member.Setter);
        }
    }

    private LocalBuilder Unpack(ILGenerator code, OpCode argument)
    {
        var local = code.DeclareLocal(Type.IsValueType ? Type.MakeByRefType() : Type);
        code.Emit(argument);
        code.Emit(Type.IsValueType ? OpCodes.Unbox : OpCodes.Castclass, Type);
        code.Emit(OpCodes.Stloc, local);
        return local;
    }
}
