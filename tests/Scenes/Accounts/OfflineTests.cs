using Spirefold.Engine;

namespace Spirefold.Scenes;

public sealed class OfflineTests : IDisposable
{
    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("spirefold-offline-");
    private readonly List<string> errors = [];
    private HeadlessHost host = null!;
    private DateTimeOffset now = new(2030, 1, 7, 9, 0, 0, default);
    private int kills;

    private static PlayerBlob Player => LocalPlayerInfo.Instance.Blob;

    public void Dispose()
    {
        host.Dispose();
        folder.Delete(recursive: true);
    }

    /// <summary>A newcomer begins without them, and his game is killed again and again: without them, and when they are back.</summary>
    [Fact]
    public void WhatWasSavedWithoutServicesStaysWhenTheyAreBack()
    {
        var newcomer = new Newcomer(new HeadlessHands(() => host));
        using var notes = PlayedGame.NoteErrors(errors);
        var learned = 0;
        while (kills < 10)
        {
            Begin(hasServices: false);
            for (var i = 0; i < 9; i++)
            {
                host.StepSeconds(1);
                newcomer.Play();
            }

            Kill();
            Begin(hasServices: true);
            host.StepUntil(static () => Player.LoadState.Value == BlobLoadState.LoadedExisting);
            (var coins, learned) = (CountCoins(), Player.CompletedFTUEs.Count);
            errors.Clear();
            host.StepSeconds(5);
            Assert.Equal([], errors);
            Assert.True(CountCoins() >= coins && Player.CompletedFTUEs.Count >= learned, $"{coins} coins became {CountCoins()}.");
            Kill();
        }

        Assert.True(learned > 3, "Nothing happens in this game.");

        static int CountCoins() => Player.Wallet.GetCurrency(PlayerBlob.CurrencyCoinId).GetAmount();
    }

    private void Begin(bool hasServices)
    {
        host = new HeadlessHost(now, Path.Combine(folder.FullName, $"{kills}"));
        GameStart.Begin();
        LocalHome.Instance.Services.IsReachable = hasServices;
        host.StepUntil(static () => ModelRoot.InstanceOrNull is not null);
    }

    /// <summary>The next game finds the files as they are at this moment, between two writes.</summary>
    private void Kill()
    {
        var from = Path.Combine(folder.FullName, $"{kills++}");
        host.Run(static () => ModelRoot.Instance.TransactionProcessor.GetSuspendStateAsync());
        CityFolder.Copy(from, Path.Combine(folder.FullName, $"{kills}"));
        now = host.Now;
        host.Dispose();
    }
}
