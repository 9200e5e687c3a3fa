using System.Numerics;
using Spirefold.Authoring.Models;
using Spirefold.Authoring.Models.Games;
using Spirefold.Authoring.Screens.Cards;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Games;

/// <summary>The drop game over the darkened city: a board that leans back, the balls that are left, and what was won.</summary>
internal static class DropGame
{
    /// <summary>Canvas units to a unit of the board.</summary>
    private const float Scale = 2.06f;

    /// <summary>From so many degrees above the ground the board is seen.</summary>
    private const float Above = 50;

    private const float Behind = 100;
    private const float RulesWidth = 520;
    private const string CoinColor = "F5B83D";

    private static readonly Color Night = Color.Rgb(0x102A3D, 0.45f);

    private static readonly Material Paint = MakePaint();
    private static readonly Material Light = new(Shader.Flat, "Light");
    private static readonly Material Shade = new(Shader.Flat, "Shade");

    public static ScreenContent Football { get; } = new(DropBoards.Football, static () => Build(DropBoards.Football, DropLook.Football), static () => MinigameController.Show(0, Minigames.Home));

    public static ScreenContent Basketball { get; } = new(DropBoards.Basketball, static () => Build(DropBoards.Basketball, DropLook.Basketball), static () => MinigameController.Show(0, Minigames.Neighbour));

    /// <summary>What all balls have won of a currency.</summary>
    public static ScreenContent Score { get; } = new("MinigameScore", static () =>
    {
        var row = CanvasRect.New("Row").Fitted().AsRow(12);
        row.SceneObject.Add<MinigameScore>();
        AddScore(row, 64, Theme.Number);
        return row.SceneObject;
    });

    /// <summary>What the ball on its way has won of it.</summary>
    public static ScreenContent Result { get; } = new("MinigameResult", static () =>
    {
        // Only what it has won.
        var place = CanvasRect.New("Place").Fitted().AsRow();
        place.SceneObject.Add<MinigameScore>();
        var row = place.Group("Row").AsRow(10, new Edges(10, 10, 0, 0)).ShownWhen(nameof(MinigameScore.HasAmount));
        AddScore(row, 52, Theme.KeyValue);
        return place.SceneObject;
    });

    /// <summary>What a peg has paid.</summary>
    public static ScreenContent Flyoff { get; } = new("MinigameFlyoff", static () =>
    {
        var root = CanvasRect.New("Flyoff").Sized(1, 1);
        var text = root.SceneObject.Add<MinigameFlyoffText>();
        text.DurationSeconds = 0.7f;
        text.RiseCurve = Curve.Through((0, 30), (0.3f, 84), (1, 120));
        text.ScaleCurve = Curve.Through((0, 0.5f), (0.15f, 1.15f), (0.3f, 1), (1, 0.9f));
        text.AlphaCurve = Curve.Through((0, 1), (0.6f, 1), (1, 0));
        var picture = root.Picture(null, 56).Shows(nameof(MinigameFlyoffText.GetSprite)).At(Align.Center);
        picture.SceneObject.Add<UIAlphaBinder>().BindProperty = nameof(Spirefold.Flyoff.GetAlpha);
        return root.SceneObject;
    });

    private static SceneObject Build(string name, DropLook look)
    {
        var board = DropBoards.All[name];
        var screen = CanvasRect.New(name).Over();
        screen.SceneObject.Add<HitArea>();
        var slide = screen.SceneObject.Add<DialogTween>();
        (slide.InSeconds, slide.OutSeconds) = (0.25f, 0.2f);
        var game = screen.SceneObject.Add<MinigamePachinko>();
        (game.NumBalls, game.Gravity, game.DurationSeconds) = (board.NumBalls, board.Gravity, board.DurationSeconds);

        // Nothing but the board is bright.
        CanvasRect.New("Night", screen).Over().Fill(Night);
        var (half, _, top) = DropModels.Measure(board);
        var place = CanvasRect.New("Place", screen).Sized(0, 0).At(Align.Center, 0, (-top * DropModels.Unit * Scale * Sin / 2) - 96);
        AddShadow(place, half, top);
        var field = new SceneObject("Field", place.SceneObject).Transform;
        (field.LocalEulerAngles, field.LocalScale, field.LocalPosition) = (new Vector3(-Above, 0, 0), new Vector3(Scale), new Vector3(0, 0, Behind));
        AddArena(game, field, board, look);
        AddPieces(field, board, look);
        AddPlayer(game, field, board, look);
        AddBumpers(game);
        AddFlyoffs(game, place);
        AddResults(game, place);
        AddZones(place, board);
        AddRules(game, screen, board, look);
        var right = screen.Column(16, Align.Right);
        Place(right, Align.Right, Align.BottomRight);
        AddBalls(game, right, board, look);
        AddWinnings(game, right);
        AddHints(screen);
        screen.RoundFace(Icons.Close, ButtonLook.Plain, 88).At(Align.TopRight, Theme.Margin, Theme.Margin).Calls(nameof(MinigamePachinko.Close)).ShownWhen(nameof(MinigamePachinko.CanClose));
        Time(game);
        return screen.SceneObject;
    }

