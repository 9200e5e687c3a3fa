namespace Spirefold;

/// <summary>Ends the lesson here when an object isn't there.</summary>
public sealed class TestLocatorOrSkip : ProtoActionController
{
    public override void Enter()
    {
        IsComplete = true;
        if (new TransformLocator(GetString(0)).First is null)
        {
            Controller.Skip();
        }
    }

    protected override IReadOnlyList<IProtoActionValidator> Validators() => [new ValidateLocator("locator")];
}
