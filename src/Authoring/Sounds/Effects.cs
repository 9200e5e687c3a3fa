using static Spirefold.Authoring.Sounds.Instruments;

namespace Spirefold.Authoring.Sounds;

/// <summary>Everything that is heard for a moment. Notes count on a scale of five, in the key of the music, so that any two of them agree.</summary>
internal static class Effects
{
    private const int MergeSounds = 10;

    private static readonly (int First, int Second)[] CoinNotes = [(8, 10), (9, 11), (8, 11), (10, 9), (9, 12)];

    public static IEnumerable<Effect> All => [.. Interface, .. Hand, .. City, .. Wins, .. Merges, .. Games];

    private static IEnumerable<Effect> Interface =>
    [
        new("buttonClick", static t => Tap(t, 6), 0.4f) { Takes = 3, PitchRange = 0.02f },
        new("buttonBackClick", static t => Tap(t, 4), 0.35f) { Takes = 2, PitchRange = 0.02f },
        new("dialogSlideIn", static t => t.Play(0, 0.28, Air(0.28f, 0.05f, 0.12f, t.Take + 1)).Play(0.13, 0.35, Marimba(t.Tone(4 + t.Take), 0.35f), 0.2f), 0.25f) { Takes = 3 },
        new("dialogSlideOut", static t => t.Play(0, 0.24, Air(0.24f, 0.11f, 0.04f, t.Take + 1)).Play(0.02, 0.3, Marimba(t.Tone(3 - t.Take), 0.25f), 0.15f), 0.22f) { Takes = 3 },
        new("dialogAlert", static t => Run(t, 0, 0.1, Marimba, 4, 6), 0.6f),
        new("advisor_trade_voice", static t => Speak(t, (330, 400), (400, 370), (360, 500)), 0.4f) { PitchRange = 0.04f },
        new("advisor_leisure_voice", static t => Speak(t, (440, 560), (520, 700)), 0.35f) { PitchRange = 0.04f },
        new("advisor_culture_voice", static t => Speak(t, (290, 330), (340, 300), (310, 360)), 0.4f) { PitchRange = 0.04f },
        new("advisor_safety_voice", static t => Speak(t, (370, 370), (460, 380)), 0.4f) { PitchRange = 0.04f },
        new("advisor_industry_voice", static t => Speak(t, (210, 250), (250, 230), (230, 330)), 0.5f) { PitchRange = 0.04f },
        new("PlanShow", static t => Run(t.Play(0, 0.3, Air(0.3f, 0.1f, 0.3f), 0.4f), 0.05, 0.07, Marimba, 3, 5, 7), 0.55f),
    ];

