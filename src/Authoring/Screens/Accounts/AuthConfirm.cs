using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Accounts;

/// <summary>Questions about an account. Of two cities both are shown, and each has its button.</summary>
internal static class AuthConfirm
{
    private const string No = nameof(AuthConfirmViewModel.OnCloseClicked);
    private const string Yes = nameof(AuthConfirmViewModel.OnConfirmPressed);

    private static readonly TextLook Words = Theme.Body with { Color = Theme.Quiet };

    public static ScreenContent Screen { get; } = new(
        nameof(AuthConfirm),
        Build,
        static () => Show(AuthConfirmViewModel.State.SwitchAccount, LocalPlayerInfo.Instance.Blob),
        static () => Show(AuthConfirmViewModel.State.EmailCreate),
        static () => Show(AuthConfirmViewModel.State.ChallengeCancel),
        static () => Show(AuthConfirmViewModel.State.NoCity));

    private static SceneObject Build()
    {
        var card = DialogCards.New<AuthConfirmViewModel>(1040);
        card.Closes(nameof(AuthConfirmViewModel.OnCloseClicked));
        AddCities(card);
        var create = AddQuestion(card, AuthConfirmViewModel.State.EmailCreate, "A new address");
        create.Centred(Theme.Value).Shows(nameof(AuthConfirmViewModel.GetAccountName));
        create.Centred(Words).Says("Is it right? Only codes that we send there will open your city elsewhere.");
        AddAnswers(create, "Change it", "It is right");
        var missing = AddQuestion(card, AuthConfirmViewModel.State.NoCity, "No city belongs to this address");
        missing.Centred(Theme.Value).Shows(nameof(AuthConfirmViewModel.GetAccountName));
        missing.Centred(Words).Says("Is there a typo in it? Or does your city have another one?");
        AddAnswers(missing, ("Use it for this city", Yes), ("Change it", No));
        var challenge = AddQuestion(card, AuthConfirmViewModel.State.ChallengeCancel, "No code?");
        challenge.Centred(Words).Says("Without the code from our mail your city can't be opened here.");
        AddAnswers(challenge, "Begin another city", "Try again");
        var disconnect = AddQuestion(card, AuthConfirmViewModel.State.FacebookDisconnect, "Take this key away?");
        disconnect.Centred(Words).Says("The social network will no longer lead to your city.");
        AddAnswers(disconnect, "Keep it", "Take it away");
        return card.SceneObject;
    }

    private static void AddCities(CanvasRect card)
    {
        var choice = AddQuestion(card, AuthConfirmViewModel.State.SwitchAccount, "Which city shall it be here?");
        choice.Centred(Words).Says("The other one isn't lost: it is there again when you sign out.");
        var view = card.SceneObject.Get<AuthConfirmViewModel>()!;
        var row = choice.Group("Cities").AsRow(24, new Edges(0, 0, 16, 0), Align.Center);
        view.ThisCity = AddCity(row, "On this computer", "Stay here", ButtonLook.Soft, No);
        view.OtherCity = AddCity(row, "With your address", "Go there", ButtonLook.Main, Yes);
    }

    private static CityCardViewModel AddCity(CanvasRect row, string where, string answer, ButtonLook look, string method)
    {
        var place = row.Group(where).AsColumn(20, new Edges(0), Align.Center).Asking(468);
        var city = place.Group("City").AsColumn(10, new Edges(28), Align.Center).Asking(468);
        city.Inlay(Theme.Radius).TakesInput = false;
        city.Line("", Theme.Note, Align.Center).Says(where);
        var view = city.SceneObject.Add<CityCardViewModel>();
        CanvasRect.New("Home", city).Sized(300, 300).ShowsBuilding(nameof(CityCardViewModel.BuildingId));
        var name = city.Line("", Theme.KeyValue, Align.Center).Shows(nameof(CityCardViewModel.CityName));
        name.HasTags = false;
        name.ShownWhen(nameof(CityCardViewModel.HasName));
        city.Line("", Theme.KeyValue, Align.Center).Says("No name yet").ShownWhen(nameof(CityCardViewModel.HasName), false);
        var facts = city.Row(32, Align.Center);
        AddFact(facts, Icons.Citizen, nameof(CityCardViewModel.Population));
        AddFact(facts, Pictures.Cup, nameof(CityCardViewModel.CityScore));
        city.Line("", Theme.Note, Align.Center).Says("Last played {time} ago", new LocReplacement { ReplacementKey = "time", PropertyName = nameof(CityCardViewModel.TimeAway) })
            .ShownWhen(nameof(CityCardViewModel.IsPlayedNow), false);
        city.Line("", Theme.Note, Align.Center).Says("Played just now").ShownWhen(nameof(CityCardViewModel.IsPlayedNow));
        place.ButtonFace("…", look).Calls(method).Says(answer);
        return view;
    }

    private static void AddFact(CanvasRect facts, Icon icon, string member)
    {
        var fact = facts.Row(12);
        fact.Picture(icon, 44, icon.IsColored ? Color.White : Theme.Quiet);
        fact.Line("", Theme.Value).Shows(member, "{0:N0}");
    }

    private static CanvasRect AddQuestion(CanvasRect card, AuthConfirmViewModel.State state, string title)
    {
        var question = card.Group(state.ToString()).AsColumn(Theme.Gap, new Edges(0, 0, 24, 0), Align.Center);
        question.Centred(Theme.Title).Says(title);
        return question.ShownWhen(nameof(AuthConfirmViewModel.GetState), state);
    }

    private static void AddAnswers(CanvasRect question, string no, string yes) => AddAnswers(question, (no, No), (yes, Yes));

    private static void AddAnswers(CanvasRect question, (string Words, string Method) other, (string Words, string Method) main)
    {
        var answers = question.Answers();
        answers.ButtonFace("…", ButtonLook.Soft).Calls(other.Method).Says(other.Words);
        answers.ButtonFace("…", ButtonLook.Main).Calls(main.Method).Says(main.Words);
    }

    private static void Show(AuthConfirmViewModel.State state, PlayerBlob? otherCity = null) =>
        AuthConfirmController.Show(state, "mara@example.com", new TaskCompletionSource<bool>(), otherCity);
}
