using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Shader values by property id. Few at a time, so a linear search beats a dictionary.</summary>
public class PropertyTable
{
    private Entry[] entries = [];
    private Vector4[] rows = [];
    private Texture?[] textures = [];
    private int entryCount;
    private int rowCount;
    private int textureCount;

    public bool IsEmpty => entryCount == 0;

    /// <summary>Grows with every write.</summary>
    internal int Version { get; private set; }

    public void SetFloat(int id, float value) => Rows(id, 1)[0] = new Vector4(value, 0, 0, 0);

    public void SetVector(int id, Vector4 value) => Rows(id, 1)[0] = value;

    public void SetColor(int id, Color value) => Rows(id, 1)[0] = value;

    public void SetMatrix(int id, in Matrix4x4 value)
    {
        var target = Rows(id, 4);
        target[0] = new Vector4(value.M11, value.M12, value.M13, value.M14);
        target[1] = new Vector4(value.M21, value.M22, value.M23, value.M24);
        target[2] = new Vector4(value.M31, value.M32, value.M33, value.M34);
        target[3] = new Vector4(value.M41, value.M42, value.M43, value.M44);
    }

    public void SetTexture(int id, Texture? value)
    {
        Version++;
        var index = IndexOf(id);
        if (index < 0)
        {
            Grow(ref textures, textureCount);
            index = AddEntry(new Entry(id, textureCount++, 0));
        }

        textures[entries[index].Start] = value;
    }

    public bool Has(int id) => IndexOf(id) >= 0;

    /// <summary>0 when it is not set; so for the other kinds.</summary>
    public float GetFloat(int id) => GetVector(id).X;

    public Vector4 GetVector(int id) => TryGetRows(id, out var found) ? found[0] : default;

    public Color GetColor(int id) => GetVector(id);

    public Matrix4x4 GetMatrix(int id)
    {
        if (!TryGetRows(id, out var r) || r.Length < 4)
        {
            return default;
        }

        return new Matrix4x4(
            r[0].X, r[0].Y, r[0].Z, r[0].W,
            r[1].X, r[1].Y, r[1].Z, r[1].W,
            r[2].X, r[2].Y, r[2].Z, r[2].W,
            r[3].X, r[3].Y, r[3].Z, r[3].W);
    }

    public Texture? GetTexture(int id) =>
        IndexOf(id) is var index and >= 0 && entries[index].Count == 0 ? textures[entries[index].Start] : null;

    public void SetFloat(string name, float value) => SetFloat(ShaderProperty.Id(name), value);

    public void SetVector(string name, Vector4 value) => SetVector(ShaderProperty.Id(name), value);

    public void SetColor(string name, Color value) => SetColor(ShaderProperty.Id(name), value);

    public void SetMatrix(string name, in Matrix4x4 value) => SetMatrix(ShaderProperty.Id(name), value);

    public bool Has(string name) => Has(ShaderProperty.Id(name));

    public float GetFloat(string name) => GetFloat(ShaderProperty.Id(name));

    public Matrix4x4 GetMatrix(string name) => GetMatrix(ShaderProperty.Id(name));

    /// <summary>Forgets all values.</summary>
    public void Clear()
    {
        Version++;
        Array.Clear(textures, 0, textureCount);
        (entryCount, rowCount, textureCount) = (0, 0, 0);
    }

    /// <summary>Takes over the whole content of another one.</summary>
    public void CopyFrom(PropertyTable other)
    {
        Clear();
        Grow(ref entries, other.entryCount);
        Grow(ref rows, other.rowCount);
        Grow(ref textures, other.textureCount);
        other.entries.AsSpan(0, other.entryCount).CopyTo(entries);
        other.rows.AsSpan(0, other.rowCount).CopyTo(rows);
        other.textures.AsSpan(0, other.textureCount).CopyTo(textures);
        (entryCount, rowCount, textureCount) = (other.entryCount, other.rowCount, other.textureCount);
    }

    internal void Write(AssetWriter writer)
    {
        writer.Write(entryCount);
        foreach (var entry in entries.AsSpan(0, entryCount))
        {
            writer.Write(ShaderProperty.Name(entry.Id));
            writer.Write(rows.AsSpan(entry.Start, entry.Count).ToArray());
            writer.Write(entry.Count == 0 ? textures[entry.Start] : null);
        }
    }

    internal void Read(AssetReader reader)
    {
        for (var rest = reader.Read<int>(); rest > 0; rest--)
        {
            var id = ShaderProperty.Id(reader.Read<string>());
            var values = reader.Read<Vector4[]>();
            var texture = reader.Read<Texture?>();
            if (values.Length == 0)
            {
                SetTexture(id, texture);
            }
            else
            {
                values.CopyTo(Rows(id, values.Length));
            }
        }
    }

    internal bool TryGetRows(int id, out ReadOnlySpan<Vector4> found)
    {
        var index = IndexOf(id);
        if (index < 0 || entries[index].Count == 0)
        {
            found = default;
            return false;
        }

        found = rows.AsSpan(entries[index].Start, entries[index].Count);
        return true;
    }

    private static void Grow<T>(ref T[] array, int needed)
    {
        if (array.Length <= needed)
        {
            Array.Resize(ref array, Math.Max(4, needed * 2));
        }
    }

    private Span<Vector4> Rows(int id, int count)
    {
        Version++;
        var index = IndexOf(id);
        if (index >= 0 && entries[index].Count == count)
        {
            return rows.AsSpan(entries[index].Start, count);
        }

        Grow(ref rows, rowCount + count);
        var entry = new Entry(id, rowCount, count);
        rowCount += count;
        if (index >= 0)
        {
            entries[index] = entry;
        }
        else
        {
            AddEntry(entry);
        }

        return rows.AsSpan(entry.Start, count);
    }

    private int AddEntry(Entry entry)
    {
        Grow(ref entries, entryCount);
        entries[entryCount] = entry;
        return entryCount++;
    }

    private int IndexOf(int id)
    {
        for (var i = 0; i < entryCount; i++)
        {
            if (entries[i].Id == id)
            {
                return i;
            }
        }

        return -1;
    }

    /// <summary>Where an id's rows lie; a count of 0 means a texture.</summary>
    private readonly record struct Entry(int Id, int Start, int Count);
}