    private static IEnumerable<Effect> Hand =>
    [
        // Lifted, put down, painted, taken away.
        new("Move", static t => t.Play(0, 0.16, Air(0.16f, 0.1f, 0.3f, t.Take + 1), 0.5f).Play(0.01, 0.25, Marimba(t.Tone(5 + t.Take), 0.25f), 0.8f).Play(0.07, 0.3, Marimba(t.Tone(7 + t.Take), 0.3f), 0.6f), 0.65f) { Priority = 80, Takes = 3 },
        new("BuildConfirm", static t => Run(t.Play(0, 0.2, Thud(120, 0.2f)), 0.04, 0.075, Marimba, 3, 5, 8), 0.45f) { Priority = 80 },
        new("PlanRoad", static t => t.Play(0, 0.16, Thud(190 + (t.Take * 14), 0.12f)).Play(0, 0.06, Shaker(0.05f, t.Take + 3), 0.3f), 0.55f) { PitchRange = 0.06f, MostAtOnce = 4, Takes = 4 },
        new("PlanErase", static t => t.Play(0, 0.16, Air(0.16f, 0.3f, 0.08f, t.Take + 1), 0.8f).Play(0, 0.2, Marimba(t.Tone(1 - t.Take), 0.18f), 0.7f), 0.5f) { PitchRange = 0.03f, MostAtOnce = 4, Takes = 3 },
        new("TileFlip", static t => t.Play(0, 0.2, Air(0.2f, 0.08f, 0.3f, t.Take + 1), 0.6f).Play(0.13, 0.16, Thud(170 + (t.Take * 18), 0.13f), 0.8f), 0.45f) { PitchRange = 0.08f, MostAtOnce = 5, Takes = 4 },
        new("BuildingCoinTap", Coins, 0.6f) { Priority = 70, MostAtOnce = 5, Takes = CoinNotes.Length },
        // What lands is played on up the scale, so it begins on the home note: from any other the steps would leave the key.
        new("CoinLanding", static t => t.Play(0, 0.3, Bell(t.Tone(6), 0.2f)).Play(0, 0.05, Shaker(0.04f, 3), 0.2f), 0.35f) { MostAtOnce = 4 },
        new("CashLanding", static t => t.Play(0, 0.4, Bell(t.Tone(6), 0.35f)).Play(0.03, 0.3, Bell(t.Tone(9), 0.25f), 0.4f), 0.35f) { MostAtOnce = 4 },
        new("PointLanding", static t => t.Play(0, 0.3, Marimba(t.Tone(6), 0.25f)).Play(0, 0.3, Bell(t.Tone(6), 0.2f), 0.35f), 0.4f) { MostAtOnce = 4 },
        new("CarTapHop", static t => t.Play(0, 0.2, Hop(240, 500 + (t.Take * 40))).Play(0.11, 0.35, Bell(t.Tone(9 + t.Take), 0.3f), 0.35f), 0.6f) { PitchRange = 0.02f, Priority = 70, MostAtOnce = 4, Takes = 3 },
        new("HomeTap", static t => Run(t, 0, 0.08, Pluck, [[3, 5], [4, 6], [3, 6]]), 0.6f) { Takes = 3 },
        new("ShopTap", static t => Run(t, 0, 0.1, Bell, [[8, 7], [9, 8], [8, 6]]), 0.5f) { Takes = 3 },
        new("OfficeTap", static t => Run(t, 0, 0.07, Marimba, [[1, 4], [2, 4], [1, 5]]), 0.6f) { Takes = 3 },
        new("FactoryTap", static t => t.Play(0, 0.25, Thud(120, 0.22f)).Play(0.12, 0.22, Thud(150 + (t.Take * 12), 0.18f), 0.6f).Play(0.1, 0.22, Air(0.22f, 0.25f, 0.1f, t.Take + 1), 0.4f), 0.6f) { Takes = 2 },
        new("PlaceTap", static t => Run(t, 0, 0.08, Marimba, [[2, 3], [3, 4]]), 0.55f) { Takes = 2 },
        new("HeroTap", static t => t.Play(0, 0.14, Hop(330, 420), 0.9f).Play(0.13, 0.24, Hop(400, 540 + (t.Take * 50)), 0.9f), 0.55f) { PitchRange = 0.08f, Takes = 3 },
        new("CritterTap", static t => t.Play(0, 0.1, Hop(620, 900), 0.7f).Play(0.09, 0.16, Hop(740, 1080), 0.7f), 0.5f) { PitchRange = 0.1f },
        new("CritterTapLast", static t => Run(t.Play(0, 0.12, Hop(740, 1080), 0.5f), 0.08, 0.07, Bell, 6, 8, 9), 0.65f),
        new("BalloonTap", static t => t.Play(0, 0.2, Hop(300, 190), 0.9f).Play(0, 0.05, Air(0.05f, 0.4f, 0.2f), 0.4f), 0.6f) { PitchRange = 0.08f },
        new("BalloonTapLast", static t => Run(t.Play(0, 0.08, Air(0.08f, 0.6f, 0.3f), 0.8f).Play(0, 0.12, Thud(190, 0.1f)), 0.08, 0.07, Bell, 6, 7, 9, 11), 0.65f) { Priority = 70 },
    ];

