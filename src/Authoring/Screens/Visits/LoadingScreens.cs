using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Visits;

/// <summary>Clouds that close over a city while another one is built behind them, and a few words on where the journey leads.</summary>
internal static class LoadingScreens
{
    // Half the height of the tallest window, and more than half the width of the widest.
    private const float HalfHeight = 1500;
    private const float HalfWidth = 2600;

    // From the one in front. Where they stand apart there is room for words.
    private static readonly (Color Tone, float FromMiddle)[] Banks = [(Color.Rgb(0xFFFFFF), 920), (Color.Rgb(0xE2F1F9), 640), (Color.Rgb(0xC4E3F3), 360), (Color.Rgb(0xA9D5EC), -420)];

    private static readonly LocReplacement Host = new() { ReplacementKey = "host", PropertyName = nameof(LoadingScreenViewModel.GetHostName) };

    public static ScreenContent Away { get; } = new("LoadingScreen", static () => Build(static words =>
    {
        words.Picture(CityIcons.Car, 120);
        words.Line("", Theme.Title, Align.Center).Says("Off to {host}'s town", Host);
        AddBar(words);
    }));

    public static ScreenContent Home { get; } = new("LoadingScreenReturnVisit", static () => Build(static words =>
    {
        words.Picture(Icons.Home, 110, Theme.Ink);
        words.Line("", Theme.Title, Align.Center).Says("Back home").ShownWhen(nameof(LoadingScreenViewModel.HasFailed), false);
        words.Line("", Theme.Title, Align.Center).Says("No way to {host}'s town today", Host).ShownWhen(nameof(LoadingScreenViewModel.HasFailed));
        AddBar(words);
    }));

    private static SceneObject Build(Action<CanvasRect> say)
    {
        var screen = CanvasRect.New("Clouds").Over();
        screen.SceneObject.Add<HitArea>();
        screen.SceneObject.Add<LoadingScreenViewModel>();
        var curtain = screen.SceneObject.Add<CloudCurtain>();
        (curtain.Left, curtain.Right, curtain.Rests) = (new CanvasRect[Banks.Length], new CanvasRect[Banks.Length], [.. Banks.Select(static b => b.FromMiddle)]);
        for (var i = Banks.Length - 1; i >= 0; i--)
        {
            (curtain.Left[i], curtain.Right[i]) = (AddBank(screen, Banks[i].Tone, -1, i), AddBank(screen, Banks[i].Tone, 1, i));
        }

        var words = screen.Column(24, Align.Center).At(Align.Center);
        curtain.Words = words.SceneObject.Add<CanvasGroup>();
        say(words);
        return screen.SceneObject;
    }

    private static void AddBar(CanvasRect words) => words.ProgressBar(0, Theme.Gem, 520, 20).Shows(nameof(LoadingScreenViewModel.GetProgress));

    /// <param name="side">-1 for the left.</param>
    private static CanvasRect AddBank(CanvasRect screen, Color tone, int side, int shape)
    {
        const float Height = 300;
        var bank = CanvasRect.New("Bank", screen).Sized(0, 0).At(Align.Center);
        var dice = new Random((shape * 2) + side + 40);
        for (var y = HalfHeight; y > -HalfHeight; y -= Height - 60)
        {
            // Flat below, billows above.
            var tip = dice.Next(-170, 170);
            for (var x = tip + 190; x < tip + 1300; x += dice.Next(210, 300))
            {
                var size = dice.Next(260, 430);
                AddPuff(x, y + (Height * 0.35f), size, size, size / 2f);
            }

            AddPuff(tip + (HalfWidth / 2), y, HalfWidth, Height, Height / 2);
        }

        return bank;

        void AddPuff(float x, float y, float width, float height, float radius) =>
            CanvasRect.New("Puff", bank).Sized(width, height).At(Align.Center, side * x, y).Fill(tone, radius);
    }
}
