namespace Spirefold.Engine;

/// <summary>What <see cref="Shader.Smoke"/> draws: squares that its shader turns to the viewer and sends up, one after the other.</summary>
public static class Puffs
{
    public static Mesh Make(int count)
    {
        var vertices = new System.Numerics.Vector3[count * 4];
        var triangles = new int[count * 6];
        for (var i = 0; i < count; i++)
        {
            for (var corner = 0; corner < 4; corner++)
            {
                vertices[(i * 4) + corner] = new(corner is 0 or 3 ? -1 : 1, corner < 2 ? -1 : 1, (float)i / count);
            }

            int[] square = [0, 1, 2, 0, 2, 3];
            for (var j = 0; j < square.Length; j++)
            {
                triangles[(i * 6) + j] = (i * 4) + square[j];
            }
        }

        return new Mesh("Puffs") { Vertices = vertices, Triangles = triangles };
    }
}
