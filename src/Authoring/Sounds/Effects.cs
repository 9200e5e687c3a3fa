using static Spirefold.Authoring.Sounds.Instruments;
using static Spirefold.Authoring.Sounds.Notes;

namespace Spirefold.Authoring.Sounds;

/// <summary>Everything that is heard for a moment. Notes count on the game's five-note scale, so that any two of them agree.</summary>
internal static class Effects
{
    private const int MergeSounds = 10;

    public static IEnumerable<Effect> All => [.. Interface, .. Hand, .. City, .. Wins, .. Merges];

    private static IEnumerable<Effect> Interface =>
    [
        new("buttonClick", 0.12, static t => t.Play(0, 0.1, Marimba(OfFive(6), 0.12f)).Play(0, 0.03, Air(0.03f, 0.5f, 0.2f), 0.3f), 0.6f),
        new("buttonBackClick", 0.14, static t => t.Play(0, 0.12, Marimba(OfFive(3), 0.14f)).Play(0, 0.03, Air(0.03f, 0.4f, 0.15f), 0.3f), 0.6f),
        new("dialogSlideIn", 0.34, static t => t.Play(0, 0.3, Air(0.3f, 0.1f, 0.4f)).Play(0.12, 0.2, Marimba(OfFive(4), 0.3f), 0.5f), 0.5f),
        new("dialogSlideOut", 0.3, static t => t.Play(0, 0.28, Air(0.28f, 0.4f, 0.08f)).Play(0.02, 0.2, Marimba(OfFive(2), 0.2f), 0.35f), 0.45f),
        new("dialogAlert", 0.6, static t => Run(t, 0, 0.09, Marimba, 3, 6)),
        new("PlanShow", 0.5, static t => Run(t.Play(0, 0.3, Air(0.3f, 0.15f, 0.5f), 0.5f), 0.05, 0.06, Marimba, 3, 5, 7)),
    ];

    private static IEnumerable<Effect> Hand =>
    [
        // Lifted, put down, painted, taken away.
        new("Move", 0.26, static t => t.Play(0, 0.2, Air(0.2f, 0.1f, 0.45f), 0.7f).Play(0.02, 0.2, Marimba(OfFive(5), 0.2f), 0.8f).Play(0.07, 0.18, Marimba(OfFive(7), 0.2f), 0.6f)) { Priority = 80 },
        new("BuildConfirm", 0.5, static t => Run(t.Play(0, 0.16, Thud(95)), 0.03, 0.07, Marimba, 3, 5, 8)) { Priority = 80 },
        new("PlanRoad", 0.16, static t => t.Play(0, 0.12, Thud(130, 0.1f)).Play(0, 0.06, Shaker(0.05f), 0.5f), 0.65f) { PitchRange = 0.09f, MostAtOnce = 4 },
        new("PlanErase", 0.2, static t => t.Play(0, 0.16, Air(0.16f, 0.45f, 0.1f)).Play(0, 0.1, Marimba(OfFive(0), 0.14f), 0.6f), 0.65f) { PitchRange = 0.09f, MostAtOnce = 4 },
        new("TileFlip", 0.3, static t => t.Play(0, 0.22, Air(0.22f, 0.12f, 0.5f), 0.7f).Play(0.14, 0.14, Thud(140, 0.12f), 0.8f), 0.6f) { PitchRange = 0.16f, MostAtOnce = 5 },
        new("BuildingCoinTap", 0.4, static t => t.Play(0, 0.35, Bell(OfFive(11), 0.35f)).Play(0.045, 0.34, Bell(OfFive(13), 0.4f), 0.8f)) { PitchRange = 0.06f, Priority = 70, MostAtOnce = 5 },
        new("CarTapHop", 0.4, static t => t.Play(0, 0.16, Hop(240, 520)).Play(0.1, 0.28, Bell(OfFive(11), 0.3f), 0.7f)) { PitchRange = 0.08f, Priority = 70, MostAtOnce = 4 },
        new("HomeTap", 0.36, static t => Run(t, 0, 0.07, Pluck, 3, 5), 0.65f),
        new("ShopTap", 0.5, static t => t.Play(0, 0.45, Bell(OfFive(9), 0.4f)).Play(0.09, 0.4, Bell(OfFive(8), 0.4f), 0.7f), 0.6f),
        new("OfficeTap", 0.36, static t => Run(t, 0, 0.06, Marimba, 1, 4), 0.65f),
        new("FactoryTap", 0.34, static t => t.Play(0, 0.2, Thud(82, 0.2f)).Play(0.1, 0.2, Air(0.2f, 0.5f, 0.2f), 0.5f), 0.65f),
        new("PlaceTap", 0.3, static t => Run(t, 0, 0.06, Marimba, 2, 3), 0.6f),
        new("HeroTap", 0.36, static t => t.Play(0, 0.13, Hop(330, 420), 0.9f).Play(0.12, 0.2, Hop(400, 560), 0.9f), 0.65f) { PitchRange = 0.12f },
        new("CritterTap", 0.24, static t => t.Play(0, 0.09, Hop(700, 1050), 0.7f).Play(0.09, 0.12, Hop(820, 1250), 0.7f), 0.6f) { PitchRange = 0.14f },
        new("CritterTapLast", 0.6, static t => Run(t.Play(0, 0.1, Hop(820, 1250), 0.6f), 0.08, 0.06, Bell, 8, 10, 11)),
        new("BalloonTap", 0.2, static t => t.Play(0, 0.16, Hop(300, 180), 0.9f).Play(0, 0.05, Air(0.05f, 0.6f, 0.3f), 0.6f), 0.65f) { PitchRange = 0.12f },
        new("BalloonTapLast", 0.8, static t => Run(t.Play(0, 0.09, Air(0.09f, 0.9f, 0.4f)).Play(0, 0.1, Thud(170, 0.08f)), 0.08, 0.06, Bell, 8, 9, 11, 13)) { Priority = 70 },
    ];

