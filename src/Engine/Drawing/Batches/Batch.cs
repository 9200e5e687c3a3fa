using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Instances that share mesh and material. It persists between frames; a change rewrites only its own instance.</summary>
internal sealed class Batch(BatchKey key)
{
    private InstanceRecord[] records = new InstanceRecord[4];
    private Instance[] instances = new Instance[4];
    private ShaderProgram? program;
    private int materialKeywords = -1;
    private int globalKeywords = -1;

    public BatchKey Key { get; } = key;

    public int Count { get; private set; }

    /// <summary>The row of values for instances that have none of their own.</summary>
    public int ValueRow { get; set; } = -1;

    /// <summary>The material's version that the instances have taken their values from.</summary>
    public int ValuesVersion { get; set; } = -1;

    public Span<Instance> Instances => instances.AsSpan(0, Count);

    public Span<InstanceRecord> Records => records.AsSpan(0, Count);

    /// <summary>False once its mesh, material or shader is gone.</summary>
    public bool IsDrawable => Count > 0 && Key.Mesh != null && Key.Material != null && Key.Material.Shader is not null;

    public bool IsBlended => Key.Material.IsBlended;

    /// <summary>The program for the keywords of this moment.</summary>
    public ShaderProgram Program
    {
        get
        {
            var material = Key.Material;
            if (program is not { IsUsable: true } || materialKeywords != material.KeywordVersion || globalKeywords != ShaderGlobals.KeywordVersion)
            {
                (materialKeywords, globalKeywords) = (material.KeywordVersion, ShaderGlobals.KeywordVersion);
                IEnumerable<string> keywords = [.. material.Keywords, .. ShaderGlobals.EnabledKeywords];
                keywords = Key.IsJointed ? keywords.Append("JOINTED") : keywords;
                keywords = Key.Picture is null ? keywords : keywords.Append("_MainTex");
                program = material.Shader!.ProgramFor(keywords);
            }

            return program;
        }
    }

    public int Add(Renderer renderer, int slot)
    {
        if (Count == records.Length)
        {
            Array.Resize(ref records, Count * 2);
            Array.Resize(ref instances, Count * 2);
        }

        instances[Count] = new Instance { Renderer = renderer, Slot = slot };
        return Count++;
    }

    /// <summary>For batches that are filled anew in each frame.</summary>
    public void Clear() => Count = 0;

    /// <summary>The last instance takes the place of the removed one.</summary>
    public void RemoveAt(int index)
    {
        Count--;
        if (index < Count)
        {
            (records[index], instances[index]) = (records[Count], instances[Count]);
            instances[index].Renderer.Placements[instances[index].Slot].Index = index;
        }

        instances[Count] = default;
    }
}
