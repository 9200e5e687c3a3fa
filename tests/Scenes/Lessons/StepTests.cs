using System.Numerics;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>Each kind of step at work in a played city, also those that no lesson of today has.</summary>
public sealed class StepTests : IDisposable
{
    private const string Finger = "HintFinger";
    private const string Fox = "critter_fox";
    private const string Meadow = "village_free_lot";

    private readonly CityFolder folder = new(PlayedCity.Hour1);
    private readonly HeadlessHost host;

    public StepTests()
    {
        host = new HeadlessHost(dataFolder: folder.Path);
        PlayedGame.Begin(() => host.Step());

        // The player knows all lessons of the game.
        FTUESystem.IsFTUEDisabled = true;
        FTUESystem.Instance.Running = true;
        host.StepUntil(static () => Lesson is null && ToDoList.Controller is null or ModalController);
        PlayedGame.CloseAll(() => host.StepSeconds(1));
        FTUESystem.IsFTUEDisabled = false;
    }

    private static FTUEController? Lesson => ToDoList.OuterController as FTUEController;

    private static GameboardCameraSystem Camera => GameboardCameraSystem.Instance;

    private static string Hero => LocalPlayerInfo.Instance.Blob.Citizens.First().Id!;

    public void Dispose()
    {
        host.Dispose();
        folder.Dispose();
    }

    /// <summary>It goes with its counterpart, or with the lesson.</summary>
    [Fact]
    public void WhatAStepLeavesBehindIsUndone()
    {
        (ProtoAction Step, ProtoAction Counterpart, Func<bool> IsThere)[] cases =
        [
            (Step<ShowArrow>(Finger, "BuildButton"), Step<HideArrow>(), static () => CountPointers() == 1),
            (Step<ShowCTA>("HintGlow", "BuildButton"), Step<HideCTA>(), static () => CountPointers() == 1),
            (Step<ShowArrows>(Finger, "BuildButton"), Step<HideArrows>(), static () => CountPointers() == 1),
            (Step<ShowGuitarPick>("FTUEMergingDescription", Meadow), Step<HideGuitarPick>(), static () => Find("GuitarPickTarget") is not null),
            (Step<ShowToast>("Critters_tap", "advisor_trade", "", "false"), Step<HideToast>(), static () => HUDTween.Showing("FTUEToaster")),
            (Step<HideHUDTween>("BuildButton"), Step<UndoHideHUDTween>(), static () => !HUDTween.Showing("BuildButton")),
            (Step<ShowLetterbox>(), Step<HideLetterbox>(), static () => HUDTween.Showing("Letterbox")),
            (Step<HideMinigamePicks>(), Step<ShowMinigamePicks>(), static () => QuestHints.BlockMinigamePicks.Value),
            (Step<SuspendTraffic>(), Step<ResumeTraffic>(), static () => QuestHints.SuspendTraffic),
            (Step<SpawnEffect>("BuildButton", "HintGlow"), Step<KillEffect>(), static () => Find("BuildButton/HintGlow") is not null),
            (Step<SetCameraZoom>("0.5", "0.1", "0.1"), Step<ResetCameraZoom>(), static () => Camera.ZoomFrozen),
            (Step<SetCameraRubberBand>(Meadow, "0", "0.5", "0.1", "0", "0"), Step<ResetCameraRubberBand>(), static () => Camera.ClampFocusPointFTUE is not null && Camera.ClampYawFTUE is not null),
            (Step<DisableInput>(), Step<EnableInput>(), static () => Lesson?.EnabledUI?.Any() == false),
            (Step<StartFocusOnHero>(Hero, "0.2", "0.1"), Step<StopFocusOnHero>(), static () => Lesson?.EnabledUI?.Any() == true),
            (Step<StartFocusOnCritter>(Fox, "0.2"), Step<StopFocusOnCritter>(), static () => Lesson?.EnabledUI?.Any() == true),
        ];
        Begin(Step<SpawnCritter>(Fox, Meadow));
        host.StepSeconds(1);
        foreach (var (step, counterpart, isThere) in cases)
        {
            Assert.False(isThere(), $"{step.actionType} is there before its lesson.");
            Begin(step, Gate(1), counterpart, Gate(2));
            host.StepSeconds(1);
            Assert.True(isThere(), step.actionType);
            Open(1);
            Assert.False(isThere(), counterpart.actionType);
            Open(2);

            Begin(step, Gate(1));
            host.StepSeconds(1);
            Assert.True(isThere(), $"{step.actionType}, again");
            Open(1);
            Assert.False(isThere(), $"The end of a lesson with {step.actionType}");
            Assert.Null(Lesson);
        }
    }