    private static float Sin => MathF.Sin(Above * MathF.PI / 180);

    /// <summary>Where a point of the board is seen, from the place of its nearest edge.</summary>
    private static Vector2 OnCanvas(float x, float y, float height = 0)
    {
        var (sin, cos) = MathF.SinCos(Above * MathF.PI / 180);
        return new Vector2(x, (y * sin) + (height * DropModels.Unit * cos)) * Scale;
    }

    private static void AddShadow(CanvasRect place, float half, float top)
    {
        var height = top * DropModels.Unit * Scale * Sin;
        var shadow = CanvasRect.New("Shadow", place).Sized((half + 0.3f) * 2 * DropModels.Unit * Scale, height).At(Align.Center, 0, height / 2).SceneObject.Add<Box>();
        (shadow.IsHollow, shadow.Radius, shadow.ShadowColor, shadow.ShadowOffset, shadow.ShadowSoftness, shadow.TakesInput) = (true, 60, Color.Rgb(0x0E2536, 0.75f), new(0, -50), 90, false);
    }

    private static void AddArena(MinigamePachinko game, Transform field, PachinkoBoard board, DropLook look)
    {
        Model(field, "Ground", DropModels.Ground(board, look));
        var crowd = new SceneObject("Crowd", field.SceneObject);
        var clip = new AnimationClip("cheer")
            .Animate("Odd", AnimatedValue.Y, Hops(0))
            .Animate("Even", AnimatedValue.Y, Hops(0.14f));
        var moves = new AnimationController("Crowd").Trigger("cheer");
        moves.State("sit", new AnimationClip("sit"));
        moves.State("cheer", clip);
        moves.Go("sit", "cheer").If("cheer");
        moves.Go("cheer", "sit").AtEnd();
        game.Crowd = crowd.Add<Animator>();
        game.Crowd.Controller = moves;
        Model(crowd.Transform, "Odd", DropModels.Crowd(board, look, 0));
        Model(crowd.Transform, "Even", DropModels.Crowd(board, look, 1));

        static Curve Hops(float delay)
        {
            const int Count = 5;
            var points = new List<(float, float)> { (0, 0) };
            for (var i = 0; i < Count; i++)
            {
                var begin = delay + (i * 0.28f) + 0.001f;
                points.AddRange([(begin, 0), (begin + 0.13f, 16), (begin + 0.26f, 0)]);
            }

            return Curve.Through([.. points]);
        }
    }

    private static void AddPieces(Transform field, PachinkoBoard board, DropLook look)
    {
        foreach (var plane in board.Planes)
        {
            new SceneObject("Wall", field.SceneObject).Add<MinigameCollisionPlane>().Shape = plane;
        }

        foreach (var rail in board.Rails)
        {
            new SceneObject("Post", field.SceneObject).Add<MinigameCollisionCapsule>().Shape = rail;
        }

        var meshes = board.Pegs.Select(static peg => peg.Radius).Distinct().ToDictionary(static r => r, r => DropModels.Peg(look, r));
        foreach (var peg in board.Pegs)
        {
            var isBumper = peg.Currency != PlayerBlob.Inventory_Rep_ID;
            var piece = new SceneObject(isBumper ? "Bumper" : "Peg", field.SceneObject);
            piece.Transform.LocalPosition = new Vector3(peg.Position.X, 0, peg.Position.Y);
            if (isBumper)
            {
                var bumper = piece.Add<MinigamePachinkoBumper>();
                (bumper.Shape, bumper.Type) = (peg, KindOf(peg));
            }
            else
            {
                Model(piece.Transform, "Model", meshes[peg.Radius]);
                MakePeg(piece, peg, peg.Radius, "DropPeg");
            }
        }
    }

