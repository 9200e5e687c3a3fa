/*
 * Builds filled sample messages by reflection for the serializer, clone and path tests. Make
 * starts a seeded random source and hands it to Value, which picks a way to build by type: a
 * scalar, a collection, a map or an object whose members go through Value again. The one source is
 * passed through the whole recursion, so a type and a seed give the same message as long as the
 * order of draws stays the same.
 */
using System.Collections;
using System.Reflection;
using Quarn.Core.ProtoBuf;
using Quarn.ProtoExpressions;
using Quarn.Qdk.Services.Storage;
using Spirefold;

namespace Rules.Tests.ProtoBuf;

/// <summary>Makes messages with every member set, down to the innermost.</summary>
public static class MessageSamples
{
    /// <summary>Every class that can be written by itself.</summary>
    public static IEnumerable<Type> Types { get; } = typeof(ProtoData).Assembly.GetTypes()
        .Where(type => type.IsDefined(typeof(ProtoContractAttribute)) && !type.IsDefined(typeof(ProtoSurrogateForAttribute)) && !type.IsAbstract)
        .ToList();

    /// <summary>
    /// The seed is fixed by default, so a failing sample can be made again.
    /// </summary>
    public static object Make(Type type, int seed = 1) => Value(type, new Random(seed));

    /// <summary>The numbered members, those of the base classes included.</summary>
    public static IEnumerable<(MemberInfo Member, Type Type)> MembersOf(Type type) =>
        from member in type.GetMembers(BindingFlags.Public | BindingFlags.Instance)
        where member.IsDefined(typeof(ProtoMemberAttribute))
        select (member, member is PropertyInfo property ? property.PropertyType : ((FieldInfo)member).FieldType);

    public static object? Get(MemberInfo member, object message) =>
        member is PropertyInfo property ? property.GetValue(message) : ((FieldInfo)member).GetValue(message);

    /// <summary>
    /// The order of the checks matters. Nullable and maps are generic types too, so they must be
    /// dealt with before the general collection case, and a byte array is kept from the array case
    /// because Scalar makes it as one value.
    /// </summary>
    private static object Value(Type type, Random random)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().Last();
        if (type.IsArray && type != typeof(byte[]))
            return FillList(new ArrayList(), type.GetElementType()!, random).ToArray(type.GetElementType()!);
        if (typeof(IDictionary).IsAssignableFrom(type))
            return FillMap((IDictionary)Activator.CreateInstance(type)!, random);
        // A pair has no Add method, so it is built through its constructor from one sample for
        // each type argument.
        if (type.IsGenericType && type.Name.StartsWith("KeyValuePair"))
            return Activator.CreateInstance(type, [.. type.GenericTypeArguments.Select(part => Value(part, random))])!;
        if (type.IsGenericType)
            return FillCollection(Activator.CreateInstance(type)!, type.GenericTypeArguments[0], random);
        // A null from Scalar means that the type is a message, to be created and filled member by
        // member.
        return Scalar(type, random) ?? FillMembers(Activator.CreateInstance(Concrete(type))!, random);
    }

    /// <summary>
    /// Values are chosen to differ from the defaults, so a lost member shows. Integers are
    /// negative, which tests their longest encodings, and text has letters of two and three UTF-8
    /// bytes, so its byte length differs from its character count. The offset of -210 minutes is
    /// not a whole number of hours, and 1L &lt;&lt; 59 keeps the ticks well below the latest date.
    /// </summary>
    private static object? Scalar(Type type, Random random) => type switch
    {
        _ when type == typeof(int) => random.Next(int.MinValue, 0),
        _ when type == typeof(long) => random.NextInt64(long.MinValue, 0),
        _ when type == typeof(bool) => true,
        _ when type == typeof(float) => random.NextSingle() + 1,
        _ when type == typeof(double) => random.NextDouble() + 1,
        _ when type == typeof(string) => $"text {random.Next()} é 橋",
        _ when type == typeof(byte[]) => new byte[] { 0, 255, (byte)random.Next(256) },
        _ when type == typeof(DateTimeOffset) => new DateTimeOffset(random.NextInt64(1L << 59), TimeSpan.FromMinutes(-210)),
        _ when type == typeof(TimeSpan) => new TimeSpan(random.NextInt64()),
        _ when type == typeof(Guid) => new Guid(random.Next(), 2, 3, 4, 5, 6, 7, 8, 9, 10, 11),
        _ when type == typeof(Cas) => new Cas(random.NextInt64()),
        _ when type == typeof(Variant) => new Variant { Type = VariantType.Long, StringValue = "a", LongValue = random.NextInt64(), DoubleValue = 0.5 },
        _ when type == typeof(ProtoExpression) => new ProtoExpression { RPNStream = [(Variant)Scalar(typeof(Variant), random)!, default] },
        _ => null,
    };

    /// <summary>Stands in for members declared as a base class, so that the subclass's field is written too.</summary>
    private static Type Concrete(Type type) => type switch
    {
        _ when type == typeof(TransactionSystem.Transaction) => typeof(TransactionSystem.MergeTiles),
        _ when type == typeof(ProtoData) => typeof(ProtoSetting),
        _ when type == typeof(ProtoCityLootDrop) => typeof(ProtoCityLootDropWeighted),
        _ => type,
    };

    /// <summary>
    /// Goes by the runtime type, so a subclass chosen by Concrete has its own members filled too.
    /// The recursion has no depth limit: a batch of transactions ends only because Concrete turns
    /// its elements into MergeTiles, which hold no further transactions.
    /// </summary>
    private static object FillMembers(object message, Random random)
    {
        foreach (var (member, type) in MembersOf(message.GetType()))
        {
            var value = Value(type, random);
            if (member is PropertyInfo property)
                property.SetValue(message, value);
            else
                ((FieldInfo)member).SetValue(message, value);
        }

        return message;
    }

    /// <summary>
    /// Two elements are the least that can show a wrong order or a list cut to one.
    /// </summary>
    private static ArrayList FillList(ArrayList list, Type element, Random random)
    {
        list.Add(Value(element, random));
        list.Add(Value(element, random));
        return list;
    }

    private static object FillCollection(object collection, Type element, Random random)
    {
        // Looked up by name alone, so the collection type must have just one public Add method.
        var add = collection.GetType().GetMethod("Add")!;
        foreach (var item in FillList([], element, random))
            add.Invoke(collection, [item]);
        return collection;
    }

    /// <summary>
    /// The two keys must differ, or Add throws. Random numbers and texts practically do, but a bool
    /// or enum key would get the same sample twice.
    /// </summary>
    private static IDictionary FillMap(IDictionary map, Random random)
    {
        var types = map.GetType().GenericTypeArguments;
        for (var i = 0; i < 2; i++)
            map.Add(Value(types[0], random), Value(types[1], random));
        return map;
    }
}
