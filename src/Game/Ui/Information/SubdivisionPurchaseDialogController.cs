using Spirefold.Engine;

namespace Spirefold;

/// <summary>Offers a special parcel.</summary>
public sealed class SubdivisionPurchaseDialogController : DialogController
{
    private static readonly RecordName<ProtoPrefab> SubdivisionPurchaseDialog = new("SubdivisionPurchaseDialog");
    private static readonly RecordName<ProtoSound> SubdivisionUnlock = new("SubdivisionUnlock");

    private readonly ProtoSubdivision parcel;

    private SubdivisionPurchaseDialogController(ProtoSubdivision parcel) => this.parcel = parcel;

    public override ToDoList.Priority Priority => ToDoList.Priority.MID;

    public override RecordName<ProtoPrefab> ID => SubdivisionPurchaseDialog;

    public static void Show(ProtoSubdivision parcel) => ToDoList.Add(new SubdivisionPurchaseDialogController(parcel));

    public void UnlockSubdivision()
    {
        SoundSystem.RaiseAudio(SubdivisionUnlock);
        CameraMoves.Show(parcel);
        LandSubdivisionSystem.Instance.TryUnlockSubdivision(parcel.SignCoordinate!.ToTileCoordinates());
        Close();
    }

    public override bool OnBackButton()
    {
        LandSubdivisionSystem.Instance.RefusedSigns.Add(parcel.SignCoordinate!.GetIndex());
        return base.OnBackButton();
    }

    protected override void Initialize(SceneObject go)
    {
        base.Initialize(go);
        InitializeOrExit<SubdivisionPurchaseViewModel>(go, viewModel => viewModel.Initialize(this, parcel));
    }
}