    private static MinigamePachinkoBumper.BumperType KindOf(BoardPeg peg) => peg.Currency switch
    {
        DropBoards.FirstPrize => MinigamePachinkoBumper.BumperType.A,
        DropBoards.SecondPrize => MinigamePachinkoBumper.BumperType.B,
        _ => throw new InvalidDataException($"No bumper pays {peg.Currency}."),
    };

    private static MinigameCollisionSphere MakePeg(SceneObject piece, BoardPeg shape, float radius, string sound)
    {
        var peg = piece.Add<MinigameCollisionSphere>();
        (peg.Shape, peg.SoundId, peg.ShakeDurationSeconds, peg.ShakeScale) = (shape, sound, 0.45f, 1.25f);
        var light = Model(piece.Transform, "Light", DropModels.Halo(Math.Max(radius, 12)));
        light.SceneObject.Active = false;
        light.SharedMaterial = Light;
        light.Transform.LocalPosition = new Vector3(0, 2, 0);
        peg.Light = light;
        return peg;
    }

    private static void AddPlayer(MinigamePachinko game, Transform field, PachinkoBoard board, DropLook look)
    {
        var player = new SceneObject("Player", field.SceneObject);
        player.Transform.LocalPosition = new Vector3(0, 0, board.DropHeight + 24);
        var figure = People.Build(look.Player, Paint);
        figure.Transform.SetParent(player.Transform, keepWorldPose: false);
        (figure.Transform.LocalScale, figure.Transform.LocalEulerAngles) = (new Vector3(DropModels.Unit * 1.6f), new Vector3(0, 180, 0));

        // Leaning back, the face is seen from above too.
        player.Transform.LocalEulerAngles = new Vector3(36, 0, 0);
        game.Player = player.Transform;
        game.Keeper = figure.Get<Animator>() ?? figure.Add<Animator>();
        game.Keeper.Controller = People.Movements;

        var ball = new SceneObject("Ball", field.SceneObject);
        ball.Transform.LocalPosition = new Vector3(0, board.BallRadius, board.DropHeight);
        game.Ball = ball.Add<MinigameBall>();
        (game.Ball.Radius, game.Ball.Bounce, game.Ball.Friction, game.Ball.DropHeight) = (board.BallRadius, board.BallBounce, board.BallFriction, board.DropHeight);
        var trail = new SceneObject("Trail", ball).Add<TrailRenderer>();
        trail.Transform.LocalScale = new Vector3(1 / Scale);
        (trail.Lifetime, trail.Step, trail.StartWidth, trail.EndWidth) = (0.35f, 14, board.BallRadius * 1.3f * Scale, 4);
        (trail.StartColor, trail.EndColor) = (Color.White.WithAlpha(0.34f), Color.White.WithAlpha(0));
        game.Ball.Trail = trail;
        var shade = Model(ball.Transform, "Shade", DropModels.Spot);
        (shade.SharedMaterial, shade.Transform.LocalScale) = (Shade, new Vector3(board.BallRadius * 2.3f));
        shade.Transform.LocalPosition = new Vector3(3, 1.5f - board.BallRadius, -4);
        game.Ball.Model = Model(ball.Transform, "Model", DropModels.Ball(look, board.BallRadius)).Transform;
    }

