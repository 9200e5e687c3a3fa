using Spirefold.Engine;

namespace Spirefold;

// What a held building tells of its effects. Houses send guests to the places around them, parks make others send more cars. The game leaves all as they are.
public sealed partial class MergeHandleViewModel
{
    private static readonly PerHost<Display> Shown = new(static () => new Display());

    /// <summary>How far it reaches, on the ground.</summary>
    public static bool ShowHouseEffectPerimeter { get => Shown.Value.HousePerimeter; set => Shown.Value.HousePerimeter = value; }

    public static bool ShowParkEffectPerimeter { get => Shown.Value.ParkPerimeter; set => Shown.Value.ParkPerimeter = value; }

    /// <summary>What it changes, over each building that it reaches.</summary>
    public static bool ShowHouseAoeIcons { get => Shown.Value.HouseIcons; set => Shown.Value.HouseIcons = value; }

    public static bool ShowParkAoeIcons { get => Shown.Value.ParkIcons; set => Shown.Value.ParkIcons = value; }

    /// <summary>Streets light up along which it reaches others.</summary>
    public static bool ShowHouseRoadHighlight { get => Shown.Value.Roads; set => Shown.Value.Roads = value; }

    internal static bool ShowsPerimeter(ProtoAreaOfEffect effect) => Shows(effect, ShowHouseEffectPerimeter, ShowParkEffectPerimeter);

    internal static bool ShowsIcons(ProtoAreaOfEffect effect) => Shows(effect, ShowHouseAoeIcons, ShowParkAoeIcons);

    private static bool Shows(ProtoAreaOfEffect effect, bool houses, bool parks)
    {
        var items = effect.Items.EmptyIfNull();
        return (houses || !items.Contains(CityEconomy.CarVisit)) && (parks || !items.Contains(CityEconomy.CarSend));
    }

    private sealed class Display
    {
        public bool HousePerimeter { get; set; } = true;

        public bool ParkPerimeter { get; set; } = true;

        // Guests change no earnings that could be told beforehand.
        public bool HouseIcons { get; set; }

        public bool ParkIcons { get; set; } = true;

        public bool Roads { get; set; } = true;
    }
}
