using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>
/// The look of the whole interface: its measures, and the elements that every screen is built from. Sizes are canvas units; half a pixel each at 1280 x 720.
/// A screen reads like this:
/// <code>
/// var bar = canvas.Rect.Panel().At(Align.TopLeft, 40, 40).AsRow();
/// bar.Picture(Icons.Coin);
/// bar.Text("12,480", Theme.Number);
/// canvas.Rect.Button("Build", Build, ButtonLook.Main, Icons.Build).At(Align.Bottom, 0, 40);
/// </code>
/// </summary>
public static class Theme
{
    public const float Gap = Placing.Gap;
    public const float Margin = 40;
    public const float Radius = 32;
    public const float CardRadius = 40;
    public const float ButtonHeight = 104;
    public const float IconSize = 64;

    // Over the city, panels let a little of it through.
    public static Color PanelColor { get; } = Color.Rgb(0xFFFFFF, 0.94f);

    public static Color CardColor { get; } = Color.Rgb(0xFFFFFF);

    /// <summary>Behind what lies in a card: fields, tracks and rows.</summary>
    public static Color Inset { get; } = Color.Rgb(0xE9F0F4);

    /// <summary>The empty part of bars and rings, on any ground.</summary>
    public static Color Track { get; } = Color.Rgb(0x24455E, 0.12f);

    public static Color Ink { get; } = Color.Rgb(0x24455E);

    public static Color Quiet { get; } = Color.Rgb(0x506B7F);

    public static Color Accent { get; } = Color.Rgb(0xF08A4B);

    public static Color Good { get; } = Color.Rgb(0x5CA83F);

    /// <summary>Good news in words; on white <see cref="Good"/> is too pale to read.</summary>
    public static Color GoodText { get; } = Color.Rgb(0x3A7D26);

    /// <summary>Behind white words and signs.</summary>
    public static Color GoodPlate { get; } = Color.Rgb(0x4A9433);

    /// <summary>What there is to do, behind white words.</summary>
    public static Color MainPlate { get; } = Color.Rgb(0xD9682B);

    public static Color Warning { get; } = Color.Rgb(0xE2604A);

    public static Color Coin { get; } = Color.Rgb(0xF5B83D);

    public static Color Gem { get; } = Color.Rgb(0x5BB8E8);

    public static Color Shadow { get; } = Color.Rgb(0x163349, 0.26f);

    /// <summary>Over the city while a card asks for an answer.</summary>
    public static Color Scrim { get; } = Color.Rgb(0x163349, 0.45f);

    public static TextLook Title { get; } = new(52, FontWeight.Bold, Ink);

    /// <summary>What the player has, at the edge of the screen.</summary>
    public static TextLook Number { get; } = new(52, FontWeight.Bold, Ink);

    /// <summary>What a card is about.</summary>
    public static TextLook KeyValue { get; } = new(44, FontWeight.Bold, Ink);

    public static TextLook Value { get; } = new(36, FontWeight.Bold, Ink);

    public static TextLook Body { get; } = new(36, FontWeight.SemiBold, Ink);

    /// <summary>The smallest that there is.</summary>
    public static TextLook Note { get; } = new(28, FontWeight.SemiBold, Quiet);

    private static TextLook ButtonText { get; } = new(40, FontWeight.Bold, Ink);

    /// <summary>An empty rectangle that is as large as what is put in it.</summary>
    public static CanvasRect Group(this Component parent, string name = "Group") => CanvasRect.New(name, parent.Transform).Fitted();

    public static CanvasRect Row(this Component parent, float gap = Gap, Align align = Align.Left) => parent.Group("Row").AsRow(gap, default, align);

    public static CanvasRect Column(this Component parent, float gap = Gap, Align align = Align.Top) => parent.Group("Column").AsColumn(gap, default, align);

    /// <summary>Takes the space that is left over in a row or column.</summary>
    public static CanvasRect Space(this Component parent) => parent.Group("Space").Growing(1, 1);

