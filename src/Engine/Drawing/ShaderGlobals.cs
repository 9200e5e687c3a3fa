using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Values and keywords that hold for every material that does not set its own.</summary>
public static class ShaderGlobals
{
    private static readonly HashSet<string> Keywords = [];

    internal static PropertyTable Values { get; } = new();

    internal static IReadOnlyCollection<string> EnabledKeywords => Keywords;

    internal static int KeywordVersion { get; private set; }

    /// <summary>Grows when a value changes that instances without their own take over.</summary>
    internal static int InstanceVersion { get; private set; }

    public static void SetFloat(int id, float value) => SetVector(id, new Vector4(value, 0, 0, 0));

    public static void SetColor(int id, Color value) => SetVector(id, value);

    public static void SetVector(int id, Vector4 value)
    {
        // Most are sent every frame and seldom change.
        if (!Values.Has(id) || Values.GetVector(id) != value)
        {
            Values.SetVector(id, value);
            InstanceVersion += InstanceValues.Has(id) ? 1 : 0;
        }
    }

    public static void SetTexture(int id, Texture? value)
    {
        if (!Values.Has(id) || !ReferenceEquals(Values.GetTexture(id), value))
        {
            Values.SetTexture(id, value);
        }
    }

    public static float GetFloat(int id) => Values.GetFloat(id);

    public static void SetKeyword(string keyword, bool enabled)
    {
        if (enabled ? Keywords.Add(keyword) : Keywords.Remove(keyword))
        {
            KeywordVersion++;
        }
    }

    internal static void Restart()
    {
        Values.Clear();
        Keywords.Clear();
        InstanceVersion++;
        KeywordVersion++;
    }
}
