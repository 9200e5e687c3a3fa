using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Spirefold.Engine;

/// <summary>How the values of one type are copied into an instance, and written to and read from a bundle.</summary>
internal abstract class ValueKind
{
    private static readonly ConcurrentDictionary<Type, ValueKind> Known = new();

    /// <summary>False when copies may simply share the value.</summary>
    public abstract bool NeedsCopy { get; }

    public static ValueKind Of(Type type) => Known.GetOrAdd(type, static t =>
        (ValueKind)typeof(ValueKind<>).MakeGenericType(t).GetProperty(nameof(ValueKind<>.Default))!.GetValue(null)!);

    public static T Copy<T>(T value) => ValueKind<T>.Default.CopyOf(value);

    public abstract void WriteBoxed(AssetWriter writer, object? value);

    public abstract object? ReadBoxed(AssetReader reader);
}

internal abstract class ValueKind<T> : ValueKind
{
    public static ValueKind<T> Default { get; } = Choose();

    /// <summary>Bytes that a written value takes at least.</summary>
    public virtual int LeastSize => 1;

    public virtual T CopyOf(T value) => value;

    public abstract void Write(AssetWriter writer, T value);

    public abstract T Read(AssetReader reader);

    public virtual void WriteAll(AssetWriter writer, ReadOnlySpan<T> values)
    {
        foreach (var value in values)
        {
            Write(writer, value);
        }
    }

    public virtual void ReadAll(AssetReader reader, Span<T> values)
    {
        foreach (ref var value in values)
        {
            value = Read(reader);
        }
    }

    public sealed override void WriteBoxed(AssetWriter writer, object? value) => Write(writer, (T)value!);

    public sealed override object? ReadBoxed(AssetReader reader) => Read(reader);

    private static ValueKind<T> Choose()
    {
        var type = typeof(T);
        if (type == typeof(string))
        {
            return (ValueKind<T>)(object)new TextKind();
        }

        if (type.IsArray)
        {
            return Make(typeof(ArrayKind<>), type.GetElementType()!);
        }

        if (type.IsGenericType && type.GetGenericTypeDefinition() is var definition)
        {
            if (definition == typeof(List<>))
            {
                return Make(typeof(ListKind<>), type.GetGenericArguments()[0]);
            }

            if (definition == typeof(Nullable<>))
            {
                return Make(typeof(NullableKind<>), type.GetGenericArguments()[0]);
            }
        }

        if (typeof(Delegate).IsAssignableFrom(type) || type.IsPointer || type == typeof(nint))
        {
            throw new InvalidOperationException($"A {type} can't be authored.");
        }

        return type.IsValueType
            ? Make(IsGapless(type) ? typeof(PlainKind<>) : typeof(StructKind<>), type)
            : Make(typeof(ObjectKind<>), type);
    }

    private static ValueKind<T> Make(Type kind, Type argument) => (ValueKind<T>)Activator.CreateInstance(kind.MakeGenericType(argument))!;

    // Bytes between the fields would come out different from build to build.
    private static bool IsGapless(Type type) =>
        !RuntimeHelpers.IsReferenceOrContainsReferences<T>() && SizeOfFields(type) == Unsafe.SizeOf<T>();

    private static int SizeOfFields(Type type) =>
        type.IsEnum ? SizeOfFields(type.GetEnumUnderlyingType())
        : type.IsPrimitive ? System.Runtime.InteropServices.Marshal.SizeOf(type == typeof(bool) ? typeof(byte) : type == typeof(char) ? typeof(short) : type)
        : AuthoredType.Of(type).Members.Sum(m => m.Type.IsValueType ? SizeOfFields(m.Type) : 0);
}