    // It happens by itself, so it stays in the background.
    private static IEnumerable<Effect> City =>
    [
        new("ConstructionBuild", Knocks, 0.25f) { Priority = 30, Takes = 4, PitchRange = 0.04f },
        new("BalloonArrive", static t => t.Play(0, 0.9, Air(0.9f, 0.06f, 0.16f)).Play(0.2, 0.9, Flute(t.Tone(6), 0.8f), 0.35f), 0.28f) { Priority = 30 },
        new("CritterAppear", static t => t.Play(0, 0.3, Air(0.3f, 0.12f, 0.25f), 0.5f).Play(0.16, 0.16, Hop(560, 820), 0.6f), 0.3f) { Priority = 30, PitchRange = 0.06f },
        new("GhostCupcakeAppear", static t => t.Play(0, 0.3, Air(0.3f, 0.2f, 0.08f), 0.4f).Play(0.06, 0.35, Marimba(t.Tone(2 + t.Take), 0.35f), 0.8f), 0.4f) { MostAtOnce = 4, Takes = 3 },
        new("PopulationFill", static t => Run(t, 0, 0.06, Pluck, 3, 4, 6), 0.35f) { Priority = 40 },
        new("IncomeRises", static t => Run(t, 0, 0.06, Bell, [[8, 9, 11], [8, 10, 11]]), 0.22f) { Priority = 30, Takes = 2 },
        new("PopulationBurst", static t => Run(t, 0, 0.055, Marimba, 4, 5, 6, 8), 0.45f),
        new("Fireworks01", Rocket, 0.4f) { PitchRange = 0.05f, MostAtOnce = 4, Takes = 3 },
        new("FireworkCheer", static t => Run(t.Play(0, 0.7, Air(0.7f, 0.15f, 0.3f), 0.4f), 0, 0.07, Bell, 4, 6, 8, 9), 0.6f) { Priority = 60 },
    ];

    private static IEnumerable<Effect> Wins =>
    [
        new("CrateOpen", static t => Run(t.Play(0, 0.25, Thud(95, 0.22f)).Play(0.35, 0.3, Air(0.3f, 0.1f, 0.35f), 0.7f), 0.45, 0.07, Marimba, 3, 5, 6, 8), 0.7f) { Priority = 80 },
        new("CardTurn", static t => Run(t.Play(0, 0.2, Air(0.2f, 0.12f, 0.35f, t.Take + 1), 0.6f), 0.14, 0.07, Bell, 5, 8), 0.55f) { Priority = 75, Takes = 3 },
        new("CardTurnRare", static t => Fanfare(t.Play(0, 0.3, Air(0.3f, 0.1f, 0.4f), 0.5f), 4, 6, 9, 11), 0.9f) { Priority = 85 },
        new("BuildingUpgrade", static t => Run(t.Play(0, 0.2, Thud(130, 0.18f)), 0.03, 0.065, Marimba, 3, 5, 6, 8)) { Priority = 80 },
        new("CritterClaim", static t => Run(t, 0, 0.08, Pluck, 3, 5, 6, 8, 10), 0.7f) { Priority = 70 },
        new("ParkLevelReady", static t => Run(t, 0, 0.12, Bell, 5, 7), 0.5f),
        new("SubdivisionReady", static t => Run(t, 0, 0.12, Bell, 3, 6, 8), 0.5f) { Priority = 60 },
        new("PopulationMilestoneReady", static t => Run(t, 0, 0.12, Bell, 4, 6, 9), 0.5f) { Priority = 60 },
        new("DailyTaskRewardCollect", static t => Run(t, 0, 0.065, Bell, 5, 6, 8, 10), 0.65f) { Priority = 70 },
        new("Battlepass_MeterIncrease", static t => t.Play(0, 0.55, Sweep(t.Tone(3), t.Tone(8)), 0.8f).Play(0.4, 0.4, Marimba(t.Tone(8), 0.4f), 0.5f), 0.4f),
        new("Battlepass_TierUnlock", static t => Fanfare(t, 5, 7, 10), 1) { IsFanfare = true, Priority = 90 },
        new("ParkLevelUp", static t => Fanfare(t, 3, 6, 8), 1) { IsFanfare = true, Priority = 90 },
        new("SubdivisionUnlock", static t => Fanfare(t.Play(0, 0.8, Air(0.8f, 0.06f, 0.25f), 0.5f), 1, 4, 6, 9), 1) { IsFanfare = true, Priority = 90 },
        new("PopulationLevelUp", static t => Fanfare(t, 3, 5, 8, 10), 1) { IsFanfare = true, Priority = 90 },
        new("PopulationRewardObtained", static t => Run(t, 0, 0.075, Bell, 4, 5, 7, 9), 0.65f) { Priority = 70 },
        new("EPDiscovered", static t => Fanfare(t, 4, 6, 8, 11), 1) { IsFanfare = true, Priority = 90 },
        new("ProjectComplete", static t => Fanfare(t, 1, 3, 6, 8, 11), 1) { IsFanfare = true, Priority = 95 },
    ];

