using System.Security.Cryptography;
using System.Text;
using Quarn.Core.JsonUtil;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Quarn.Qdk.Services.Storage;

namespace Spirefold;

/// <summary>
/// Who may sign in as which player: installations by their secrets, and persons by their addresses. They are private blobs of a player whom
/// nobody can be, so that no client reads or changes them.
/// </summary>
internal sealed class LocalAccounts(LocalStorage storage)
{
    /// <summary>Where older versions kept an installation's secret, under its own id and in the clear.</summary>
    private const string FormerInstallBlob = "install-secret";

    /// <summary>No account has such a large id.</summary>
    internal static readonly Pid Keeper = new(long.MaxValue);

    private static readonly BlobId LastPlayerBlob = new(Keeper, "last");

    private static long MaxId => 1L << 52;

    /// <summary>Makes ids that JSON numbers hold exactly, in the range that the attribution service knows.</summary>
    public static long NewId() => 70_000_000_000 + ((long)(BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(sizeof(long))) % 99_000_000_000_000));

    /// <summary>Null when the secret is wrong, or nobody knows the installation.</summary>
    public async Task<Pid?> FindPlayer(InstallCredentials install) =>
        await FindInstall(install.Identifier) is { } found && CryptographicOperations.FixedTimeEquals(found.SecretHash, Hash(install.Secret ?? ""))
            ? found.Player
            : null;

    /// <summary>
    /// Whether an installation that nobody knows may go on as the player that it says it is. It comes from another server, or what was known
    /// here is lost: the device then has the player's only other copy.
    /// </summary>
    /// <param name="isShared">Others than this program's player come here too, so that nobody gets a game for the asking.</param>
    public async Task<bool> IsNewcomer(InstallCredentials install, bool isShared) =>
        install.Identifier > 0
        && install.Identifier < MaxId
        && await FindInstall(install.Identifier) is null
        && !(isShared && (await storage.GetBlobCas(new BlobId(new Pid(install.Identifier), PlayerBlob.kBlobName), BlobType.Regular)).IsSuccessful);

    public Task AddInstall(InstallCredentials install, Pid player) => Write(
        InstallBlob(install.Identifier),
        Json.Serialize(new Dictionary<string, object?> { ["secret"] = Convert.ToHexString(Hash(install.Secret ?? "")), ["player"] = player.ToString() }));

    /// <summary>Who signed in last. On a computer with one player that is who plays here, also when the device has lost the account.</summary>
    public async Task<Pid?> FindLastPlayer() => await Read(LastPlayerBlob) is { } player ? new Pid(player) : null;

    public async Task NoteLastPlayer(Pid player)
    {
        if (await FindLastPlayer() != player)
        {
            await Write(LastPlayerBlob, player.ToString());
        }
    }

    /// <summary>The person to whom a player belongs. Null for anonymous ones, and where somebody else has proved the address that was only typed.</summary>
    public async Task<UserAccount?> FindUser(Pid player) =>
        UserAccount.Parse(await Read(UserBlob(player))) is { } user
        && (user.Email is not { Verified: false, Id: { } typed } || await FindPlayer(Normalize(typed)) is null)
            ? user
            : null;

    /// <summary>The player of the person who has proved an address. Who only typed it keeps nobody out.</summary>
    public async Task<Pid?> FindPlayer(string address) => await Read(AddressBlob(address)) is { } player ? new Pid(player) : null;

    /// <summary>The person, and with it the address, belongs to that player from now on. An address that it had before is free again.</summary>
    public async Task SaveUser(Pid player, UserAccount user)
    {
        var address = Normalize(user.Email!.Id);
        if (await FindUser(player) is { Email: { Verified: true, Id: { } former } } && Normalize(former) != address)
        {
            (await storage.DeleteBlob(AddressBlob(Normalize(former)), BlobType.Private)).DiscardErrors();
        }

        await Write(UserBlob(player), user.ToJson().ToString());
        if (user.Email.Verified)
        {
            await Write(AddressBlob(address), player.ToString());
        }
    }

    /// <summary>Addresses are the same whatever the case.</summary>
    public static string Normalize(string? address) => (address ?? "").ToLowerInvariant();

    private static BlobId InstallBlob(long id) => new(Keeper, $"install.{id}");

    private static BlobId UserBlob(Pid player) => new(Keeper, $"user.{player}");

    private static BlobId AddressBlob(string address) => new(Keeper, "address." + Convert.ToHexString(Hash(address)));

    /// <summary>Secrets are random and long: nobody finds one by its hash.</summary>
    private static byte[] Hash(string text) => SHA256.HashData(Encoding.UTF8.GetBytes(text));

    private async Task<(byte[] SecretHash, Pid Player)?> FindInstall(long id)
    {
        if (await Read(InstallBlob(id)) is { } text && Json.Deserialize(text) is Dictionary<string, object?> install)
        {
            return (Convert.FromHexString(install.GetString("secret") ?? ""), new Pid(install.GetString("player")));
        }

        return id > 0 && await Read(new BlobId(new Pid(id), FormerInstallBlob)) is { } secret ? (Hash(secret), new Pid(id)) : null;
    }

    private async Task<string?> Read(BlobId id) => (await storage.GetBlob(id, BlobType.Private)) is { IsSuccessful: true, Blob: { } blob } ? blob.Blob : null;

    private Task Write(BlobId id, string text) => storage.Replace(id, text);
}
