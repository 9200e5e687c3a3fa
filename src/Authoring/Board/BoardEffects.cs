using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Authoring.Board;

/// <summary>What puffs, sparkles and bursts over the board for a moment.</summary>
internal static class BoardEffects
{
    private static readonly Color Dust = Color.Rgb(0xE9DFC8);

    // By half a cloud of dust: its lower half would be cut off.
    private static readonly Vector3 OverGround = new(0, 0.1f, 0);

    // Little squares that tumble, and golden stars.
    private static readonly Material Paper = new(Shader.Flat, "Paper");
    private static readonly Material Star = new(Shader.Flat, "Star") { MainTexture = Icons.Star.Texture };
    private static readonly Material Heart = new(Shader.Flat, "Heart") { MainTexture = Icons.Heart.Texture };

    /// <summary>Where something heavy comes down.</summary>
    public static SceneObject Puff { get; } = Effect("DustPuff", ShapeDust);

    /// <summary>A tile of new land has come down: grass and petals fly up with the dust.</summary>
    public static SceneObject NewLand { get; } = Effect("NewLand", static petals =>
    {
        petals.Renderer.SharedMaterial = Paper;
        petals.Bursts = [new(0, 9)];
        petals.Shape = ParticleShape.Cone;
        petals.ConeAngle = 40;
        petals.ShapeRadius = 0.4f;
        petals.StartSpeed = new(1.2f, 2.4f);
        petals.Gravity = 3.2f;
        petals.Drag = 0.6f;
        petals.StartLifetime = new(0.7f, 1.1f);
        petals.StartSize = new(0.05f, 0.085f);
        petals.Spin = new(-400, 400);
        petals.StartColors = Gradient.Of(Color.Rgb(0xA6DB5A), Color.Rgb(0xF7C948), Color.Rgb(0xFFFFFF), Color.Rgb(0xEE8FA6), Color.Rgb(0x7DC24B));
        petals.SizeOverLifetime = Curve.Through((0, 1), (0.75f, 1), (1, 0));
    }, ShapeDust);

    /// <summary>A building is set down: dust runs out from below it.</summary>
    public static SceneObject Landing { get; } = Effect("LandingDust", static p =>
    {
        p.Transform.LocalPosition = OverGround;
        p.Bursts = [new(0, 26)];
        p.Shape = ParticleShape.Disc;
        p.ShapeRadius = 0.5f;
        p.StartSpeed = new(1.1f, 2);
        p.Drag = 0.9f;
        p.Gravity = -0.3f;
        p.StartLifetime = new(0.4f, 0.75f);
        p.StartSize = new(0.14f, 0.3f);
        p.SizeOverLifetime = Curve.Through((0, 0.6f), (0.35f, 1), (1, 0.7f));
        p.ColorOverLifetime = Gradient.Of(Color.White.WithAlpha(0.95f), Dust.WithAlpha(0));
    });

    /// <summary>A building comes out of a merge.</summary>
    public static SceneObject MergeBurst { get; } = Burst("MergeBurst", 34, 1, Gradient.Of(Color.Rgb(0xF7C948), Color.Rgb(0xF08A4B), Color.Rgb(0x5CCBDB), Color.Rgb(0xEE8FA6), Color.White));

    /// <summary>The extra one of a merge of five.</summary>
    public static SceneObject ExtraBurst { get; } = Burst("ExtraBurst", 60, 1.35f, Gradient.Of(Color.Rgb(0xFFF3C4), Color.Rgb(0xF7C948), Color.Rgb(0xF5B83D), Color.White));

    /// <summary>Where merging buildings meet.</summary>
    public static SceneObject MergeFlash { get; } = Burst("MergeFlash", 24, 0.8f, Gradient.Of(Color.White, Color.Rgb(0xFFF3C4), Color.Rgb(0xF7C948)));

