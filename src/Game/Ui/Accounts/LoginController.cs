using Spirefold.Engine;

namespace Spirefold;

/// <summary>The question before signing out: without an address from then on, with another one, or not at all.</summary>
public sealed class LoginController : DialogController
{
    private static readonly RecordName<ProtoPrefab> Logout = new("logout");

    private readonly TaskCompletionSource<LoginViewModel.Choice> tcs;

    private LoginController(TaskCompletionSource<LoginViewModel.Choice> tcs) => this.tcs = tcs;

    public override ToDoList.Priority Priority => ToDoList.Priority.MAX;

    public override RecordName<ProtoPrefab> ID => Logout;

    public static void Show(TaskCompletionSource<LoginViewModel.Choice> tcs) => ToDoList.Add(new LoginController(tcs));

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<LoginViewModel>(go, viewModel => viewModel.Initialize(null, [tcs]));
    }
}