    /// <summary>Only he can be touched, so he must stay in sight, and near enough to be known.</summary>
    [Fact]
    public void TheCameraComesToAHeroAndBackToHim()
    {
        host.StepUntil(static () => ModelRoot.Instance.CitySim.FindCitizen(Hero) is not null);
        var start = ModelRoot.Instance.CitySim.FindCitizen(Hero)!.Transform.Position;
        Camera.SetCameraFocus(new Vector2(start.X, start.Z));
        Camera.Zoom.Value = 0;
        Begin(Step<StartFocusOnHero>(Hero, "0.2", "0.1"), Gate(1));
        host.StepSeconds(1.5);
        Assert.InRange(Camera.Zoom.Value + Camera.ExtraZoom.Value, CameraMoves.ZoomToAim, 1);
        Camera.LookAtMe(Camera.FocusPoint.Value + new Vector2(9, 0), 0.2f);
        host.StepSeconds(1);
        var place = ModelRoot.Instance.CitySim.FindCitizen(Hero)!.Transform.Position;
        Assert.InRange(Vector2.Distance(Camera.FocusPoint.Value, new Vector2(place.X, place.Z)), 0, 3);
        Open(1);
    }

    /// <summary>Who turns away from it afterwards has seen it, unless he has it below the words.</summary>
    [Fact]
    public void WhatTheAdvisorSpeaksOfLiesBesideTheWords()
    {
        var home = new TileCoordinates(GameboardModel.Instance.GetTilesById("BuildingHomeBasic_1")!.First());
        Camera.SetCameraFocus(new Vector2(home.x - 5, home.y - 5));
        host.Step(2);
        Assert.False(CameraMoves.IsInSight(home));
        Begin(Step<ShowToast>("Initial6_points", "advisor_trade", "", "false", "BuildingHomeBasic_1"), Gate(1));
        host.StepSeconds(3);
        Assert.True(CameraMoves.IsInSight(home));

        Camera.SetCameraFocus(new Vector2(home.x + 14, home.y - 14));
        host.StepSeconds(3);
        Assert.False(CameraMoves.IsInSight(home));

        var place = new Vector3(home.x + 0.5f, 0, home.y + 0.5f);
        var ahead = Vector3.Normalize(UIContext.Instance.CityCamera!.Transform.Forward with { Y = 0 });
        for (var way = 0; !AdvisorToast.Covers(place); way++)
        {
            Assert.InRange(way, 0, 20);
            Camera.SetCameraFocus(new Vector2(place.X, place.Z) - (way * new Vector2(ahead.X, ahead.Z)));
            host.Step(2);
        }

        host.StepSeconds(3);
        Assert.True(CameraMoves.IsInSight(home));
        Open(1);
    }

    [Fact]
    public void ATouchBringsWordsAndAnotherTakesThemAway()
    {
        Begin(Step<StartShowToastOnPointerDown>("Critters_tap", "advisor_trade", ""), Gate(1), Step<StartCloseToastOnPointerDown>(), Gate(2));
        foreach (var (gate, isShown) in ((int, bool)[])[(1, true), (2, false)])
        {
            host.StepSeconds(1);
            Assert.Equal(!isShown, HUDTween.Showing("FTUEToaster"));
            host.Player.Tap(new Vector2(Screen.Width, Screen.Height) / 2);
            host.StepSeconds(1);
            Assert.Equal(isShown, HUDTween.Showing("FTUEToaster"));
            Open(gate);
        }
    }

