namespace Spirefold.Engine;

/// <summary>Holds for everything on its object and below it.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Multiplied down the tree.</summary>
    [Authored]
    public float Alpha
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                Note();
            }
        }
    }
    = 1;

    /// <summary>False hides the whole group from pointers.</summary>
    [Authored]
    public bool TakesInput
    {
        get;
        set
        {
            field = value;
            Note();
        }
    }
    = true;

    protected override void OnEnable() => SetOwner(this);

    protected override void OnDisable() => SetOwner(null);

    private void SetOwner(CanvasGroup? group)
    {
        if (Transform is CanvasRect rect)
        {
            rect.OwnGroup = group;
            Note();
        }
    }

    private void Note()
    {
        if (SceneObject.ActiveInHierarchy)
        {
            (Transform as CanvasRect)?.Canvas?.NoteTree();
        }
    }
}
