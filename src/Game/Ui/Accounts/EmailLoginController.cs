using Quarn.Authentication;
using Spirefold.Engine;

namespace Spirefold;

/// <summary>Asks for an e-mail address. It stays, out of sight, while further questions follow from the answer.</summary>
public sealed class EmailLoginController : DialogController
{
    private static readonly RecordName<ProtoPrefab> EmailLogin = new("email_login");

    private readonly EmailLoginViewModel.State state;
    private readonly TaskCompletionSource<string?> tcs;
    private readonly QuarnAccountLoginFlowBase accountFlow;

    private EmailLoginController(EmailLoginViewModel.State state, TaskCompletionSource<string?> tcs, QuarnAccountLoginFlowBase accountFlow) =>
        (this.state, this.tcs, this.accountFlow) = (state, tcs, accountFlow);

    public override ToDoList.Priority Priority => ToDoList.Priority.MAX;

    public override RecordName<ProtoPrefab> ID => EmailLogin;

    protected override bool GivesWay => true;

    public static void Show(EmailLoginViewModel.State state, TaskCompletionSource<string?> tcs, QuarnAccountLoginFlowBase accountFlow) =>
        ToDoList.Add(new EmailLoginController(state, tcs, accountFlow));

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<EmailLoginViewModel>(go, viewModel => viewModel.Initialize(null, [state, UIContext.Instance, accountFlow, tcs]));
    }
}
