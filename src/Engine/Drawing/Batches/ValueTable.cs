using System.Numerics;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>Rows of shader values in one float texture. A change uploads only the lines that it touched.</summary>
internal sealed unsafe class ValueTable(int rowLength, int rowsPerLine)
{
    private const int FirstCapacity = 256;

    private readonly Stack<int> free = [];
    private readonly int lineLength = rowLength * rowsPerLine;
    private Vector4[] values = new Vector4[FirstCapacity * rowLength];
    private int used;
    private int firstChanged = int.MaxValue;
    private int lastChanged = -1;
    private uint texture;
    private int textureLines;
    private int windowNumber;

    private int Lines => values.Length / lineLength;

    public int Take()
    {
        if (free.TryPop(out var row))
        {
            return row;
        }

        if (used * rowLength == values.Length)
        {
            Array.Resize(ref values, values.Length * 2);
        }

        return used++;
    }

    public void Return(int row) => free.Push(row);

    /// <summary>For writing.</summary>
    public Span<Vector4> Row(int row)
    {
        firstChanged = Math.Min(firstChanged, row / rowsPerLine);
        lastChanged = Math.Max(lastChanged, row / rowsPerLine);
        return values.AsSpan(row * rowLength, rowLength);
    }

    /// <summary>The texture, with all changes.</summary>
    public uint Texture()
    {
        fixed (Vector4* data = values)
        {
            if (textureLines != Lines || windowNumber != Gpu.WindowNumber)
            {
                if (texture != 0 && windowNumber == Gpu.WindowNumber)
                {
                    Rlgl.UnloadTexture(texture);
                }

                (textureLines, windowNumber) = (Lines, Gpu.WindowNumber);
                texture = Rlgl.LoadTexture(data, lineLength, textureLines, PixelFormat.UncompressedR32G32B32A32, 1);
            }
            else if (lastChanged >= 0)
            {
                var start = data + (firstChanged * lineLength);
                Rlgl.UpdateTexture(texture, 0, firstChanged, lineLength, lastChanged - firstChanged + 1, PixelFormat.UncompressedR32G32B32A32, start);
            }
        }

        (firstChanged, lastChanged) = (int.MaxValue, -1);
        return texture;
    }
}