    // What a ball hits is played up the scale, so it begins low, on the home note.
    private static IEnumerable<Effect> Games =>
    [
        new("DropRelease", static t => t.Play(0, 0.16, Thud(150, 0.14f)).Play(0, 0.3, Air(0.3f, 0.3f, 0.08f), 0.5f), 0.55f) { Priority = 70 },
        new("DropPeg", static t => t.Play(0, 0.3, Marimba(t.Tone(1), 0.28f)).Play(0, 0.05, Shaker(0.04f, 3), 0.15f), 0.5f) { Priority = 60, MostAtOnce = 6 },
        new("DropDrum", static t => t.Play(0, 0.5, Bell(t.Tone(1), 0.45f)).Play(0, 0.25, Marimba(t.Tone(1), 0.25f), 0.6f).Play(0, 0.14, Thud(170, 0.12f), 0.5f), 0.65f) { Priority = 70, MostAtOnce = 4 },
        new("DropLanding", static t => Run(t.Play(0, 0.2, Thud(140, 0.18f)), 0.03, 0.08, Marimba, 4, 6), 0.6f) { Priority = 75 },
        new("DropGoal", static t => Run(t.Play(0, 1.1, Air(1.1f, 0.1f, 0.35f), 0.6f).Play(0, 0.2, Thud(130, 0.18f)), 0.04, 0.07, Bell, 4, 6, 8, 9, 11), 0.85f) { Priority = 85 },
        new("DropReturn", static t => Run(t, 0, 0.11, Marimba, 5, 4, 6), 0.5f) { Priority = 60 },
    ];

    /// <summary>Level by level higher and richer.</summary>
    private static IEnumerable<Effect> Merges =>
    [
        .. Enumerable.Range(0, MergeSounds).Select(static level => new Effect($"BuildingUpgradeBasic{level}", t => Merge(t, level, Marimba), 1) { Priority = 85, Takes = 2 }),
        .. Enumerable.Range(0, MergeSounds).Select(static level => new Effect($"BuildingUpgradePremium{level}", t => Merge(t, level, Harp), 1) { Priority = 85, Takes = 2 }),
        .. Enumerable.Range(0, 2).Select(static look => new Effect($"BuildingUpgradeHighest{look}", t => Fanfare(t, look == 0 ? [1, 3, 6, 8, 10, 13] : [1, 4, 6, 9, 11, 13]), 1) { IsFanfare = true, Priority = 95 }),
    ];

    // Heard more than anything else: wood under a finger, hardly a tone.
    private static void Tap(Tape tape, int note) =>
        tape.Play(0, 0.2, Marimba(tape.Tone(note), 0.16f)).Play(0, 0.08, Thud(300 + (tape.Take * 25), 0.05f), 0.4f).Play(0, 0.03, Air(0.03f, 0.25f, 0.1f, tape.Take + 1), 0.25f);

    /// <summary>Small coins in a hand: two tones, another pair each time, and a third that is hardly there.</summary>
    private static void Coins(Tape tape)
    {
        var (first, second) = CoinNotes[tape.Take];
        tape.Play(0, 0.4, Bell(tape.Tone(first), 0.3f)).Play(0.055, 0.5, Bell(tape.Tone(second), 0.4f), 0.75f).Play(0.1, 0.3, Marimba(tape.Tone(first), 0.2f), 0.25f);
    }

    private static void Run(Tape tape, double at, double step, Func<float, float, Func<float, float>> instrument, params ReadOnlySpan<int> notes)
    {
        foreach (var note in notes)
        {
            tape.Play(at, 0.7, instrument(tape.Tone(note), 0.5f), 0.8f);
            at += step;
        }
    }

    // Other notes with each take.
    private static void Run(Tape tape, double at, double step, Func<float, float, Func<float, float>> instrument, int[][] takes) =>
        Run(tape, at, step, instrument, takes[tape.Take]);

