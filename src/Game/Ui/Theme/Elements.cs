using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>What screens are made of beyond the <see cref="Theme"/>'s panels and buttons.</summary>
public static class Elements
{
    private static readonly Icon RingShape = new("ring") { new Outline().Ring(12, 12, 9.6f, 4) };

    /// <summary>Choices side by side; the first is chosen.</summary>
    public static TabBar Tabs(this Component parent, params ReadOnlySpan<string> names)
    {
        var row = parent.Group("Tabs").AsRow(0, new Edges(8));
        row.Inlay(Theme.Radius).TakesInput = false;
        var layout = row.SceneObject.Get<HorizontalLayout>()!;
        (layout.Spreads, layout.Stretches) = (true, true);
        var bar = row.SceneObject.Add<TabBar>();
        (bar.ChosenColor, bar.OtherColor) = (Theme.CardColor, Theme.Quiet);
        foreach (var name in names)
        {
            var tab = row.Group(name).AsRow(0, new Edges(36, 0), Align.Center).Asking(height: 80);
            tab.SceneObject.Add<HitArea>();
            if (bar.Marker == null)
            {
                bar.Marker = CanvasRect.New("Marker", tab).Over();
                bar.Marker.Require<LayoutSize>().IsOutside = true;
                var plate = bar.Marker.Plate(Theme.Ink, Theme.Radius - 8);
                (plate.ShadowOffset, plate.ShadowSoftness, plate.TakesInput) = (new Vector2(0, -3), 6, false);
            }

            var label = tab.Text(name, Theme.Body with { Weight = FontWeight.Bold });
            (label.Wraps, label.Alignment) = (false, Align.Center);
            bar.Add(tab.SceneObject.Add<Button>());
        }

        return bar;
    }

