using Quarn.Qdk.Services.Storage;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>A player signs in, out and over by the screens, on two computers with the same services.</summary>
public sealed class AccountTests : IDisposable
{
    private const string Address = "ada@example.com";

    private readonly string folder = Directory.CreateTempSubdirectory("spirefold-accounts-").FullName;
    private readonly List<string> codes = [];
    private HeadlessHost host = null!;
    private DateTimeOffset now = new(2030, 1, 7, 9, 0, 0, default);

    private static ModelRoot Game => ModelRoot.Instance;

    private static string? City => Game.LocalPlayerInfo.Blob.PlayerName.Value;

    public void Dispose()
    {
        host?.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void TheCityComesAlongToAnotherComputerAndBothAreShownBefore()
    {
        Start("first");
        host.Run(static () => Game.TransactionProcessor.CommitAsync(new ChangePlayerName("Adaville", "en")));
        GiveAddress();
        Assert.True(ClientPackages.Instance.Authentication.Flow.Account!.UserAccount!.Email!.Verified);

        // A new player, in the first lesson.
        Start("second", hasLessons: true);
        Tap("I have a city already");
        Type(Address[..^1]);
        Tap("Go on");
        AssertSaid("No city belongs to this address");
        Tap("Change it");
        Type(Address[^1..]);
        Tap("Go on");
        TypeCode(codes[^1]);
        host.StepUntil(static () => FindButton("Go there") is not null);
        Assert.Equal([("", true), ("Adaville", false)], FindAll<CityCardViewModel>().Select(static c => (c.CityName, c.IsPlayedNow)));
        Tap("Stay here");
        Assert.Equal("", City);

        Tap("Account");
        Tap("I have one already");
        TypeAddress();
        TypeCode(codes[^1]);
        var errors = new List<string>();
        using (PlayedGame.NoteErrors(errors))
        {
            Tap("Go there");
            AwaitCity();
        }

        Assert.Equal([], errors.Where(static e => !e.Contains("takes its place")));
        Assert.Equal("Adaville", City);
        Start("second");
        Assert.Equal("Adaville", City);

        // Out again: the city that was here before.
        OpenAccount();
        Tap("Sign out");
        Tap("Use another address");

        // Out of the question, though the cursor is in its field.
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.Equal("Adaville", City);
        Tap("Sign out");
        Tap("Sign out");
        AwaitCity();
        Assert.Equal("", City);
    }

    [Fact]
    public void MistakesAreToldAndWhatWasTypedStays()
    {
        Start("first");
        OpenAccount();
        Tap("How does that work?");
        Tap("Go on");
        AssertSaid("Please type your address first.");
        Type("ada@");
        Tap("Go on");
        AssertSaid("No mail would reach this address.");
        Type("example.com");
        LocalHome.Instance.Services.IsReachable = false;
        Tap("Go on");
        AssertSaid("There is no connection. Please try again.");
        Assert.Equal(Address, FindAll<TextField>().Single().Text);
        LocalHome.Instance.Services.IsReachable = true;
        Tap("Go on");
        Tap("It is right");

        Tap("That's it");
        AssertSaid("Please type the code from the mail first.");
        var wrong = codes[^1] == "123456" ? "654321" : "123456";
        TypeCode(wrong);
        AssertSaid("That is not the code. Look for the newest mail.");
        Assert.Equal(wrong, FindAll<TextField>().Single().Text);
        now = host.Now += TimeSpan.FromMinutes(11);
        Tap("That's it");
        AssertSaid("That code is too old. We have sent you a new one.");
        TypeCode(codes[^1].Insert(3, " "));
        AssertSaid(Address);
    }

    /// <summary>What the server hasn't heard of would be lost.</summary>
    [Fact]
    public void APlayerStaysWhileTheGameServerIsAway()
    {
        Start("first");
        GiveAddress();
        LocalHome.Instance.GameServer.Fault = LocalGameServerFault.Fail;
        host.Run(static () => Game.TransactionProcessor.CommitAsync(new ChangePlayerName("Adaville", "en")));
        Tap("Account");
        Tap("Sign out");
        Tap("Use another address");
        AssertSaid("That did not work. Please try again later.");
        AssertSaid(Address);
    }

    [Fact]
    public void WhatIsEarnedWhileThePlayerTypesStaysWithTheOldCity()
    {
        Start("first");
        GiveAddress();
        Start("second");
        GiveAddress("bob@example.com");
        var bob = Game.LocalPlayerInfo.Pid.Value;
        Tap("Account");
        Tap("Sign out");
        Tap("Use another address");
        TypeAddress();
        Type(codes[^1]);
        host.Run(static () => Game.TransactionProcessor.CommitAsync(new ChangePlayerName("Bobville", "en")));
        Tap("That's it");
        AwaitCity();
        Assert.NotEqual(bob, Game.LocalPlayerInfo.Pid.Value);
        var left = host.Run(() => ClientPackages.Instance.Storage.Service.GetBlob(new BlobId(bob, PlayerBlob.kBlobName), BlobType.Regular));
        Assert.Contains("Bobville", left.Blob!.Blob);
    }

    [Fact]
    public void NoCallFailsForATokensAge()
    {
        Start("first");
        var ended = 0;
        ClientPackages.Instance.ServicesCommon.Client.SessionExpired += (_, _) => ended++;
        for (var hour = 0; hour < 30; hour++)
        {
            host.Now += TimeSpan.FromHours(1);
            host.StepSeconds(2);
            host.Run(static () => Game.TransactionProcessor.SynchronizeAsync(new SyncOptions { AlwaysPull = true }));
        }

        Assert.Equal(0, ended);
    }

    [Fact]
    public void WhoClosesAQuestionThatIsOnItsWayOutTakesNothingBack()
    {
        Start("first");
        OpenAccount();
        Tap("Keep this one");
        TypeAddress();
        Tap("It is right");
        Type(codes[^1]);
        var errors = new List<string>();
        using (PlayedGame.NoteErrors(errors))
        {
            host.Player.Tap(FindButton("That's it")!.SceneObject);
            host.Step(5);
            Assert.Single(FindAll<EmailVerifyViewModel>()).OnCloseClicked();
            host.StepSeconds(1);
        }

        Assert.Empty(errors);
        AssertSaid(Address);
    }

    /// <summary>Each computer has its own data, and both reach the same services.</summary>
    private void Start(string computer, bool hasLessons = false)
    {
        host?.Dispose();
        var data = Path.Combine(folder, computer);
        if (!Directory.Exists(data))
        {
            var services = Directory.CreateDirectory(Path.Combine(folder, "services"));
            Directory.CreateDirectory(data);
            Directory.CreateSymbolicLink(Path.Combine(data, "services"), services.FullName);
        }

        host = new HeadlessHost(now += TimeSpan.FromHours(1), data);
        FTUESystem.IsFTUEDisabled = !hasLessons;
        SendCodes();
        GameStart.Begin();
        AwaitCity();
    }

    private void SendCodes() => LocalHome.Instance.Services.SendCode = (_, code) => codes.Add(code);

    private void AwaitCity()
    {
        host.Step();
        host.StepUntil(static () => GameComponent.InstanceOrNull?.DLCStartupComplete.Value == true);
        SendCodes();
        PlayedGame.CloseAll(() => host.StepSeconds(2));
    }

    private void GiveAddress(string address = Address)
    {
        OpenAccount();
        Tap("Keep this one");
        TypeAddress(address);
        Tap("It is right");
        TypeCode(codes[^1]);
        AssertSaid(address);
    }

    private void OpenAccount()
    {
        SettingsDialogController.Show();
        Tap("Account");
    }

    private void TypeAddress(string address = Address)
    {
        Type(address);
        Tap("Go on");
    }

    private void TypeCode(string code)
    {
        Type(code);
        Tap("That's it");
    }

    /// <summary>Into the field on top.</summary>
    private void Type(string text)
    {
        host.StepUntil(static () => FindAll<TextField>().Any());
        host.StepSeconds(0.5);
        host.Player.Tap(FindAll<TextField>().Single().SceneObject);
        host.Player.Type(text);
    }

    /// <summary>A button by its words, as soon as there is one.</summary>
    private void Tap(string words)
    {
        host.StepUntil(() => FindButton(words) is not null, 3000);
        host.StepSeconds(0.5);
        host.Player.Tap(FindButton(words)!.SceneObject);
        host.StepSeconds(1);
    }

    private static void AssertSaid(string words) => Assert.Contains(words, FindAll<Label>().Select(static l => l.Text));

    private static BasicButton? FindButton(string words) => FindAll<BasicButton>().FirstOrDefault(b => b.SceneObject.GetBelow<Label>()?.Text == words);

    private static IEnumerable<T> FindAll<T>()
        where T : Component => UIContext.Instance.DialogRoot1!.Transform.Parent!.SceneObject.GetAllBelow<T>();
}
