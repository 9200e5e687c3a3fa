using Quarn.Core.JsonUtil;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>Answers what the game asks of the messaging service. Nobody gets a message; who was asked about mail isn't asked again.</summary>
internal sealed class LocalMessagingEndpoint(LocalStorage storage) : ILocalEndpoint
{
    private const string BlobName = "email-contact";

    public bool Serves(string path) => path.StartsWith("messaging/v1/", StringComparison.Ordinal);

    public async Task<LocalAnswer> Answer(Pid player, LocalRequest request)
    {
        var contact = new BlobId(player, BlobName);
        var isKnown = (await storage.GetBlobCas(contact, BlobType.Private)).IsSuccessful;
        if (request.Path.EndsWith("/consent", StringComparison.Ordinal))
        {
            return Accept(new Dictionary<string, object?> { ["ask_consent"] = !isKnown });
        }

        if (request.Method == "PUT" && request.Path.Contains("/channel/email/", StringComparison.Ordinal) && !isKnown)
        {
            await storage.CreateBlob(contact, BlobType.Private, "");
            storage.Save();
        }

        return Accept(new Dictionary<string, object?>());
    }

    private static LocalAnswer Accept(Dictionary<string, object?> data) =>
        new(200, Json.Serialize(new Dictionary<string, object?> { ["status"] = 0, ["data"] = data }));
}