    [Fact]
    public void AStepWaitsForWhatItNames()
    {
        // Also without a hand that shows it.
        var home = GameboardModel.Instance.FindMergeableBuildings(long.MaxValue).First();
        var alike = GameboardModel.Instance.GetTilesById(GameboardModel.Instance.Get(home)!.Id!)!.Take(2).ToArray();
        string[] pair = [.. alike.Select(static i => new TileCoordinates(i)).Select(static t => Add(new ProtoNamedCoordinate { id = $"home {t}", TileCoordinate = new() { X = t.x, Z = t.y } }))];
        (ProtoAction Step, Action Before, Action Then)[] cases =
        [
            (Step<WaitForIdle>(), MergeTwoHintController.Show, CloseScreen),
            (Step<WaitForCalm>("0.3"), MergeTwoHintController.Show, CloseScreen),
            (Step<WaitForState>(nameof(MergeTwoHintController)), Nothing, MergeTwoHintController.Show),
            (Step<WaitForDurationSeconds>("1.5"), Nothing, () => host.StepSeconds(1)),
            (Step<WaitForAnyTouch>(), Nothing, () => host.Player.Tap(new Vector2(Screen.Width, Screen.Height) / 2)),
            (Step<WaitForLocator>("Signpost", "60"), Nothing, static () => _ = new SceneObject("Signpost(Clone)")),
            (Step<WaitForLocator>("Nowhere", "1.5"), Nothing, () => host.StepSeconds(1)),
            (Step<WaitForHUDTween>("BuildButton"), static () => HUDTween.Hide("BuildButton"), static () => HUDTween.Show("BuildButton")),
            (Step<WaitForEP>("EPYellow"), Nothing, static () => GameboardModel.Instance.GetWalletCurrency("EPYellow").IncrementFreeAmount(1, null, ignoreMax: false)),
            (Step<WaitForCritterTapped>(Fox), static () => GameboardModel.Instance.CritterSystem.RaiseCritterTapped("critter_hare"), static () => GameboardModel.Instance.CritterSystem.RaiseCritterTapped(Fox)),
            (Step<LimitInteraction>("BuildButton"), Nothing, () => host.Player.Tap(Find("BuildButton")!)),
            (Step<WaitForTap>("BuildButton", "60"), Nothing, () => host.Player.Tap(Find("BuildButton")!)),
            (Step<WaitForTileMerge>("NoTemplate", pair[0], pair[1]), Nothing, () => BuildModeModel.Instance.Merge(alike[0], alike[1], alike, null)),
        ];
        foreach (var (step, before, then) in cases)
        {
            before();
            Begin(step);
            host.StepSeconds(0.7);
            Assert.True(Lesson is not null, $"{step.actionType} doesn't wait.");
            then();
            host.StepSeconds(0.7);
            Assert.True(Lesson is null, $"{step.actionType} waits on.");
            CloseScreen();
        }
    }

