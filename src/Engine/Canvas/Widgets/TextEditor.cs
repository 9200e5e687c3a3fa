using System.Globalization;

namespace Spirefold.Engine;

/// <summary>A text with a caret and a selection, and what the keys do to it.</summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    /// <summary>The moving end of the selection.</summary>
    public int Caret { get; private set; }

    /// <summary>The end that stays.</summary>
    public int Anchor { get; private set; }

    private int First => Math.Min(Caret, Anchor);

    private int Last => Math.Max(Caret, Anchor);

    private static bool IsCommandHeld =>
        Input.IsHeld(Key.LeftControl) || Input.IsHeld(Key.RightControl) || Input.IsHeld(Key.LeftCommand) || Input.IsHeld(Key.RightCommand);

    private static bool IsShiftHeld => Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift);

    /// <summary>Takes another text, with the caret at its end.</summary>
    public void Replace(string text)
    {
        Text = text;
        Caret = Anchor = text.Length;
    }

    public void Select(int anchor, int caret) =>
        (Anchor, Caret) = (Math.Clamp(anchor, 0, Text.Length), Math.Clamp(caret, 0, Text.Length));

    /// <summary>Moves the caret, and with shift the selection's end.</summary>
    public void MoveTo(int index) => Select(IsShiftHeld ? Anchor : index, index);

    /// <summary>Puts text in the selection's place, as much as fits.</summary>
    public void Insert(string text, int maxLength)
    {
        if (text.Length == 0)
        {
            return;
        }

        var room = maxLength > 0 ? Math.Max(maxLength - Text.Length + Last - First, 0) : text.Length;
        if (text.Length > room)
        {
            // Never half of a character.
            text = text[..(room > 0 && char.IsHighSurrogate(text[room - 1]) ? room - 1 : room)];
        }

        var end = First + text.Length;
        Text = string.Concat(Text.AsSpan(0, First), text, Text.AsSpan(Last));
        Caret = Anchor = end;
    }

    public void ReadKeys(int maxLength, bool hasLines)
    {
        var isCommand = IsCommandHeld;
        if (Input.Strikes(Key.Left))
        {
            MoveTo(Anchor != Caret && !IsShiftHeld && !isCommand ? First : Step(-1, isCommand));
        }

        if (Input.Strikes(Key.Right))
        {
            MoveTo(Anchor != Caret && !IsShiftHeld && !isCommand ? Last : Step(1, isCommand));
        }

        if (Input.Strikes(Key.Home))
        {
            MoveTo(hasLines && !isCommand && Caret > 0 ? Text.LastIndexOf('\n', Caret - 1) + 1 : 0);
        }

        if (Input.Strikes(Key.End))
        {
            var lineEnd = hasLines && !isCommand ? Text.IndexOf('\n', Caret) : -1;
            MoveTo(lineEnd < 0 ? Text.Length : lineEnd);
        }

        if (Input.Strikes(Key.Backspace))
        {
            Remove(-1, isCommand);
        }

        if (Input.Strikes(Key.Delete))
        {
            Remove(1, isCommand);
        }

        if (isCommand)
        {
            ReadCommands(maxLength, hasLines);
        }
    }

    private void ReadCommands(int maxLength, bool hasLines)
    {
        if (Input.WentDown(Key.A))
        {
            Select(0, Text.Length);
        }

        if ((Input.WentDown(Key.C) || Input.WentDown(Key.X)) && First < Last)
        {
            Input.Clipboard = Text[First..Last];
            if (Input.WentDown(Key.X))
            {
                Remove(0, false);
            }
        }

        if (Input.Strikes(Key.V))
        {
            var text = Input.Clipboard.Replace("\r", "");
            Insert(hasLines ? text : text.Replace('\n', ' '), maxLength);
        }
    }

    private void Remove(int direction, bool word)
    {
        var (first, last) = First < Last ? (First, Last) : (Math.Min(Caret, Step(direction, word)), Math.Max(Caret, Step(direction, word)));
        Text = Text.Remove(first, last - first);
        Caret = Anchor = first;
    }

    // The next place for the caret: past one character, or past a word and the space before it.
    private int Step(int direction, bool word)
    {
        var at = Past(Caret, direction);
        while (word && at > 0 && at < Text.Length && !(char.IsWhiteSpace(Text[at - 1]) && !char.IsWhiteSpace(Text[at])))
        {
            at = Past(at, direction);
        }

        return at;
    }

    // A letter with its accents, or a picture of several signs, counts as one.
    private int Past(int at, int direction)
    {
        if (direction > 0)
        {
            return at + StringInfo.GetNextTextElementLength(Text, at);
        }

        // Longer than any character; it may begin within one, but is soon in step.
        const int Reach = 40;
        var start = Math.Max(at - Reach, 0);
        var next = start;
        while (next < at)
        {
            start = next;
            next += StringInfo.GetNextTextElementLength(Text, next);
        }

        return start;
    }
}
