using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Quarn.Authentication;
using Quarn.Core.QLogger;
using Quarn.Qdk.Services.Identity;
using Spirefold.Engine;

namespace Scenes.Start;

public sealed class SecretsTests : IAppender, IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory().FullName;
    private readonly ConcurrentQueue<string> log = [];

    public void Dispose() => Directory.Delete(folder, recursive: true);

    void IAppender.WriteMessage(LogLevel level, string name, string message, Exception? e) => log.Enqueue($"{level} {name}: {message} {e}");

    [Fact]
    public void TheyStandInNoLogAndInNoFileThatOthersMayRead()
    {
        List<string> secrets = [];
        using (var host = new HeadlessHost(new DateTimeOffset(2030, 1, 7, 9, 0, 0, default), folder))
        {
            FTUESystem.IsFTUEDisabled = true;
            GameStart.Begin();
            host.StepUntil(static () => GameComponent.InstanceOrNull is not null);
            Config.RegisterAppender("secrets", this);
            LogAll();
            host.StepUntil(static () => GameComponent.InstanceOrNull?.DLCStartupComplete.Value == true);

            // The game data has rules of its own.
            LogAll();
            LocalHome.Instance.Services.SendCode = (_, code) => secrets.Add(code);
            var packages = ClientPackages.Instance;
            packages.Authentication.Settings.AuthFlowCallbacks = new Typist(() => secrets[^1]);
            Assert.True(host.Run(() => packages.Authentication.Flow.Attach(AuthenticationMethod.QuarnEmailUnverified)).IsSuccessful);
            host.Run(static () => ModelRoot.Instance.TransactionProcessor.SynchronizeAsync());
            secrets.Add(packages.Authentication.Flow.Account!.InstallCredentials!.Secret!);
            secrets.Add(packages.Authentication.Flow.Account.QisToken!.Token!);
        }

        var logged = string.Join('\n', log);
        Assert.Contains("account created", logged);
        Assert.Contains("account secured", logged);
        Assert.DoesNotContain(secrets, secret => Shows(logged, secret));
        var accounts = Path.Combine(folder, "accounts");
        foreach (var file in Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(f => !f.StartsWith(accounts, StringComparison.Ordinal)))
        {
            var text = File.ReadAllText(file);
            Assert.False(secrets.Exists(secret => Shows(text, secret)), file);
        }

        if (!OperatingSystem.IsWindows())
        {
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(accounts));
        }

        // A longer number may have the digits of a code by chance.
        static bool Shows(string text, string secret) => Regex.IsMatch(text, $@"(?<!\d){Regex.Escape(secret)}(?!\d)");
    }

    private static void LogAll() => Config.Current = new Config(["|enable|Trace|.*|secrets"]);
}