    [Fact]
    public void AStepDoesItsPartAtOnce()
    {
        var board = GameboardModel.Instance;
        var office = new TileCoordinates(board.GetTilesById("BuildingPostOffice_1")!.First());
        Add(new ProtoNamedCoordinate { id = "office", TileCoordinate = new() { X = office.x, Z = office.y } });
        Add(new ProtoNamedCoordinate { id = "home", TileCoordinate = new() { X = -8, Z = 0 } });
        string[] homes = [.. board.Buildings.Select(static i => new TileCoordinates(i)).OrderBy(t => (t - office).sqrMagnitude).Skip(1).Take(4).Select(static t => Add(new ProtoNamedCoordinate { id = $"building {t}", TileCoordinate = new() { X = t.x, Z = t.y } }))];
        var list = UIContext.Instance.HUDRoot!.Transform.Scroll(200, 200);
        var rows = Enumerable.Range(0, 20).Select(i => CanvasRect.New($"Row{i}", list.Content!).Asking(200, 100)).ToArray();
        var sounds = SoundSystem.Instance!.GetSoundGroup(ProtoSoundGroup.fx)!;
        LocalPlayerInfo.Instance.Blob.Citizens.First().NeglectPoints = 0;
        (ProtoAction[] Steps, Func<bool> IsDone)[] cases =
        [
            ([Step<FocusOnTile>("office", "0")], () => Vector2.Distance(Camera.FocusPoint.Value, new(office.x, office.y)) < 0.1f),
            ([Step<FocusOnTile>("home", "0.3")], static () => Vector2.Distance(Camera.FocusPoint.Value, new(-8, 0)) < 0.1f),
            ([Step<SpawnCritter>(Fox, "office")], () => board.Empty.Contains(board.CritterSystem.View!.GetWildernessCritter(Fox)!.Transform.ToTileCoordinates())),

            // A car that finds no free way for ten seconds does its errand unseen.
            ([.. Enumerable.Range(0, 5).Select(i => Step<ForceSpecialVehicle>([$"{i * 10}", "office", .. homes]))], static () => Engine.Scenes.FindComponents<CarViewModel>().Any(static c => c.Model is Car { Data.id: "CarMail" })),
            ([Step<CallCars>()], static () => Engine.Scenes.FindComponents<CarViewModel>().Any(static c => c.CanTap)),
            ([Step<WaitForBuilding>("BuildingPostOffice_1", "60")], static () => true),
            ([Step<UnlockFeature>("visits")], static () => FeatureMonitoringSystem.Instance.IsFeatureUnlocked(ProtoFeature.Visits)),
            ([Step<ScrollToElement>("Row9", "0.2")], () => MathF.Abs(rows[9].Position.Y - ((CanvasRect)list.Content!.Parent!).Position.Y) < 1),
            ([Step<PlaySoundAction>("Fireworks01", "0")], () => sounds.GetSoundInstanceCount("Fireworks01") == 1),
            ([Step<StopSoundAction>("Fireworks01", "0")], () => sounds.GetSoundInstanceCount("Fireworks01") == 0),
            ([Step<QueueSoundAction>("Fireworks01", "BuildConfirm")], () => sounds.GetSoundInstanceCount("Fireworks01") == 1),
            ([Step<ShowMerge2Hint>()], static () => ToDoList.Controller is MergeTwoHintController),
            ([Step<ShowMerge5Hint>()], static () => ToDoList.Controller is MergeFiveHintController),
            ([Step<ShowSetCityName>()], static () => ToDoList.Controller is NameSetDialogController),
            ([Step<ShowCityScoreThreshold>("Critters_tap", "1000", "Balloons_open", "", "Thanks_gift")], static () => (ToDoList.Controller as CityScoreThresholdController)?.GetContents.SequenceEqual(["Balloons_open", "Thanks_gift"]) == true),
            ([Step<UAFTUEComplete>(), Step<StatTrackMilestone>("far", "5"), Step<CloseStoreDialog>(), Step<ShowBattlePassIntro>(), new() { actionType = "waitforidle" }], static () => true),
            ([Step<PlaceFromStorage>("BuildingHomeBasic_1", Finger, "BuildButton", "StorageCell_01", "HintDragOut", "HintDrag", "HintTileArrow", "HintGlow", "nowhere")], static () => true),
            ([Step<TestLocatorOrSkip>("Nowhere"), Gate(1)], static () => true),
            ([Step<TestLootpackOrSkip>("pack_daily"), Gate(1)], static () => true),
            ([Step<TestHeroOrSkip>(Hero), Gate(1)], static () => true),
        ];
        foreach (var (steps, isDone) in cases)
        {
            var begin = host.Now;
            Begin(steps);
            host.StepSeconds(1);

            // A car waits until its way is free.
            host.StepUntil(() => isDone() || host.Now > begin.AddMinutes(1));
            Assert.True(isDone(), steps[0].actionType);
            Assert.True(Lesson is null, $"{steps[0].actionType} goes on.");
            CloseScreen();
        }
    }