    /// <summary>A building site is opened.</summary>
    public static SceneObject Confetti { get; } = Effect("Confetti", static p =>
    {
        p.Renderer.SharedMaterial = Paper;
        p.Bursts = [new(0, 10)];
        p.Shape = ParticleShape.Cone;
        p.ConeAngle = 24;
        p.StartSpeed = new(2.2f, 3.8f);
        p.Gravity = 4;
        p.Drag = 0.35f;
        p.StartLifetime = new(0.9f, 1.5f);
        p.StartSize = new(0.05f, 0.09f);
        p.Spin = new(-600, 600);
        p.StartColors = Gradient.Of(Color.Rgb(0xE2604A), Color.Rgb(0xF7C948), Color.Rgb(0x35A79C), Color.Rgb(0x3F8FC0), Color.White);
        p.SizeOverLifetime = Curve.Through((0, 1), (0.8f, 1), (1, 0));
    });

    /// <summary>People get out of a moving truck, and all that they own.</summary>
    public static SceneObject MovingIn { get; } = Effect("MovingIn", static boxes =>
    {
        boxes.Renderer.SharedMaterial = Paper;
        boxes.Bursts = [new(0, 16)];
        boxes.Shape = ParticleShape.Cone;
        boxes.ConeAngle = 42;
        boxes.ShapeRadius = 0.12f;
        boxes.StartSpeed = new(1.6f, 2.8f);
        boxes.Gravity = 5;
        boxes.StartLifetime = new(0.7f, 1.1f);
        boxes.StartSize = new(0.05f, 0.1f);
        boxes.Spin = new(-300, 300);
        boxes.StartColors = Gradient.Of(Color.Rgb(0xC99A62), Color.Rgb(0xF0883C), Color.Rgb(0xFFF6E6), Color.Rgb(0xE0B47C), Color.Rgb(0x35A79C));
        boxes.SizeOverLifetime = Curve.Through((0, 0.6f), (0.2f, 1), (0.8f, 1), (1, 0));
    }, ShapeDust);

    /// <summary>Something good happens on a tile: it is shown at its corner, and glitters over all of it.</summary>
    public static SceneObject TileSparkle { get; } = Effect("TileSparkle", static p =>
    {
        p.Transform.LocalPosition = new(0.5f, 0.1f, 0.5f);
        p.Renderer.SharedMaterial = Star;
        p.Bursts = [new(0, 12)];
        p.Shape = ParticleShape.Dome;
        p.ShapeRadius = 0.45f;
        p.StartSpeed = new(0.2f, 0.6f);
        p.Gravity = -0.4f;
        p.StartLifetime = new(0.6f, 1.1f);
        p.StartSize = new(0.06f, 0.14f);
        p.Spin = new(-120, 120);
        p.SizeOverLifetime = Curve.Through((0, 0.2f), (0.3f, 1), (0.7f, 1), (1, 0));
    });

    /// <summary>A guest likes a building: little hearts rise around it.</summary>
    public static SceneObject Hearts { get; } = Effect("Hearts", static p =>
    {
        p.Renderer.SharedMaterial = Heart;
        p.Bursts = [new(0, 16)];
        p.Shape = ParticleShape.Dome;
        p.ShapeRadius = 0.6f;
        p.StartSpeed = new(0.9f, 1.9f);
        p.Gravity = -0.5f;
        p.Drag = 0.8f;
        p.StartLifetime = new(0.9f, 1.5f);
        p.StartSize = new(0.1f, 0.2f);
        p.SizeOverLifetime = Curve.Through((0, 0.3f), (0.2f, 1.15f), (0.7f, 1), (1, 0));
    });

    /// <summary>People are happier with a building: a heart rises from its roof.</summary>
    public static SceneObject HeartPlus { get; } = HeartBlip("HeartPlus", Color.White, gravity: -0.5f);

