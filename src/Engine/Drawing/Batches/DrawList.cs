using System.Runtime.InteropServices;
using Raylib_cs;

namespace Spirefold.Engine;

/// <summary>The instances that one view draws, gathered in one stream for the graphics card.</summary>
internal sealed unsafe class DrawList
{
    // While the card still reads one, the next frames write the others.
    private const int BufferCount = 3;

    // What can be drawn in the time that a call takes.
    private const int TrianglesOfCall = 1000;

    private readonly uint[] buffers = new uint[BufferCount];
    private readonly int[] capacities = new int[BufferCount];
    private readonly List<DrawCall> calls = [];
    private InstanceRecord[] stream = new InstanceRecord[4096];
    private byte[] distances = new byte[1024];
    private int count;
    private int current;
    private int windowNumber;

    public ReadOnlySpan<DrawCall> Calls => CollectionsMarshal.AsSpan(calls);

    public void Clear()
    {
        calls.Clear();
        count = 0;
    }

    public void Add(Batch batch, int index, int distance = 0)
    {
        if (GoesOn(batch, index, batch.Key.Part.Run(distance)))
        {
            return;
        }

        Reserve(1);
        stream[count] = batch.Records[index];
        AddCall(batch, 1, distance);
    }

    public void AddAll(Batch batch)
    {
        Reserve(batch.Count);
        batch.Records.CopyTo(stream.AsSpan(count));
        AddCall(batch, batch.Count, distance: 0);
    }

    /// <summary>Adds what the view sees of a batch, by how far away it is.</summary>
    public void AddVisible(Batch batch, in Frustum frustum, in DetailRule detail)
    {
        const byte Unseen = 3;
        Reserve(batch.Count);
        if (distances.Length < batch.Count)
        {
            distances = new byte[batch.Count * 2];
        }

        var part = batch.Key.Part;
        var instances = batch.Instances;
        Span<int> counts = stackalloc int[Unseen + 1];
        for (var i = 0; i < instances.Length; i++)
        {
            var distance = frustum.Sees(instances[i].Sphere) ? detail.DistanceOf(instances[i].Sphere) : Unseen;
            // Many meshes look the same from everywhere.
            while (distance is 1 or 2 && part.Run(distance) == part.Run(distance - 1))
            {
                distance--;
            }

            distances[i] = (byte)distance;
            counts[distance]++;
        }

        JoinFew(part, counts, batch.Count);
        for (var distance = 0; distance < Unseen; distance++)
        {
            if (counts[distance] > 0)
            {
                var run = part.Run(distance);
                if (run.Count > 0 && !(batch.Count == 1 && GoesOn(batch, 0, run)))
                {
                    calls.Add(new DrawCall(batch, count, counts[distance], run.First, run.Count));
                    AddRecords(batch.Records, distance);
                }
            }
        }
    }

    // Parts of one thing that follow each other in its mesh become one call.
    private bool GoesOn(Batch batch, int index, (int First, int Count) run)
    {
        if (calls is not [.., { Count: 1 } last] || last.FirstIndex + last.IndexCount != run.First
            || !last.Batch.Key.SharesLook(batch.Key) || !IsAlike(stream[last.First], last.Batch, batch.Records[index], batch))
        {
            return false;
        }

        calls[^1] = last with { IndexCount = last.IndexCount + run.Count };
        return true;
    }

    // Both have the values of their material, which each batch keeps in a row of its own.
    private static bool IsAlike(InstanceRecord one, Batch ofOne, in InstanceRecord other, Batch ofOther)
    {
        one.Extra.X = one.Extra.X == ofOne.ValueRow && other.Extra.X == ofOther.ValueRow ? other.Extra.X : one.Extra.X;
        return one == other;
    }

    // A few that could be plainer are drawn with their nearer neighbours: a call of their own would cost more than it saves.
    private void JoinFew(in MeshPart part, Span<int> counts, int instances)
    {
        for (var distance = 2; distance > 0; distance--)
        {
            var more = (part.Run(distance - 1).Count - part.Run(distance).Count) / 3;
            if (counts[distance] > 0 && counts[distance - 1] > 0 && counts[distance] * more <= TrianglesOfCall)
            {
                counts[distance - 1] += counts[distance];
                counts[distance] = 0;
                distances.AsSpan(0, instances).Replace((byte)distance, (byte)(distance - 1));
            }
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

    // What looks alike and follows each other becomes one call.
    private void AddCall(Batch batch, int instances, int distance)
    {
        var (firstIndex, indexCount) = batch.Key.Part.Run(distance);
        if (calls is [.., var last] && last.FirstIndex == firstIndex && last.IndexCount == indexCount
            && (last.Batch == batch || last.Batch.Key.LooksLike(batch.Key)) && last.First + last.Count == count)
        {
            calls[^1] = last with { Count = last.Count + instances };
        }
        else
        {
            calls.Add(new DrawCall(batch, count, instances, firstIndex, indexCount));
        }

        count += instances;
    }

    private void AddRecords(ReadOnlySpan<InstanceRecord> records, int distance)
    {
        for (var i = 0; i < records.Length; i++)
        {
            if (distances[i] == distance)
            {
                stream[count++] = records[i];
            }
        }
    }

    private void Reserve(int more)
    {
        if (count + more > stream.Length)
        {
            Array.Resize(ref stream, (count + more) * 2);
        }
    }
}