    [Fact]
    public void AStepClosesTheScreenThatItNames()
    {
        (Action Open, ProtoAction Step)[] cases =
        [
            (() => host.Player.Tap(Find("BuildButton")!), Step<CloseStorageDialog>()),
            (static () => EnhancementDialogController.Show(ModelRoot.Instance.ProtoDB.EnumerateDataByType<ProtoProjectSchedule>().First()), Step<CloseEnhancementDialog>()),
        ];
        foreach (var (open, step) in cases)
        {
            open();
            host.StepSeconds(1);
            Assert.NotNull(ToDoList.Controller);
            Begin(step);
            host.StepSeconds(1);
            Assert.True(ToDoList.Controller is null, step.actionType);
        }
    }

    [Fact]
    public void HoweverALessonEndsThePlayerIsFree()
    {
        Add(new ProtoActionSequenceMacro { id = "Stillness", actions = [Step<SuspendTraffic>(), Step<DisableInput>(), new() { actionType = nameof(ShowSetCityName), skip = true }] });
        Action[] ends = [static () => FTUESystem.Instance.SkipActiveFTUE(), static () => FTUESystem.IsFTUEDisabled = true, static () => FTUESystem.Instance.Running = false];
        foreach (var end in ends)
        {
            Begin(new ProtoAction { actionType = "Stillness" }, Gate(1));
            host.StepSeconds(1);
            Assert.Equal((true, SuspendState.Suspended), (QuestHints.SuspendTraffic, ModelRoot.Instance.TransactionProcessor.GetSuspendStateWithoutWaiting()));
            end();
            host.StepSeconds(1);
            Assert.Null(Lesson);
            Assert.Null(ToDoList.Controller);
            Assert.Equal((false, SuspendState.NotSuspended), (QuestHints.SuspendTraffic, ModelRoot.Instance.TransactionProcessor.GetSuspendStateWithoutWaiting()));
            (FTUESystem.IsFTUEDisabled, FTUESystem.Instance.Running) = (false, true);
        }
    }

    /// <summary>He has pressed it, and it is about to come off the ground.</summary>
    [Fact]
    public void NoLessonTakesABuildingOutOfTheHand()
    {
        var home = new TileCoordinates(GameboardModel.Instance.FindMergeableBuildings(long.MaxValue).First());
        Camera.SetCameraFocus(new Vector2(home.x, home.y));
        host.StepSeconds(0.5);
        host.Player.Press(Eyes.At(home));
        Begin(Gate(1));
        host.StepSeconds(1);
        Assert.Equal((true, true), (Lesson is null, MergeHandleViewModel.activeHandle is not null));
        host.Player.Lift();
        host.StepSeconds(0.1);
        Assert.NotNull(Lesson);
        Open(1);
    }

    /// <summary>It looks so, the advisor says again what comes first, and only who insists is asked whether to leave.</summary>
    [Fact]
    public void WhatHasToWaitSaysSo()
    {
        var roads = Find("RoadButton")!.Get<CanvasGroup>()!;
        Begin(Step<ShowToast>("Initial3_build", "advisor_trade", "", "false"), Step<LimitInteraction>("BuildButton"));
        host.StepSeconds(2);
        Assert.True(roads.Alpha < 1);
        host.Player.Tap(Find("RoadButton")!);
        host.StepSeconds(0.2);
        Assert.True(UIContext.Instance.AdvisorPopPanel!.Transform.LocalScale.X > 1);
        Assert.Null(ToDoList.Controller);

        // He may look around meanwhile, but takes nothing up.
        var home = new TileCoordinates(GameboardModel.Instance.FindMergeableBuildings(long.MaxValue).First());
        var focus = Camera.FocusPoint.Value;
        host.Player.Drag(new Vector2(500, 300), new Vector2(700, 300));
        Assert.NotEqual(focus, Camera.FocusPoint.Value);
        Assert.False(QuestHints.Allows(home));
        host.StepSeconds(5);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(0.5);
        Assert.NotNull(Lesson);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(0.5);
        Assert.IsType<ExitGameController>(ToDoList.OuterController);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(0.5);
        host.Player.Tap(Find("BuildButton")!);
        host.StepSeconds(1);
        Assert.Null(Lesson);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(2);
        Assert.Equal(1, roads.Alpha);
    }

