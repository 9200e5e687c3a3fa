using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Money that was granted is seen to arrive, coin by coin, and in the end the counter says what the saved game says.</summary>
public sealed class CollectTests : IDisposable
{
    private const int Granted = 60;

    // Coins also come in by themselves.
    private const string Gems = PlayerBlob.CurrencyCashId;

    // A new player's lessons open the counters first.
    private readonly CityFolder folder = new(PlayedCity.Minute10);
    private readonly HeadlessHost host;

    public CollectTests()
    {
        host = new HeadlessHost(dataFolder: folder.Path);
        PlayedGame.Begin(() => host.Step());
        PlayedGame.CloseAll(() => host.StepSeconds(1));
    }

    private static int Saved => LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(Gems).GetAmount();

    private static HudCurrencyTrackingViewModel Counter =>
        UIContext.Instance.HUDRoot!.GetAllBelow<HudCurrencyTrackingViewModel>().First(static c => c.CurrencyId == Gems);

    public void Dispose()
    {
        host.Dispose();
        folder.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCounterFollowsTheCoinsAndAgreesWithTheSave(bool isClosedAtOnce)
    {
        var before = Counter.CurrencyAmount;
        Assert.Equal(Saved, before);
        ModelRoot.Instance.GameboardModel.FreezeWallet();
        LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(Gems).IncrementFreeAmount(Granted, new CurrencyChangeFields(), ignoreMax: false);

        CollectGenericController.Show(new() { [Gems] = Granted });
        host.StepSeconds(0.3);
        Assert.Equal(before, Counter.CurrencyAmount);
        if (isClosedAtOnce)
        {
            host.Player.Strike(Key.Escape);
        }

        var seen = new SortedSet<int>();
        for (var i = 0; i < 300; i++)
        {
            host.Step();
            seen.Add(Counter.CurrencyAmount);
        }

        Assert.Equal(before + Granted, seen.Max);
        Assert.Equal(Saved, Counter.CurrencyAmount);
        Assert.Equal(!isClosedAtOnce, seen.Count > 2);
        Assert.Null(ToDoList.Controller as ModalController);
    }

    [Fact]
    public void TheCountersMakeRoomUpwards()
    {
        var counter = Counter.Transform;
        var place = counter.Position.Y;

        HUDTween.Hide("TopBar");
        host.StepSeconds(0.15);
        Assert.True(counter.Position.Y > place);
        host.StepSeconds(0.2);
        Assert.False(counter.SceneObject.ActiveInHierarchy);
        HUDTween.Show("TopBar");
        host.StepSeconds(0.4);
        Assert.Equal(place, counter.Position.Y, 0.01f);
    }
}