    private static void AddZones(CanvasRect place, PachinkoBoard board)
    {
        var best = board.Zones.Max(static zone => zone.StartMultiplier);
        foreach (var shape in board.Zones)
        {
            var isBest = shape.StartMultiplier == best;
            var middle = OnCanvas(shape.Position.X, -DropModels.SignDepth / 2 * DropModels.Unit, DropModels.SignHeight);
            var width = DropModels.WidthOf(board, shape) * DropModels.Unit * Scale;
            var zone = CanvasRect.New(shape.Id, place).Sized(width, 110).At(Align.Center, middle.X, middle.Y);
            var view = zone.SceneObject.Add<MinigameTriggerCylinder>();
            view.Shape = shape;
            var shine = CanvasRect.New("Shine", zone).Over(new Edges(2)).SceneObject.Add<Box>();
            (shine.Color, shine.Radius, shine.ShadowColor, shine.ShadowSoftness, shine.TakesInput) = (Color.Rgb(0xFFF0A0, 0.5f), 20, Color.Rgb(0xFFF3B0, 0.9f), 50, false);
            shine.ShownWhen(nameof(MinigameTriggerCylinder.GetState), MinigameTriggerCylinder.State.ON);
            view.Label = CanvasRect.New("Label", zone).Over();

            // On its way to what it multiplies it has a ground of its own.
            var badge = CanvasRect.New("Badge", view.Label).Sized(150, 92).At(Align.Center);
            badge.Plate(isBest ? Theme.Coin : Theme.Accent, 46).TakesInput = false;
            badge.ShownWhen(nameof(MinigameTriggerCylinder.GetState), MinigameTriggerCylinder.State.ON);
            view.Label.Line("", new TextLook(isBest ? 84 : 72, FontWeight.Bold, isBest ? Theme.Ink : Theme.CardColor), Align.Center).Over().Shows(nameof(MinigameTriggerCylinder.GetMultiplier), "×{0}");
            view.TriggerPfx = AddStars(zone);
        }
    }

    private static ParticleSystem AddStars(CanvasRect zone)
    {
        var stars = CanvasRect.New("Stars", zone).Sized(0, 0).At(Align.Center).SceneObject.Add<ParticleSystem>();
        (stars.Shape, stars.ShapeRadius, stars.StartSpeed, stars.StartLifetime, stars.StartSize) = (ParticleShape.Cone, 60, new(500, 900), new(0.6f, 1), new(26, 46));
        (stars.Gravity, stars.Spin, stars.IsInWorld) = (900, new(-200, 200), true);
        stars.SizeOverLifetime = Curve.Through((0, 0.4f), (0.2f, 1), (0.7f, 1), (1, 0));
        var star = new Icon("star") { { Theme.Coin, new Outline().Star(12, 12, 5, 11, 5) } };
        stars.Renderer.SharedMaterial = new Material(Shader.Flat, "Stars") { MainTexture = star.Texture };
        return stars;
    }

    private static void AddBumpers(MinigamePachinko game)
    {
        game.Bumpers = [.. Currencies.Points.Select(static point => Bumper(point.Id, point.Color)), Bumper(Currencies.Coin, CoinColor)];
        (game.DefaultBumperA, game.DefaultBumperB) = (game.GetBumperPrefabForCurrency(DropBoards.FirstPrize), game.GetBumperPrefabForCurrency(DropBoards.SecondPrize));
    }

    private static SceneObject Bumper(string currency, string color) => Template.Author(() =>
    {
        const float Radius = DropBoards.DrumRadius;
        var root = new SceneObject($"{currency}Bumper");
        AddDrum(root.Transform, currency, color);
        MakePeg(root, new BoardPeg(default, Radius, currency, 1, 1, 1), Radius, "DropDrum");
        return root;
    });

    private static void AddDrum(Transform place, string currency, string color)
    {
        const float Radius = DropBoards.DrumRadius;
        Model(place, "Model", DropModels.Drum(currency, Color.Rgb(Convert.ToUInt32(color, 16)), Radius));
        var sign = Model(place, "Sign", DropModels.Card);
        var icon = Pictures.All.First(picture => picture.Name == $"icon_{currency}");
        sign.SharedMaterial = new Material(Shader.Flat, $"Sign{currency}") { MainTexture = icon.Texture };
        (sign.Transform.LocalPosition, sign.Transform.LocalScale) = (new Vector3(0, (DropModels.DrumHeight * DropModels.Unit) + 1, 0), new Vector3(Radius * 1.35f));
    }