    /// <summary>A white plate at the edge of the screen.</summary>
    public static CanvasRect Panel(this Component parent, string name = "Panel")
    {
        var rect = parent.Group(name).AsRow(Gap, new Edges(32, 20));
        rect.Plate(PanelColor);
        return rect;
    }

    /// <summary>A dialog's card, with its title and what closes it. What it shows goes into the returned column.</summary>
    public static CanvasRect Card(this Component parent, string title, Action? close = null, float width = 960)
    {
        var card = parent.Group("Card").AsCard(width);
        var head = card.Row().Asking(height: 80);
        head.Text(title, Title, "Title").Growing();
        if (close is not null)
        {
            head.RoundButton(Icons.Close, close);
        }

        return card;
    }

    /// <summary>Gives a rectangle the ground of a card, as high as the column that is put on it.</summary>
    public static CanvasRect AsCard(this CanvasRect rect, float width = 960, float padding = 40)
    {
        rect.AsColumn(Gap, new Edges(padding));
        rect.Fitted(width: false).Asking(width).Width = width;
        var box = rect.Plate(CardColor, CardRadius);
        (box.ShadowOffset, box.ShadowSoftness) = (new Vector2(0, -8), 24);
        return rect;
    }

    /// <summary>The row with a card's title, for what else belongs there.</summary>
    public static CanvasRect Head(this CanvasRect card) => (CanvasRect)card.Children[0];

    /// <summary>Darkens what is behind a card, and keeps pointers from it.</summary>
    public static Box ScrimOver(this Component parent)
    {
        var box = CanvasRect.New("Scrim", parent.Transform).Over().SceneObject.Add<Box>();
        box.Color = Scrim;
        box.SceneObject.Add<Button>();
        return box;
    }

    public static Label Text(this Component parent, string text, TextLook? look = null, string name = "Text")
    {
        var label = CanvasRect.New(name, parent.Transform).SceneObject.Add<Label>();
        var (size, weight, color) = look ?? Body;
        (label.Text, label.FontSize, label.Weight, label.Color) = (text, size, weight, color);
        label.Alignment = Align.Left;
        label.TakesInput = false;
        return label;
    }

    /// <summary>A text that stays on its line.</summary>
    public static Label Line(this Component parent, string text, TextLook? look = null, Align align = Align.Left)
    {
        var label = parent.Text(text, look);
        (label.Wraps, label.Alignment) = (false, align);
        return label;
    }

    public static Image Picture(this Component parent, Sprite? sprite, float size = IconSize, Color? color = null)
    {
        var image = CanvasRect.New("Picture", parent.Transform).SceneObject.Add<Image>();
        (image.Sprite, image.Color, image.KeepsAspect, image.TakesInput) = (sprite, color ?? Color.White, true, false);
        return image.Sized(size, size);
    }

    /// <summary>The face of a button: it gives way when pressed, and the click is for whoever handles it.</summary>
    public static CanvasRect ButtonFace(this Component parent, string text, ButtonLook look = ButtonLook.Plain, Icon? icon = null)
    {
        var (color, edge, ink) = ColorsOf(look);
        var face = parent.Group(text.Length > 0 ? text : "Button").AsRow(18, new Edges(44, 0), Align.Center);
        var box = face.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.ShadowColor, box.ShadowOffset, box.ShadowSoftness) = (color, Radius, edge, new Vector2(0, -8), 1);
        box.Sheen = 0.1f;
        face.SceneObject.Add<PressEffect>();
        face.Asking(height: ButtonHeight);
        if (icon is not null)
        {
            face.Picture(icon, 52, icon.IsColored ? Color.White : ink);
        }

        if (text.Length > 0)
        {
            face.Line(text, ButtonText with { Color = ink }, Align.Center).MinFontSize = Note.Size;
        }