    [Fact]
    public void APlayerWhoIgnoresALessonIsLetGo()
    {
        ProtoAction[][] lessons =
        [
            [Step<LimitInteraction>("BuildButton")],
            [Step<StartFocusOnHero>(Hero, "0.2", "0.1"), Step<WaitForState>(nameof(CitizenInspectController), "20"), Step<StopFocusOnHero>()],
        ];
        foreach (var steps in lessons)
        {
            Begin(steps);
            host.StepSeconds(10);
            Assert.NotEmpty(Lesson!.EnabledUI!);
            host.StepSeconds(15);
            Assert.Null(Lesson);
        }
    }

    /// <summary>The lesson came while he was on his way to the button.</summary>
    [Fact]
    public void WhatThePlayerWasAboutToOpenOpens()
    {
        Begin(Step<StartFocusOnHero>(Hero, "0.2", "0.1"), Gate(1));
        host.StepSeconds(0.3);
        host.Player.Tap(Find("BuildButton")!);
        host.StepSeconds(1);
        Assert.NotNull(ToDoList.Controller);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.NotEmpty(Lesson!.EnabledUI!);
        Open(1);
    }

    [Fact]
    public void AScreenThatComesOverALessonCanBeAnswered()
    {
        foreach (var step in (ProtoAction[])[Step<LimitInteraction>("BuildButton"), Step<StartFocusOnHero>(Hero, "0.2", "0.1")])
        {
            Begin(step, Gate(1));
            host.StepSeconds(1);
            MergeTwoHintController.Show();
            host.StepSeconds(1);
            host.Player.Tap(Engine.Scenes.FindComponents<DialogTween>().Last().SceneObject.GetAllBelow<BasicButton>()[^1].SceneObject);
            host.StepSeconds(1);
            Assert.Null(ToDoList.Controller);
            Assert.NotEmpty(Lesson!.EnabledUI!);
            FTUESystem.Instance.SkipActiveFTUE();
            host.StepSeconds(1);
        }

        // It takes no input until the film is over.
        Begin(Step<DisableInput>(), Step<WaitForDurationSeconds>("2"), Step<EnableInput>(), Gate(1));
        MergeTwoHintController.Show();
        host.StepSeconds(3);
        Assert.Null(Lesson!.EnabledUI);
        Open(1);
        CloseScreen();
    }

    [Fact]
    public void WhatFailsLocksNobodyOut()
    {
        // This is the template of no pin.
        Begin(Step<SuspendTraffic>(), Step<ShowGuitarPick>(Finger, Meadow), Gate(1));
        host.StepSeconds(1);
        Open(1);
        Assert.Null(Lesson);

        // The server has never heard of this lesson, and takes back that it was learned.
        var unknown = new ProtoFTUE { id = "unknown", startState = ProtoFTUE.kStartState_Any, actions = [Step<DisableInput>()] };
        Add(unknown);
        FTUEController.Show(unknown);
        host.StepSeconds(10);
        Assert.Null(Lesson);
        Assert.Equal((false, SuspendState.NotSuspended), (QuestHints.SuspendTraffic, ModelRoot.Instance.TransactionProcessor.GetSuspendStateWithoutWaiting()));
    }