    private static void AddFlyoffs(MinigamePachinko game, CanvasRect place)
    {
        game.FlyoffAnchor = CanvasRect.New("Flyoffs", place).Sized(0, 0).At(Align.Center).SceneObject;
        game.FlyoffPrefab = Flyoff.Template;
    }

    /// <summary>A pill that goes with the ball. A zone's multiplier joins it at its right.</summary>
    private static void AddResults(MinigamePachinko game, CanvasRect place)
    {
        var node = CanvasRect.New("Result", place).Sized(0, 0).At(Align.Center);
        var pill = node.Group("Pill").AsRow(0, new Edges(8, 14, 0, 0), Align.Center).Asking(height: 76).At(Align.Center, 0, 100);
        pill.Plate(Theme.CardColor, 38).TakesInput = false;
        pill.ShownWhen(nameof(MinigamePachinko.HasWinnings));
        (game.ResultsNode, game.ResultsCanvas, game.ResultsAnchor) = (node, node.SceneObject.Add<CanvasGroup>(), pill.SceneObject);
        game.ResultsCanvas.TakesInput = false;
        game.ResultPrefab = Result.Template;
        game.LabelTargetAnchor = CanvasRect.New("Times", node).Sized(0, 0).At(Align.Center, 0, 196);
        game.PfxTarget = game.LabelTargetAnchor;
    }

    private static void AddBalls(MinigamePachinko game, CanvasRect column, PachinkoBoard board, DropLook look)
    {
        const float Size = 68;
        var plate = column.Group("Balls").AsColumn(12, new Edges(28, 28, 20, 24));
        plate.Plate(Theme.PanelColor, Theme.CardRadius).TakesInput = false;
        plate.ShownWhen(nameof(MinigamePachinko.SaysGoodbye), false);
        plate.Line("", Theme.Note).Says("Next balls").ShownWhen(nameof(MinigamePachinko.HasNextBall));
        plate.Line("", Theme.Note).Says("The last ball").ShownWhen(nameof(MinigamePachinko.HasNextBall), false);
        var row = plate.Row(0).ShownWhen(nameof(MinigamePachinko.HasNextBall));
        var mesh = DropModels.Ball(look, board.BallRadius);
        game.WaitingBalls =
        [
            .. Enumerable.Range(0, board.NumBalls - 1).Select(i =>
            {
                var stand = CanvasRect.New("Place", row).Sized(Size, Size);
                var ball = Model(CanvasRect.New("Middle", stand).Sized(0, 0).At(Align.Center), "Ball", mesh);
                (ball.Transform.LocalScale, ball.Transform.LocalEulerAngles) = (new Vector3(Size * 0.44f / board.BallRadius * DropModels.Unit), new Vector3(-20, 40 * i, 0));
                return ball.SceneObject;
            }),
        ];
    }

    /// <summary>What the things on the board do. Later they leave the city to be seen.</summary>
    private static void AddRules(MinigamePachinko game, CanvasRect screen, PachinkoBoard board, DropLook look)
    {
        const float Size = 72;
        var plate = screen.Group("Rules").AsColumn(14, new Edges(28, 24, 20, 22)).Asking(RulesWidth);
        Place(plate, Align.Left, Align.BottomLeft);
        plate.ShownWhen(nameof(MinigamePachinko.ShowsRules));
        plate.Plate(Theme.PanelColor, Theme.CardRadius).TakesInput = false;
        var plain = board.Pegs.Where(static peg => peg.Currency == PlayerBlob.Inventory_Rep_ID).Select(static peg => peg.Radius).ToArray();
        var (least, most) = (DropModels.Peg(look, plain.Min()), DropModels.Peg(look, plain.Max()));
        plate.Line("", Theme.Note).Says("What the ball wins");
        Model(AddModel("A heart", 2.1f), "Peg", least);
        Model(AddModel("A heart, and it bounces back", 25 / plain.Max()), "Cushion", most);
        (game.UseAnchor, game.UsePrefab) = (plate.Column(14).SceneObject, CollectDialog.Use.Template);
        AddRule("The net multiplies all of that").Tag("×", Theme.Coin).Color = Theme.Ink;
        AddRule("Hearts count in the neighbors' contest").Picture(Icons.Heart, 52);

        Transform AddModel(string words, float size)
        {
            var model = new SceneObject("Model", AddRule(words).SceneObject).Transform;
            (model.LocalEulerAngles, model.LocalScale, model.LocalPosition) = (new Vector3(-Above, 0, 0), new Vector3(size), new Vector3(0, -16, 0));
            return model;
        }

        CanvasRect AddRule(string words)
        {
            var row = plate.Row(16);
            var place = row.Row(0, Align.Center).Asking(Size, Size);
            row.Text("", Theme.Note with { Color = Theme.Ink }).Growing().Says(words);
            return place;
        }
    }

