using System.Globalization;
using System.Text.RegularExpressions;
using Quarn.Authentication;
using Quarn.Core.Net;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Common;
using Quarn.Qdk.Services.Identity;
using Spirefold.Engine;

namespace Scenes.Start;

/// <summary>The whole game with its real content, from an empty folder to the city and back again, and what can go wrong on the way.</summary>
public sealed class StartTests : IDisposable
{
    private static readonly string Package = PackageFolder.Path;
    private static readonly DateTimeOffset Monday = new(2030, 1, 7, 9, 0, 0, TimeSpan.Zero);

    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private HeadlessHost host = null!;

    private string Data => Path.Combine(folder, "data");

    private static ModelRoot Game => ModelRoot.Instance;

    public void Dispose()
    {
        host.Dispose();
        PackageFolder.Path = Package;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void WhatWasPlayedIsThereAtTheNextStart()
    {
        Play("Ada");
        var (player, city) = (Game.LocalPlayerInfo.Pid.Value, Describe());

        StartAgain(Monday.AddHours(1));

        Assert.False(Game.IsFirstLoad);
        Assert.Equal("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);
        Assert.Equal((player, city), (Game.LocalPlayerInfo.Pid.Value, Describe()));
    }

    [Fact]
    public void NumbersAreWrittenAsTheTextsAroundThemAreInEveryRegion()
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.GetCultureInfo("fa-IR");
        Begin(Monday);
        AwaitCity();
        Assert.Equal("1,200.5", $"{1200.5:N1}");
    }

    [Fact]
    public void ContentThatComesFromAHostSaysHowMuchIsThere()
    {
        Begin(Monday);
        host.StepUntil(static () => GameComponent.InstanceOrNull?.ClientPackages?.DLCSystemCoordinator is not null);
        var screen = Spirefold.Engine.Scenes.FindComponents<LoadingScreenController>().Single();
        GameComponent.Instance.ClientPackages!.DLCSystemCoordinator!.RaiseDownloadProgressUpdated(new TransferProgress(1_572_864, 3_145_728));
        Assert.Equal("Fetching bricks: 1.5 of 3.0 MB", screen.ProgressLabel!.Text);
        AwaitCity();
    }

    [Fact]
    public void WhoAsksForHelpIsDescribed()
    {
        StartAgain(Monday);
        var config = new SupportDeskManager().GetFAQConfig(["coins"], "or", isFeedback: true);
        var asking = (Dictionary<string, object>)config["customMetadata"];
        Assert.Equal((Game.LocalPlayerInfo.Pid.Value.ToString(), "feedback"), (asking["qid"], asking["Origin"]));
        Assert.Equal(["coins"], (string[])((Dictionary<string, object>)config["withTagsMatching"])["tags"]);
        Assert.False(new SupportDeskManager().GetFAQConfig(null, "", isFeedback: false).ContainsKey("withTagsMatching"));
    }

    [Fact]
    public void APinIsFetchedOnceUntilItWasUsed()
    {
        StartAgain(Monday);
        var service = new PinService(Game.LocalPlayerInfo.Pid.Value);
        using var helper = new ComplianceHelper(Game, service);
        Assert.Equal("", host.Run(helper.GetCachedPin));
        Assert.Equal(("pin 2", "pin 2"), (host.Run(helper.GetCachedPin), host.Run(helper.GetCachedPin)));
        helper.ClearCachedPin();
        Assert.Equal("pin 3", host.Run(helper.GetCachedPin));
    }

    [Fact]
    public void WithoutServicesThereIsTheSameCityAndLaterTheSamePlayer()
    {
        Begin(Monday);
        LocalHome.Instance.Services.IsReachable = false;
        AwaitCity();
        host.Run(static () => Game.TransactionProcessor.CommitAsync(new ChangePlayerName("Ada", "en")));
        LocalHome.Instance.Services.IsReachable = true;
        StartAgain(Monday.AddHours(1));
        Assert.Equal("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);
    }

    [Fact]
    public void WhoIsSuspendedReadsWhyAndTheNumberForTheSupportWithoutANetworkToo()
    {
        Play("Ada");
        var player = Game.LocalPlayerInfo.Pid.Value.ToString();
        ComplianceHelper.UpdateComplianceState(ComplianceState.Suspend);
        Begin(Monday.AddHours(1));
        LocalHome.Instance.Services.IsReachable = false;
        host.StepUntil(static () => GameComponent.InstanceOrNull?.DLCStartupBlocked.Value == true);
        host.StepSeconds(1);
        Assert.Contains(ToDoList.Controller!.EnabledUI!.First().SceneObject.GetAllBelow<Label>(), l => l.Text == player);
    }

    [Theory]
    [InlineData(LocalGameServerFault.Fail)]
    [InlineData(LocalGameServerFault.LoseAnswers)]
    [InlineData(LocalGameServerFault.Stall)]
    public void AGameServerInTroubleKeepsNobodyFromPlaying(LocalGameServerFault fault)
    {
        Play("Ada");
        Begin(Monday.AddHours(1));
        LocalHome.Instance.GameServer.Fault = fault;
        AwaitCity();
        Assert.Equal("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);
    }

    [Fact]
    public void AServerThatLostItsCopyNeverTakesThePlayersCity()
    {
        Play("Ada");
        End();
        Directory.Delete(Path.Combine(Data, "services"), recursive: true);
        StartAgain(Monday.AddHours(1));
        host.Run(static () => Game.TransactionProcessor.SynchronizeAsync(new SyncOptions { AlwaysPull = true }));
        Assert.Equal("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);
    }

    [Fact]
    public void ADeviceThatLostItsSaveGetsTheServersCopy()
    {
        Play("Ada");
        host.Run(static () => Game.TransactionProcessor.SynchronizeAsync());
        End();
        Directory.Delete(Path.Combine(Data, "0"), recursive: true);
        StartAgain(Monday.AddHours(1));
        host.StepUntil(static () => Game.LocalPlayerInfo.Blob.PlayerName.Value == "Ada");
    }

    [Theory]
    [InlineData("preferences.json")]
    [InlineData("accounts/accounts.json")]
    [InlineData("accounts/accounts.json.copy")]
    public void ALostOrDamagedFileCostsNoAccount(string file)
    {
        Play("Ada");
        var player = Game.LocalPlayerInfo.Pid.Value;
        End();
        File.WriteAllText(Path.Combine(Data, file), "spoilt");
        StartAgain(Monday.AddHours(1));
        Assert.Equal(("Ada", player), (Game.LocalPlayerInfo.Blob.PlayerName.Value, Game.LocalPlayerInfo.Pid.Value));
        End();
        File.Delete(Path.Combine(Data, file));
        StartAgain(Monday.AddHours(2));
        Assert.Equal(("Ada", player), (Game.LocalPlayerInfo.Blob.PlayerName.Value, Game.LocalPlayerInfo.Pid.Value));
    }

    /// <summary>With the copies.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoseAccountCantBeReadKeepsTheCity(bool isSaveSpoiltToo)
    {
        Play("Ada");
        host.Run(static () => Game.TransactionProcessor.SynchronizeAsync());
        var player = Game.LocalPlayerInfo.Pid.Value;
        End();
        Spoil("accounts", "*");
        if (isSaveSpoiltToo)
        {
            Spoil("0", "*");
        }

        StartAgain(Monday.AddHours(1));
        Assert.Equal(("Ada", player), (Game.LocalPlayerInfo.Blob.PlayerName.Value, Game.LocalPlayerInfo.Pid.Value));
    }

    [Theory]
    [InlineData("accounts")]
    [InlineData("services")]
    [InlineData("0")]
    public void AFileInThePlaceOfAFolderIsToldInASentence(string name)
    {
        File.WriteAllText(Path.Combine(Directory.CreateDirectory(Data).FullName, name), "");
        Begin(Monday);
        Assert.Equal("The game can't write to its own folder.", AwaitError().TechnicalDifficulties!.Text);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoSignsOutAndInAgainIsBackInTheCity(bool isInALesson)
    {
        Play("Ada");
        var ada = Game.LocalPlayerInfo.Pid.Value;
        var sent = "";
        LocalHome.Instance.Services.SendCode = (_, code) => sent = code;
        ClientPackages.Instance.Authentication.Settings.AuthFlowCallbacks = new Typist(() => sent);
        Assert.True(host.Run(static () => ClientPackages.Instance.Authentication.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified)).IsSuccessful);

        var signedOut = Change(static async flow =>
        {
            await flow.Logout();
            return await flow.Login(frictionlessRecover: true);
        });
        Assert.Equal(HardSyncResultType.NoRemoteBlob, signedOut);
        Assert.Equal(CommitResultType.Success, host.Run(static () => NewPlayerHelper.NewPlayer(Game.TransactionProcessor)).ResultType);
        if (!isInALesson)
        {
            AwaitEndOfLesson();
        }

        host.Run(static () => Game.TransactionProcessor.SynchronizeAsync());
        Assert.NotEqual(ada, Game.LocalPlayerInfo.Pid.Value);
        Assert.NotEqual("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);

        if (isInALesson)
        {
            // Nothing can be synchronized now: the next start brings the city.
            host.Run(static () => ClientPackages.Instance.ChangeAccount(SignIn));
            host.Run(static () => GameComponent.Instance.Restart());
            host.Step();
            AwaitCity();
            host.StepUntil(static () => Game.LocalPlayerInfo.Blob.PlayerName.Value == "Ada");
        }
        else
        {
            Assert.Equal(HardSyncResultType.Success, Change(SignIn));
            Assert.Equal("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);
        }

        Begin(Monday.AddHours(1));
        AwaitCity();
        host.StepUntil(static () => Game.LocalPlayerInfo.Blob.PlayerName.Value == "Ada");
        Assert.Equal(ada, Game.LocalPlayerInfo.Pid.Value);

        static Task<Result<AccountDetails, LoginErrorInfo>> SignIn(AuthenticationFlowBase flow) =>
            flow.Login(AuthenticationMethod.QuarnEmailUnverified, createGameAccountIfNotFound: false);

        HardSyncResultType Change(Func<AuthenticationFlowBase, Task<Result<AccountDetails, LoginErrorInfo>>> change) => host.Run(
            () => Game.TransactionProcessor.HardSynchronizeAsync(() => ClientPackages.Instance.ChangeAccount(change))).ResultType;
    }

    /// <summary>While the game runs, and before the next start.</summary>
    [Theory]
    [InlineData(0.5)]
    [InlineData(3)]
    [InlineData(30 * 24)]
    public void AClockThatWasAheadAndIsPutRightCostsNothing(double hours)
    {
        Play("Ada");
        host.Now += TimeSpan.FromHours(hours);
        Look();
        host.Now -= TimeSpan.FromHours(hours);
        Look();
        StartAgain(Monday.AddMinutes(10));
        var seen = Look();
        host.Run(static () => Game.TransactionProcessor.SynchronizeAsync(new SyncOptions { AlwaysPull = true }));
        Assert.True(Game.LocalPlayerInfo.Blob.MostRecentTransactionMap.Values.Max() >= seen);

        // No hour comes twice.
        Assert.InRange(seen, Monday.AddHours(hours), Monday.AddHours(hours + 0.1));

        // But the night that the computer was on counts, and no more than that.
        Begin(Monday.AddMinutes(20));
        host.UpTime = TimeSpan.FromHours(8);
        AwaitCity();
        Assert.InRange(Look(), Monday.AddHours(hours + 8), Monday.AddHours(hours + 8.1));

        DateTimeOffset Look()
        {
            var now = Game.TimeContext.UtcNow;
            var commit = host.Run(() => Game.TransactionProcessor.CommitAsync(new SetLastSeenStorage(now)));
            Assert.Equal(CommitResultType.Success, commit.ResultType);
            return now;
        }
    }

    /// <summary>The battery behind it is empty, and no network puts it right.</summary>
    [Fact]
    public void ANewcomerWhoseClockWasNeverSetGetsACityAndKeepsIt()
    {
        Begin(DateTimeOffset.UnixEpoch);
        AwaitCity();
        var city = Describe();
        Assert.NotEmpty(GameboardModel.Instance.Buildings);
        StartAgain(DateTimeOffset.UnixEpoch.AddHours(1));
        Assert.Equal(city, Describe());
        StartAgain(Monday);
        Assert.Equal(city, Describe());
    }

    [Fact]
    public void ASaveThatCantBeReadComesBackFromTheServer()
    {
        Play("Ada");
        End();
        Spoil("0", "PlayerBlob*");
        StartAgain(Monday.AddHours(1));
        Assert.Equal("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);
    }

    [Fact]
    public void WithoutTheServerThePlayerDecidesAboutASaveThatCantBeRead()
    {
        Play("Ada");
        End();
        Spoil("0", "PlayerBlob*");
        Begin(Monday.AddHours(1));
        LocalHome.Instance.GameServer.Fault = LocalGameServerFault.Fail;
        var screen = AwaitError();
        Assert.Equal("Your saved city can't be read. Try again, or start anyway.", screen.TechnicalDifficulties!.Text);

        host.Player.Tap(screen.TryAgainButton!.SceneObject);
        Assert.Same(screen, AwaitError());

        LocalHome.Instance.GameServer.Fault = LocalGameServerFault.None;
        host.Player.Tap(screen.TryAgainButton.SceneObject);
        AwaitCity();
        Assert.Equal("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);
    }

    [Theory]
    [InlineData("manifest.zip")]
    [InlineData("spirefold*.protodb")]
    [InlineData("screens*.bundle")]
    [InlineData("en_US*.bytes")]
    public void DamagedContentIsToldAndTheNextTryBeginsAnew(string file)
    {
        var (path, content) = Spoil(file);
        Begin(Monday);
        var screen = AwaitError();
        File.WriteAllBytes(path, content);
        host.Player.Tap(screen.TryLoadingAnywayButton!.SceneObject);
        AwaitCity();
    }

    [Fact]
    public void WhatAnOlderVersionLeftInThePackageIsNotRead()
    {
        File.WriteAllText(Path.Combine(CopyPackage(), "spirefold_OLD.protodb"), "old");
        Play("Ada");
        SyncResult? sync = null;
        host.Run(async () => sync = await Game.TransactionProcessor.SynchronizeAsync());
        Assert.Equal(PushResultType.PushedAllChanges, sync!.GetLastPush().ResultType);
    }

    [Fact]
    public void ASecondGameInTheSameFolderWaitsForTheFirstToEnd()
    {
        // What the first one is about to save, and a setting that it changes while the second one shows the message.
        var staged = Path.Combine(Directory.CreateDirectory(Path.Combine(Data, "services")).FullName, "x.blob.temp");
        File.WriteAllText(staged, "");
        using (new FileStream(Path.Combine(Data, "running"), FileMode.Create, FileAccess.ReadWrite, FileShare.None))
        {
            Begin(Monday);
            Assert.StartsWith("Spirefold is open already.", AwaitError().TechnicalDifficulties!.Text);
            Assert.True(File.Exists(staged));
            File.WriteAllText(Path.Combine(Data, "preferences.json"), """{"Ints":{"firsts":7},"Floats":{},"Texts":{}}""");
        }

        host.Player.Tap(Spirefold.Engine.Scenes.FindComponents<LoadingScreenController>().Single().TryAgainButton!.SceneObject);
        host.StepUntil(static () => Preferences.GetInt("firsts") == 7);
        FTUESystem.IsFTUEDisabled = true;
        AwaitCity();
    }

    /// <summary>No clock can show this time: the services can't be made.</summary>
    [Fact]
    public void AStartThatFailsBeforeThereIsAScreenEndsTheProgram()
    {
        Begin(DateTimeOffset.MinValue);
        host.StepUntil(() => host.QuitRequested, 1000);
    }

    /// <summary>As on a full disk.</summary>
    [Fact]
    public void WhoLeavesReadsWhetherAllIsSaved()
    {
        Play("Ada");
        Assert.StartsWith("Everything is saved.", Ask());
        var staged = Path.Combine(Data, "0", "PlayerBlob.json.temp");
        Directory.CreateDirectory(staged);
        Assert.StartsWith("Your city can't be saved", Ask());
        Directory.Delete(staged);
        Assert.StartsWith("Everything is saved.", Ask());

        string Ask()
        {
            host.Run(static () => Game.TransactionProcessor.CommitAsync(new ChangePlayerName("Ada", "en")));
            ExitGameController.Show();
            host.StepSeconds(1);
            var question = Assert.IsType<ExitGameController>(ToDoList.OuterController);
            var body = question.EnabledUI!.First().SceneObject.GetAllBelow<Label>().Select(static l => l.Text).First(static t => t.Contains("saved"));
            question.Close();
            host.StepSeconds(1);
            return body;
        }
    }

    [Fact]
    public void AStartThatFailedCanBeLeft()
    {
        Spoil("manifest.zip");
        Begin(Monday);
        host.Player.Tap(AwaitError().LeaveButton!.SceneObject);
        Assert.True(host.QuitRequested);
    }

    [Fact]
    public void TheGameCanBeginAnewWhileItRuns()
    {
        Play("Ada");
        var first = Game;
        HUDTween.Show("FTUEToaster");
        host.Run(static () => GameComponent.Instance.Restart());
        host.Step();
        AwaitCity();
        Assert.False(HUDTween.Showing("FTUEToaster"));
        Assert.NotSame(first, Game);
        Assert.Equal("Ada", Game.LocalPlayerInfo.Blob.PlayerName.Value);
    }

    [Fact]
    public void AFailedSaveIsToldInFrontOfWhatWasEarnedWhichThenCanBeCollected()
    {
        PlayedCity.PutInto(Data, PlayedCity.Day4);
        StartAgain(Monday);
        host.StepUntil(static () => ToDoList.Controller is CollectOfflineDialogController);
        var earnings = ToDoList.Controller!.EnabledUI!.First();
        LocalSaveFailure.Show();
        host.StepSeconds(1);
        var message = Assert.IsType<LocalSaveFailure>(ToDoList.Controller).EnabledUI!.First();
        Assert.True(message.Parent!.SiblingIndex > earnings.Parent!.SiblingIndex);

        Tap(message, "Try again");
        Assert.IsType<CollectOfflineDialogController>(ToDoList.Controller);
        Tap(earnings, "Collect");
        host.StepSeconds(5);
        Assert.False(ToDoList.HasController<CollectOfflineDialogController>());

        void Tap(Transform dialog, string words)
        {
            host.Player.Tap(dialog.SceneObject.GetAllBelow<BasicButton>().First(b => b.SceneObject.GetBelow<Label>()?.Text == words).SceneObject);
            host.StepSeconds(1);
        }
    }

    /// <summary>A newer game may know a higher income for the same city. It counts from the return on.</summary>
    [Fact]
    public void TheHoursAwayPayWhatTheirCardSays()
    {
        const int oldIncome = 500_000;
        PlayedCity.PutInto(Data, PlayedCity.Day4, Monday.AddHours(-10));
        var save = Directory.GetFiles(Data, "PlayerBlob.json", SearchOption.AllDirectories).Single();
        File.WriteAllText(save, Regex.Replace(File.ReadAllText(save), """(?<="currencyperhour":\{"Coin":)\d+""", $"{oldIncome}"));
        StartAgain(Monday);
        host.StepUntil(static () => ToDoList.Controller is CollectOfflineDialogController);
        host.StepSeconds(2);
        var card = ToDoList.Controller!.EnabledUI!.First().SceneObject;
        var said = card.GetAllBelow<CollectScore>().Max(static s => s.GetAmount);
        var counter = Game.GameboardModel.GetAverageCurrencyPerHourObservable(PlayerBlob.CurrencyCoinId);
        var shown = counter.Value;

        // A task that they fulfil has a reward of its own.
        var paid = 0;
        Game.LocalPlayerInfo.Blob.Wallet.Changed += change =>
            paid += change is { Currency.id: PlayerBlob.CurrencyCoinId, ChangeFields.SourceType: not "quest" } ? change.AmountAfter - change.AmountBefore : 0;
        host.Player.Tap(card.GetAllBelow<BasicButton>().First(static b => b.SceneObject.GetBelow<Label>()?.Text == "Collect").SceneObject);
        host.StepUntil(static () => !ToDoList.HasController<CollectOfflineDialogController>());
        host.StepSeconds(1);
        Assert.InRange(said, oldIncome * 9, oldIncome * 11);
        Assert.InRange(paid, said, said + (oldIncome / 10));
        Assert.True(Game.GameboardModel.City.Value!.AverageCurrencyPerHour[PlayerBlob.CurrencyCoinId] > oldIncome * 2);
        Assert.Equal(shown, counter.Value);
    }

    /// <summary>Until it is collected the streets bring nothing, so that the counter shows no coins that can't be spent.</summary>
    [Fact]
    public void WhatTheHoursAwayBroughtWaitsForNoHand()
    {
        PlayedCity.PutInto(Data, PlayedCity.Day4, Monday.AddHours(-10));
        Begin(Monday);
        host.Player.Press(new(Screen.Width / 2, Screen.Height * 0.9f));
        AwaitCity();
        Assert.IsType<CollectOfflineDialogController>(ToDoList.Controller);
        host.StepSeconds(20);
        var (saved, shown) = (Game.LocalPlayerInfo.Blob.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId), Game.GameboardModel.GetWalletCurrency(PlayerBlob.CurrencyCoinId));
        Assert.Equal(saved.GetAmount(), shown.GetAmount());
    }

    private static string Describe() => string.Join('\n', Game.GameboardModel.Data!.OrderBy(static cell => cell.Key).Select(static cell => $"{cell.Key} {cell.Value.Id} {cell.Value.Seed}"));

    private static LoadingScreenController? FindError() =>
        Spirefold.Engine.Scenes.FindComponents<LoadingScreenController>().Find(static s => s.ErrorContent!.ActiveInHierarchy);

    private void Play(string name)
    {
        StartAgain(Monday);
        host.Run(() => Game.TransactionProcessor.CommitAsync(new ChangePlayerName(name, "en")));
    }

    private void StartAgain(DateTimeOffset time)
    {
        Begin(time);
        AwaitCity();
    }

    private void Begin(DateTimeOffset time)
    {
        End();
        host = new HeadlessHost(time, Data);
        // What is played in a lesson is saved when it ends.
        FTUESystem.IsFTUEDisabled = true;
        GameStart.Begin();
    }

    private void End() => host?.Dispose();

    private void AwaitCity()
    {
        host.StepUntil(static () => GameComponent.InstanceOrNull?.DLCStartupComplete.Value == true);
        Assert.Equal(1600, Game.GameboardModel.Data!.Count);
        AwaitEndOfLesson();
    }

    private void AwaitEndOfLesson()
    {
        host.StepSeconds(0.5);
        host.StepUntil(static () => ToDoList.OuterController is not FTUEController);
    }

    private LoadingScreenController AwaitError()
    {
        host.StepUntil(static () => FindError() is not null);
        return FindError()!;
    }

    private void Spoil(string place, string files)
    {
        foreach (var file in Directory.GetFiles(Path.Combine(Data, place), files))
        {
            File.WriteAllText(file, "spoilt");
        }
    }

    private string CopyPackage()
    {
        var copy = Path.Combine(folder, "package");
        foreach (var file in Directory.GetFiles(Package, "*", SearchOption.AllDirectories))
        {
            var link = Path.Combine(copy, Path.GetRelativePath(Package, file));
            Directory.CreateDirectory(Path.GetDirectoryName(link)!);
            File.CreateSymbolicLink(link, file);
        }

        return PackageFolder.Path = copy;
    }

    private (string Path, byte[] Content) Spoil(string pattern)
    {
        var path = Directory.GetFiles(CopyPackage(), pattern, SearchOption.AllDirectories).Single();
        var content = File.ReadAllBytes(path);
        File.Delete(path);
        var damaged = (byte[])content.Clone();
        damaged[damaged.Length / 2] ^= 1;
        File.WriteAllBytes(path, damaged);
        return (path, content);
    }

    /// <summary>Has no pin at first, and then a new one for each call.</summary>
    private sealed class PinService : ServiceClientCommon
    {
        private readonly Pid player;
        private int calls;

        public PinService(Pid player)
        {
            this.player = player;
            var session = new ServiceSession(null, new Qid(1), Snid.QisGameAccount, default, null);
            session.SetToken("token", DateTime.MaxValue);
            SetSession(session);
        }

        public override ServicesSettings Settings { get; } = new();

        protected override Task<ServiceClientResult<string>> DoRequest(
            string uri, WebMethod method, string? jsonStr, ServiceSession? overrideSession, ServicesSettings? overrideSettings)
        {
            var pin = ++calls == 1 ? "" : $"pin {calls}";
            var text = $$$"""{"status_code":0,"data":{"app_id":"{{{QuarnConstants.AppId}}}","player_id":{{{player}}},"pin":"{{{pin}}}"}}""";
            return Task.FromResult(new ServiceClientResult<string>(text, null, new BasicWebResponse(200, text, null, null)));
        }

        protected override Task<ServiceClientResult<string>> DoSimpleRequest(
            string uri, WebMethod method, string? jsonStr, IReadOnlyDictionary<string, string>? headers, ServicesSettings? overrideSettings) =>
            throw new NotSupportedException();
    }
}
