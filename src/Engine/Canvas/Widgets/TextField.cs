using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A text that the player edits: with a caret, a selection and the clipboard.</summary>
public sealed class TextField : Component, IPointerDownHandler, IPointerClickHandler, IBeginDragHandler, IDragHandler, IDeselectHandler, IUpdateSelectedHandler
{
    private TextEditor editor = new();
    private TextCursor? cursor;
    private bool isSelecting;

    /// <summary>The field that is being edited, so that letters are letters and no shortcuts.</summary>
    public static TextField? Current { get; private set; }

    /// <summary>Told the text whenever it changes, by the player or by code.</summary>
    [Authored]
    public AuthoredEvent<string> Changed { get; } = new();

    /// <summary>The player ended the line with the enter key.</summary>
    [Authored]
    public AuthoredEvent<string> Submitted { get; } = new();

    /// <summary>Shows the text. Its rectangle moves where the text is longer than the one around it.</summary>
    [Authored]
    public Label? Label { get; set; }

    /// <summary>Shown while there is no text; null when somebody else sees to that.</summary>
    [Authored]
    public Graphic? Placeholder { get; set; }

    /// <summary>In characters; 0 for no limit.</summary>
    [Authored]
    public int MaxLength { get; set; }

    /// <summary>The enter key begins a new line.</summary>
    [Authored]
    public bool HasLines { get; set; }

    [Authored]
    public bool IsUsable { get; set; } = true;

    public bool IsEditing => ReferenceEquals(Current, this);

    public string Text
    {
        get => editor.Text;
        set => Edit(() => editor.Replace(value ?? ""));
    }

    /// <summary>Gives it the keys.</summary>
    public void BeginEditing()
    {
        if (!IsUsable || Label == null || !IsActiveAndEnabled)
        {
            return;
        }

        EventSystem.Select(SceneObject);
        Current = this;
        Show();
    }

    public void EndEditing()
    {
        if (IsEditing)
        {
            Current = null;
            editor.Select(editor.Caret, editor.Caret);
            Show();
            if (EventSystem.Selected == SceneObject)
            {
                EventSystem.Select(null);
            }
        }
    }

    // Makes it the target of the press.
    public void OnPointerClick(PointerEvent data) { }

    public void OnPointerDown(PointerEvent data)
    {
        BeginEditing();
        PlaceCaret(data, Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift));
    }

    public void OnBeginDrag(PointerEvent data) => isSelecting = IsEditing;

    public void OnDrag(PointerEvent data)
    {
        if (isSelecting)
        {
            PlaceCaret(data, keepsAnchor: true);
        }
    }

    public void OnDeselect(BaseEvent data) => EndEditing();

    public void OnUpdateSelected(BaseEvent data)
    {
        if (!IsEditing)
        {
            return;
        }

        if (IsPressedOutside() || Input.WentDown(Key.Escape))
        {
            Input.Swallow(Key.Escape);
            EndEditing();
            return;
        }

        Edit(ReadKeys);
        cursor!.Blink();
        if ((Input.Strikes(Key.Enter) || Input.Strikes(Key.KeypadEnter)) && !HasLines)
        {
            Submitted.Raise(Text);
        }
    }

    protected override void OnEnable()
    {
        if (Label != null && cursor is null)
        {
            Label.HasTags = false;
            Label.Wraps = HasLines;
            cursor = TextCursor.Create(Label);
            editor.Replace(Label.Text);
        }

        Show();
    }

    protected override void OnDisable() => EndEditing();

    private bool IsPressedOutside()
    {
        foreach (var touch in Input.Touches)
        {
            var rect = (CanvasRect)Transform;
            if (touch.Phase == TouchPhase.Began && rect.TryToLocal(touch.Position, rect.Canvas?.Camera, out var point) && !rect.Rect.Contains(point))
            {
                return true;
            }
        }

        return false;
    }

    private void ReadKeys()
    {
        if (HasLines && (Input.Strikes(Key.Enter) || Input.Strikes(Key.KeypadEnter)))
        {
            editor.Insert("\n", MaxLength);
        }

        editor.Insert(Input.Typed, MaxLength);
        editor.ReadKeys(MaxLength, HasLines);
        if (HasLines)
        {
            MoveLine(Key.Up, 1);
            MoveLine(Key.Down, -1);
        }
    }

    private void MoveLine(Key key, int direction)
    {
        if (Input.Strikes(key))
        {
            var height = Label!.FontSize * TextLayout.LineHeight * Label.LineSpacing;
            var place = Label.CaretAt(editor.Caret) + new Vector2(0, direction * height);
            editor.MoveTo(Label.IndexAt(place));
        }
    }

    private void PlaceCaret(PointerEvent data, bool keepsAnchor)
    {
        if (IsEditing && Label!.Rect.TryToLocal(data.Position, Label.Rect.Canvas?.Camera, out var point))
        {
            var index = Label.IndexAt(point);
            editor.Select(keepsAnchor ? editor.Anchor : index, index);
            Show();
        }
    }

    private void Edit(Action change)
    {
        var before = (editor.Text, editor.Caret, editor.Anchor);
        change();
        if (before == (editor.Text, editor.Caret, editor.Anchor))
        {
            return;
        }

        Show();
        if (before.Text != editor.Text)
        {
            Changed.Raise(editor.Text);
        }
    }

    private void Show()
    {
        if (Label == null)
        {
            return;
        }

        Label.Text = editor.Text;
        if (Placeholder != null)
        {
            Placeholder.SceneObject.Active = editor.Text.Length == 0;
        }

        if (cursor is not null)
        {
            cursor.Show(IsEditing, editor.Anchor, editor.Caret);
            KeepCaretInView(Label.Rect);
        }
    }

    private void KeepCaretInView(CanvasRect text)
    {
        if (HasLines || text.Parent is not CanvasRect frame)
        {
            return;
        }

        // The caret's own width has to fit too.
        const float Room = 6;
        var shift = text.OffsetMin.X;
        var caret = IsEditing ? Label!.CaretAt(editor.Caret).X - text.Rect.X : 0;
        shift = Math.Clamp(shift, -caret, Math.Max(frame.Width - caret - Room, -caret));
        shift = Math.Clamp(shift, Math.Min(frame.Width - Label!.TextSize.X - Room, 0), 0);
        (text.OffsetMin, text.OffsetMax) = (text.OffsetMin with { X = shift }, text.OffsetMax with { X = shift });
    }
}
