/*
 * Serves LocalServices over HTTP on a loopback address. Serve takes requests from construction
 * until Dispose closes the listener, and starts an Answer for each without waiting, so slow
 * requests don't hold up others. Answer turns the HTTP request into a LocalRequest, lets the
 * services answer it and copies status, headers and body back.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Spirefold.Online;

/// <summary>The services that the game brings along, behind a loopback address: for several games together, and for clients over real sockets.</summary>
internal sealed class OnlineServices : IDisposable
{
    private readonly LocalServices services;
    private readonly HttpListener listener = new();

    /// <param name="port">Null takes a free one.</param>
    public OnlineServices(LocalServices services, int? port = null)
    {
        this.services = services;
        Url = $"http://127.0.0.1:{port ?? FindPort()}/";
        listener.Prefixes.Add(Url);
        listener.Start();
        _ = Serve();
    }

    public string Url { get; }

    public void Dispose() => listener.Close();

    private static int FindPort()
    {
        // Port 0 lets the system pick a free port. HttpListener needs a number in its prefix, so
        // the probe is closed on return and its port used for the listener.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }

    private async Task Serve()
    {
        while (listener.IsListening)
        {
            try
            {
                _ = Answer(await listener.GetContextAsync());
            }
            catch (Exception exception) when (exception is HttpListenerException or ObjectDisposedException)
            {
                // Closing the listener ends the pending wait with an exception, which is the
                // normal way out of this loop.
                return;
            }
        }
    }

    private async Task Answer(HttpListenerContext context)
    {
        try
        {
            var (request, response) = (context.Request, context.Response);
            // Header names are matched without regard to case, as HTTP demands.
            var headers = request.Headers.AllKeys.ToDictionary(static name => name!, name => request.Headers[name]!, StringComparer.OrdinalIgnoreCase);
            // The path goes on without its leading slash and with its query, so "/a/b?c=1" arrives
            // as "a/b?c=1".
            var answer = await services.Answer(LocalRequest.Receive(request.HttpMethod, request.RawUrl!.TrimStart('/'), headers, request.InputStream));
            response.StatusCode = answer.Status;
            foreach (var (name, value) in answer.Headers)
            {
                response.AddHeader(name, value);
            }

            // Sends the body and ends the response, so status and headers have to be set before;
            // it doesn't wait for a slow client to take the bytes.
            response.Close(Encoding.UTF8.GetBytes(answer.Body), willBlock: false);
        }
        catch (InvalidDataException)
        {
            // Answers a request whose data is refused, such as one that unpacks to too much, so
            // that the client gets a status and isn't left waiting.
            context.Response.StatusCode = (int)HttpStatusCode.RequestEntityTooLarge;
            context.Response.Close();
        }
        catch (Exception exception) when (exception is HttpListenerException or IOException or ObjectDisposedException)
        {
            // The game has left.
        }
    }
}
