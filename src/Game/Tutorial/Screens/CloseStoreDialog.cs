namespace Spirefold;

/// <summary>Closes the crate that is being opened, those that wait, and the store if that lies below.</summary>
/// <remarks>Offered to lessons: none of the game's has it.</remarks>
public sealed class CloseStoreDialog : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        (ToDoList.Controller as GrantResultController)?.OnBackButton();
        (ToDoList.Controller as LootPackCollectionController)?.OnBackButton();
        (ToDoList.Controller as StorePanelController)?.OnBackButton();
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [];
}
