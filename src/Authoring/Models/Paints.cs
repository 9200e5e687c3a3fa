using Spirefold.Engine;

namespace Spirefold.Authoring.Models;

/// <summary>What things are made of, the same in every city. What differs from house to house is a <see cref="Tone"/>.</summary>
internal static class Paints
{
    public static Paint Pavement { get; } = 0xC8CAC2;

    public static Paint DarkPavement { get; } = 0xB5B7AF;

    public static Paint Kerb { get; } = 0xE4DCCB;

    public static Paint Asphalt { get; } = 0x687884;

    public static Paint Concrete { get; } = 0xB9B7B0;

    public static Paint Marking { get; } = 0xF4F1E8;

    public static Paint Lawn { get; } = 0x82B94C;

    /// <summary>Open land, which the ground's shader paints in several greens.</summary>
    public static Paint Meadow { get; } = Paint.Profile(0x75A74C);

    public static Paint Soil { get; } = 0x8A6A4C;

    public static Paint Sand { get; } = 0xEBD9A8;

    public static Paint Stone { get; } = 0xC9C3B6;

    public static Paint Rock { get; } = 0x9A9C9E;

    public static Paint Brick { get; } = 0xB5705A;

    public static Paint White { get; } = 0xFAF8F2;

    public static Paint Wood { get; } = 0xB07B4F;

    public static Paint DarkWood { get; } = 0x7D5638;

    public static Paint PaleWood { get; } = 0xD9AE78;

    public static Paint Metal { get; } = Paint.Rgb(0xA9B4BC).Glossy(0.2f);

    public static Paint DarkMetal { get; } = 0x56616C;

    public static Paint Gold { get; } = Paint.Rgb(0xF2B736).Glossy(0.35f);

    public static Paint Copper { get; } = 0x6FB39A;

    public static Paint Water { get; } = Paint.Rgb(0x4FC4DC).Glossy(0.35f);

    public static Paint Red { get; } = 0xE2604A;

    public static Paint Orange { get; } = 0xF08A4B;

    public static Paint Yellow { get; } = 0xF7C948;

    public static Paint Blue { get; } = 0x3F8FC0;

    public static Paint Teal { get; } = 0x35A79C;

    public static Paint Pink { get; } = 0xEE8FA6;

    public static Paint Violet { get; } = 0x8F7AC4;

    public static Paint Dark { get; } = 0x3A3F48;

    public static Paint Leaves { get; } = Paint.Rgb(0x5FA544).Swaying(0.25f);

    public static Paint DarkLeaves { get; } = Paint.Rgb(0x4E9A4A).Swaying(0.25f);

    public static Paint PaleLeaves { get; } = Paint.Rgb(0x79B84B).Swaying(0.25f);

    public static Paint Needles { get; } = Paint.Rgb(0x3F7F5C).Swaying(0.15f);

    public static Paint Lamp { get; } = Paint.Rgb(0xFFE9A8).Glowing(0.5f);

    public static Paint Beacon { get; } = Paint.Rgb(0xFF5A48).Glowing(0.6f);
}
