using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Money that was granted is seen to arrive, coin by coin, and in the end the counter says what the saved game says.</summary>
public sealed class CollectTests : IDisposable
{
    private const int Granted = 60;

    private readonly HeadlessHost host = new();

    public CollectTests()
    {
        PlayedGame.Begin(() => host.Step());
        host.Step(2);
    }

    private static int Saved => LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount();

    private static HudCurrencyTrackingViewModel Counter =>
        UIContext.Instance.HUDRoot!.GetAllBelow<HudCurrencyTrackingViewModel>().First(static c => c.CurrencyId == PlayerBlob.CurrencyCoinId);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCounterFollowsTheCoinsAndAgreesWithTheSave(bool isClosedAtOnce)
    {
        var before = Counter.CurrencyAmount;
        Assert.Equal(Saved, before);
        ModelRoot.Instance.GameboardModel.FreezeWallet();
        LocalPlayerInfo.Instance.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).IncrementFreeAmount(Granted, new CurrencyChangeFields(), ignoreMax: false);

        CollectGenericController.Show(new() { [PlayerBlob.CurrencyCoinId] = Granted });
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
        Assert.Equal(!isClosedAtOnce, seen.Count > 5);
        Assert.Null(ToDoList.Controller as ModalController);
    }

    [Fact]
    public void TheCountersMakeRoomUpwards()
    {
        var wealth = (CanvasRect)UIContext.Instance.TopBar!.Transform;
        var place = wealth.AnchoredPosition.Y;

        HUDTween.Hide("TopBar");
        host.StepSeconds(0.15);
        Assert.True(wealth.AnchoredPosition.Y > place);
        host.StepSeconds(0.2);
        Assert.False(wealth.SceneObject.Active);
        HUDTween.Show("TopBar");
        host.StepSeconds(0.4);
        Assert.Equal(place, wealth.AnchoredPosition.Y, 0.01f);
    }
}