    private static void AddWinnings(MinigamePachinko game, CanvasRect column)
    {
        var plate = column.Group("Won").AsColumn(16, new Edges(32, 40, 24, 32));
        plate.Plate(Theme.PanelColor, Theme.CardRadius).TakesInput = false;
        plate.Line("", Theme.Note).Says("Won so far");
        (game.ScoreAnchor, game.ScorePrefab) = (plate.Column(12, Align.Left).SceneObject, Score.Template);
    }

    /// <summary>Beside the board, or below it when the screen is upright.</summary>
    private static void Place(CanvasRect plate, Align wide, Align upright)
    {
        var place = plate.SceneObject.Add<ShapedPlace>();
        (place.Wide, place.Upright, place.Margin) = (wide, upright, Theme.Margin);
    }

    private static void AddHints(CanvasRect screen)
    {
        AddHint("Tap to drop the ball").ShownWhen(nameof(MinigamePachinko.IsFirstBall));
        AddHint("Nothing won: the ball comes back").ShownWhen(nameof(MinigamePachinko.GetState), MinigamePachinko.State.NothingWon);
        AddHint("Well played! What you won waits at home").ShownWhen(nameof(MinigamePachinko.SaysGoodbye));

        // Above the crowd, as on a scoreboard.
        CanvasRect AddHint(string words)
        {
            var hint = screen.Group("Hint").AsRow(16, new Edges(40, 0), Align.Center).Asking(height: 88).At(Align.Center, 0, 644);
            hint.Plate(Theme.CardColor, 44).TakesInput = false;
            hint.Line("", Theme.Body, Align.Center).Says(words);
            return hint;
        }
    }

    private static void Time(MinigamePachinko game)
    {
        (game.ResultAnimationSeconds, game.ResultPauseSeconds, game.ResultRollupSeconds, game.ResultDurationSeconds, game.ResultOffscreenSeconds) = (0.4f, 0.2f, 0.45f, 0.6f, 0.4f);
        game.MultiplierThreshold = 3;
        game.ResultY = Curve.Through((0, 0), (0.6f, 1.1f), (1, 1));
        game.ResultNodeScaleIn = Curve.Through((0, 1), (0.5f, 1.35f), (1, 1.25f));
        game.ResultNodeScaleOut = Curve.Through((0, 1.25f), (0.2f, 1.35f), (1, 0.5f));
        game.ResultNodeAlphaOut = Curve.Through((0, 1), (0.8f, 1), (1, 0));
        game.RevealScale = Curve.Through((0, 0), (0.6f, 1.25f), (1, 1));
        (game.ReleaseSoundId, game.ReturnSoundId, game.SmallerPfxSoundId, game.BiggerPfxSoundId) = ("DropRelease", "DropReturn", "DropLanding", "DropGoal");
    }

    private static void AddScore(CanvasRect row, float size, TextLook look)
    {
        row.Picture(null, size).Shows(nameof(MinigameScore.GetSprite));
        row.Line("", look).Shows(nameof(MinigameScore.GetAmount), "{0:N0}");
    }

    private static MeshRenderer Model(Transform parent, string name, Mesh mesh)
    {
        var model = new SceneObject(name, parent.SceneObject);
        model.Transform.LocalScale = new Vector3(DropModels.Unit);
        model.Add<MeshFilter>().Mesh = mesh;
        var renderer = model.Add<MeshRenderer>();
        renderer.SharedMaterial = Paint;
        return renderer;
    }

    private static Material MakePaint()
    {
        var paint = new Material(Shader.Lit, "Game");
        paint.EnableKeyword("_VARIANT_UI");
        return paint;
    }
}
