using System.Numerics;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Moves the crate and its cards: out of it, to the middle, aside, or all side by side.</summary>
public sealed class CardTable : ScreenShaped
{
    private const float Speed = 11;
    private const float CardWidth = 690;
    private const float CardHeight = 880;

    /// <summary>Buildings reach beyond their cards. Where there is room, none touches the next card.</summary>
    private const float WidthWithGround = 800;

    private const float DepthOfModel = 60;

    private GrantResultViewModel? reveal;
    private bool isUpright;

    [Authored] public CanvasRect? Crate { get; set; }

    /// <summary>The cards are its children.</summary>
    [Authored] public CanvasRect? Cards { get; set; }

    /// <summary>How many cards are left, below the crate.</summary>
    [Authored] public CanvasRect? Count { get; set; }

    /// <summary>No card lies at the other side yet, so that crate and card share the middle.</summary>
    private bool IsFirst => reveal!.Drawn == 1;

    /// <summary>It comes from behind the card that is looked at.</summary>
    [Authored] public CanvasRect? Light { get; set; }

    protected override void Fit(bool isUpright) => this.isUpright = isUpright;

    protected override void OnAwake() => reveal = SceneObject.GetAbove<GrantResultViewModel>();

    protected override void OnLateUpdate()
    {
        if (reveal is not { IsInitialized: true } || Crate is null || Cards is null)
        {
            return;
        }

        var share = 1 - MathF.Exp(-Speed * Clock.Delta);
        Move(Crate, PlaceOfCrate(), share);
        var middle = reveal.Drawn > 0 && !reveal.AllTogether ? PlaceOfCard(reveal.Drawn - 1).X : 0;
        Slide(Light, middle, share);
        Slide(Count, reveal.AllTogether ? 0 : PlaceOfCrate().X, share);
        for (var i = 0; i < Cards.Children.Count; i++)
        {
            var card = (CanvasRect)Cards.Children[i];
            if (i >= reveal.Drawn)
            {
                card.SceneObject.Active = false;
                continue;
            }

            if (!card.SceneObject.Active)
            {
                card.SceneObject.Active = true;
                Move(card, reveal.HasPack ? PlaceOfCrate() with { Scale = 0.2f } : PlaceOfCard(i), 1);
            }

            Move(card, PlaceOfCard(i), share);
        }
    }

    private Place PlaceOfCrate() => (reveal!.Revealed, isUpright) switch
    {
        (false, false) => new(0, -330, 1.3f),
        (false, true) => new(0, -330, 1.6f),
        (true, _) when reveal.AllTogether => new(0, -3000, 1),
        (true, false) => new(IsFirst ? 540 : 790, -330, 1),
        _ => new(0, -900, 0.8f),
    };

    private Place PlaceOfCard(int number)
    {
        var count = reveal!.CardConfigs.Count;
        if (reveal.AllTogether)
        {
            var columns = isUpright ? Math.Min(count, 2) : count <= 4 ? count : (count + 1) / 2;
            var rows = (count + columns - 1) / columns;
            var (width, height) = isUpright ? (1360f, 1960f) : (2460f, 1080f);
            var scale = Math.Min(0.9f, Math.Min(width / (columns * CardWidth), height / (rows * CardHeight)));
            var step = Math.Min(width / columns, WidthWithGround * scale);
            var inRow = Math.Min(columns, count - (number / columns * columns));
            return new(((number % columns) - ((inRow - 1) / 2f)) * step, 70 - (((number / columns) - ((rows - 1) / 2f)) * CardHeight * scale), scale);
        }

        var behind = reveal.Drawn - 1 - number;
        return (behind, isUpright) switch
        {
            (0, false) => new(IsFirst ? -330 : 0, 60, 1),
            (0, true) => new(0, 40, 1),
            (_, false) => new(-560 - (behind * 120), -60 + (behind * 30), 0.46f),
            _ => new(-560 + (behind * 210), 820, 0.4f),
        };
    }

    private static void Slide(CanvasRect? part, float x, float share) =>
        part?.AnchoredPosition = part.AnchoredPosition with { X = float.Lerp(part.AnchoredPosition.X, x, share) };

    // Each model needs a depth of its own, or they would cut into each other.
    private static void Move(CanvasRect part, Place place, float share)
    {
        var depth = part.SiblingIndex * -DepthOfModel;
        part.AnchoredPosition3 = Vector3.Lerp(part.AnchoredPosition3, new Vector3(place.X, place.Y, depth), share);
        part.LocalScale = Vector3.Lerp(part.LocalScale, new Vector3(place.Scale), share);
    }

    private readonly record struct Place(float X, float Y, float Scale);
}
