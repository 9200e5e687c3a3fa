/*
 * Breaks a purchase off at one point after another and checks that the gems on the device and on
 * the server match what the till was paid. StopAtEachStep drives the systematic tests: it makes a
 * new world for each step, lets the given function buy and recover, and goes on until the step
 * lies beyond the end of the purchase. MuchMayGoWrongInARow mixes the same faults at random over
 * several restarts. Both finish with ExpectOneGrantEach.
 */
using Quarn.Payments.IAP;
using Xunit.Abstractions;

namespace Game.Tests.Purchases;

/// <summary>Paid once, granted once, whatever happens.</summary>
public sealed class PurchaseTests(ITestOutputHelper output)
{
    [Theory]
    [InlineData(Store.GooglePlay, "4,99 €")]
    [InlineData(Store.Amazon, "£4.99")]
    [InlineData(Store.Apple, "¥800")]
    public void TheStoresPriceIsShownAndAsked(Store store, string price)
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
    [InlineData(Store.GooglePlay)]
    [InlineData(Store.Amazon)]
    [InlineData(Store.Apple)]
    public void TheProgramMayEndAtEveryStep(Store store) => StopAtEachStep(store, "the program", static (world, step) =>
    {
        world.Device.StepsLeft = step;
        world.Buy();
        // Read before Stop, which sets this counter to 0 itself and then clears it.
        var hasEnded = world.Device.StepsLeft == 0;
        world.Stop();
        world.Start();
        return hasEnded;
    });

    [Theory]
    [InlineData(Store.GooglePlay)]
    [InlineData(Store.Amazon)]
    [InlineData(Store.Apple)]
    public void TheNetworkMayGoAtEveryStep(Store store) => StopAtEachStep(store, "the network", static (world, step) =>
    {
        world.MessagesUntilOutage = step;
        world.Buy();
        // The counter turns null when the outage begins. Read after the next line, it would make
        // every step seem reached, and the loop would not end.
        var hasGone = world.MessagesUntilOutage is null;
        world.MessagesUntilOutage = null;
        world.Wait(600);
        return hasGone;
    });

    [Theory]
    [InlineData(Store.GooglePlay)]
    [InlineData(Store.Amazon)]
    [InlineData(Store.Apple)]
    public void TheServerMayEndAtEveryStep(Store store) => StopAtEachStep(store, "the server", static (world, step) =>
    {
        world.ServerDisk.StepsLeft = step;
        world.Buy();
        var hasEnded = world.ServerDisk.StepsLeft == 0;
        world.Stop();
        world.Start();
        return hasEnded;
    });

    /// <summary>The next start may be cut short as well, with the server or the network away.</summary>
    [Fact]
    public void MuchMayGoWrongInARow()
    {
        // The fixed seed gives a run the same choices every time, so its number and story are
        // enough to find a failure again.
        var random = new Random(7);
        for (var run = 0; run < LongRuns.Choose(seconds: 40, full: 4000); run++)
        {
            using var world = new PurchaseWorld((Store)random.Next(3));
            var story = new List<string>();
            for (var i = random.Next(1, 4); i > 0; i--)
            {
                world.Device.StepsLeft = Pick(110);
                world.ServerDisk.StepsLeft = Pick(60);
                world.MessagesUntilOutage = Pick(10);
                story.Add($"{world.Device.StepsLeft}/{world.ServerDisk.StepsLeft}/{world.MessagesUntilOutage}");
                world.Buy(random.Next(1, 60));
                world.Stop();
                world.Start();
            }

            // Stop clears the counters of both disks but not this one, so an outage still to come
            // would spoil the last check.
            world.MessagesUntilOutage = null;
            world.Wait(600);
            try
            {
                ExpectOneGrantEach(world);
            }
            catch (Exception exception)
            {
                throw new InvalidOperationException($"Run {run}: {string.Join(", ", story)}", exception);
            }
        }

        // Null, in about half the cases, leaves that part unharmed for the round. Otherwise
        // Pick(10) gives a step from 0 to 9.
        int? Pick(int steps) => random.Next(2) == 0 ? random.Next(steps) : null;
    }

    /// <param name="buyAndStop">Buys, and says whether the step was reached.</param>
    private void StopAtEachStep(Store store, string what, Func<PurchaseWorld, int, bool> buyAndStop)
    {
        var stops = 0;
        var paid = 0;
        // The step moves on by one until a purchase ends before reaching it. That last round isn't
        // counted: if steps 0 to 2 are reached and 3 is not, stops ends at 3 after four worlds.
        for (var isReached = true; isReached; stops += isReached ? 1 : 0)
        {
            using var world = new PurchaseWorld(store);
            isReached = buyAndStop(world, stops);
            world.Wait(5);
            // Taken before the check below, which buys once more.
            paid += Till.Current.Paid;
            ExpectOneGrantEach(world);
        }

        // One more world than stops was tried, so with one sale in each at most, some world must
        // have ended without a payment.
        Assert.InRange(paid, 1, stops);
        output.WriteLine($"{store}: {what} stopped, {stops} of {stops} stops. The player had paid in {paid} of them.");
    }

    /// <summary>
    /// The second purchase shows that nothing unfinished is left to block the product.
    /// </summary>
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
