using Quarn.Authentication;
using Quarn.Core.Util;
using Quarn.Qdk.Services.Identity;
using Spirefold.Engine;

namespace Spirefold.Authoring.Screens.Accounts;

/// <summary>Ask for an e-mail address, and for the code that was sent there.</summary>
internal static class EmailDialogs
{
    private const int LongestAddress = 254;
    private const int CodeLength = 6;

    // Pasted with spaces, behind a refused one.
    private const int LongestCode = 20;

    public static ScreenContent Login { get; } = new(
        "email_login",
        BuildLogin,
        static () => ShowLogin(EmailLoginViewModel.State.Login),
        static () => ShowLogin(EmailLoginViewModel.State.LearnMore));

    public static ScreenContent Verify { get; } = new(
        "email_verify", BuildVerify, static () => ShowVerify(AuthContext.Recover), static () => ShowVerify(AuthContext.Create));

    private static AuthenticationFlowTrackingBase Tracking => ClientPackages.Instance.Authentication.Tracking;

    private static SceneObject BuildLogin()
    {
        var card = DialogCards.New<EmailLoginViewModel>(860);
        var view = card.SceneObject.Get<EmailLoginViewModel>()!;
        card.Globe(360);
        card.Closes(nameof(EmailLoginViewModel.OnCloseClicked));
        card.Centred(Theme.Title).Says("What is your e-mail address?").ShownWhen(nameof(EmailLoginViewModel.GetState), EmailLoginViewModel.State.Login);
        card.Centred(Theme.Title).Says("What is your e-mail address?").ShownWhen(nameof(EmailLoginViewModel.GetState), EmailLoginViewModel.State.LearnMore);
        card.Centred(Theme.Title).Says("What is your new address?").ShownWhen(nameof(EmailLoginViewModel.GetState), EmailLoginViewModel.State.ChangeEmail);
        card.Centred(Theme.Body with { Color = Theme.Quiet })
            .Says("It is the key to your city. On another computer, type it, and then the code that we send there.")
            .ShownWhen(nameof(EmailLoginViewModel.GetState), EmailLoginViewModel.State.LearnMore);
        var field = card.Field("", width: 780);
        (field.MaxLength, field.PassesEscape) = (LongestAddress, true);
        ((Label)field.Placeholder!).Says("name@example.com");
        view.InputField = field;
        field.Changed.Listen(view, nameof(EmailLoginViewModel.OnInputChanged));
        field.Submitted.Listen(view, nameof(EmailLoginViewModel.OnConfirmPressed));
        card.Tells(
            nameof(EmailLoginViewModel.GetErrorState),
            (EmailLoginViewModel.ErrorState.EmptyEmailAddress, "Please type your address first.", false),
            (EmailLoginViewModel.ErrorState.InvalidEmailAddress, "No mail would reach this address.", false),
            (EmailLoginViewModel.ErrorState.EmailAddressAlreadyUsed, "This address belongs to another city.", false),
            (EmailLoginViewModel.ErrorState.NoConnection, "There is no connection. Please try again.", false),
            (EmailLoginViewModel.ErrorState.TooManyCodes, "That were many codes. Please wait a few minutes.", false),
            (EmailLoginViewModel.ErrorState.GenericError, "That did not work. Please try again later.", false));
        AddAnswer(card, "Go on", nameof(EmailLoginViewModel.OnConfirmPressed), nameof(EmailLoginViewModel.IsWorking));
        card.Link("What is it good for?", nameof(EmailLoginViewModel.OnLearnMorePressed)).ShownWhen(nameof(EmailLoginViewModel.GetState), EmailLoginViewModel.State.Login);
        return card.SceneObject;
    }