    private static void Merge(Tape tape, int level, Func<float, float, Func<float, float>> instrument)
    {
        // Two buildings meet, and something grows out of them.
        tape.Play(0, 0.24, Thud(105 + (level * 5), 0.22f), 0.9f).Play(0, 0.25, Air(0.25f, 0.08f, 0.25f, tape.Take + 1), 0.35f);
        var first = 1 + level;
        int[] steps = tape.Take == 0 ? [0, 2, 4] : [0, 1, 4];
        var at = 0.06;
        foreach (var step in steps)
        {
            tape.Play(at, 0.8, instrument(tape.Tone(first + step), 0.6f), 0.7f, (step * 0.12f) - 0.25f);
            at += 0.07;
        }

        // From the third level on a lower voice goes along, from the fifth on bells answer, from the eighth on strings carry it all.
        if (level >= 2)
        {
            tape.Play(at, 1, Keys(tape.Tone(first, -1), 0.9f), 0.2f).Play(at, 1, Keys(tape.Tone(first + 2), 0.9f), 0.25f);
        }

        for (var i = 0; i < level - 3; i++)
        {
            tape.Play(at + 0.06 + (i * 0.06), 0.9, Bell(tape.Tone(first + 2 + (i % 4)), 0.7f), 0.22f, (i % 2 * 0.6f) - 0.3f);
        }

        if (level >= 7)
        {
            tape.Play(0.1, 1.5, Pad(tape.Tone(first), 1.5f), 0.16f).Play(0.1, 1.5, Pad(tape.Tone(first + 2), 1.5f), 0.14f);
        }

        tape.Echo(0.16f, 0.4f + (level * 0.05f));
    }

    private static void Fanfare(Tape tape, params ReadOnlySpan<int> notes)
    {
        var at = 0.0;
        foreach (var note in notes)
        {
            tape.Play(at, 0.9, Marimba(tape.Tone(note), 0.8f), 0.8f).Play(at, 0.9, Pluck(tape.Tone(note, -1), 0.8f), 0.5f);
            at += 0.11;
        }

        // It ends on a chord that rings, over a ground that carries it.
        foreach (var note in notes)
        {
            tape.Play(at, 1.6, Bell(tape.Tone(note), 1.2f), 0.3f).Play(at, 1.4, Keys(tape.Tone(note, -1), 1.2f), 0.3f);
        }

        tape.Play(at, 0.25, Thud(110, 0.25f), 0.8f).Play(at, 1.2, Bass(tape.Tone(notes[0], -1), 1.2f), 0.6f).Echo(0.25f, 0.8f);
    }

    // A hammer, never in the same rhythm twice.
    private static void Knocks(Tape tape)
    {
        var hand = new Random(tape.Take + 5);
        var at = 0.0;
        for (var i = 0; i < 3 + (tape.Take % 2); i++)
        {
            tape.Play(at, 0.12, Thud(220 + hand.Next(60), 0.09f), 0.7f + (hand.NextSingle() * 0.3f)).Play(at, 0.04, Shaker(0.03f, i + 1), 0.25f);
            at += 0.15 + (hand.Next(3) * 0.06);
        }
    }

    // A word or two in nobody's language.
    private static void Speak(Tape tape, params ReadOnlySpan<(float From, float To)> syllables)
    {
        var at = 0.0;
        foreach (var (from, to) in syllables)
        {
            tape.Play(at, 0.2, Hop(from, to), 0.9f);
            at += 0.13;
        }
    }

    private static void Rocket(Tape tape)
    {
        tape.Play(0, 0.4, Sweep(380, 800), 0.15f).Play(0.4, 0.8, Air(0.8f, 0.3f, 0.08f, tape.Take + 1), 0.9f).Play(0.4, 0.3, Thud(95, 0.3f));
        for (var i = 0; i < 5; i++)
        {
            tape.Play(0.5 + (i * 0.08), 0.5, Bell(tape.Tone(8 + (((i * 3) + tape.Take) % 5)), 0.4f), 0.14f, (i * 0.4f) - 0.8f);
        }
    }

    // A tone that jumps up or down, as something alive does.
    private static Func<float, float> Hop(float from, float to)
    {
        var phase = 0f;
        return t =>
        {
            phase += (from + ((to - from) * MathF.Min(t / 0.09f, 1))) / Tape.Rate;
            return (MathF.Sin(MathF.Tau * phase) + (0.2f * MathF.Sin(MathF.Tau * 2 * phase))) * MathF.Exp(-t * 15) * MathF.Min(t / 0.006f, 1);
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
