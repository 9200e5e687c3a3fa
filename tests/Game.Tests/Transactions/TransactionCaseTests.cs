/*
 * Runs each case of the two tables on a client world and on a server world and compares the
 * results and the checksums of their data. The server gets a copy that has been serialized and
 * read back, so a field lost on the way shows up as a difference. Cases hands out only indexes and
 * names; the test fetches the entry from Table itself.
 */
using Quarn.Core.ProtoBuf;

namespace Game.Tests.Transactions;

/// <summary>Every transaction succeeds once and is refused once, with the same outcome on the device and on the game server.</summary>
public sealed class TransactionCaseTests
{
    private static readonly TransactionCase[] Table = [.. CityCases.All, .. EconomyCases.All];

    /// <summary>The name is for whoever reads the test's report.</summary>
    public static TheoryData<int, string> Cases
    {
        get
        {
            var data = new TheoryData<int, string>();
            foreach (var (index, entry) in Table.Index())
            {
                data.Add(index, $"{entry.Transaction.GetType().Name} {entry.Result}");
            }

            return data;
        }
    }

    [Theory]
    [MemberData(nameof(Cases))]
    public void DeviceAndServerAgree(int index, string name)
    {
        var entry = Table[index];
        // Each side gets a blob of its own, so that neither run can touch the other's data.
        var (device, server) = (Stage(entry, ClientServerType.Client), Stage(entry, ClientServerType.Server));
        var before = device.Blob.ComputeChecksum();
        // Copied before the device runs the transaction, so that nothing the run changes in it
        // reaches the server.
        var sent = OverTheWire(entry.Transaction);

        // The name is compared with itself only to appear in the message of a failure.
        Assert.Equal((name, entry.Result), (name, device.Run(entry.Transaction).ResultType));
        Assert.Equal(entry.Result, server.Run(sent).ResultType);
        Assert.Equal(device.Blob.ComputeChecksum(), server.Blob.ComputeChecksum());
        if (entry.Result != TransactionResultType.Success)
        {
            // A refused transaction must leave no trace.
            Assert.Equal(before, device.Blob.ComputeChecksum());
        }

        // Matches only when the case has a further check.
        if (entry.Then is var (read, expected))
        {
            Assert.Equal(expected, read(device.Blob));
        }
    }

    private static TransactionWorld Stage(TransactionCase entry, ClientServerType side)
    {
        var blob = CityWorld.CreateBlob();
        entry.Given?.Invoke(blob);
        // What Given changed belongs to the starting state and must not count as unsaved work.
        blob.IsDirty = false;
        return new TransactionWorld(blob, side);
    }

    private static Transaction OverTheWire(Transaction transaction)
    {
        var stream = new MemoryStream();
        new GeneratedSerializer().Serialize(stream, transaction);
        stream.Position = 0;
        return (Transaction)new GeneratedSerializer().Deserialize(stream, typeof(Transaction))!;
    }
}
