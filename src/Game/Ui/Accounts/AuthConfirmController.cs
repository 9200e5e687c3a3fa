using Spirefold.Engine;

namespace Spirefold;

/// <summary>Asks before an account is made or given up.</summary>
public sealed class AuthConfirmController : DialogController
{
    private static readonly RecordName<ProtoPrefab> AuthConfirm = new("AuthConfirm");

    private readonly AuthConfirmViewModel.State state;
    private readonly string? accountName;
    private readonly TaskCompletionSource<bool> tcs;
    private readonly PlayerBlob? otherCity;

    private AuthConfirmController(AuthConfirmViewModel.State state, string? accountName, TaskCompletionSource<bool> tcs, PlayerBlob? otherCity) =>
        (this.state, this.accountName, this.tcs, this.otherCity) = (state, accountName, tcs, otherCity);

    /// <summary>In front of the question for an address, which waits for the answer.</summary>
    public override ToDoList.Priority Priority => ToDoList.Priority.SUPERMAX;

    public override RecordName<ProtoPrefab> ID => AuthConfirm;

    /// <param name="state">What is asked.</param>
    /// <param name="accountName">The address that it is about.</param>
    /// <param name="tcs">Gets the answer.</param>
    /// <param name="otherCity">The saved game that would take the place of this one.</param>
    public static void Show(AuthConfirmViewModel.State state, string? accountName, TaskCompletionSource<bool> tcs, PlayerBlob? otherCity = null) =>
        ToDoList.Add(new AuthConfirmController(state, accountName, tcs, otherCity));

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<AuthConfirmViewModel>(go, viewModel =>
        {
            viewModel.Initialize(null, [state, accountName ?? "", UIContext.Instance, tcs]);
            viewModel.Compare(LocalPlayerInfo.Instance.Blob, otherCity);
        });
    }
}
