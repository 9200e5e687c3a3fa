using System.Numerics;

namespace Spirefold.Engine;

/// <summary>The board-wide values that every shader reads, with what they are until the game sets them.</summary>
internal static class GlobalValues
{
    private static readonly (string Name, Vector4 Default)[] Table =
    [
        // Towards the sun.
        ("_LightDir", new Vector4(Vector3.Normalize(new Vector3(-0.79f, 0.56f, -0.27f)), 0)),
        ("_LightColor", new Vector4(1.42f, 0.99f, 0.55f, 1)),
        ("_AmbientColor", new Vector4(0.42f, 0.5f, 0.645f, 1)),
        ("_RimColor", new Vector4(0.3f, 0.34f, 0.4f, 1)),
        ("_ShadowColor", new Vector4(0.2f, 0.25f, 0.34f, 1)),
        // Strengths of ambient, sun and mirrored light, and of the whole picture.
        ("_Exposure", new Vector4(1.5f, 1.5f, 0.5f, 1)),
        // World x and z, radius, power. Sides make a rounded rectangle of the circle: half their length.
        ("_SpotLight", default),
        ("_SpotSides", default),
        ("_BendParams", default),
        ("_MergeFade", new Vector4(1, 0, 0, 0)),
        ("_TintColor", Vector4.One),
        ("_FootprintOffset", default),
        ("_WorldCameraFocus", default),
        ("_DistanceCueColor", default),
        ("_DistanceCueParams", default),
        ("_DistanceCueBlend", default),
        ("_MergePulseColor", new Vector4(1, 0.85f, 0.45f, 1)),
        ("_MergePulseParams", new Vector4(0.2f, 0.9f, 1, 0)),
        // World rectangle that clips models in the interface; empty clips nothing.
        ("_ClipStorage", default),
    ];

    private static readonly int[] Ids = Array.ConvertAll(Table, static v => ShaderProperty.Id(v.Name));

    public static int Count => Table.Length;

    /// <summary>Gives each value its name in the shaders' source.</summary>
    public static string Declaration { get; } =
        $"uniform vec4 globals[{Table.Length}];\n"
        + string.Concat(Table.Select(static (v, i) => $"#define {v.Name} globals[{i}]\n"));

    public static Vector4 Get(string name)
    {
        var index = 0;
        while (Table[index].Name != name)
        {
            index++;
        }

        return ShaderGlobals.Values.TryGetRows(Ids[index], out var rows) ? rows[0] : Table[index].Default;
    }

    public static void Fill(Span<Vector4> target)
    {
        for (var i = 0; i < Ids.Length; i++)
        {
            target[i] = ShaderGlobals.Values.TryGetRows(Ids[i], out var rows) ? rows[0] : Table[i].Default;
        }
    }
}
