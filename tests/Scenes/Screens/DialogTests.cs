using System.Numerics;
using Spirefold.Authoring.Screens;
using Spirefold.Engine;

namespace Spirefold.Scenes;

/// <summary>How dialogs answer a player.</summary>
public sealed class DialogTests : IDisposable
{
    private readonly HeadlessHost host = new();

    public DialogTests() => PlayedGame.Begin(() => host.Step());

    public void Dispose() => host.Dispose();

    [Fact]
    public void WhatComesByItselfWaitsForTheHandAndOldNewsStaysAway()
    {
        // Over the woods.
        var place = new Vector2(Screen.Width / 2, Screen.Height * 0.9f);
        host.Player.Press(place);
        Discover("BuildingShop_5");
        host.StepSeconds(4);
        Assert.Null(PlayedGame.Top);
        SettingsDialogController.Show();
        Assert.IsType<SettingsDialogController>(PlayedGame.Top);
        ((ModalController)PlayedGame.Top).Close();
        host.StepSeconds(1);

        host.Player.Lift();
        host.StepSeconds(1.8);
        Assert.Null(PlayedGame.Top);

        // He reaches for the next thing: the mouse only moves.
        for (var i = 0; i < 30; i++)
        {
            host.Player.Scroll(place + new Vector2(i, 0), notches: 0);
        }

        host.StepSeconds(0.4);
        Assert.Null(PlayedGame.Top);
        host.StepSeconds(0.2);
        Assert.IsType<ProjectCompleteDialogController>(PlayedGame.Top);
        ((ModalController)PlayedGame.Top).Close();
        host.StepSeconds(1);

        host.Player.Press(place);
        Discover("BuildingShop_6");
        host.StepSeconds(11);
        host.Player.Lift();
        host.StepSeconds(3);
        Assert.Null(PlayedGame.Top);

        static void Discover(string building) => ProjectCompleteDialogController.Show(ProjectCompleteDialogController.AnnouncementType.BuildingDiscovered, building);
    }

    [Fact]
    public void EscapeGoesOneStepBackAndAtLastAsksWhetherToQuit()
    {
        SettingsDialogController.Show();
        host.StepSeconds(0.1);
        host.Player.Strike(Key.Escape);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.Null(PlayedGame.Top);

        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.IsType<ExitGameController>(ToDoList.OuterController);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.Null(PlayedGame.Top);
        Assert.False(host.QuitRequested);

        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Tap("Leave");
        host.StepSeconds(1);
        Assert.True(host.QuitRequested);
    }

    [Fact]
    public void SettingsKeepWhatIsChosenAndOnlyThat()
    {
        SettingsDialogController.Show();
        host.StepSeconds(1);
        Assert.Null(PlayerPrefsManager.MuteMusic);

        var music = PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<Toggle>()!;
        host.Player.Tap(music.SceneObject);
        Assert.True(PlayerPrefsManager.MuteMusic);
        Assert.Null(PlayerPrefsManager.MuteSFX);
        Tap("Music");
        Assert.False(PlayerPrefsManager.MuteMusic);

        Tap("close");
        Tap("close");
        host.StepSeconds(1);
        Assert.Null(PlayedGame.Top);
    }

    [Fact]
    public void FullScreenIsAKeyAndASwitchAndIsKept()
    {
        SettingsDialogController.Show();
        host.StepSeconds(1);
        var fullScreen = PlayedGame.Top!.EnabledUI!.First().SceneObject.GetAllBelow<Toggle>().Last();
        Assert.False(fullScreen.IsOn);

        host.Player.Strike(Key.F11);
        host.StepSeconds(1);
        Assert.True(Screen.IsFull);
        Assert.True(fullScreen.IsOn);
        Assert.True(PlayerSwitch.FullScreen.IsOn);

        host.Player.Tap(fullScreen.SceneObject);
        Assert.False(Screen.IsFull);
        Assert.False(PlayerSwitch.FullScreen.IsOn);

        Tap("Leave the game");
        host.StepSeconds(1);
        Assert.IsType<ExitGameController>(PlayedGame.Top);
    }

