using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>The whole game with the simulated store: it lacks nothing but money.</summary>
public sealed class SimulatedPurchaseTests : IDisposable
{
    private const string Entry = "store_cash_00499";

    private readonly HeadlessHost host = new();
    private readonly List<string> errors = [];

    public SimulatedPurchaseTests()
    {
        PurchaseSimulator.IsOn = true;
        PlayedGame.Begin(() => host.Step());
        PlayedGame.CloseAll(() => host.StepSeconds(1));
    }

    private static int Gems => LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCashId).GetAmount();

    private static ProtoStoreEntry Handful => ModelRoot.Instance.ProtoDB.GetDataByTypeAndId<ProtoStoreEntry>(Entry)!;

    public void Dispose() => host.Dispose();

    [Fact]
    public void TheGemsAreThereWithinASecond()
    {
        using var noted = PlayedGame.NoteErrors(errors);
        Assert.Equal("$4.99", ModelRoot.Instance.InAppPurchaseManager.FindItem(Handful)?.DisplayPrice);
        var before = Gems;
        StoreEntryHelper.Purchase(Handful);
        host.StepSeconds(1);
        Assert.IsType<SimulatorStoreController>(PlayedGame.Top);
        Assert.Equal(before, Gems);

        Tap("Go on");
        host.StepSeconds(1);
        Assert.Equal(before + 450, Gems);
        Assert.Empty(errors);
    }

    [Fact]
    public void ADeveloperDecidesHowItEnds()
    {
        var before = Gems;
        (string? Choice, StoreEntryPurchaseResult.ResultType Expected)[] ends =
        [
            (null, StoreEntryPurchaseResult.ResultType.Cancelled),
            ("It fails", StoreEntryPurchaseResult.ResultType.Failed),
            ("It is canceled", StoreEntryPurchaseResult.ResultType.Cancelled),
        ];
        foreach (var (choice, expected) in ends)
        {
            var purchase = StoreEntryHelper.PurchaseAsync(Handful);
            host.StepSeconds(1);
            if (choice is null)
            {
                host.Player.Strike(Key.Escape);
            }
            else
            {
                Switch("It succeeds");
                Switch(choice);
                Tap("Go on");
            }

            host.StepSeconds(1);
            Assert.Equal((choice, expected), (choice, ResultOf(purchase).Result));
            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }

        Assert.Equal(before, Gems);
    }

    /// <summary>As when the player goes on with another account.</summary>
    [Fact]
    public void TheGameMayEndMeanwhile()
    {
        using var noted = PlayedGame.NoteErrors(errors);
        StorePanelController.Show(null, null, null);
        host.StepSeconds(1);
        Assert.IsType<StorePanelController>(PlayedGame.Top).Purchase(Entry);
        host.StepSeconds(1);
        Tap("Go on");
        _ = GameComponent.Instance.Restart();
        host.StepSeconds(20);
        Assert.Empty(errors);
    }

    [Fact]
    public void WhoQuitsBeforeTheStoreIsAskedBuysNothing()
    {
        using var noted = PlayedGame.NoteErrors(errors);
        StoreEntryHelper.Purchase(Handful);
        host.Dispose();
        Assert.Empty(errors);
    }

    private void Switch(string words) =>
        host.Player.Tap(PlayedGame.Top!.EnabledUI!.First().SceneObject.GetAllBelow<Toggle>().Single(t => t.Transform.Parent!.SceneObject.Name == words).SceneObject);

    private void Tap(string words) => host.Player.Tap(
        PlayedGame.Top!.EnabledUI!.First().SceneObject.GetAllBelow<BasicButton>().Single(b => b.SceneObject.GetBelow<Label>()?.Text == words).SceneObject);

    private static T ResultOf<T>(Task<T> ended) => ended.IsCompleted ? ended.Result : throw new InvalidOperationException("It still runs.");
}