    private static IEnumerable<Effect> City =>
    [
        new("ConstructionBuild", 0.9, static t => Knocks(t), 0.4f) { Priority = 30 },
        new("BalloonArrive", 1, static t => t.Play(0, 0.9, Air(0.9f, 0.1f, 0.25f)).Play(0.2, 0.7, Flute(OfFive(6), 0.6f), 0.3f), 0.35f) { Priority = 30 },
        new("CritterAppear", 0.5, static t => t.Play(0, 0.3, Air(0.3f, 0.2f, 0.4f), 0.6f).Play(0.16, 0.1, Hop(600, 900), 0.6f), 0.4f) { Priority = 30 },
        new("GhostCupcakeAppear", 0.4, static t => t.Play(0, 0.3, Air(0.3f, 0.4f, 0.12f), 0.6f).Play(0.06, 0.3, Marimba(OfFive(2), 0.3f), 0.8f), 0.5f) { PitchRange = 0.12f, MostAtOnce = 4 },
        new("PopulationFill", 0.5, static t => Run(t, 0, 0.05, Pluck, 3, 4, 6), 0.5f) { Priority = 40 },
        new("PopulationBurst", 0.5, static t => Run(t, 0, 0.045, Marimba, 4, 5, 6, 8), 0.5f),
        new("Fireworks01", 1.4, static t => Rocket(t), 0.55f) { PitchRange = 0.2f, MostAtOnce = 4 },
        new("FireworkCheer", 1, static t => Run(t.Play(0, 0.7, Air(0.7f, 0.3f, 0.55f), 0.5f), 0, 0.06, Bell, 6, 8, 9, 11), 0.7f) { Priority = 60 },
    ];

    private static IEnumerable<Effect> Wins =>
    [
        new("BuildingUpgrade", 0.6, static t => Run(t.Play(0, 0.14, Thud(110)), 0.02, 0.06, Marimba, 3, 5, 6, 8)) { Priority = 80 },
        new("CritterClaim", 0.9, static t => Run(t, 0, 0.08, Pluck, 3, 5, 6, 8, 10)) { Priority = 70 },
        new("ParkLevelReady", 0.8, static t => Run(t, 0, 0.1, Bell, 6, 8), 0.6f),
        new("SubdivisionReady", 1, static t => Run(t, 0, 0.11, Bell, 3, 6, 8), 0.65f) { Priority = 60 },
        new("PopulationMilestoneReady", 1, static t => Run(t, 0, 0.1, Bell, 4, 6, 9), 0.65f) { Priority = 60 },
        new("DailyTaskRewardCollect", 0.8, static t => Run(t, 0, 0.055, Bell, 6, 8, 9, 11)) { Priority = 70 },
        new("Battlepass_MeterIncrease", 0.6, static t => t.Play(0, 0.55, Sweep(OfFive(3), OfFive(8)), 0.8f), 0.5f),
        new("Battlepass_TierUnlock", 1.4, static t => Fanfare(t, 6, 8, 11)) { IsFanfare = true, Priority = 90 },
        new("ParkLevelUp", 1.4, static t => Fanfare(t, 3, 6, 8)) { IsFanfare = true, Priority = 90 },
        new("SubdivisionUnlock", 1.8, static t => Fanfare(t.Play(0, 0.8, Air(0.8f, 0.1f, 0.5f), 0.6f), 1, 4, 6, 9)) { IsFanfare = true, Priority = 90 },
        new("PopulationLevelUp", 2, static t => Fanfare(t, 3, 5, 8, 10)) { IsFanfare = true, Priority = 90 },
        new("PopulationRewardObtained", 1, static t => Run(t, 0, 0.07, Bell, 5, 6, 8, 10)) { Priority = 70 },
        new("EPDiscovered", 1.8, static t => Fanfare(t, 4, 6, 8, 11)) { IsFanfare = true, Priority = 90 },
        new("ProjectComplete", 2.2, static t => Fanfare(t, 1, 3, 6, 8, 11)) { IsFanfare = true, Priority = 95 },
    ];

