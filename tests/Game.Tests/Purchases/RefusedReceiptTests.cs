/*
 * Sends the receipt service one honest claim and a row of altered ones, and asks the game server
 * for the goods after most of them. The constructor makes a real sale at the till, Claim copies
 * its data with chosen fields replaced, and Expect checks the answers of both services. The order
 * of the cases matters, because they share one world: the honest claim is granted midway, and the
 * later cases depend on that grant.
 */
using Quarn.Core.JsonUtil;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Payments.IAP.Impl;
using Quarn.Qdk.Services.Common;
using Rules.Tests.LocalServices;
using Xunit.Abstractions;
using static TransactionSystem.TransactionResultType;

namespace Game.Tests.Purchases;

/// <summary>The services believe no device about real money.</summary>
public sealed class RefusedReceiptTests
{
    private static readonly Pid Other = new(43);
    private static readonly string Gems = InAppPurchaseManager.GetFullProductId(PurchaseWorld.Entry);

    private readonly ITestOutputHelper output;
    private readonly Till.Sale sale;
    private readonly OnlineWorld world;

    public RefusedReceiptTests(ITestOutputHelper output)
    {
        this.output = output;
        Till.Current = new Till();
        // The till is new, so Sell can't return null here. The hash of the buyer is stored with
        // the sale, which lets the shop tell whose payment it was.
        sale = Till.Current.Sell(Gems, InAppPurchaserUtil.ComputeUserHash(OnlineWorld.Player.ToQid()))!;
        sale.WriteReceipt();
        world = new OnlineWorld(PurchaseWorld.CreateDatabase) { Shop = new LocalShop(PurchaseWorld.Catalog, "", Till.Current.Find) };
    }

    [Fact]
    public async Task OnlyWhoPaidGetsTheGoodsAndOnlyOnce()
    {
        await world.Restart();
        await world.Commit(new NewPlayer(freshBlobsOnly: true, lootTableSeed: 5, world.Time.UtcNow));
        await world.Synchronize();

        // The goods are asked for even after a refused receipt, so the game server has to refuse
        // by itself.
        await Expect("invented order", Claim(order: "T1"), 428, "forged", "T1", InvalidPurchase);
        await Expect("no order", Claim(order: ""), 428, "forged", "", InvalidPurchase);
        await Expect("signature of another receipt", Claim(signature: "00"), 428, "forged", sale.OrderId, InvalidPurchase);
        // The signature stays that of the unchanged text. A single added space is enough, since
        // the till compares receipts exactly.
        await Expect("changed receipt", Claim(receipt: sale.Receipt + " "), 428, "forged", sale.OrderId, InvalidPurchase);
        await Expect("unknown product", Claim(product: "gold"), 428, "unknown product", sale.OrderId, InvalidPurchase);
        // The session is still that of the buyer, and only the player named in the metadata
        // differs.
        await Expect("asked for by another player", Claim(payer: Other), 428, "another player's", sale.OrderId, InvalidPurchase);

        // The receipt was seen by somebody who sends it first.
        world.SignIn(Other);
        // Now session and metadata agree on the other player, and only the hash kept with the sale
        // gives the claim away. The goods aren't asked for, hence null.
        await Expect("bought by another player", Claim(payer: Other), 428, "another player's", sale.OrderId, null);
        world.SignIn(OnlineWorld.Player);
        await Expect("honest", Claim(), 200, null, sale.OrderId, Success);
        // The receipt is accepted a second time, so it is the game server that must notice the
        // earlier grant.
        await Expect("granted before", Claim(), 200, null, sale.OrderId, GoodsAlreadyGranted);

        // Nor when the game has long forgotten the purchase.
        await world.Server.Edit(OnlineWorld.Player, static blob => blob.PurchaseHistory.Clear());
        // Without its history the game server can't say that the goods were granted before, but it
        // must still refuse them.
        await Expect("granted long ago", Claim(), 200, null, sale.OrderId, InvalidPurchase);

        world.SignIn(Other);
        await Expect("paid by another player", Claim(payer: Other), 428, "another player's", sale.OrderId, null);
        // One grant of 450 gems is all that remains of the whole row of claims.
        Assert.Equal(PurchaseWorld.Gems, world.GetServerBlob(OnlineWorld.Player).Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount());
    }

    /// <summary>
    /// Arguments left out fall back to the honest sale, so a case differs from it only in what it
    /// names.
    /// </summary>
    private Dictionary<string, object?> Claim(
        string? order = null, string? signature = null, string? receipt = null, string? product = null, Pid? payer = null) => new()
    {
        ["device"] = new Dictionary<string, object?> { ["store"] = "google_play" },
        ["product_id"] = product ?? Gems,
        ["transaction_identifier"] = order ?? sale.OrderId,
        ["receipt_data"] = receipt ?? sale.Receipt,
        ["receipt_signature"] = signature ?? sale.Signature,
        ["metadata"] = new Dictionary<string, object?> { ["player_id"] = (payer ?? OnlineWorld.Player).Value },
    };

    /// <param name="granted">What the game server says when a device asks for the goods all the same.</param>
    private async Task Expect(string name, Dictionary<string, object?> claim, int status, string? reason, string order, TransactionResultType? granted)
    {
        var answer = (await world.Client.RequestString("iap/v3/transactions", WebMethod.Post, claim)).DropErrors().Response!;
        var told = (Json.Deserialize(answer.Text) as IDictionary<string, object?>)?.GetString("error");
        // The name stands on both sides so that a failed comparison shows which case it was.
        Assert.Equal((name, status, reason), (name, answer.Status, told));
        TransactionResultType? result = granted is null ? null : (await world.Send(new PurchaseStoreEntry(
            world.Time.UtcNow, PurchaseWorld.Entry.id, new() { PurchaseTransactionId = order, ProductCode = Gems, Store = "google_play" }))).ResultType;
        Assert.Equal((name, granted), (name, result));
        output.WriteLine($"{name,-30} receipt: {status} {reason,-20} goods: {result}");
    }
}
