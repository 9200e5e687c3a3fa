using Plugins.Game.GrantHelpers;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

public sealed class StoreTests
{
    private static PlayerBlob Blob => LocalPlayerInfo.Instance.Blob;

    /// <summary>Who can't pay is offered what suffices, or hears how to earn it.</summary>
    [Fact]
    public void NoPriceIsADeadEnd()
    {
        using var host = PlayedGame.Open(PlayedCity.Week4);

        var priced = StoreOffers.Of(ProtoStoreEntry.SectionType.LootPacks).Concat(StoreOffers.Of(ProtoStoreEntry.SectionType.Coins)).Where(static e => !e.CostFree).ToArray();
        Assert.Equal(9, priced.Length);
        foreach (var entry in priced)
        {
            // Cars and quests go on paying.
            host.Run(static () => Gift.Give(static () => Array.ForEach([PlayerBlob.CurrencyCashId, PlayerBlob.CurrencyCoinId], static id => Blob.Wallet.GetCurrency(id).DecrementAmount(Blob.Wallet.GetCurrency(id).GetAmount(), null))));
            StorePanelController.Show(null, null, null);
            ((StorePanelController)ToDoList.Controller!).Details(entry.id);
            StoreEntryHelper.Purchase(entry);
            host.StepSeconds(0.5);
            var dialog = Assert.IsType<OutOfCurrencyController>(ToDoList.Controller, exactMatch: false);
            var screen = dialog.EnabledUI!.First().SceneObject;
            if (entry.CostCurrencyId == PlayerBlob.CurrencyCoinId)
            {
                var offers = screen.GetBelow<OutOfCoinViewModel>()!;
                Assert.True(offers.HasOffers);
                Assert.True(offers.HowToEarn.Length > 1);
            }
            else
            {
                screen.GetBelow<OutOfCashViewModel>()!.ShowProjects();
                host.StepSeconds(1);
                Assert.IsType<EnhancementDialogController>(ToDoList.Controller);
            }

            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }

        foreach (var (missing, title) in new[] { (1, "Or at once, for gems:"), (int.MaxValue, "Or a part of them at once, for gems:") })
        {
            OutOfCoinDialogController.Show(missing, null);
            host.StepSeconds(0.5);
            Assert.Equal(title, Screen<OutOfCoinViewModel>().OffersTitle);
            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }

        // Whatever else asks for gems makes way for the projects too.
        Action[] others =
        [
            static () => Samples.ShowSeason(points: 215),
            BattlePassUpsellController.Show,
            static () => MysteryBoxController.Show(default),
            static () => EnhancementDialogController.Show(ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoProjectSchedule>().First()),
        ];
        foreach (var show in others)
        {
            show();
            OutOfCashDialogController.Show(120, null);
            host.StepSeconds(0.5);
            Assert.All(Screen<OutOfCashViewModel>().SceneObject.GetAllBelow<Label>(), static l => Assert.NotNull(Eyes.FindTop(l)?.GetAbove<OutOfCashViewModel>()));
            Screen<OutOfCashViewModel>().ShowProjects();
            host.StepSeconds(1);
            Assert.IsType<EnhancementDialogController>(ToDoList.Controller);
            Assert.False(ToDoList.HasController<DialogController>());
            PlayedGame.CloseAll(() => host.StepSeconds(1));
        }
    }

    [Fact]
    public void DearerCratesAreLarger()
    {
        using var folder = new CityFolder(PlayedCity.Week4);
        using var host = new HeadlessHost(dataFolder: folder.Path);
        PlayedGame.Begin(() => host.Step());
        foreach (var crates in StoreOffers.Of(ProtoStoreEntry.SectionType.LootPacks).GroupBy(static e => e.CostCurrencyId))
        {
            var heights = crates.OrderBy(static e => e.CostCurrencyAmount).Select(static e => MeasureCrate(e.Grants![0].Id!)).ToArray();
            Assert.Equal(heights.Distinct().Order(), heights);
        }

        static float MeasureCrate(string pack) => GameHelper.FindInChildren(KvAssetManager.Load<SceneObject>($"Crate_{pack}"), "Body")!.Get<MeshFilter>()!.Mesh!.Bounds.Size.Y;
    }

    [Fact]
    public void TheFreeCrateIsOpenedCardByCardAndThenRests()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        var waiting = UIRootViewModel.Instance!.StoreBadgeCount;
        StorePanelController.Show(null, null, StorePanelController.OpenSource.ShopHud);
        host.StepSeconds(1);
        var offers = Engine.Scenes.FindComponents<StorePanelEntryViewModel>().ToArray();
        Assert.Contains(offers, static e => e.NextText == $"Five small houses. Free lots: {GameboardModel.Instance.FindFreeLots().Count()}");
        var free = offers.First(static e => e.IsGift);

        // The saved game is busy, and the player taps again.
        List<string> errors = [];
        using (PlayedGame.NoteErrors(errors))
        {
            _ = ModelRoot.Instance.TransactionProcessor.CommitAsync(new SessionStart(ModelRoot.Instance.TimeContext.UtcNow));
            free.Purchase();
            free.Purchase();
            host.StepSeconds(1);
            free.Purchase();
            Assert.Empty(errors);
        }

        var reveal = Screen<GrantResultViewModel>();
        Assert.Equal((2, 2, false), (reveal.CardConfigs.Count, reveal.CountLeft, reveal.Revealed));
        reveal.Next();
        host.StepSeconds(2.5);
        Assert.Equal((1, 1), (reveal.CountLeft, reveal.CardsNotRevealed));
        reveal.Next();

