/*
 * Follows single purchases through a lost network, a busy store, a device without billing, a sale
 * the game didn't ask for, and a game server that fails or blocks payments. The tests build a
 * PurchaseWorld, set a fault, let simulated seconds pass with Wait or Buy, and compare the till's
 * count of sales with the gems owned. Tasks are read through ResultOf, which throws when the time
 * given was not enough.
 */
using Quarn.Payments.IAP;
using Spirefold.Engine;
using static Spirefold.InAppPurchaseManager.PurchaseFailed;

namespace Game.Tests.Purchases;

/// <summary>What a player hears, and how soon.</summary>
public sealed class PurchaseFlowTests
{
    /// <summary>Who has paid must not read that it failed.</summary>
    [Fact]
    public void AReceiptThatTakesItsTimeIsNoFailure()
    {
        using var world = new PurchaseWorld(Store.GooglePlay);

        // The intent, the screening and their answers still arrive.
        world.MessagesUntilOutage = 4;
        var payment = world.Manager.PurchaseItem(PurchaseWorld.Entry);
        world.Wait(1);
        // The till has its one sale but no gems have come yet, so the answer is pending and not
        // failed.
        Assert.Equal((PendingApproval, 1, 0), (PurchaseWorld.ResultOf(payment).ErrorValue, Till.Current.Paid, world.Owned));

        // The outage lasts two minutes, so 300 seconds leave time for the game to settle the
        // payment by itself.
        world.Wait(300);
        Assert.Equal(PurchaseWorld.Gems, world.Owned);
        Assert.Empty(Till.Current.Unfinished);
    }

    /// <summary>Until it is finished, the store doesn't sell the product again.</summary>
    [Theory]
    [InlineData(Store.GooglePlay)]
    [InlineData(Store.Amazon)]
    public void ABusyStoreIsToldAgainThatAPurchaseIsFinished(Store store)
    {
        using var world = new PurchaseWorld(store);
        Till.Current.Refusals = 3;
        Assert.True(world.Buy());
        // The till still holds the first sale as unfinished and sells nothing, which is why Paid
        // ends at 2 after three calls. False and not null means that the refusal came within the
        // five seconds.
        Assert.False(world.Buy(5));
        world.Wait(10);
        Assert.True(world.Buy());
        Assert.Equal((2, 2 * PurchaseWorld.Gems), (Till.Current.Paid, world.Owned));
    }

    /// <summary>The purchaser tells of all that is unfinished whenever something is bought.</summary>
    [Fact]
    public void WhatIsToldAgainMeanwhileIsFinishedOnce()
    {
        using var world = new PurchaseWorld(Store.GooglePlay);
        var purchase = world.Manager.PurchaseItem(PurchaseWorld.Entry);
        world.Wait(1);
        var finished = 0;
        // Counts in place of the payment's own finalizer, to show that granting the same payment
        // repeatedly finishes it once.
        var payment = PurchaseWorld.ResultOf(purchase).SuccessValue with { FinalizeGrant = () => finished++ };

        // The very next message starts the outage, and the three attempts use only about three
        // seconds of its two minutes.
        world.MessagesUntilOutage = 0;
        for (var i = 0; i < 3; i++)
        {
            Assert.False(PurchaseWorld.ResultOf(world.Manager.Grant(payment)));
            world.Wait(1);
        }

        world.Wait(600);
        Assert.Equal((1, PurchaseWorld.Gems), (finished, world.Owned));
    }

    [Fact]
    public void ADeviceWithoutBillingSaysSoAtOnce()
    {
        GooglePlayPlugin.IsSupported = false;
        try
        {
            using var world = new PurchaseWorld(Store.GooglePlay);
            var payment = world.Manager.PurchaseItem(PurchaseWorld.Entry);
            world.Wait(1);
            Assert.Equal((Failed, 0), (PurchaseWorld.ResultOf(payment).ErrorValue, Till.Current.Paid));

            GooglePlayPlugin.IsSupported = true;
            Assert.True(world.Buy());
        }
        finally
        {
            // The flag is static and would stay false for later tests if an assertion failed
            // above.
            GooglePlayPlugin.IsSupported = true;
        }
    }

    /// <summary>Neither the saved game nor the device remembers what was asked for.</summary>
    [Fact]
    public void WhatWasPaidElsewhereIsGrantedHere()
    {
        using var world = new PurchaseWorld(Store.Amazon);
        // Sold straight at the till, past the manager, so the game can only learn of it from the
        // store.
        Till.Current.Sell(InAppPurchaseManager.GetFullProductId(PurchaseWorld.Entry));
        world.Stop();
        world.Start();
        world.Wait(2);
        Assert.Equal((PurchaseWorld.Gems, PurchaseWorld.Gems), (world.Owned, world.OwnedOnServer));
        Assert.Empty(Till.Current.Unfinished);
    }

    [Fact]
    public void NothingIsPaidWithoutTheGameServer()
    {
        using var world = new PurchaseWorld(Store.Apple);
        world.Online.Server.Fault = LocalGameServerFault.Fail;
        var payment = world.Manager.PurchaseItem(PurchaseWorld.Entry);
        world.Wait(1);
        Assert.Equal((Unknown, 0), (PurchaseWorld.ResultOf(payment).ErrorValue, Till.Current.Paid));

        world.Online.Server.Fault = LocalGameServerFault.None;
        Assert.True(world.Online.Server.Edit(Rules.Tests.LocalServices.OnlineWorld.Player, static blob => blob.ArePaymentsBlocked.Value = true).IsCompletedSuccessfully);
        Assert.False(world.Buy());
        Assert.Equal(0, Till.Current.Paid);
    }
}