    [Fact]
    public void ARudeNameIsRefusedKindlyAndForgotten()
    {
        var name = ModelRoot.Instance.TransactionProcessor.PrimaryPlayerBlob.PlayerName;
        NameSetDialogController.Show();
        host.StepSeconds(1);
        host.Player.Strike(Key.Backspace);
        foreach (var key in (Key[])[Key.Enter, Key.Escape])
        {
            host.Player.Strike(key);
            host.StepSeconds(1);
            Assert.True(TextField.Current is { IsEditing: true }, "Without a name the player goes on typing.");
        }

        // Nothing of it can be seen.
        Submit("\u200B \u3164");
        Assert.IsType<NameSetDialogController>(PlayedGame.Top);

        Submit("Sh1t Town");
        Assert.IsType<RefusedNameController>(PlayedGame.Top);
        Assert.Equal("", name.Value);
        Assert.False(PlayerPrefsManager.Preferences.HasKey(NameChangeDialogController.kNameChangePlayerPrefKey));

        Tap("Another name");
        Submit("Scunthorpe");
        Assert.Equal("Scunthorpe", name.Value);
        Assert.Null(PlayedGame.Top);

        void Submit(string text)
        {
            host.StepSeconds(1);
            PlayedGame.Top!.EnabledUI!.First().SceneObject.GetBelow<NameChangeViewModel>()!.InputField!.Text = text;
            Tap("That's it");
            host.StepSeconds(1);
        }
    }

    /// <summary>Who has no keyboard at hand takes it; for others the first letter replaces it, also after a click into the field.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANameForTheCityIsSuggested(bool types)
    {
        NameSetDialogController.Show();
        host.StepSeconds(1);
        var suggestion = TextField.Current!.Text;
        if (types)
        {
            host.Player.Tap(TextField.Current.SceneObject);
            host.Player.Type("Newhaven");
        }

        Tap("That's it");
        host.StepSeconds(1);
        Assert.Null(PlayedGame.Top);
        Assert.NotEmpty(suggestion);
        Assert.Equal(types ? "Newhaven" : suggestion, ModelRoot.Instance.TransactionProcessor.PrimaryPlayerBlob.PlayerName.Value);
    }

    [Fact]
    public void AMisspeltCityIsRenamedInTheSettings()
    {
        var name = ModelRoot.Instance.TransactionProcessor.PrimaryPlayerBlob.PlayerName;
        host.Run(static () => ModelRoot.Instance.TransactionProcessor.CommitAsync(new ChangePlayerName("MweGull Bay", "en")));
        SettingsDialogController.Show();
        host.StepSeconds(1);
        Tap("City");
        host.StepSeconds(1);
        Assert.Equal("MweGull Bay", TextField.Current?.Text);
        TextField.Current!.Text = "Gull Bay";
        Tap("That's it");
        host.StepSeconds(1);
        Assert.Equal("Gull Bay", name.Value);
        Assert.Contains(PlayedGame.Top!.EnabledUI!.First().SceneObject.GetAllBelow<Label>(), static l => l.Text == "Gull Bay");
    }

    [Fact]
    public void ARatingIsAskedOnceForEachVersionAndFewStarsForTheirReasons()
    {
        var root = ModelRoot.Instance;
        Assert.False(AppRatingHelper.IsRatingPromptEnabled(root));
        Assert.True(AppRatingHelper.IsPlayerEligibleToRateOnDevice(root, "1.2", "Android"));

        AppRatingHelper.ShowRatingDialog(root, "1.2", "Android");
        host.StepSeconds(1);
        var dialog = PlayedGame.Top!.EnabledUI!.First().SceneObject;
        var rating = dialog.GetBelow<AppRatingViewModel>()!;
        Assert.False(rating.CanSubmit);
        host.Player.Tap(dialog.GetAllBelow<AppRatingStarViewModel>().ElementAt(3).SceneObject);
        host.StepSeconds(0.2);
        Assert.Equal([true, true, true, true, false], rating.Stars);

        rating.OnTap_RatingSubmit();
        rating.OnTap_RatingSubmit();
        host.StepSeconds(1);
        Assert.Equal(RatingPromptState.Feedback, rating.CurrentState);
        var reason = dialog.GetAllBelow<AppRatingFeedbackChoiceViewModel>().ElementAt(2);
        host.Player.Tap(reason.SceneObject);
        Assert.True(reason.IsSelected);
        Assert.True(rating.IsFeedbackIndexSelected(2));
        rating.OnTap_FeedbackSubmit();
        host.StepSeconds(1);
        Assert.Null(PlayedGame.Top);

        Assert.False(AppRatingHelper.IsPlayerEligibleToRateOnDevice(root, "1.2", "Android"));
        Assert.False(AppRatingHelper.IsPlayerEligibleToRateOnDevice(root, "1.3", "Android"));
        host.Now = host.Now.AddHours(root.ProtoDB.GetSetting(Settings.RatingAutopopCooldown));
        host.StepSeconds(1);
        Assert.True(AppRatingHelper.IsPlayerEligibleToRateOnDevice(root, "1.3", "Android"));
    }