        // A tap too many doesn't take the last card away unseen.
        reveal.Next();
        host.StepSeconds(2);
        Assert.True(reveal.RevealedAllCards);
        Assert.IsType<GrantResultController>(PlayedGame.Top);
        reveal.Next();
        host.StepSeconds(1);

        Assert.IsType<StorePanelController>(ToDoList.Controller);
        Assert.True(free.IsResting);
        Assert.Equal(waiting - 1, UIRootViewModel.Instance!.StoreBadgeCount);
        Assert.DoesNotContain(Screen<StorePanelViewModel>().EntriesDeals, static d => d.StoreEntry.CostFree);
    }

    /// <summary>The store opens it as soon as it is paid, and the player can tap it by then.</summary>
    [Fact]
    public void ACrateThatTwoWantToOpenIsOpenedOnce()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);
        host.Run(static () => Gift.Give(static () => LocalPlayerInfo.Instance.Blob.LootPacks["pack_silver"] = 1));
        List<string> errors = [];
        using (PlayedGame.NoteErrors(errors))
        {
            _ = LootPackCollectionController.OpenLootPackAsync("pack_silver", LootPackCollectionController.OpenSource.Store, isPaidPack: false);
            new LootPackCollectionController().OpenLootPack("pack_silver", LootPackCollectionController.OpenSource.Inventory);
            host.StepSeconds(1);
        }

        Assert.Empty(errors);
        Assert.Equal(0, LocalPlayerInfo.Instance.Blob.LootPacks["pack_silver"]);
    }

    [Theory]
    [InlineData(1280, 720)]
    [InlineData(600, 1000)]
    public void ATapOnTheSamePlaceGoesThroughAllCardsOfACrate(int width, int height)
    {
        using var folder = new CityFolder(PlayedCity.Day4);
        using var host = new HeadlessHost(dataFolder: folder.Path);
        host.Resize(width, height);
        PlayedGame.Begin(() => host.Step());
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        Samples.OpenCrate("pack_gold");
        host.StepSeconds(1);
        var reveal = Screen<GrantResultViewModel>();
        var place = HeadlessInput.Find(Eyes.Find("NextCard"));
        for (var drawn = 1; drawn <= reveal.CardConfigs.Count; drawn++)
        {
            host.Player.Tap(place);
            host.StepSeconds(1.2);
            Assert.Equal((drawn, false), (reveal.Drawn, reveal.AllTogether));
        }

        host.Player.Tap(place);
        host.StepSeconds(1);
        Assert.False(ToDoList.HasController<GrantResultController>());
    }

    [Fact]
    public void BoughtCoinsReachTheirCounter()
    {
        using var host = PlayedGame.Open(PlayedCity.Day4);

        // A passer-by may bring a gem; one that he has brought is in the saved game a little later than on the counter.
        ModelRoot.Instance.CitySim.Pause();
        var (coins, gems) = (Amount(PlayerBlob.CurrencyCoinId), Amount(PlayerBlob.CurrencyCashId));
        var pack = StoreOffers.Of(ProtoStoreEntry.SectionType.Coins).First(static e => !e.CostFree);
        var promised = GrantPreview.FromGrants(pack.Grants, LocalPlayerInfo.Instance.Blob).Sum(static p => p.Quantity);
        StoreEntryHelper.Purchase(pack);

        // A tap too many pays for nothing more.
        StoreEntryHelper.Purchase(pack);
        host.StepSeconds(2);
        Assert.IsType<CollectGenericController>(ToDoList.Controller);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(6);
        Assert.Null(ToDoList.Controller);

        // An errand that so many coins complete brings a gem.
        Assert.InRange(Amount(PlayerBlob.CurrencyCashId), gems - pack.CostCurrencyAmount, gems - pack.CostCurrencyAmount + 1);
        Assert.InRange(promised, 1, Amount(PlayerBlob.CurrencyCoinId) - coins);

        static int Amount(string currency) => GameboardModel.Instance.GetWalletCurrency(currency).GetAmount();
    }

    /// <summary>Five pictures from the closed crate to the last card, in "pictures" beside the test program.</summary>
    [Fact]
    [Trait("Needs", "Window")]
    public void ACrateHasItsPictures()
    {
        var pictures = Directory.CreateDirectory(Path.Combine(AppContext.BaseDirectory, "pictures")).FullName;
        using var folder = new CityFolder(PlayedCity.Day4);
        DataFolder.Use(folder.Path);
        using var host = new WindowHost("Crate", 1280, 720);
        PlayedGame.Begin(() => host.Run(1));
        PlayedGame.CloseAll(() => host.Run(30));
        Samples.OpenCrate("pack_gold");
        Wait(0.8);
        Take(1);
        var reveal = Screen<GrantResultViewModel>();
        reveal.Next();
        Wait(0.6);
        Take(2);
        Wait(0.75);
        Take(3);
        reveal.Next();
        reveal.Next();
        Wait(1.6);
        Take(4);
        reveal.TurnAll();
        Wait(2.6);
        Take(5);

        void Wait(double seconds) => host.Skip(seconds);

        void Take(int number) => Assert.True(host.Capture(Path.Combine(pictures, $"Crate-{number}.png")));
    }

    private static T Screen<T>()
        where T : ViewModelBase => ToDoList.Controller!.EnabledUI!.First().SceneObject.GetBelow<T>()!;
}
