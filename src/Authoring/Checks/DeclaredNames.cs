using System.Reflection;
using Spirefold.Engine;

namespace Spirefold.Authoring;

/// <summary>The names that the game declares as typed static members: settings, records, assets and texts; also those in the lines of a table.</summary>
internal static class DeclaredNames
{
    private static readonly MethodInfo RecordNeed = typeof(Needs).GetMethod(nameof(Needs.Record))!;

    public static IEnumerable<Need> All => Names.Select(NeedOf);

    public static IEnumerable<SettingName> Settings => Names.OfType<SettingName>();

    private static IEnumerable<object> Names =>
        from assembly in new[] { typeof(ProtoDatabase).Assembly, typeof(GameEnvironment).Assembly }
        from type in assembly.GetTypes()
        where !type.ContainsGenericParameters
        from value in StaticValues(type)
        from name in value is Array several ? several.Cast<object>() : [value]
        select name;

    private static IEnumerable<object> StaticValues(Type type)
    {
        const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var fields = type.GetFields(Own);
        return fields.Where(static f => IsName(f.FieldType)).Select(static f => f.GetValue(null)!).Concat(
            from line in fields.Where(f => f.FieldType == type)
            from text in type.GetProperties().Where(static p => p.PropertyType == typeof(TextName?))
            select text.GetValue(line.GetValue(null)) into text
            where text is not null
            select text);
    }

    private static bool IsName(Type type)
    {
        type = type.IsArray ? type.GetElementType()! : type;
        return type == typeof(SettingName) || type == typeof(TextName)
            || (type.IsGenericType && (type.GetGenericTypeDefinition() == typeof(RecordName<>) || type.GetGenericTypeDefinition() == typeof(AssetName<>)));
    }

    private static Need NeedOf(object name) => name switch
    {
        SettingName setting => Needs.Record<ProtoSetting>("setting", setting.Id),
        TextName text => Needs.Text(text.Bundle, text.Key),
        _ when name.GetType() is var type && type.GetGenericTypeDefinition() == typeof(RecordName<>) => RecordNeedOf(type.GenericTypeArguments[0], name.ToString()!),
        _ => Needs.Asset(name.GetType().GenericTypeArguments[0].Name, name.ToString()!),
    };

    private static Need RecordNeedOf(Type type, string name) =>
        type == typeof(ProtoPrefab) ? Needs.Screen(name) : (Need)RecordNeed.MakeGenericMethod(type).Invoke(null, [type.Name, name])!;
}
