using Quarn.Authentication;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Asks for the code that was sent to an address.</summary>
public sealed class SecurityChallenge : DialogController
{
    private static readonly RecordName<ProtoPrefab> EmailVerify = new("email_verify");

    private readonly TaskCompletionSource<string?> tcs;
    private readonly QuarnAccountAuthCodeFlowBase authCodeFlow;

    private SecurityChallenge(TaskCompletionSource<string?> tcs, QuarnAccountAuthCodeFlowBase authCodeFlow) => (this.tcs, this.authCodeFlow) = (tcs, authCodeFlow);

    /// <summary>In front of the question for the address, which waits for the answer.</summary>
    public override ToDoList.Priority Priority => ToDoList.Priority.SUPERMAX;

    public override RecordName<ProtoPrefab> ID => EmailVerify;

    public static void Show(TaskCompletionSource<string?> tcs, QuarnAccountAuthCodeFlowBase authCodeFlow) => ToDoList.Add(new SecurityChallenge(tcs, authCodeFlow));

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        var state = authCodeFlow.Optional ? EmailVerifyViewModel.State.LoginNew : EmailVerifyViewModel.State.LoginExisting;
        InitializeOrExit<EmailVerifyViewModel>(
            go, viewModel => viewModel.Initialize(null, [state, authCodeFlow.Identifier ?? "", UIContext.Instance, authCodeFlow, tcs]));
    }
}