    /// <summary>Level by level higher and richer: the run climbs, and from the fifth on bells answer it.</summary>
    private static IEnumerable<Effect> Merges =>
    [
        .. Enumerable.Range(0, MergeSounds).Select(static level => new Effect($"BuildingUpgradeBasic{level}", 0.9 + (level * 0.09), t => Merge(t, level, Marimba)) { Priority = 85, PitchRange = 0 }),
        .. Enumerable.Range(0, MergeSounds).Select(static level => new Effect($"BuildingUpgradePremium{level}", 1 + (level * 0.09), t => Merge(t, level, Pluck)) { Priority = 85, PitchRange = 0 }),
        .. Enumerable.Range(0, 2).Select(static look => new Effect($"BuildingUpgradeHighest{look}", 2.4, t => Fanfare(t, look == 0 ? [1, 3, 6, 8, 10, 13] : [1, 4, 6, 9, 11, 13])) { IsFanfare = true, Priority = 95 }),
    ];

    private static void Run(Tape tape, double at, double step, Func<float, float, Func<float, float>> instrument, params ReadOnlySpan<int> notes)
    {
        foreach (var note in notes)
        {
            tape.Play(at, 0.6, instrument(OfFive(note), 0.5f), 0.8f);
            at += step;
        }
    }

    private static void Merge(Tape tape, int level, Func<float, float, Func<float, float>> instrument)
    {
        tape.Play(0, 0.2, Thud(78 + (level * 3), 0.2f), 1.1f).Play(0, 0.3, Air(0.3f, 0.15f, 0.5f), 0.4f);
        var first = 1 + (level / 2);
        var count = 3 + (level / 3);
        for (var i = 0; i < count; i++)
        {
            tape.Play(0.05 + (i * 0.062), 0.7, instrument(OfFive(first + (i * 2)), 0.6f), 0.7f, (i % 3 * 0.3f) - 0.3f);
        }

        var end = 0.05 + (count * 0.062);
        tape.Play(end, 0.8, instrument(OfFive(first + (count * 2) - 1), 0.8f), 0.9f);
        for (var i = 0; i < level - 3; i++)
        {
            tape.Play(end + 0.08 + (i * 0.05), 0.9, Bell(OfFive(first + 5 + i), 0.8f), 0.32f);
        }

        tape.Echo(0.2f, 0.5f);
    }

    private static void Fanfare(Tape tape, params ReadOnlySpan<int> notes)
    {
        var at = 0.0;
        foreach (var note in notes)
        {
            tape.Play(at, 0.9, Marimba(OfFive(note), 0.8f), 0.8f).Play(at, 0.9, Pluck(OfFive(note, -1), 0.8f), 0.5f);
            at += 0.095;
        }

        // It ends on a chord that rings.
        foreach (var note in notes)
        {
            tape.Play(at, 1.4, Bell(OfFive(note), 1.2f), 0.4f);
        }

        tape.Play(at, 0.2, Thud(88, 0.2f), 0.8f).Echo(0.3f, 0.8f);
    }

    private static void Knocks(Tape tape)
    {
        foreach (var (at, tone) in ((double, float)[])[(0, 210), (0.17, 240), (0.34, 205), (0.6, 250)])
        {
            tape.Play(at, 0.1, Thud(tone, 0.07f)).Play(at, 0.04, Shaker(0.03f), 0.5f);
        }
    }

    private static void Rocket(Tape tape)
    {
        tape.Play(0, 0.4, Sweep(420, 1100), 0.25f).Play(0.4, 0.7, Air(0.7f, 0.7f, 0.15f)).Play(0.4, 0.2, Thud(70, 0.25f));
        for (var i = 0; i < 6; i++)
        {
            tape.Play(0.5 + (i * 0.07), 0.4, Bell(OfFive(11 + (i * 3 % 5)), 0.3f), 0.2f);
        }
    }

    // A tone that jumps up or down, as something alive does.
    private static Func<float, float> Hop(float from, float to)
    {
        var phase = 0f;
        return t =>
        {
            phase += (from + ((to - from) * MathF.Min(t / 0.09f, 1))) / Tape.Rate;
            return MathF.Sin(MathF.Tau * phase) * MathF.Exp(-t * 15) * MathF.Min(t / 0.004f, 1);
        };
    }

    private static Func<float, float> Sweep(float from, float to)
    {
        var phase = 0f;
        return t =>
        {
            phase += from * MathF.Pow(to / from, MathF.Min(t / 0.45f, 1)) / Tape.Rate;
            return MathF.Sin(MathF.Tau * phase) * MathF.Min(t / 0.03f, 1) * Math.Clamp((0.55f - t) / 0.12f, 0, 1);
        };
    }
}