    private static SceneObject BuildVerify()
    {
        var card = DialogCards.New<EmailVerifyViewModel>(860);
        var view = card.SceneObject.Get<EmailVerifyViewModel>()!;
        card.Globe();
        card.Closes(nameof(EmailVerifyViewModel.OnCloseClicked));
        card.Centred(Theme.Title).Says("Keep your city safe").ShownWhen(nameof(EmailVerifyViewModel.IsOptional));
        card.Centred(Theme.Title).Says("Is it you?").ShownWhen(nameof(EmailVerifyViewModel.IsOptional), false);
        card.Centred(Theme.Note).Says("We sent a code to {address}", new LocReplacement { ReplacementKey = "address", PropertyName = nameof(EmailVerifyViewModel.GetEmail) });
        AddCells(card, view);
        card.Tells(
            nameof(EmailVerifyViewModel.GetErrorState),
            (EmailVerifyViewModel.ErrorState.EmptySecret, "Please type the code from the mail first.", false),
            (EmailVerifyViewModel.ErrorState.InvalidSecret, "That is not the code. Look for the newest mail.", false),
            (EmailVerifyViewModel.ErrorState.ExpiredSecret, "That code is too old. We have sent you a new one.", false),
            (EmailVerifyViewModel.ErrorState.ResentCode, "A new code is on its way.", true),
            (EmailVerifyViewModel.ErrorState.TooManyCodes, "That were many codes. Please wait a few minutes.", false),
            (EmailVerifyViewModel.ErrorState.AccountNotFound, "Nobody has this address any more.", false),
            (EmailVerifyViewModel.ErrorState.InactiveAccount, "This account is closed.", false),
            (EmailVerifyViewModel.ErrorState.InternalError, "The server is in trouble. Please try again later.", false),
            (EmailVerifyViewModel.ErrorState.UnknownError, "There is no answer. Please try again.", false));
        AddAnswer(card, "That's it", nameof(EmailVerifyViewModel.OnConfirmPressed), nameof(EmailVerifyViewModel.IsWorking));
        card.Link("Send it again", nameof(EmailVerifyViewModel.OnResendClicked)).ShownWhen(nameof(EmailVerifyViewModel.CanResend));
        var wait = card.Group("Wait").AsRow(0, new Edges(24, 8), Align.Center);
        wait.Line("", Theme.Note, Align.Center).Says(
            "Send it again in {seconds} s", new LocReplacement { ReplacementKey = "seconds", PropertyName = nameof(EmailVerifyViewModel.SecondsToNextCode) });
        wait.ShownWhen(nameof(EmailVerifyViewModel.CanResend), false);
        return card.SceneObject;
    }

    /// <summary>Six cells over one field, so that a code can be pasted.</summary>
    private static void AddCells(CanvasRect card, EmailVerifyViewModel view)
    {
        var place = card.Group("Code").AsRow(0, new Edges(0, 0, 16, 0), Align.Center).Asking(height: 140);
        var row = place.Row(14, Align.Center);
        var cells = row.SceneObject.Add<CodeCells>();
        cells.Cells = new Label[CodeLength];
        for (var i = 0; i < CodeLength; i++)
        {
            if (i == CodeLength / 2)
            {
                // Two groups of three are read at a glance.
                row.Group("Gap").Asking(12, 10);
            }

            var cell = CanvasRect.New("Digit", row).Sized(100, 124);
            var ground = cell.Inlay(28);
            (ground.LineColor, ground.TakesInput) = (Theme.Accent, false);
            cells.Cells[i] = cell.Line("", new TextLook(72, FontWeight.Bold, Theme.Ink), Align.Center).Over();
        }

        var writing = CanvasRect.New("Field", row).Over();
        writing.Require<LayoutSize>().IsOutside = true;
        writing.SceneObject.Add<HitArea>();
        var field = writing.SceneObject.Add<TextField>();
        (field.MaxLength, field.PassesEscape) = (LongestCode, true);

        // The cells show it. Wherever they are clicked, that is behind it.
        field.Label = writing.Text("", new TextLook(1, FontWeight.Bold, Theme.Ink.WithAlpha(0))).Over();
        cells.Field = view.InputField = field;
        view.Cells = cells;
        field.Changed.Listen(view, nameof(EmailVerifyViewModel.OnInputChanged));
        field.Submitted.Listen(view, nameof(EmailVerifyViewModel.OnConfirmPressed));
    }

    private static void AddAnswer(CanvasRect card, string words, string method, string workingMember)
    {
        var answers = card.Answers();
        answers.ButtonFace("…", ButtonLook.Main, Icons.Check).Calls(method).Says(words).ShownWhen(workingMember, false);
        answers.ButtonFace("…", ButtonLook.Soft).Says("One moment…").ShownWhen(workingMember);
    }

    private static void ShowLogin(EmailLoginViewModel.State state) => EmailLoginController.Show(
        state,
        new TaskCompletionSource<string?>(),
        new QuarnAccountLoginFlow(
            AuthenticationMethod.QuarnEmailUnverified,
            Tracking,
            isUpdateEmailFlow: false,
            static _ => Task.FromResult(Result<AccountDetails, Either<AttachConflict, LoginErrorInfo>>.Error(new LoginErrorInfo(LoginError.NoConnection)))));

    private static void ShowVerify(AuthContext context) => SecurityChallenge.Show(
        new TaskCompletionSource<string?>(),
        new QuarnAccountAuthCodeFlow(
            AuthenticationMethod.QuarnEmailUnverified,
            Tracking,
            "mara@example.com",
            context,
            static _ => Task.FromResult(Result<LoginCredentials, AuthSecretError>.Error(AuthSecretError.Invalid)),
            static () => Task.FromResult(Result<IdentityServiceError>.Success())));
}
