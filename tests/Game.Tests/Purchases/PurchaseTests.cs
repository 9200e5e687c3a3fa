using Quarn.Payments.IAP;
using Xunit.Abstractions;

namespace Game.Tests.Purchases;

/// <summary>Paid once, granted once, whatever happens.</summary>
public sealed class PurchaseTests(ITestOutputHelper output)
{
    private const Quarn.Payments.IAP.Store Google = Quarn.Payments.IAP.Store.GooglePlay;
    private const Quarn.Payments.IAP.Store Amazon = Quarn.Payments.IAP.Store.Amazon;
    private const Quarn.Payments.IAP.Store Apple = Quarn.Payments.IAP.Store.Apple;

    [Theory]
    [InlineData(Google, "4,99 €")]
    [InlineData(Amazon, "£4.99")]
    [InlineData(Apple, "¥800")]
    public void TheStoresPriceIsShownAndAsked(Quarn.Payments.IAP.Store store, string price)
    {
        using var world = new PurchaseWorld(store);
        world.Wait(60);
        Assert.Equal(price, world.Manager.FindItem(PurchaseWorld.Entry)!.DisplayPrice);

        // From now on it is there before the store or the network have answered.
        world.Stop();
        world.Start();
        Assert.Equal(price, world.Manager.FindItem(PurchaseWorld.Entry)!.DisplayPrice);
        ExpectOneGrantEach(world);
    }

    [Theory]
    [InlineData(Google)]
    [InlineData(Amazon)]
    [InlineData(Apple)]
    public void TheProgramMayEndAtEveryStep(Quarn.Payments.IAP.Store store) => StopAtEachStep(store, "the program", static (world, step) =>
    {
        world.Device.StepsLeft = step;
        world.Buy();
        var hasEnded = world.Device.StepsLeft == 0;
        world.Stop();
        world.Start();
        return hasEnded;
    });

    [Theory]
    [InlineData(Google)]
    [InlineData(Amazon)]
    [InlineData(Apple)]
    public void TheNetworkMayGoAtEveryStep(Quarn.Payments.IAP.Store store) => StopAtEachStep(store, "the network", static (world, step) =>
    {
        world.MessagesUntilOutage = step;
        world.Buy();
        var hasGone = world.MessagesUntilOutage is null;
        world.MessagesUntilOutage = null;
        world.Wait(600);
        return hasGone;
    });

    [Theory]
    [InlineData(Google)]
    [InlineData(Amazon)]
    [InlineData(Apple)]
    public void TheServerMayEndAtEveryStep(Quarn.Payments.IAP.Store store) => StopAtEachStep(store, "the server", static (world, step) =>
    {
        world.ServerDisk.StepsLeft = step;
        world.Buy();
        var hasEnded = world.ServerDisk.StepsLeft == 0;
        world.Stop();
        world.Start();
        return hasEnded;
    });

    /// <param name="buyAndStop">Buys, and says whether the step was reached.</param>
    private void StopAtEachStep(Quarn.Payments.IAP.Store store, string what, Func<PurchaseWorld, int, bool> buyAndStop)
    {
        var stops = 0;
        var paid = 0;
        for (var isReached = true; isReached; stops += isReached ? 1 : 0)
        {
            using var world = new PurchaseWorld(store);
            isReached = buyAndStop(world, stops);
            world.Wait(5);
            paid += Till.Current.Paid;
            ExpectOneGrantEach(world);
        }

        Assert.InRange(paid, 1, stops);
        output.WriteLine($"{store}: {what} stopped, {stops} of {stops} stops. The player had paid in {paid} of them.");
    }

    private static void ExpectOneGrantEach(PurchaseWorld world)
    {
        ExpectWhatWasPaid(world);
        Assert.True(world.Buy());
        ExpectWhatWasPaid(world);
    }

    private static void ExpectWhatWasPaid(PurchaseWorld world)
    {
        var gems = Till.Current.Paid * PurchaseWorld.Gems;
        Assert.Equal((gems, gems), (world.Owned, world.OwnedOnServer));
        Assert.Empty(Till.Current.Unfinished);
    }
}