    /// <summary>They are less so: the heart turns grey, and falls.</summary>
    public static SceneObject HeartMinus { get; } = HeartBlip("HeartMinus", Color.Rgb(0x6E7688), gravity: 1.6f);

    /// <summary>A finished site waits for the player.</summary>
    public static SceneObject Twinkle { get; } = Effect("Twinkle", static p =>
    {
        p.Loops = true;
        p.Rate = 5;
        p.Shape = ParticleShape.Dome;
        p.ShapeRadius = 0.4f;
        p.StartSpeed = new(0.1f, 0.3f);
        p.Gravity = -0.3f;
        p.StartLifetime = new(0.7f, 1.1f);
        p.StartSize = new(0.05f, 0.1f);
        p.ColorOverLifetime = Gradient.Of(Color.Rgb(0xFFF3C4, 0), Color.Rgb(0xFFE27A), Color.Rgb(0xFFE27A, 0));
    });

    /// <summary>Coins that wait for the player.</summary>
    public static SceneObject Sparkle { get; } = Effect("Sparkle", static p =>
    {
        p.Loops = true;
        p.Rate = 9;
        p.Shape = ParticleShape.Dome;
        p.ShapeRadius = 0.12f;
        p.StartSpeed = new(0.1f, 0.3f);
        p.Gravity = -0.3f;
        p.StartLifetime = new(0.4f, 0.7f);
        p.StartSize = new(0.03f, 0.06f);
        p.ColorOverLifetime = Gradient.Of(Color.Rgb(0xFFF3C4, 0), Color.Rgb(0xFFE27A), Color.Rgb(0xFFE27A, 0));
    });

    /// <summary>Where the player taps: a ring that runs out from below the building.</summary>
    public static SceneObject Tap { get; } = Effect("TapPuff", static p =>
    {
        p.Transform.LocalPosition = OverGround;
        p.Bursts = [new(0, 26)];
        p.Shape = ParticleShape.Disc;
        p.ShapeRadius = 0.55f;
        p.StartSpeed = new(0.9f, 1.3f);
        p.Drag = 2;
        p.Gravity = -0.4f;
        p.StartLifetime = new(0.35f, 0.6f);
        p.StartSize = new(0.08f, 0.15f);
        p.SizeOverLifetime = Curve.Through((0, 0.4f), (0.3f, 1), (1, 0.7f));
        p.ColorOverLifetime = Gradient.Of(Color.White.WithAlpha(0.95f), Color.White.WithAlpha(0));
    });

    /// <summary>A held building comes off the ground: bits of turf fly from around it.</summary>
    public static SceneObject Loosened { get; } = Effect("TurfBits", static p =>
    {
        p.Renderer.SharedMaterial = Paper;
        p.Bursts = [new(0, 22)];
        p.Shape = ParticleShape.Cone;
        p.ConeAngle = 50;
        p.ShapeRadius = 0.55f;
        p.StartSpeed = new(1.2f, 2.2f);
        p.Gravity = 7;
        p.StartLifetime = new(0.4f, 0.7f);
        p.StartSize = new(0.035f, 0.07f);
        p.Spin = new(-400, 400);
        p.StartColors = Gradient.Of(Color.Rgb(0x8A6A4C), Color.Rgb(0x7DAE4F), Color.Rgb(0x9C7B58), Color.Rgb(0x659B4C));
        p.SizeOverLifetime = Curve.Through((0, 1), (0.7f, 1), (1, 0));
    });

    private static void ShapeDust(ParticleSystem p)
    {
        p.Transform.LocalPosition = OverGround;
        p.Bursts = [new(0, 14)];
        p.Shape = ParticleShape.Disc;
        p.ShapeRadius = 0.35f;
        p.StartSpeed = new(0.5f, 1.1f);
        p.Drag = 0.85f;
        p.Gravity = -0.25f;
        p.StartLifetime = new(0.45f, 0.8f);
        p.StartSize = new(0.12f, 0.26f);
        p.SizeOverLifetime = Curve.Through((0, 0.5f), (0.35f, 1), (1, 0.8f));
        p.ColorOverLifetime = Gradient.Of(Dust.WithAlpha(0.85f), Dust.WithAlpha(0));
    }