    /// <summary>Gives a rectangle a plain ground that lets pointers through.</summary>
    public static Box Fill(this Component element, Color color, float radius = 0)
    {
        var box = element.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.TakesInput) = (color, radius, false);
        return box;
    }

    /// <summary>A white plate that points at something, with its tail on that side.</summary>
    public static CanvasRect Bubble(this Component parent, Align tail = Align.Bottom)
    {
        const float Side = 44;
        var bubble = parent.Group("Bubble").AsRow(16, new Edges(32, 22));
        bubble.Plate(Theme.CardColor);
        var point = CanvasRect.New("Tail", bubble).Sized(Side, Side).At(tail);
        point.Pivot = new Vector2(0.5f);
        point.AnchoredPosition = (new Vector2(0.5f) - tail.Point()) * Side * 0.3f;
        point.LocalEulerAngles = new Vector3(0, 0, 45);
        point.Require<LayoutSize>().IsOutside = true;
        var box = point.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.TakesInput) = (Theme.CardColor, 8, false);
        return bubble;
    }

    /// <summary>A small white plate that stands with its tail on its parent's pivot, for a sign and a number.</summary>
    public static CanvasRect PinFace(this Component parent)
    {
        const float Height = 64;
        const float Side = 26;
        var face = parent.Group("Pin").AsRow(10, new Edges(16, 0), Align.Center).Asking(-1, Height);
        face.Require<LayoutSize>().MinWidth = Height;
        face.Plate(Theme.CardColor, Height / 2);
        (face.Pivot, face.AnchoredPosition) = (new Vector2(0.5f, 0), new Vector2(0, Side * 0.45f));
        var tail = CanvasRect.New("Tail", face).Sized(Side, Side).At(Align.Bottom);
        (tail.Pivot, tail.AnchoredPosition, tail.LocalEulerAngles) = (new Vector2(0.5f), new Vector2(0, Side * 0.25f), new Vector3(0, 0, 45));
        tail.Require<LayoutSize>().IsOutside = true;
        var box = tail.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.TakesInput) = (Theme.CardColor, 6, false);
        return face;
    }

    /// <summary>A part of a card, set into it, with a quiet word above what it shows. That goes into the returned row.</summary>
    public static CanvasRect Section(this Component parent, string title)
    {
        var section = parent.Group("Section").AsColumn(8, new Edges(24, 24, 20, 20));
        section.Inlay(24).TakesInput = false;
        section.Line(title, Theme.Note, Align.Left).SceneObject.Name = "Title";
        return section.Row();
    }

    /// <summary>A sign and the value that it stands for.</summary>
    public static Label Stat(this Component parent, Sprite? icon, string value, TextLook? look = null)
    {
        var stat = parent.Row(12);
        var (size, weight, color) = look ?? Theme.KeyValue;
        stat.Picture(icon, size * 1.25f);
        return stat.Line(value, new TextLook(size, weight, color));
    }

    /// <summary>A green tick on the corner of what can be taken, or another sign.</summary>
    public static Box ReadyMark(this CanvasRect card, Icon? sign = null)
    {
        const float Size = 68;
        var mark = CanvasRect.New("Ready", card).Sized(Size, Size).At(Align.TopRight, -20, -24);
        mark.Require<LayoutSize>().IsOutside = true;
        var box = mark.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.LineWidth, box.LineColor, box.TakesInput) = (Theme.GoodPlate, Size / 2, 5, Theme.CardColor, false);
        mark.Picture(sign ?? Icons.Check, 42).At(Align.Center);
        return box;
    }

    /// <summary>A level on a badge, which has the colour of how rare the thing is.</summary>
    public static Label LevelBadge(this Component parent, string level, Color color, float size = 88)
    {
        var badge = CanvasRect.New("Level", parent.Transform).Sized(size, size);
        var box = badge.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.Sheen, box.TakesInput) = (color, size * 0.32f, 0.15f, false);
        return badge.Line(level, new TextLook(size * 0.56f, FontWeight.Bold, Theme.CardColor), Align.Center).Over();
    }

    /// <summary>A tool at the edge of the screen: a sign with its word below.</summary>
    public static CanvasRect Tool(this Component parent, string name, Icon icon, float width = 128)
    {
        var tool = parent.Group(name).AsColumn(4, new Edges(0, 0, 16, 12), Align.Center).Asking(width, 128);
        var frame = tool.Group("Icon").Asking(width, 60);
        frame.Picture(icon, 60, icon.IsColored ? Color.White : Theme.Ink).At(Align.Center);
        tool.Line(name, Theme.Note with { Color = Theme.Ink }, Align.Center);
        tool.SceneObject.Add<HitArea>();
        tool.SceneObject.Add<PressEffect>();
        return tool;
    }

    /// <summary>A word or a number on a coloured pill.</summary>
    public static Label Tag(this Component parent, string text, Color? color = null)
    {
        const float Height = 48;
        var tag = parent.Group("Tag").AsRow(0, new Edges(18, 0), Align.Center).Asking(-1, Height);
        var box = tag.SceneObject.Add<Box>();
        (box.Color, box.Radius, box.TakesInput) = (color ?? Theme.Accent, Height / 2, false);
        var label = tag.Text(text, new TextLook(30, FontWeight.Bold, Theme.CardColor));
        (label.Wraps, label.Alignment) = (false, Align.Center);
        return label;
    }

    /// <summary>A ring that closes clockwise; its fill amount is the progress.</summary>
    public static Image Dial(this Component parent, float value, float size = 96, Color? color = null)
    {
        var track = parent.Picture(RingShape, size, Theme.Track);
        var fill = track.Picture(RingShape, size, color ?? Theme.Good).Over();
        (fill.Type, fill.FillDirection, fill.FillAmount) = (ImageType.Filled, FillDirection.Clockwise, value);
        return fill;
    }

    /// <summary>Somebody's picture, round in a white ring.</summary>
    public static RawImage Portrait(this Component parent, Texture? picture, float size = 112)
    {
        var frame = CanvasRect.New("Portrait", parent.Transform).Sized(size, size);
        frame.Plate(Theme.CardColor, size / 2).TakesInput = false;
        var image = CanvasRect.New("Picture", frame).Over(new Edges(6)).SceneObject.Add<RawImage>();
        (image.Texture, image.Radius, image.TakesInput) = (picture, (size / 2) - 6, false);
        return image;
    }

    /// <summary>A thin line between the parts of a card.</summary>
    public static Box Divider(this Component parent)
    {
        var line = CanvasRect.New("Divider", parent.Transform).Asking(-1, 4).SceneObject.Add<Box>();
        (line.Color, line.Radius, line.TakesInput) = (Theme.Inset, 2, false);
        return line;
    }

    /// <summary>
    /// A stand for a 3D model, seen from a little above. What is put on the returned transform is as large as the rectangle
    /// when it measures one tile, and turns with it. Buildings show their front.
    /// </summary>
    public static Transform Stand(this Component parent, float size)
    {
        var place = CanvasRect.New("Stand", parent.Transform).Sized(size, size);
        var tilt = new SceneObject("Tilt", place.SceneObject) { Layer = place.SceneObject.Layer };
        tilt.Transform.LocalPosition = new Vector3(0, size * -0.26f, 0);
        tilt.Transform.LocalEulerAngles = new Vector3(-28, 0, 0);
        tilt.Transform.LocalScale = new Vector3(size * 0.72f);
        var stand = new SceneObject("Model", tilt) { Layer = tilt.Layer };
        stand.Transform.LocalEulerAngles = new Vector3(0, 215, 0);
        return stand.Transform;
    }
}
