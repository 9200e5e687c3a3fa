using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>The instances that one view draws, gathered in one stream for the graphics card.</summary>
internal sealed unsafe class DrawList
{
    // While the card still reads one, the next frames write the others.
    private const int BufferCount = 3;

    private readonly uint[] buffers = new uint[BufferCount];
    private readonly int[] capacities = new int[BufferCount];
    private readonly List<DrawCall> calls = [];
    private InstanceRecord[] stream = new InstanceRecord[4096];
    private InstanceRecord[] distant = new InstanceRecord[1024];
    private int count;
    private int current;
    private int windowNumber;

    public ReadOnlySpan<DrawCall> Calls => CollectionsMarshal.AsSpan(calls);

    public void Clear()
    {
        calls.Clear();
        count = 0;
    }

    public void Add(Batch batch, int index, bool withDetails = true)
    {
        Reserve(1);
        stream[count++] = batch.Records[index];
        // Neighbours of one batch become one call.
        if (calls is [.., var last] && last.Batch == batch && last.First + last.Count == count - 1)
        {
            calls[^1] = last with { Count = last.Count + 1 };
        }
        else
        {
            var part = batch.Key.Part;
            calls.Add(withDetails
                ? new DrawCall(batch, count - 1, 1, part.FirstIndex, part.IndexCount)
                : new DrawCall(batch, count - 1, 1, part.CoreFirst, part.CoreCount));
        }
    }

    public void AddAll(Batch batch)
    {
        Reserve(batch.Count);
        batch.Records.CopyTo(stream.AsSpan(count));
        calls.Add(new DrawCall(batch, count, batch.Count, batch.Key.Part.FirstIndex, batch.Key.Part.IndexCount));
        count += batch.Count;
    }

    /// <summary>Adds what the view sees of a batch; what is far away without its details.</summary>
    public void AddVisible(Batch batch, in Frustum frustum, in DetailRule detail)
    {
        Reserve(batch.Count);
        if (distant.Length < batch.Count)
        {
            distant = new InstanceRecord[batch.Count * 2];
        }

        var part = batch.Key.Part;
        var hasDetails = (part.CoreFirst, part.CoreCount) != (part.FirstIndex, part.IndexCount);
        var records = batch.Records;
        var instances = batch.Instances;
        var first = count;
        var distantCount = 0;
        for (var i = 0; i < records.Length; i++)
        {
            if (!frustum.Sees(instances[i].Sphere))
            {
                continue;
            }

            if (hasDetails && !detail.IsNear(instances[i].Sphere))
            {
                distant[distantCount++] = records[i];
            }
            else
            {
                stream[count++] = records[i];
            }
        }

        if (count > first)
        {
            calls.Add(new DrawCall(batch, first, count - first, part.FirstIndex, part.IndexCount));
        }

        if (distantCount > 0)
        {
            distant.AsSpan(0, distantCount).CopyTo(stream.AsSpan(count));
            calls.Add(new DrawCall(batch, count, distantCount, part.CoreFirst, part.CoreCount));
            count += distantCount;
        }
    }

    public void Upload()
    {
        if (windowNumber != Gpu.WindowNumber)
        {
            windowNumber = Gpu.WindowNumber;
            Array.Clear(capacities);
        }

        current = (current + 1) % BufferCount;
        fixed (InstanceRecord* data = stream)
        {
            if (capacities[current] < count)
            {
                if (capacities[current] > 0)
                {
                    Rlgl.UnloadVertexBuffer(buffers[current]);
                }

                capacities[current] = stream.Length;
                buffers[current] = Rlgl.LoadVertexBuffer(data, stream.Length * InstanceRecord.Size, true);
            }
            else if (count > 0)
            {
                Rlgl.UpdateVertexBuffer(buffers[current], data, count * InstanceRecord.Size, 0);
            }
        }
    }

    /// <summary>The program must be in use.</summary>
    public void Draw(in DrawCall call)
    {
        var mesh = call.Batch.Key.Mesh;
        mesh.OnGpu.Bind(mesh, buffers[current], call.First);
        mesh.OnGpu.Draw(call.FirstIndex, call.IndexCount, call.Count);
        DrawStatistics.Note(call);
    }

    private void Reserve(int more)
    {
        if (count + more > stream.Length)
        {
            Array.Resize(ref stream, (count + more) * 2);
        }
    }
}
