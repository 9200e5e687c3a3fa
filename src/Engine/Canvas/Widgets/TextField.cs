using System.Numerics;

namespace Spirefold.Engine;

/// <summary>A text that the player edits: with a caret, a selection and the clipboard.</summary>
[NeedsRect]
public sealed class TextField : Component, IPointerDownHandler, IPointerClickHandler, IBeginDragHandler, IDragHandler, IDeselectHandler, IUpdateSelectedHandler
{
    private readonly TextEditor editor = new();
    private readonly Action readKeys;
    private TextCursor? cursor;
    private bool isSelecting;
    private string? suggestion;

    public TextField() => readKeys = ReadKeys;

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
    public Label? Label
    {
        get;
        set
        {
            field = value;
            TakeLabel();
        }
    }

    /// <summary>Shown while there is no text; null when somebody else sees to that.</summary>
    [Authored]
    public Graphic? Placeholder { get; set; }

    /// <summary>In characters; 0 for no limit.</summary>
    [Authored]
    public int MaxLength { get; set; }

    /// <summary>The enter key begins a new line.</summary>
    [Authored]
    public bool HasLines { get; set; }

    /// <summary>Escape doesn't only end the editing: the screen hears of it, too.</summary>
    [Authored]
    public bool PassesEscape { get; set; }

    [Authored]
    public bool IsUsable { get; set; } = true;

    public bool IsEditing => ReferenceEquals(Current, this);

    public string Text
    {
        get => editor.Text;
        set => Edit(() => editor.Replace(value ?? ""));
    }

    private bool IsSuggestion => suggestion is not null && suggestion == Text;

    /// <summary>Takes a text that the player may leave as it is. Until he has changed it, it stays selected, and the first letter replaces it.</summary>
    public void Suggest(string text)
    {
        suggestion = text;
        Text = text;
        SelectSuggestion();
    }

    /// <summary>Gives it the keys.</summary>
    public void BeginEditing()
    {
        if (!IsUsable || Label == null || !IsActiveAndEnabled)
        {
            return;
        }

        EventSystem.Select(SceneObject);
        if (!IsEditing)
        {
            Current = this;
            cursor = TextCursor.Create(Label);
            SelectSuggestion();
            Show();
        }
    }

    public void EndEditing()
    {
        if (IsEditing)
        {
            Current = null;
            editor.Select(editor.Caret, editor.Caret);
            cursor!.SceneObject.Destroy();
            cursor = null;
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
        if (!IsSuggestion)
        {
            PlaceCaret(data, Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift));
        }
    }

    public void OnBeginDrag(PointerEvent data) => isSelecting = IsEditing && !IsSuggestion;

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

        if (((CanvasRect)Transform).IsPressedOutside() || Input.WentDown(Key.Escape))
        {
            if (!PassesEscape)
            {
                Input.Swallow(Key.Escape);
            }

            EndEditing();
            return;
        }

        Edit(readKeys);
        cursor?.Blink();
        if ((Input.Strikes(Key.Enter) || Input.Strikes(Key.KeypadEnter)) && !HasLines)
        {
            Submitted.Raise(Text);
        }
    }

    protected override void OnEnable() => TakeLabel();

    protected override void OnDisable() => EndEditing();

    private void SelectSuggestion()
    {
        if (IsSuggestion)
        {
            Edit(() => editor.Select(0, Text.Length));
        }
    }

    private void TakeLabel()
    {
        if (Label == null || !IsActiveAndEnabled)
        {
            return;
        }

        (Label.HasTags, Label.Wraps) = (false, HasLines);
        if (editor.Text.Length == 0)
        {
            editor.Replace(Label.Text);
        }

        Show();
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
        if (IsEditing && Label!.Rect.TryToLocal(data.Position, out var point))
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

        cursor?.Show(editor.Anchor, editor.Caret);
        KeepCaretInView(Label.Rect);
    }

    private void KeepCaretInView(CanvasRect text)
    {
        if (text.Parent is not CanvasRect frame)
        {
            return;
        }

        var caret = IsEditing ? Label!.CaretAt(editor.Caret) - new Vector2(text.Rect.X, text.Rect.YMax) : default;
        var shift = text.OffsetMin;
        if (HasLines)
        {
            var (above, below) = (Label!.FontSize, Label.FontSize * 0.3f);
            shift.Y = -Keep(-shift.Y, frame.Height, -caret.Y - above, -caret.Y + below, Label.TextSize.Y);
        }
        else
        {
            // The caret's own width has to fit too.
            const float Room = 6;
            shift.X = Keep(shift.X, frame.Width, caret.X, caret.X + Room, Label!.TextSize.X + Room);
        }

        (text.OffsetMin, text.OffsetMax) = (shift, shift);
    }

    /// <summary>The place of a text that is nearest to the last one, shows the caret, and leaves no gap behind the text's end.</summary>
    private static float Keep(float shift, float space, float caretStart, float caretEnd, float length)
    {
        shift = Math.Max(Math.Min(shift, space - caretEnd), -caretStart);
        return Math.Clamp(shift, Math.Min(space - Math.Max(length, caretEnd), 0), 0);
    }
}
