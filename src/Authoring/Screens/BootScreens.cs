using System.Numerics;
using System.Reflection;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens;

/// <summary>The name of the game over its island; then the same with a bar, and with what went wrong if something did.</summary>
internal static class BootScreens
{
    private const int InFront = 100;

    // Not the interface's: what is on that waits behind these screens.
    private const int Layer = 6;

    private static readonly Color Sea = Color.Rgb(0x2D98C2);

    /// <summary>A city of four weeks. CityPictures takes it anew.</summary>
    private static readonly Sprite Island = new(ReadPicture("Island"), name: "Island");

    private static readonly TextLook Name = new(250, FontWeight.Bold, Theme.CardColor);

    public static SceneObject Logo(string name)
    {
        var canvas = Screen(name);
        return canvas.SceneObject;
    }

    public static SceneObject Loading(string name)
    {
        var canvas = Screen(name);
        var screen = canvas.SceneObject.Add<LoadingScreenController>();
        var panel = canvas.Rect.Panel("Progress").AsColumn(16, new Edges(56, 56, 32, 40)).At(Align.Bottom, 0, 64);
        screen.ProgressPanel = panel.SceneObject;
        screen.ProgressLabel = panel.Text("", Theme.Body, "ProgressLabel");
        (screen.ProgressLabel.Alignment, screen.ProgressLabel.Wraps) = (Align.Center, false);
        screen.ProgressBar = panel.ProgressBar(0, Theme.Accent, 760, 30);

        screen.BlackBackground = canvas.Rect.ScrimOver().SceneObject;
        AddErrorCard(canvas, screen);
        return canvas.SceneObject;
    }

    private static void AddErrorCard(Canvas canvas, LoadingScreenController screen)
    {
        // Below the name.
        var card = canvas.Rect.Group("ErrorContent").AsColumn(44, new Edges(64, 56), Align.Center).At(Align.Center, 0, -130);
        card.Fitted(width: false).Asking(1000).Width = 1000;
        card.Plate(Theme.CardColor, Theme.CardRadius).ShadowSoftness = 28;
        card.Row(0, Align.Center).Picture(Icons.Warning, 120);
        var message = card.Text("", Theme.Body, "TechnicalDifficulties");
        message.Alignment = Align.Center;
        screen.TechnicalDifficulties = message;
        screen.ErrorContent = card.SceneObject;
        (screen.TryAgainButton, screen.TryAgainText) = Choice(card, ButtonLook.Main);
        (screen.TryDownloadingAFixButton, screen.TryDownloadingAFixText) = Choice(card, ButtonLook.Main);
        (screen.TryLoadingAnywayButton, screen.TryLoadingAnywayText) = Choice(card, ButtonLook.Soft);
        (screen.LeaveButton, _) = Choice(card, ButtonLook.Soft);
    }

    private static (Button Button, Label Label) Choice(CanvasRect card, ButtonLook look)
    {
        // The text comes when the screen awakes.
        var button = card.Button(" ", null, look);
        return (button, button.SceneObject.GetBelow<Label>(includeInactive: true)!);
    }

    private static Canvas Screen(string name)
    {
        var root = CanvasRect.New(name);
        var canvas = root.SceneObject.Add<Canvas>();
        var camera = new SceneObject("Camera", root.SceneObject).Add<Camera>();
        camera.Transform.LocalPosition = new Vector3(0, 0, -1000);
        (camera.FarPlane, camera.Order, camera.IsCovering) = (2000, InFront, true);
        camera.CullingMask = 1 << Layer;
        camera.BackgroundColor = Sea;
        canvas.Camera = camera;
        // As large as the first window needs it, since the first frame comes before it is fitted.
        var view = canvas.Rect.Picture(Island).Sized(2810, 1581).At(Align.Center);
        view.SceneObject.Add<RectToFullScreenImage>().ViewportRect = canvas.Rect;
        var title = canvas.Rect.Text("Spirefold", Name, "Name").At(Align.Top, 0, 190);
        (title.Alignment, title.Wraps) = (Align.Center, false);
        (title.ShadowColor, title.ShadowOffset, title.ShadowSoftness) = (Color.Rgb(0x1F5E7D, 0.45f), new Vector2(0, -10), 18);
        root.SceneObject.SetLayerBelow(Layer);
        return canvas;
    }

    private static Texture ReadPicture(string name)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream(name)!;
        var file = new byte[stream.Length];
        stream.ReadExactly(file);
        return PictureFile.Decode(file, name)!;
    }
}
