/*
 * Carries the services' realtime channel over TCP: each line of text from a client goes to its
 * channel line, and each text from the services goes back with a newline. Serve accepts
 * connections from construction until Dispose and starts one Talk for each. The clients dictionary
 * holds a mood for each open connection; tests change it from outside, and Write looks it up for
 * each text, which is how a line falls silent or breaks off.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Spirefold.Online;

/// <summary>The realtime channel of the services that the game brings along, over TCP on a loopback address.</summary>
internal sealed class OnlineChannel : IDisposable
{
    /// <summary>
    /// How many bytes of a line get out, at most, before it is broken off.
    /// </summary>
    private const int BrokenLength = 40;

    private readonly LocalServices services;
    private readonly TcpListener listener;
    /// <summary>
    /// Shared by the accepting loop, the readers, the writers and the caller's thread, hence
    /// concurrent.
    /// </summary>
    private readonly ConcurrentDictionary<TcpClient, Mood> clients = [];

    /// <param name="port">0 takes a free one.</param>
    public OnlineChannel(LocalServices services, int port = 0)
    {
        this.services = services;
        listener = new TcpListener(IPAddress.Loopback, port);
        listener.Start();
        // Started after the listener, so Port can be read as soon as the constructor returns.
        _ = Serve();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    private enum Mood
    {
        /// <summary>
        /// Must stay first: it is the default that Write gets for a client that is not in the
        /// dictionary.
        /// </summary>
        Speaks,
        BreaksOff,
        IsSilent,
    }

    /// <summary>Closes every connection.</summary>
    public void CutAll()
    {
        foreach (var client in clients.Keys)
        {
            client.Close();
        }
    }

    /// <summary>Closes every connection in the middle of its next line.</summary>
    public void BreakOffAll() => Set(Mood.BreaksOff);

    /// <summary>Says nothing more on the connections that there are.</summary>
    public void SilenceAll() => Set(Mood.IsSilent);

    public void Dispose()
    {
        listener.Stop();
        CutAll();
    }

    private void Set(Mood mood)
    {
        // Reaches the connections that exist now; one that is made afterwards starts out speaking,
        // so a client recovers by connecting again.
        foreach (var client in clients.Keys)
        {
            clients[client] = mood;
        }
    }

    private async Task Serve()
    {
        try
        {
            while (true)
            {
                // Not awaited, so one long conversation doesn't keep the next client from being
                // accepted.
                _ = Talk(await listener.AcceptTcpClientAsync());
            }
        }
        catch (Exception exception) when (exception is SocketException or ObjectDisposedException)
        {
            // It was stopped.
        }
    }

    private async Task Talk(TcpClient client)
    {
        // Set before the line is opened, since the services may write from then on.
        clients[client] = Mood.Speaks;
        using var line = services.Channel.Open(text => Write(client, text), client.Close);
        try
        {
            using var reader = new StreamReader(client.GetStream(), Encoding.UTF8);
            // Null means that the other side has closed; a Close on this side ends the wait with
            // one of the exceptions caught below.
            while (await reader.ReadLineAsync() is { } command)
            {
                line.Receive(command);
            }
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException or InvalidOperationException)
        {
            // The game has left.
        }

        clients.TryRemove(client, out _);
        client.Close();
    }

    private void Write(TcpClient client, string text)
    {
        var mood = clients.GetValueOrDefault(client);
        if (mood == Mood.IsSilent)
        {
            // The text is dropped and the connection stays open, so the client can notice nothing
            // but the missing answers.
            return;
        }

        var bytes = Encoding.UTF8.GetBytes(text + "\n");
        try
        {
            // Keeps the bytes of two texts for the same client from mixing.
            lock (client)
            {
                // A line of 100 bytes is cut to 40 and one of 10 bytes to 9, so at least the
                // newline is missing and the client can't take the piece for a whole line.
                client.GetStream().Write(bytes, 0, mood == Mood.BreaksOff ? Math.Min(BrokenLength, bytes.Length - 1) : bytes.Length);
            }

            if (mood == Mood.BreaksOff)
            {
                client.Close();
            }
        }
        catch (Exception exception) when (exception is IOException or ObjectDisposedException or InvalidOperationException)
        {
            // The game has left.
        }
    }
}