    [Fact]
    public void ALessonBeginsWhenItsTimeHasCome()
    {
        var blob = LocalPlayerInfo.Instance.Blob;
        var score = blob.CityScore.Value;
        var board = GameboardModel.Instance;
        (ProtoFTUE Lesson, string Reason, Action Come)[] cases =
        [
            (new() { startState = nameof(MergeTwoHintController) }, "Waiting on MergeTwoHintController state", MergeTwoHintController.Show),
            (new() { startLevel = score + 50 }, $"Waiting on Level {score + 50}", () => blob.ExtraCityScore.Value += 60),
            (new() { spawnsFrom = "school" }, "Waiting on school to complete", () => blob.CompletedFTUEs.Add("school")),
            (new() { feature = ProtoFeature.UnlockEPWhite }, "Waiting on UnlockEPWhite feature", () => blob.CompletedFTUEs.Add("journey")),
            (new() { building = "BuildingHomeBasic_9" }, "Waiting on placing BuildingHomeBasic_9", () => board.City.Value!.TileDict[board.Empty.First(board.Land.IsUnlocked).index] = new TileData("BuildingHomeBasic_9", 1)),
        ];
        Add(new ProtoFTUE { id = "journey", RewardGrants = [new() { GrantType = ProtoGrantItemType.Feature, Id = nameof(ProtoFeature.UnlockEPWhite) }] });
        foreach (var (lesson, reason, come) in cases)
        {
            (lesson.id, lesson.actions) = (reason, [Gate(1)]);
            lesson.startState ??= ProtoFTUE.kStartState_Any;
            FTUESystem.Instance.TryStart(lesson);
            Assert.Equal((null, reason), (Lesson, FTUESystem.Instance.GetBucketReason(lesson)));
            come();
            host.StepUntil(() => Lesson?.Data == lesson);
            Open(1);
            CloseScreen();
        }
    }

    /// <summary>Then it neither speaks nor points, and goes on when he is back.</summary>
    [Fact]
    public void ALessonStepsAsideForAScreenThatThePlayerOpens()
    {
        Begin(Step<ShowToast>("Critters_tap", "advisor_trade", "", "false"), Step<ShowArrow>(Finger, "BuildButton"), Gate(1));
        host.StepSeconds(1);
        Assert.True(IsShown());
        MergeTwoHintController.Show();
        host.StepSeconds(1);
        Assert.False(IsShown());
        CloseScreen();
        Assert.True(IsShown());

        static bool IsShown() => Engine.Scenes.FindComponents<LessonPointer>().Single().Transform.LocalScale != Vector3.Zero
            && UIContext.Instance.AdvisorPopPanel!.Get<CanvasGroup>()!.Alpha == 1;
    }

    /// <summary>For half a minute. Then the lesson comes between two things that he does, as one that never came would be a trap.</summary>
    [Fact]
    public void WhoIsBusyIsInvitedToNothing()
    {
        Begin(Step<WaitForCalm>("8"), Gate(1));
        for (var i = 0; i < 9; i++)
        {
            host.Player.Tap(new Vector2(5, 5));
            host.StepSeconds(3);
            Assert.Equal(nameof(WaitForCalm), Lesson!.CurrentStep!.actionType);
        }

        host.StepSeconds(4);
        Assert.Equal(nameof(WaitForLocator), Lesson!.CurrentStep!.actionType);
        Open(1);

        // The mouse is on its way to something.
        Begin(Step<WaitForCalm>("1"), Gate(1));
        for (var i = 0; i < 15; i++)
        {
            host.Player.Scroll(new Vector2(300 + (20 * i), 300), 0);
            host.StepSeconds(0.2);
        }

        Assert.Equal(nameof(WaitForCalm), Lesson!.CurrentStep!.actionType);

        // It has arrived, and trembles.
        for (var i = 0; i < 10; i++)
        {
            host.Player.Scroll(new Vector2(580 + (i % 2), 300), 0);
            host.StepSeconds(0.2);
        }

        Assert.Equal(nameof(WaitForLocator), Lesson!.CurrentStep!.actionType);
        Open(1);
    }