    private static SceneObject HeartBlip(string name, Color color, float gravity) => Template.Author(() =>
    {
        const float Seconds = 1.4f;
        var blip = Effect(name, p =>
        {
            p.Renderer.SharedMaterial = Heart;
            p.Bursts = [new(0, 1)];
            p.StartSpeed = 0.7f;
            p.Gravity = gravity;
            p.StartLifetime = Seconds;
            p.StartSize = 0.4f;
            p.SizeOverLifetime = Curve.Through((0, 0.2f), (0.15f, 1.2f), (0.25f, 1), (0.8f, 1), (1, 0));
            p.ColorOverLifetime = Gradient.Of(Color.White, color);
        });
        blip.Add<SelfDestruct>().Seconds = Seconds;
        return blip;
    });

    private static SceneObject Burst(string name, int count, float strength, Gradient colors) => Effect(
        name,
        p =>
        {
            p.Renderer.SharedMaterial = Paper;
            p.Bursts = [new(0, count)];
            p.Shape = ParticleShape.Dome;
            p.ShapeRadius = 0.3f;
            p.StartSpeed = new(1.8f * strength, 4 * strength);
            p.Gravity = 5;
            p.Drag = 0.25f;
            p.StartLifetime = new(0.8f, 1.4f);
            p.StartSize = new(0.06f, 0.12f);
            p.Spin = new(-500, 500);
            p.StartColors = colors;
            p.SizeOverLifetime = Curve.Through((0, 1), (0.75f, 1), (1, 0));
        },
        stars =>
        {
            stars.Renderer.SharedMaterial = Star;
            stars.Bursts = [new(0, (int)(9 * strength))];
            stars.Shape = ParticleShape.Dome;
            stars.ShapeRadius = 0.35f;
            stars.StartSpeed = new(1.6f * strength, 2.6f * strength);
            stars.Gravity = 1.6f;
            stars.Drag = 0.75f;
            stars.StartLifetime = new(0.7f, 1.1f);
            stars.StartSize = new(0.2f, 0.36f);
            stars.Spin = new(-160, 160);
            stars.SizeOverLifetime = Curve.Through((0, 0.4f), (0.15f, 1.15f), (0.7f, 1), (1, 0));
        },
        glow =>
        {
            glow.Bursts = [new(0, 1)];
            glow.StartSpeed = 0;
            glow.StartLifetime = 0.4f;
            glow.StartSize = 2 * strength;
            glow.SizeOverLifetime = Curve.Through((0, 0.3f), (0.3f, 1), (1, 1.1f));
            glow.ColorOverLifetime = Gradient.Of(Color.Rgb(0xFFF3C4, 0.9f), Color.Rgb(0xFFE08A, 0));
        });

    // Upwards whichever way the effect itself is turned: who shows one puts it straight. It ends with its first part.
    private static SceneObject Effect(string name, params Action<ParticleSystem>[] parts) => Template.Author(() =>
    {
        var root = new SceneObject(name);
        foreach (var shape in parts)
        {
            var part = new SceneObject(name, root);
            part.Transform.LocalEulerAngles = new(-90, 0, 0);
            var particles = part.Add<ParticleSystem>();
            (particles.Loops, particles.Duration, particles.Rate, particles.IsInWorld) = (false, 0.2f, 0, true);
            shape(particles);
            _ = particles.Renderer;
            if (particles.Rate > 0)
            {
                var thinning = part.Add<ParticlePerformanceController>();
                (thinning.UseDefaultDpl, thinning.OptimizeOn) = (false, ParticlePerformanceController.ParticlePerfLevel.HighDevice);
            }
        }

        return root;
    });
}