        return face;
    }

    public static Button Button(this Component parent, string text, Action? click = null, ButtonLook look = ButtonLook.Plain, Icon? icon = null) =>
        Clickable(parent.ButtonFace(text, look, icon), click);

    /// <summary>A small round button that is all icon.</summary>
    public static Button RoundButton(this Component parent, Icon icon, Action? click = null, ButtonLook look = ButtonLook.Soft, float size = 80) =>
        Clickable(parent.RoundFace(icon, look, size), click);

    /// <summary>The face of a round button, as <see cref="ButtonFace"/> is that of a wide one.</summary>
    public static CanvasRect RoundFace(this Component parent, Icon icon, ButtonLook look = ButtonLook.Soft, float size = 80)
    {
        var (color, _, ink) = ColorsOf(look);
        var rect = CanvasRect.New(icon.Name, parent.Transform).Sized(size, size);
        var box = rect.SceneObject.Add<Box>();
        (box.Color, box.Radius) = (color, size / 2);
        rect.SceneObject.Add<PressEffect>();
        rect.Picture(icon, size * 0.52f, icon.IsColored ? Color.White : ink).At(Align.Center);
        return rect;
    }

    /// <summary>An icon and a number that counts up and down to its value, on a plate.</summary>
    public static Counter Counter(this Component parent, Icon icon, long value = 0)
    {
        var panel = parent.Panel(icon.Name).AsRow(16, new Edges(22, 34, 18, 18));
        panel.Picture(icon);
        var counter = panel.SceneObject.Add<Counter>();
        counter.Label = panel.Text("0", Number);
        counter.Show(value);
        return counter;
    }

    /// <summary>A small count on the corner of something.</summary>
    public static Label Badge(this Component parent, string text)
    {
        var label = parent.Tag(text, Warning);
        var badge = ((CanvasRect)label.Transform.Parent!).At(Align.TopRight, -14, -14);
        badge.Require<LayoutSize>().IsOutside = true;
        var box = badge.SceneObject.Get<Box>()!;
        (box.LineWidth, box.LineColor) = (4, CardColor);
        return label;
    }

    public static Slider ProgressBar(this Component parent, float value, Color? color = null, float width = 400, float height = 24)
    {
        var track = CanvasRect.New("Progress", parent.Transform).Sized(width, height);
        var box = track.Inlay(height / 2);
        (box.Color, box.TakesInput) = (Track, false);
        var slider = track.SceneObject.Add<Slider>();
        slider.Fill = AddFill(track, height / 2, color ?? Accent);
        (slider.IsUsable, slider.Value) = (false, value);
        return slider;
    }

    public static Slider SlideBar(this Component parent, float value, Action<float>? change = null, float width = 400)
    {
        var slider = parent.ProgressBar(value, null, width, 28);
        slider.SceneObject.Name = "Slider";
        slider.SceneObject.Get<Box>()!.TakesInput = true;
        var knob = CanvasRect.New("Knob", slider.Transform).Sized(60, 60);
        var box = knob.Plate(CardColor, 30);
        (box.ShadowSoftness, box.TakesInput) = (8, false);
        (slider.Handle, slider.IsUsable) = (knob, true);
        slider.Changed.Raised += change;
        return slider;
    }

    public static Toggle Switch(this Component parent, bool isOn, Action<bool>? change = null)
    {
        var track = CanvasRect.New("Switch", parent.Transform).Sized(116, 64);
        var toggle = track.SceneObject.Add<Toggle>();
        toggle.Track = track.Inlay(32);
        toggle.Knob = CanvasRect.New("Knob", track).Sized(52, 52);
        toggle.Knob.AnchoredPosition = new Vector2(6, 0);
        var box = toggle.Knob.Plate(CardColor, 26);
        (box.ShadowOffset, box.ShadowSoftness, box.TakesInput) = (new Vector2(0, -3), 6, false);
        (toggle.OnColor, toggle.OffColor) = (Good, Color.Rgb(0xC3D0D9));
        return Changeable(toggle, isOn, change);
    }

    public static Toggle CheckBox(this Component parent, string text, bool isOn, Action<bool>? change = null)
    {
        var row = parent.Row(20);
        row.SceneObject.Name = "CheckBox";
        var mark = CanvasRect.New("Box", row).Sized(60, 60);
        var toggle = row.SceneObject.Add<Toggle>();
        toggle.Track = mark.Inlay(18);
        toggle.Mark = mark.Picture(Icons.Check, 42).At(Align.Center).SceneObject;
        (toggle.OnColor, toggle.OffColor) = (Good, Inset);
        row.Text(text);
        row.SceneObject.Add<HitArea>();
        return Changeable(toggle, isOn, change);
    }

    /// <summary>A line, or with a greater height several, for the player to write in.</summary>
    public static TextField Field(this Component parent, string placeholder, Action<string>? change = null, float width = 600, float height = 96)
    {
        var rect = CanvasRect.New("Field", parent.Transform).Sized(width, height);
        rect.Inlay(Radius * 0.8f);
        var window = CanvasRect.New("Window", rect).Over(new Edges(28, 16));
        window.SceneObject.Add<ClipArea>();
        var field = rect.SceneObject.Add<TextField>();
        field.HasLines = height > 150;
        field.Placeholder = window.Text(placeholder, Body with { Color = Quiet.WithAlpha(0.7f) }, "Placeholder").Over();
        field.Label = window.Text("").Over();
        field.Label.Alignment = field.HasLines ? Align.TopLeft : Align.Left;
        ((Label)field.Placeholder).Alignment = field.Label.Alignment;
        field.Changed.Raised += change;
        return field;
    }

    /// <summary>A list that scrolls. What it shows goes into its content, a column.</summary>
    public static ScrollView Scroll(this Component parent, float width, float height, float gap = Gap)
    {
        var rect = CanvasRect.New("Scroll", parent.Transform).Sized(width, height);
        rect.SceneObject.Add<HitArea>();
        rect.SceneObject.Add<ClipArea>().Radius = 12;
        var scroll = rect.SceneObject.Add<ScrollView>();
        scroll.Content = rect.Column(gap).Along(Align.Top, 0, new Edges(0, 26, 0, 0)).Fitted(width: false);
        scroll.Content.Pivot = new Vector2(0.5f, 1);
        scroll.Bar = CanvasRect.New("Bar", rect).Along(Align.Right, 10);
        var bar = scroll.Bar.SceneObject.Add<Box>();
        (bar.Color, bar.Radius, bar.TakesInput) = (Quiet.WithAlpha(0.35f), 5, false);
        return scroll;
    }

    /// <summary>Gives a rectangle a solid ground with a soft edge below.</summary>
    public static Box Plate(this Component element, Color color, float radius = Radius)
    {
        var box = element.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.ShadowColor, box.ShadowOffset, box.ShadowSoftness) = (color, radius, Shadow, new Vector2(0, -7), 7);
        return box;
    }

    /// <summary>Gives a rectangle the ground of something set into a card.</summary>
    public static Box Inlay(this Component element, float radius = Radius)
    {
        var box = element.SceneObject.Add<Box>();
        (box.Color, box.Radius) = (Inset, radius);
        return box;
    }

    private static CanvasRect AddFill(CanvasRect track, float radius, Color color)
    {
        var fill = CanvasRect.New("Fill", track);
        var box = fill.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.TakesInput) = (color, radius, false);
        return fill;
    }

    private static Button Clickable(CanvasRect rect, Action? click)
    {
        var button = rect.SceneObject.Add<Button>();
        button.Clicked.Raised += click;
        return button;
    }

    private static Toggle Changeable(Toggle toggle, bool isOn, Action<bool>? change)
    {
        toggle.IsOn = isOn;
        toggle.Refresh();
        toggle.Changed.Raised += change;
        return toggle;
    }

    // Ground, the darker edge below it, and what is written on it.
    private static (Color Color, Color Edge, Color Ink) ColorsOf(ButtonLook look) => look switch
    {
        ButtonLook.Main => (MainPlate, Color.Rgb(0xB04F1B), CardColor),
        ButtonLook.Good => (GoodPlate, Color.Rgb(0x377324), CardColor),
        ButtonLook.Warning => (Warning, Color.Rgb(0xB8432F), CardColor),
        ButtonLook.Soft => (Inset, Color.Rgb(0xCBD8E0), Ink),
        _ => (CardColor, Color.Rgb(0xC4D2DC), Ink),
    };
}