    [Fact]
    public void AQuestionIsAnsweredOnceHoweverOftenItIsTapped()
    {
        var answers = 0;
        GenericForcedDialogController.Show(() => answers++, "ForcedDialog_SubdivisionReady_Title", "ForcedDialog_SubdivisionReady_Desc");
        host.StepSeconds(1);
        Tap("Let's see");
        Tap("Let's see");
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.Equal(1, answers);
        Assert.Null(PlayedGame.Top);
    }

    [Fact]
    public void TheTermsStayUntilTheyAreAccepted()
    {
        ModelRoot.Instance.ProtoDB.GetSetting(Settings.TermsOfServiceVersion)!.stringValue = "3";
        TermsOfServiceDialogController.CheckAndPotentiallyShow();
        host.StepSeconds(1);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.IsType<TermsOfServiceDialogController>(PlayedGame.Top);

        Tap("I agree");
        host.StepSeconds(2);
        Assert.Null(PlayedGame.Top);
        TermsOfServiceDialogController.CheckAndPotentiallyShow();
        host.StepSeconds(1);
        Assert.Null(PlayedGame.Top);
    }

    [Fact]
    public void WhoseVersionIsTooOldCanOnlyLeave()
    {
        ForceUpgrade.Show();
        host.StepSeconds(1);
        host.Player.Strike(Key.Escape);
        host.StepSeconds(1);
        Assert.IsType<ForceUpgrade>(PlayedGame.Top);
        Tap("Leave the game");
        Assert.True(host.QuitRequested);
    }

    [Fact]
    public void AMissingScreenStopsNobody()
    {
        ToDoList.Add(new Lost());
        SettingsDialogController.Show();
        host.StepSeconds(1);
        Assert.IsType<SettingsDialogController>(PlayedGame.Top);
        Assert.False(ToDoList.HasController<Lost>());
    }

    [Fact]
    public void ABubbleGoesWithTheNextTapAndWhenItIsAskedForAgain()
    {
        var question = CanvasRect.New("question", UIContext.Instance.HUDRoot!.Transform).Sized(80, 80).At(Align.Center);
        question.SceneObject.Add<HitArea>();
        (question.SceneObject.Layer, question.SceneObject.Add<TooltipButton>().LocKey) = (5, "LockedSubdivision_desc");
        host.Player.Tap(question.SceneObject);
        host.StepSeconds(0.2);
        Assert.Contains(Tooltip.TooltipGameObject!.GetAllBelow<Label>(), static l => l.Text.StartsWith("It opens", StringComparison.Ordinal));
        host.Player.Tap(new Vector2(5, 5));
        Assert.Null(Tooltip.TooltipGameObject);

        host.Player.Tap(question.SceneObject);
        host.Player.Tap(question.SceneObject);
        Assert.Null(Tooltip.TooltipGameObject);
    }

    [Fact]
    public void TheMessageOfTheDayComesAsOftenAsItSays()
    {
        var now = ModelRoot.Instance.TimeContext.Now;
        Samples.ShowMessageOfTheDay();
        host.StepSeconds(1);
        Tap("Build on");
        host.StepSeconds(2.5);

        ModelRoot.Instance.ProtoDB.GetSetting(Settings.Motd)!.stringValue =
            $$"""{"HeaderTextID": "Hello", "StartTime": "{{now.Ticks}}:{{now.Offset.TotalMinutes}}", "EndTime": "{{now.AddDays(1).Ticks}}:{{now.Offset.TotalMinutes}}", "MaxViews": 1}""";
        for (var i = 0; i < 2; i++)
        {
            MotdDialogController.ShowIfEligible();
            host.Run(static () => ModelRoot.Instance.TransactionProcessor.GetSuspendStateAsync());
            host.StepSeconds(0.5);
            Assert.Equal(i == 0, PlayedGame.Top is MotdDialogController);
            host.Player.Strike(Key.Escape);
            host.StepSeconds(1);
        }
    }

    /// <summary>A button by its words, or by its sign.</summary>
    private void Tap(string name)
    {
        var parts = UIContext.Instance.DialogRoot1!.Transform.Parent!.SceneObject.GetAllBelow<BasicButton>();
        if (parts.Find(b => b.SceneObject.Name == name || b.SceneObject.GetBelow<Label>()?.Text == name) is { } button)
        {
            host.Player.Tap(button.SceneObject);
        }
    }

    private sealed class Lost : DialogController
    {
        public override ToDoList.Priority Priority => ToDoList.Priority.HIGH;

        public override RecordName<ProtoPrefab> ID => new("NoSuchScreen");
    }
}