    /// <summary>Also between two of its sentences.</summary>
    [Fact]
    public void NoMessageCoversWhatALessonSays()
    {
        host.StepSeconds(3);
        Begin(Step<ShowToast>("Critters_tap", "advisor_trade", "", "false"), Gate(1), Step<ShowToast>("Balloons_open", "advisor_trade", "", "false"), Gate(2));
        host.StepSeconds(1);
        GenericForcedDialogController.Show(null, "ForcedDialog_SubdivisionReady_Title", "ForcedDialog_SubdivisionReady_Desc");
        foreach (var gate in (int[])[1, 2])
        {
            host.StepSeconds(5);
            Assert.Null(ToDoList.Controller);
            Open(gate);
        }

        host.StepSeconds(1);
        Assert.IsType<GenericForcedDialogController>(ToDoList.Controller);
    }

    [Fact]
    public void WhatALessonPointsAtComesBackIntoView()
    {
        var home = new TileCoordinates(GameboardModel.Instance.GetTilesById("BuildingHomeBasic_1")!.First());
        new SceneObject("Thing").Transform.Position = new Vector3(home.x + 0.5f, 0, home.y + 0.5f);
        Begin(Step<ShowArrow>(Finger, "Thing"), Gate(1));
        LookAway();
        Assert.True(CameraMoves.IsInSight(home));
        Assert.NotEqual(Vector3.Zero, Engine.Scenes.FindComponents<LessonPointer>().Single().Transform.LocalScale);
        Open(1);

        // Also while a building waits for the player's word.
        BuildModeModel.Instance.StoreBuilding(home.index, null);
        host.StepSeconds(1);
        Add(new ProtoNamedCoordinate { id = "free", TileCoordinate = new() { X = home.x, Z = home.y } });
        Begin(Step<PlaceFromStorage>("BuildingHomeBasic_1", Finger, "BuildButton", "StorageCell_01", "HintDragOut", "HintDrag", "HintTileArrow", "HintGlow", "free"));
        MergeController.ShowStorage();
        host.StepSeconds(3);
        host.Player.Tap(Find("StorageCell_01")!);
        host.StepSeconds(2);
        Assert.NotNull(MergeHandleViewModel.activeHandle);
        LookAway();
        Assert.True(CameraMoves.IsInSight(home));

        // It was offered in its place. Carried elsewhere, it is shown the way back.
        host.Player.Drag(Eyes.At(home), Eyes.At(home + new TileCoordinates(2, 2)));
        host.StepSeconds(1);
        Assert.NotEqual(home, MergeHandleViewModel.activeHandle.TargetCoord);
        host.StepUntil(() => Vector2.Distance(HeadlessInput.Find(Engine.Scenes.FindComponents<QuestHint>().Single().Cursor!), Eyes.At(home)) < 30, 300);

        void LookAway()
        {
            host.StepSeconds(0.5);
            Camera.SetCameraFocus(new Vector2(home.x + 14, home.y - 14));
            host.Step(2);
            Assert.False(CameraMoves.IsInSight(home));
            host.StepSeconds(4);
        }
    }

    private static void Nothing() { }

    private static string Add(ProtoData record)
    {
        ((ProtoDatabase)ModelRoot.Instance.ProtoDB).Data[record.id] = record;
        return record.id;
    }

    private static int CountPointers() => Engine.Scenes.FindComponents<LessonPointer>().Count();

    private static SceneObject? Find(string name) => GameHelper.FindObjectByName(name);

    private static ProtoAction Step<T>(params string[] arguments)
        where T : ProtoActionController => new() { actionType = typeof(T).Name, args = arguments };

    /// <summary>The lesson waits here until the test lets it go on.</summary>
    private static ProtoAction Gate(int number) => Step<WaitForLocator>($"Gate{number}", "600");

    private static void Begin(params ProtoAction[] steps) =>
        FTUEController.Show(new ProtoFTUE { id = "lesson", startState = ProtoFTUE.kStartState_Any, actions = steps });

    private void Open(int number)
    {
        var gate = new SceneObject($"Gate{number}");
        host.StepSeconds(1);
        gate.DestroyNow();
    }

    private void CloseScreen()
    {
        (ToDoList.Controller as ModalController)?.Exit();
        host.StepSeconds(1);
    }
}
