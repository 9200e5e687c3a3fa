using System.Numerics;

namespace Spirefold.Engine;

/// <summary>Something that a canvas draws in its rectangle, over what comes before it in the hierarchy.</summary>
[NeedsRect]
public abstract class Graphic : Component
{
    private readonly Action noteMesh;
    private readonly Action noteMoved;
    private readonly Action noteTree;
    private Color tint = Color.White;
    private bool isMeshStale = true;

    // What was hidden when the atlas began anew has its shapes elsewhere now.
    private int meshFilling;

    // What was hidden hasn't heard that it was resized.
    private Rect meshArea;

    protected Graphic()
    {
        noteMesh = NoteMesh;
        noteMoved = () => Canvas?.NoteMoved(this);
        noteTree = () => Canvas?.NoteTree();
    }

    public CanvasRect Rect => (CanvasRect)Transform;

    /// <summary>The canvas that draws it, once it has been listed there.</summary>
    public Canvas? Canvas { get; internal set; }

    [Authored]
    public virtual Color Color
    {
        get;
        set => Set(ref field, value);
    }
    = Color.White;

    /// <summary>Whether pointers meet it. What handles them sits on the same object.</summary>
    [Authored]
    public bool TakesInput { get; set; } = true;

    /// <summary>Null for the canvas's own. Its colour, "_Grey" (0..1) and "_Flash" (0..1, towards white) show on every graphic that shares it.</summary>
    [Authored]
    public Material? Material
    {
        get;
        set
        {
            if (!ReferenceEquals(field, value))
            {
                field = value;
                Canvas?.NoteTree();
            }
        }
    }

    /// <summary>Multiplied over the colour, as buttons do while they are held.</summary>
    public Color Tint
    {
        get => tint;
        set
        {
            if (tint != value)
            {
                tint = value;
                Canvas?.NoteMoved(this);
            }
        }
    }

    internal CanvasMesh Mesh { get; } = new();

    internal GraphicPlace Place { get; } = new();

    /// <summary>Fades the tint on real time.</summary>
    public void FadeTint(Color target, float seconds) => TintFade.Start(this, target, seconds);

    /// <summary>Has the mesh built anew before the next frame is drawn.</summary>
    public void NoteMesh()
    {
        isMeshStale = true;
        Canvas?.NoteMesh(this);
    }

    /// <summary>Whether a point of the rectangle's local space counts as a hit.</summary>
    public virtual bool IsHit(Vector2 local) => Rect.Rect.Contains(local);

    /// <summary>Returns whether there was anything to do.</summary>
    internal bool RefreshMesh()
    {
        if (!isMeshStale && meshFilling == ShapeAtlas.Filling && meshArea == Rect.Rect)
        {
            return false;
        }

        (isMeshStale, meshFilling, meshArea) = (false, ShapeAtlas.Filling, Rect.Rect);
        Mesh.Begin();
        Guard.Run(this, static g => g.BuildMesh(g.Mesh));
        foreach (var component in SceneObject.ComponentList)
        {
            if (component is IMeshModifier && component.IsActiveAndEnabled)
            {
                Guard.Run(component, modifier => ((IMeshModifier)modifier).ModifyMesh(Mesh));
            }
        }

        return true;
    }

    /// <summary>Adds what is to be seen, in the rectangle's local space, with the graphic's colour in it.</summary>
    protected internal abstract void BuildMesh(CanvasMesh mesh);

    /// <summary>Has the layout ask for its size again.</summary>
    private protected void NoteContent()
    {
        if (IsActiveAndEnabled)
        {
            CanvasLayout.Note(Rect);
        }
    }

    /// <summary>For properties that change what is drawn.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            NoteMesh();
        }
    }

    protected override void OnEnable()
    {
        if (Transform is not CanvasRect rect)
        {
            throw new InvalidOperationException($"{GetType().Name} needs an object that was made with a rectangle.");
        }

        // Nobody has heard how it moved meanwhile, and it may have been off between two drawings only.
        Place.Listing = -1;
        rect.Resized += noteMesh;
        rect.Moved += noteMoved;
        SceneObject.LayerChanged += noteTree;
        rect.Graphics.Add(this);
        rect.Canvas?.NoteTree();
        if (this is ILayoutContent content)
        {
            rect.AddContent(content);
        }
    }

    protected override void OnDisable()
    {
        Rect.Resized -= noteMesh;
        Rect.Moved -= noteMoved;
        SceneObject.LayerChanged -= noteTree;
        Rect.Graphics.Remove(this);
        Rect.Canvas?.NoteTree();
        if (this is ILayoutContent content)
        {
            Rect.RemoveContent(content);
        }
    }
}
